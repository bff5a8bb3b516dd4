/*
 * Uncovers the screen, counts down from 3, covers it again and starts the state 'fades', so the
 * visits add up until the title is tapped. The countdown runs beside create, which doesn't wait
 * for it.
 */
import { BaseState } from 'corvail-common/state/BaseState';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { Text } from 'engine/display/Text';
import { COLORS, HEADING, LABEL } from 'tools/playground/look';

/** A screen as games write them: covered at first, told as a story, left by a fade. */
export class Fades extends BaseState {
  /**
   * Its parity also picks the colour of the closing fade, coral on odd visits and night on even
   * ones.
   */
  private visits = 0;

  override create(): void {
    super.create();
    const { width, height } = this.game;
    this.visits++;
    const title = this.place(this.make.text(width / 2, height * 0.3, `Visit ${this.visits}`, HEADING));
    const count = this.place(this.make.text(width / 2, height * 0.45, '', { ...HEADING, fontSize: 200 }));
    title.inputEnabled = true;
    title.events.onReleaseOver.add(() => (location.hash = ''));
    this.place(this.make.text(width / 2, height * 0.3 + 80, 'Tap the title to leave in the middle', LABEL));
    void this.play((text) => (count.text = text));
  }

  private place(text: Text): Text {
    text.anchor.set(0.5);
    return this.add.existing(text);
  }

  private async play(show: (text: string) => void): Promise<void> {
    await this.dismissOverlay();
    try {
      for (const number of ['3', '2', '1']) {
        show(number);
        // The signal cuts the wait short when the screen is left. The error ends play in the
        // catch, so no fade or restart follows.
        await PromiseUtil.time(this.game, 700, this.shutdownSignal);
      }
    } catch {
      return;
    }
    await this.showOverlay(1, 600, this.visits % 2 ? COLORS.coral : COLORS.night);
    this.startState('fades');
  }
}
