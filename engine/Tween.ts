import type { EasingFunction } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Track } from 'engine/Track';
import type { Tweens } from 'engine/Tweens';

/** A stretch of a tween: a wait, then the way of some values. A return leg takes back what the one before it did. */
export interface Leg {
  readonly tracks: readonly Track[];
  readonly easing: EasingFunction;
  readonly duration: number;
  readonly delay: number;
  readonly isReturn?: boolean;
}

export interface TweenPlan {
  readonly target: object;
  /** One round. */
  readonly legs: readonly Leg[];
  readonly rounds: number;
  /** The wait before each further round, in place of the first leg's. */
  readonly repeatDelay: number;
  /** The values given are where it starts, and it ends where they stand. */
  readonly isFrom: boolean;
  /** Milliseconds of the first way that are left out. */
  readonly headStart: number;
}

/**
 * Moves values of an object over time. Each leg and round begins exactly when the one before ended, whatever the steps.
 * Stopping leaves the values where they stand, and then it never completes.
 */
export class Tween {
  /** The movement begins, after the delay. */
  readonly onStart = new EngineSignal<[]>();
  readonly onUpdate = new EngineSignal<[]>();
  readonly onRepeat = new EngineSignal<[]>();
  readonly onComplete = new EngineSignal<[]>();
  /** Factor on the time; 0 freezes. */
  speed = 1;
  readonly movesEdges: boolean;
  /** Nothing must be written to the target any more. Kept here, as asking for it at each step takes long. */
  isTargetGone = false;

  private nextInChain: Tween | null = null;
  private running = false;
  private halted = false;
  private round = 0;
  private legNumber = 0;
  /** Milliseconds since the wait before the leg began. */
  private position = 0;
  private way = 0;
  private isMoving = false;
  private readonly begun = new Set<Leg>();
  private lastWritten: Leg | null = null;

  constructor(private readonly tweens: Tweens, private readonly plan: TweenPlan) {
    this.movesEdges = plan.legs.some(({ tracks }) => tracks.some(({ axis }) => axis));
  }

  get target(): object {
    return this.plan.target;
  }

  get isRunning(): boolean {
    return this.running;
  }

  get isPaused(): boolean {
    return this.running && this.halted;
  }

  /** How much of the way under way lies behind it, eased: 0 where it began, 1 at its goal. */
  get progress(): number {
    return this.way;
  }

  get isEndless(): boolean {
    return this.plan.rounds === Infinity;
  }

  /** What starts when this one has completed. */
  get next(): Tween | null {
    return this.nextInChain;
  }

  /** From the beginning, with the values as they are by then. */
  start(): this {
    this.tweens.start(this);
    return this;
  }

  stop(): void {
    this.tweens.stop(this);
  }

  pause(): void {
    this.halted = true;
  }

  resume(): void {
    if (!this.halted) return;
    this.halted = false;
    this.tweens.countFromNow(this);
  }

  /** Starts the other one at the end of this one, and gives the other one. A chain may lead back to its beginning. */
  chain(next: Tween): Tween {
    this.nextInChain = next;
    return next;
  }

  /** `Tweens` calls this and what follows. */
  lookForTarget(): void {
    this.isTargetGone = this.tweens.isGone(this.target);
  }

  rewind(): void {
    this.lookForTarget();
    this.running = true;
    this.halted = false;
    this.isMoving = false;
    this.round = this.legNumber = this.position = this.way = 0;
    this.begun.clear();
    this.lastWritten = null;
    const { legs: [first], isFrom, headStart } = this.plan;
    if (first.delay > 0 && !isFrom) return;
    this.begin(first);
    if (isFrom || headStart > 0) this.write(first, first.delay > 0 ? 0 : headStart);
  }

  end(): void {
    this.running = false;
  }

  /** Moves on and reports. Gives the milliseconds left over after the end, or null before it. */
  advance(ms: number): number | null {
    this.position += ms * this.speed;
    let hasMoved = false;
    let hasEnded = false;
    while (this.running && !hasEnded) {
      const leg = this.plan.legs[this.legNumber];
      const time = this.timeInLeg;
      if (time < 0) break;
      if (!this.isMoving) {
        this.isMoving = true;
        if (!this.begun.has(leg)) this.begin(leg);
        if (this.legNumber === 0) this.tweens.report(this, this.round > 0 ? this.onRepeat : this.onStart);
      }
      this.write(leg, time);
      hasMoved = true;
      if (time < leg.duration) break;
      hasEnded = this.goOn(time - leg.duration);
    }
    if (hasMoved && this.onUpdate.count > 0) this.tweens.report(this, this.onUpdate);
    if (!hasEnded) return null;
    this.running = false;
    return this.speed > 0 ? this.position / this.speed : 0;
  }

  /** After all tweens of a step, which may have changed the object's size. */
  correctEdges(): void {
    if (!this.lastWritten || this.isTargetGone) return;
    for (const track of this.lastWritten.tracks) track.correctEdge();
  }

  /** Negative while it waits for the leg to begin. */
  private get timeInLeg(): number {
    const { legs, repeatDelay, headStart } = this.plan;
    if (this.legNumber > 0) return this.position - legs[this.legNumber].delay;
    if (this.round > 0) return this.position - repeatDelay;
    const time = this.position - legs[0].delay;
    return time < 0 ? time : time + headStart;
  }

  /** To the next leg, with the time left over. True after the last one. */
  private goOn(left: number): boolean {
    this.isMoving = false;
    this.position = left;
    this.legNumber = (this.legNumber + 1) % this.plan.legs.length;
    return this.legNumber === 0 && ++this.round >= this.plan.rounds;
  }

  private begin(leg: Leg): void {
    this.begun.add(leg);
    if (leg.isReturn) return;
    for (const track of leg.tracks) track.begin(this.plan.isFrom);
  }

  private write(leg: Leg, time: number): void {
    const done = time < leg.duration ? time / leg.duration : 1;
    this.way = leg.easing(leg.isReturn ? 1 - done : done);
    if (this.isTargetGone) return;
    this.lastWritten = leg;
    for (const track of leg.tracks) track.write(this.way);
  }
}
