import type { Game } from 'engine/Game';
import { TimedEvent } from 'engine/TimedEvent';
import { TimerGroup } from 'engine/TimerGroup';

/** The game's own time, which goes in equal steps and stands still while the game is paused. */
export class Clock {
  /** 1/60 s, rounded up to a value whose sums are exact: counted steps and timers of the same length end together. */
  static readonly STEP_MS = Math.ceil((1000 / 60) * 2 ** 24) / 2 ** 24;

  /** Pictures a second, as the screen really shows them. */
  framesPerSecond = 60;
  private time = 0;
  private last = 0;
  private events: TimedEvent[] = [];
  private readonly lasting = new WeakSet<TimedEvent>();

  constructor(private readonly game: Game) {}

  /** Milliseconds since the launch, across states. */
  get now(): number {
    return this.time;
  }

  /** Milliseconds of the last step. */
  get elapsed(): number {
    return this.game.paused ? 0 : this.last;
  }

  once(ms: number, callback: () => void): TimedEvent {
    return this.schedule(new TimedEvent(this, ms, callback, 1));
  }

  /** Like `once`, but not dropped when the state ends: for waits that belong to no screen. */
  onceLasting(ms: number, callback: () => void): TimedEvent {
    const event = this.once(ms, callback);
    this.lasting.add(event);
    return event;
  }

  /** Calls every so many milliseconds, without end unless `times` says how often. */
  repeat(ms: number, callback: () => void, times = Infinity): TimedEvent {
    return this.schedule(new TimedEvent(this, ms, callback, times));
  }

  schedule(event: TimedEvent): TimedEvent {
    this.events.push(event);
    return event;
  }

  remove(event: TimedEvent | null | undefined): void {
    event?.remove();
  }

  removeAll(): void {
    for (const event of [...this.events]) event.remove();
  }

  /** Timers that are started and stopped together. */
  group(): TimerGroup {
    return new TimerGroup(this);
  }

  step(): void {
    this.last = Clock.STEP_MS;
    this.time += this.last;
    for (let event = this.nextDue(); event; event = this.nextDue()) event.fire();
    this.events = this.events.filter((event) => event.pending);
  }

  endState(): void {
    for (const event of this.events) {
      if (!this.lasting.has(event)) event.remove();
    }
  }

  private nextDue(): TimedEvent | null {
    let first: TimedEvent | null = null;
    for (const event of this.events) {
      if (event.isDue && (!first || event.due < first.due)) first = event;
    }
    return first;
  }
}
