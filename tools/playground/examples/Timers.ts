/*
 * Shows a running clock, a tick counter and a three-second fuse that can be put off, held and
 * resumed. light() makes the fuse, the buttons act on it, and update() reads it in each step to
 * write the countdown. The fuse is null until the first light(), so its readers have to allow for
 * that.
 */
import type { Text } from 'engine/display/Text';
import type { TimedEvent } from 'engine/TimedEvent';
import { HEADING } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** Timers count the game's time, which stands still while the game is paused. */
export class Timers extends Example {
  private clock!: Text;
  private countdown!: Text;
  private fuse!: TimedEvent | null;

  override show(): void {
    this.clock = this.add.text(this.left, this.top + 40, '', HEADING);

    const ticks = this.add.text(this.left, this.top + 160, 'Ticks: 0', HEADING);
    let count = 0;
    this.time.repeat(1000, () => (ticks.text = `Ticks: ${++count}`));

    this.countdown = this.add.text(this.centerX, this.centerY, '', { ...HEADING, fontSize: 160 });
    this.countdown.anchor.set(0.5);
    this.fuse = null;

    const y = this.bottom - 80;
    this.button(this.centerX - 240, y - 170, 'In 3 seconds', () => this.light());
    this.button(this.centerX + 240, y - 170, 'Put it off', () => this.time.remove(this.fuse));
    this.button(this.centerX - 240, y, 'Hold', () => this.fuse?.pause());
    this.button(this.centerX + 240, y, 'Go on', () => this.fuse?.resume());
    this.note('Leave the page for a while: the game’s time waits for you.');
  }

  override update(): void {
    this.clock.text = `Game time: ${(this.time.now / 1000).toFixed(1)} s`;
    // Written only while the fuse is pending, so that the "Now!" it leaves isn't overwritten. 2500
    // ms left reads as 2.5.
    if (this.fuse?.pending) this.countdown.text = (this.fuse.timeLeft / 1000).toFixed(1);
  }

  private light(): void {
    // Without this a second press would leave the earlier fuse burning, and it would go off in the
    // middle of the new countdown.
    this.time.remove(this.fuse);
    this.fuse = this.time.once(3000, () => {
      this.countdown.text = 'Now!';
      this.camera.shake(0.01, 300);
    });
  }
}
