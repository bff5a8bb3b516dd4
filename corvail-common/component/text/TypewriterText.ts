import type { EngineSignal } from 'engine/EngineSignal';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Text } from 'engine/display/Text';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';

const TYPING_VOLUME = 0.5;
const TYPING_FADE_IN_MS = 500;

/** A text that appears letter by letter, laid out as a whole from the first one on. */
export class TypewriterText extends Text {
  /** Shows the whole text at once, this one and all that follow. */
  isSkipping = false;
  /** Shows the rest of the text that is being typed. */
  softSkip = false;

  /**
   * Resolves when the text stands there, was skipped or was cancelled; never rejects. The letters keep to the wall
   * clock. `softSkipParent`: an object that ends the typing early when it is pressed.
   */
  async typewriter(
    letterDelay: number,
    soundTag?: string | null,
    softSkipParent?: DisplayObject | null,
    shutdownSignal?: EngineSignal,
  ): Promise<void> {
    if (!this.isSkipping) softSkipParent?.events.onPress.addOnce(this.onSoftSkip, this);
    const stopSound = soundTag && !this.isSkipping ? this.startSound(soundTag) : undefined;
    const length = this.text.length;
    const start = performance.now();
    let shown = 0;
    this.softSkip = false;
    try {
      while (shown < length && this.exists && !this.isSkipping && !this.softSkip) {
        this.shownLetters = shown;
        await PromiseUtil.realTime(letterDelay, shutdownSignal);
        // A slow phone is late with its timers: it catches up by several letters.
        shown = Math.max(shown + 1, Math.floor((performance.now() - start) / letterDelay));
      }
    } catch {
      stopSound?.();
      return;
    }
    softSkipParent?.events.onPress.remove(this.onSoftSkip, this);
    this.shownLetters = null;
    this.softSkip = false;
    stopSound?.();
  }

  /** Hides the text until it is typed. */
  clearText(): void {
    this.shownLetters = 0;
  }

  onSoftSkip(): void {
    this.softSkip = true;
  }

  /** Loops, and swells from silence; gives what ends it. */
  private startSound(tag: string): () => void {
    const sound = this.game.sound.play(tag, { loop: true, volume: 0 });
    const fade = this.game.tweens.to(sound, { volume: TYPING_VOLUME }, { duration: TYPING_FADE_IN_MS });
    return () => {
      fade.stop();
      sound.stop();
    };
  }
}
