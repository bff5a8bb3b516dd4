import { StarBurst } from 'games/trivia_game/view/StarBurst';

/** `other`: neither chosen nor right, after the party chose. */
export type AnswerState = 'open' | 'right' | 'wrong' | 'other';

interface Props {
  text: string;
  /** Place in the list, which gives the answer its letter. */
  index: number;
  state: AnswerState;
  isHidden: boolean;
  /** The colour of the stars that cheer the party for this answer; none without it. */
  starColor?: string;
  onPress: () => void;
}

const BADGES: Partial<Record<AnswerState, string>> = { right: '✓', wrong: '✕' };
const ENTRANCE_STEP_MS = 80;

export function AnswerButton({ text, index, state, isHidden, starColor, onPress }: Props) {
  const letter = String.fromCharCode('A'.charCodeAt(0) + index);
  return (
    <li
      class={`collapsible animateRightWithBounceAndFadeIn ${isHidden ? 'collapsed' : ''}`}
      style={{ animationDelay: `${200 + index * ENTRANCE_STEP_MS}ms` }}
    >
      {starColor && <StarBurst color={starColor} />}
      <div>
        <button class={`answer multipleChoice ${state}`} aria-disabled={state !== 'open'} onClick={onPress}>
          <span class="roundedContourLetter" aria-hidden={!(state in BADGES)}>
            {BADGES[state] ?? letter}
          </span>
          <span class="separatorLine" />
          <span class="answerText B1D">{text}</span>
        </button>
      </div>
    </li>
  );
}
