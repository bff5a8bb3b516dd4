import { Clock } from 'engine/Clock';
import { Easing, type EasingFunction } from 'engine/Easing';
import type { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import { type Holder, type Interpolation, Track } from 'engine/Track';
import { type Leg, Tween, type TweenPlan } from 'engine/Tween';

/**
 * Where each value goes: a number, a list of numbers to pass through, or a point with one or both axes. One number for
 * a point, such as a scale, counts for both.
 */
export type Targets<K extends string> = { readonly [P in K]?: number | readonly number[] | Partial<PointLike> };
/** Whatever has these values: a display object, one of its points, a sound, another tween, a plain record. */
export type Tweenable<K extends string> = { [P in K]: number | PointLike };

export interface TweenOptions {
  /** Milliseconds one way; 1000 unless given. */
  duration?: number;
  easing?: EasingFunction;
  /** Before the first round only. */
  delay?: number;
  /** Rounds after the first one; Infinity is endless. */
  repeat?: number;
  /** A round goes there and back. */
  yoyo?: boolean;
  /** Before each further round. */
  repeatDelay?: number;
  autoStart?: boolean;
  /** How a list of values is gone through. */
  interpolation?: Interpolation;
  /** Leaves out this part, from 0 to 1, of the first way. */
  startAt?: number;
}

export interface TweenStep<K extends string> {
  values: Targets<K>;
  duration?: number;
  easing?: EasingFunction;
  delay?: number;
}

interface Turn {
  /** When it last began to count: a step that is under way by then doesn't count. */
  since: number;
  /** Milliseconds that the tween before it in a chain left over. */
  carried: number;
}

const USUAL_DURATION_MS = 1000;
/** The points of a display object, which are tweened as objects of their own. */
const POINTS = ['scale', 'skew', 'anchor', 'pivot', 'tileScale', 'tilePosition'];

/**
 * Everything that moves over time. Several tweens may move one value: all run to their end, and the one started last
 * decides.
 */
export class Tweens {
  /** In order of starting. */
  private readonly running = new Map<Tween, Turn>();
  /** Members of a running chain that were stopped before their turn. */
  private readonly cut = new Set<Tween>();
  /** Those that ended in this step and took none of its time. */
  private readonly timeless = new Set<Tween>();
  private readonly gone = new WeakSet<object>();
  private reports: { tween: Tween; signal: EngineSignal<[]> }[] = [];

  constructor(private readonly game: Game) {}

  /** Moves values to the given ones, from where they stand when the movement begins. */
  to<K extends string>(target: Tweenable<NoInfer<K>>, values: Targets<K>, options: TweenOptions = {}): Tween {
    return this.make(target, values, options, false);
  }

  /** Moves values from the given ones, shown as soon as it is started, to where they stand then. */
  from<K extends string>(target: Tweenable<NoInfer<K>>, values: Targets<K>, options: TweenOptions = {}): Tween {
    return this.make(target, values, options, true);
  }

  /** One step after the other; `repeat` counts for the whole list. */
  sequence<K extends string>(target: Tweenable<NoInfer<K>>, steps: readonly TweenStep<K>[], options: { repeat?: number; autoStart?: boolean } = {}): Tween {
    const legs = steps.map(({ values, duration = USUAL_DURATION_MS, easing = Easing.Linear, delay = 0 }) => {
      return { tracks: tracksOf(target, values, 'linear'), duration, easing, delay };
    });
    return this.create({ target, legs, rounds: 1 + (options.repeat ?? 0), repeatDelay: legs[0]?.delay ?? 0, isFrom: false, headStart: 0 }, options.autoStart);
  }

  /** Also those of its points, and those that wait for their turn; its children's go on. */
  stopAllOf(target: object): void {
    const targets = new Set([target, ...pointsOf(target)]);
    for (const first of [...this.running.keys()]) {
      for (const tween of chainFrom(first)) if (targets.has(tween.target)) this.stop(tween);
    }
  }

  /** Nobody who waits for one of them hears of it. */
  removeAll(): void {
    for (const tween of this.running.keys()) tween.end();
    this.running.clear();
    this.cut.clear();
    this.reports = [];
  }

  endState(): void {
    this.removeAll();
  }

  start(tween: Tween): void {
    for (const link of chainFrom(tween)) this.cut.delete(link);
    this.add(tween, 0);
  }

  stop(tween: Tween): void {
    this.reports = this.reports.filter((report) => report.tween !== tween);
    if (this.running.delete(tween)) tween.end();
    else if ([...this.running.keys()].some((first) => chainFrom(first).includes(tween))) this.cut.add(tween);
  }

  countFromNow(tween: Tween): void {
    const turn = this.running.get(tween);
    if (turn) turn.since = this.game.time.now;
  }

  /** A destroyed object tells that nothing must be written to it or its points any more. */
  forget(target: object): void {
    for (const gone of [target, ...pointsOf(target)]) this.gone.add(gone);
    for (const tween of this.running.keys()) tween.lookForTarget();
  }

  isGone(target: object): boolean {
    return this.gone.has(target);
  }

  /** Listeners hear of it when all tweens have moved. */
  report(tween: Tween, signal: EngineSignal<[]>): void {
    this.reports.push({ tween, signal });
  }

  step(): void {
    const { now, elapsed } = this.game.time;
    const withEdges: Tween[] = [];
    this.timeless.clear();
    // A chained tween joins the map while it is gone through, and moves by what was left over.
    for (const [tween, turn] of this.running) {
      const ms = turn.carried + (turn.since === now ? 0 : elapsed);
      if (tween.isPaused || ms === 0) continue;
      turn.carried = 0;
      this.move(tween, ms);
      if (tween.movesEdges) withEdges.push(tween);
    }
    for (const tween of withEdges) tween.correctEdges();
    for (let report = this.reports.shift(); report; report = this.reports.shift()) report.signal.dispatch();
  }

  private move(tween: Tween, ms: number): void {
    if (this.isForNothing(tween)) {
      this.drop(tween);
      return;
    }
    const left = tween.advance(ms);
    if (left === null) return;
    this.drop(tween);
    this.report(tween, tween.onComplete);
    if (left >= ms) this.timeless.add(tween);
    else this.timeless.clear();
    const { next } = tween;
    // A round of tweens that take no time goes on in the next step, or it would never end.
    if (next && !this.cut.delete(next)) this.add(next, this.timeless.has(next) ? 0 : left);
  }

  /** An endless tween, or a chain that leads back to its beginning, whose objects are all destroyed. */
  private isForNothing(tween: Tween): boolean {
    if (!tween.isTargetGone) return false;
    const chain = chainFrom(tween);
    return tween.isEndless || (chain[chain.length - 1].next !== null && chain.every((link) => this.isGone(link.target)));
  }

  private add(tween: Tween, carried: number): void {
    this.running.delete(tween);
    this.running.set(tween, { since: this.game.time.now, carried });
    tween.rewind();
  }

  private drop(tween: Tween): void {
    this.running.delete(tween);
    tween.end();
  }

  private make(target: object, values: object, options: TweenOptions, isFrom: boolean): Tween {
    const { duration = USUAL_DURATION_MS, easing = Easing.Linear, delay = 0, repeat = 0, repeatDelay = 0, startAt = 0 } = options;
    const there: Leg = { tracks: tracksOf(target, values, options.interpolation ?? 'linear'), duration, easing, delay };
    const legs = options.yoyo ? [there, { ...there, delay: 0, isReturn: true }] : [there];
    return this.create({ target, legs, rounds: repeat + 1, repeatDelay, isFrom, headStart: startAt * duration }, options.autoStart);
  }

  private create(plan: TweenPlan, autoStart = true): Tween {
    const roundLength = plan.legs.reduce((sum, leg, index) => sum + leg.duration + (index > 0 ? leg.delay : 0), plan.repeatDelay);
    // Endless rounds that take no time would never let the step end.
    const repeatDelay = plan.rounds === Infinity && roundLength <= 0 ? Clock.STEP_MS : plan.repeatDelay;
    const tween = new Tween(this, { ...plan, repeatDelay });
    return autoStart ? tween.start() : tween;
  }
}

/** The tween and all that follow it, each once. */
function chainFrom(first: Tween): Tween[] {
  const links: Tween[] = [];
  for (let link: Tween | null = first; link && !links.includes(link); link = link.next) links.push(link);
  return links;
}

function pointsOf(target: object): object[] {
  return POINTS.map((name): unknown => Reflect.get(target, name)).filter((point) => typeof point === 'object' && point !== null);
}

function tracksOf(target: object, values: object, interpolation: Interpolation): Track[] {
  const holder = target as Holder;
  return Object.entries(values).flatMap(([key, value]: [string, unknown]) => {
    if (typeof value === 'number') {
      const point: unknown = POINTS.includes(key) && Reflect.get(target, key);
      if (point && typeof point === 'object') return tracksOf(point, { x: value, y: value }, interpolation);
      return [new Track(holder, key, [value], interpolation)];
    }
    if (Array.isArray(value)) return [new Track(holder, key, value, interpolation)];
    if (typeof value !== 'object' || value === null) return [];
    return tracksOf(Reflect.get(target, key), value, interpolation);
  });
}
