/*
 * Draws the start button and hands its inner block to the caller through a ref, so that the caller
 * can animate it. Being busy is only announced: presses still reach onPress.
 */
import type { RefObject } from 'preact';

interface Props {
  text: string;
  title: string;
  styles: string;
  /** The block that bounces when the button is pressed. */
  container: RefObject<HTMLDivElement | null>;
  isBusy: boolean;
  onPress: () => void;
}

export function StartTriviaButton({ text, title, styles, container, isBusy, onPress }: Props) {
  return (
    <div class="startButtonFrame">
      <div id="startButtonContainer" ref={container}>
        <button class={`startButton ${styles}`} title={title} aria-busy={isBusy} onClick={onPress}>
          {text}
        </button>
      </div>
    </div>
  );
}
