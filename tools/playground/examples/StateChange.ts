import { HEADING } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** A state starts others by their key, itself included, and hands over what they need to know. */
export class StateChange extends Example {
  private visit!: number;

  override init(visit = 1): void {
    this.visit = visit;
  }

  override show(): void {
    const text = this.add.text(this.centerX, this.centerY - 200, `Visit ${this.visit}`, { ...HEADING, fontSize: 120 });
    text.anchor.set(0.5);
    this.tweens.from(text, { alpha: 0 }, { duration: 400 });

    this.button(this.centerX, this.centerY, 'Again', () => this.state.start(this.key, this.visit + 1));
    this.button(this.centerX, this.centerY + 180, 'Two at once', () => {
      this.state.start('menu');
      this.state.start(this.key, 100);
    });
    this.note('Of two starts in one step the last one counts. The old picture stays until the new screen stands.');
  }

  /** The screen is still there, and goes afterwards. */
  override shutdown(): void {
    console.info(`Visit ${this.visit} is over.`);
  }
}
