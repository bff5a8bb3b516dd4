import { Clock } from 'engine/Clock';

/** How much a picture may come early or late, in steps, before the number of its steps changes. */
const LEEWAY = 0.75;
/** How close to whole steps the usual gap between pictures must be to count as such. */
const CLOSE = 0.1;

/** Shares the game's equal steps out to the pictures of a screen, which come at its own rate and never quite evenly. */
export class Pace {
  /** The rest of a longer gap is lost. */
  static readonly MOST_STEPS = 6;

  private last: number | null = null;
  private owed = 0;
  /** Steps between two pictures, smoothed. */
  private usualGap = 1;

  /** Pictures that show something new. */
  get framesPerSecond(): number {
    return 1000 / (Math.max(1, this.usualGap) * Clock.STEP_MS);
  }

  /** The next picture gets one step, however long ago the last one was. */
  restart(): void {
    this.last = null;
    this.owed = 0;
  }

  stepsAt(time: number): number {
    const gap = this.last === null ? 1 : (time - this.last) / Clock.STEP_MS;
    this.last = time;
    this.usualGap += (Math.min(gap, Pace.MOST_STEPS) - this.usualGap) / 10;
    this.owed += gap;

    const usual = Math.round(this.usualGap);
    const isEven = usual > 0 && Math.abs(this.usualGap - usual) < CLOSE;
    if (isEven && Math.abs(this.owed - usual) < LEEWAY) {
      // A screen of 59.9 Hz counts as one of 60: what it gains or loses is let go bit by bit.
      this.owed = (this.owed - usual) * 0.95;
      return usual;
    }
    const steps = Math.min(Pace.MOST_STEPS, Math.max(0, Math.round(this.owed)));
    this.owed = Math.min(this.owed - steps, 0.5);
    return steps;
  }
}
