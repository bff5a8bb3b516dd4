/*
 * Draws one button whose look and behaviour come wholly from its props. A disabled button can
 * still be pressed, since aria-disabled only informs assistive technology, so the caller has to
 * drop further presses itself. While busy, the loading text replaces both the text and the label.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';

interface Props {
  text: string;
  styles: string;
  label: string;
  /** Either button was pressed. */
  isDisabled: boolean;
  /** This one was: it says what the party waits for. */
  isBusy: boolean;
  onPress: () => void;
}

export function RoundOverButton({ text, styles, label, isDisabled, isBusy, onPress }: Props) {
  return (
    <div class="roundOverButtonFrame">
      <button
        class={`roundOverButton ${styles}`}
        aria-label={isBusy ? undefined : label}
        aria-disabled={isDisabled}
        aria-busy={isBusy}
        onClick={onPress}
      >
        {isBusy ? LocalizationManager.Instance.text('index.loadingQuestions') : text}
      </button>
    </div>
  );
}
