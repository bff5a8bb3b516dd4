import { Pace } from 'engine/Pace';

/** Asks the browser for frames, and runs the steps and the drawing that each is due. */
export class FrameLoop {
  private readonly pace = new Pace();
  private requests: number[] = [];
  private due = 0;

  constructor(private readonly step: () => void, private readonly draw: (framesPerSecond: number) => void) {}

  start(): void {
    if (this.requests.length > 0) return;
    this.pace.restart();
    this.request();
  }

  stop(): void {
    for (const request of this.requests) cancelAnimationFrame(request);
    this.requests = [];
    this.due = 0;
  }

  /**
   * Each step has a callback of its own, because the browser runs pending promise code between two callbacks of a
   * frame: what a step woke is done before the next one, and before the drawing.
   */
  private request(): void {
    this.requests = [
      requestAnimationFrame((time) => {
        this.request();
        this.due = this.pace.stepsAt(time);
      }),
    ];
    for (let i = 0; i < Pace.MOST_STEPS; i++) this.requests.push(requestAnimationFrame(() => this.stepIfDue()));
    this.requests.push(requestAnimationFrame(() => this.draw(this.pace.framesPerSecond)));
  }

  private stepIfDue(): void {
    if (this.due <= 0) return;
    this.due--;
    this.step();
  }
}
