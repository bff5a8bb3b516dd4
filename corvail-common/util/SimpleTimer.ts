/**
 * A repeating timer that its owner feeds with the time of each frame. It fires at most once an update; time left over
 * counts towards the next firing, so the average rate stays right when frames are dropped.
 */
export class SimpleTimer {
  onTimer?: () => void;
  /** Milliseconds between firings; may be changed while the timer runs. */
  delay: number;
  elapsed = 0;
  stopped = true;

  constructor(delay = 0, onTimer?: () => void) {
    this.delay = delay;
    this.onTimer = onTimer;
  }

  start(): void {
    this.elapsed = 0;
    this.stopped = false;
  }

  stop(): void {
    this.stopped = true;
  }

  update(dt: number): void {
    if (this.stopped) return;
    this.elapsed += dt;
    if (this.elapsed <= this.delay) return;
    this.elapsed -= this.delay;
    this.onTimer?.();
  }
}
