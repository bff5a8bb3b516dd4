import { Pace } from 'engine/Pace';

/**
 * Asks the browser for frames, and runs the steps and the drawing that each is due. Each step has a callback of its own,
 * because the browser runs pending promise code between two callbacks of a frame: what a step woke is done before the
 * next one, and before the drawing.
 */
export class FrameLoop {
  private readonly pace = new Pace();
  private requests: number[] = [];
  private due = 0;
  private isStale = false;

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

  /** As callbacks cost time, the next frame gets only as many as there are steps due now. What is left over waits for it. */
  private request(): void {
    this.requests = [requestAnimationFrame(this.begin)];
    for (let further = 1; further < this.due; further++) this.requests.push(requestAnimationFrame(this.stepIfDue));
    this.requests.push(requestAnimationFrame(this.end));
  }

  private readonly begin = (time: number): void => {
    this.due = Math.min(this.due + this.pace.stepsAt(time), Pace.MOST_STEPS);
    this.request();
    this.stepIfDue();
  };

  private readonly stepIfDue = (): void => {
    if (this.due <= 0) return;
    this.due--;
    this.isStale = true;
    this.step();
  };

  /** A quick screen asks for more pictures than there are steps: drawing the same again would only cost battery. */
  private readonly end = (): void => {
    if (!this.isStale) return;
    this.isStale = false;
    this.draw(this.pace.framesPerSecond);
  };
}
