import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Sprite } from 'engine/display/Sprite';
import { Footlights } from 'games/brackwell_mania/component/Footlights';
import { FOOTLIGHTS_KEYS, loadKit } from 'games/brackwell_mania/component/kitFiles';
import { SpeechBox } from 'games/brackwell_mania/component/SpeechBox';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';

/** A screen on which characters speak to the party. */
export abstract class StoryState extends BrackwellBaseState {
  /** Takes the taps of the whole screen. */
  background!: Sprite;
  speechBox!: SpeechBox;
  lights!: Footlights;
  /** Answers the prompt in the party's place; null while there is none. */
  skipPrompt: (() => void) | null = null;

  override init(...args: unknown[]): void {
    super.init(...args);
    this.skipPrompt = null;
  }

  override preload(): void {
    super.preload();
    loadKit(this.load, ...FOOTLIGHTS_KEYS, 'cut-scene-text-box-top', 'cut-scene-text-box-middle', 'snd_ui_click', 'typewriter_loop');
  }

  /** The box waits below the screen. */
  protected createSpeech(): void {
    this.speechBox = this.add.existing(new SpeechBox(this.game));
    this.speechBox.top = this.game.height;
    this.lights = this.add.existing(new Footlights(this.game));
    this.lights.isAsking = false;
  }

  protected write(key: string, heightShare: number): Promise<void> {
    return this.speechBox.write(LocalizationManager.Instance.text(key), heightShare, this.lights.top, this.background, this.shutdownSignal);
  }

  /** Until the tap that follows a text. It counts from when the arrow is there, or a quick second tap would leave the next text unread. */
  async showPrompt(): Promise<void> {
    await this.lights.ask(this.shutdownSignal);
    if (!this.speechBox.text.isSkipping) {
      await new Promise<void>((resolve) => {
        this.skipPrompt = resolve;
        this.background.events.onPress.addOnce(() => resolve());
      });
    }
    this.skipPrompt = null;
    this.background.events.onPress.removeAll();
    this.lights.stopAsking();
  }
}
