import type { Clock } from 'engine/Clock';

/** A call that the game's clock will make, once or again and again. */
export class TimedEvent {
  /** The clock's time of the next call. */
  due = 0;
  private left: number;
  private counting = false;
  /** When it last began to count: a step calls nothing that began within it. */
  private since = 0;
  private readonly ms: number;

  /** What is no number, such as a setting that is missing, counts as no time at all: nobody may wait for ever. */
  constructor(private readonly clock: Clock, ms: number, private readonly callback: () => void, private times: number, counting = true) {
    this.ms = ms || 0;
    this.left = this.ms;
    if (counting) this.resume();
  }

  get pending(): boolean {
    return this.times > 0;
  }

  get isDue(): boolean {
    return this.counting && this.pending && this.due <= this.clock.now && this.since < this.clock.now;
  }

  /** Milliseconds until the next call. */
  get timeLeft(): number {
    if (!this.pending) return 0;
    return Math.max(0, this.counting ? this.due - this.clock.now : this.left);
  }

  pause(): void {
    this.left = this.timeLeft;
    this.counting = false;
  }

  resume(): void {
    if (this.counting) return;
    this.counting = true;
    this.since = this.clock.now;
    this.due = this.since + this.left;
  }

  remove(): void {
    this.times = 0;
  }

  fire(): void {
    this.times--;
    this.due += this.ms;
    if (this.ms <= 0) this.since = this.clock.now;
    this.callback();
  }
}
