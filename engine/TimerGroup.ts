import type { Clock } from 'engine/Clock';
import { TimedEvent } from 'engine/TimedEvent';

/** Timers of one purpose: what is scheduled before `start` begins to count with it, `stop` drops all, and then it can be used again. */
export class TimerGroup {
  private events: TimedEvent[] = [];
  private started = false;

  constructor(private readonly clock: Clock) {}

  get running(): boolean {
    return this.started;
  }

  once(ms: number, callback: () => void): TimedEvent {
    return this.schedule(ms, callback, 1);
  }

  repeat(ms: number, callback: () => void, times = Infinity): TimedEvent {
    return this.schedule(ms, callback, times);
  }

  start(): void {
    if (this.started) return;
    this.started = true;
    for (const event of this.events) event.resume();
  }

  stop(): void {
    this.started = false;
    for (const event of this.events) event.remove();
    this.events = [];
  }

  destroy(): void {
    this.stop();
  }

  private schedule(ms: number, callback: () => void, times: number): TimedEvent {
    const event = this.clock.schedule(new TimedEvent(this.clock, ms, callback, times, this.started));
    this.events = this.events.filter((other) => other.pending);
    this.events.push(event);
    return event;
  }
}
