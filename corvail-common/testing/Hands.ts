import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import { Clock } from 'engine/Clock';
import type { PointLike } from 'engine/geometry';
import { Random } from 'engine/Random';

/** What hands need of a game, whether it runs in a browser or in a unit test. Places are in the game's units. */
export interface Playfield {
  /** The object of that text, name or picture, if it is in sight. */
  see(name: string | RegExp): Promise<Target | null>;
  press(finger: number, place: PointLike): Promise<void>;
  move(finger: number, place: PointLike): Promise<void>;
  release(finger: number, place: PointLike): Promise<void>;
  /** The phone as it is held now. */
  hold(motion: DeviceMotionResult): Promise<void>;
  /** Lets game time pass, always whole steps. */
  run(ms: number): Promise<void>;
}

export interface Target extends PointLike {
  width: number;
  height: number;
}

/** An object by its text, name or picture, or a place. */
export type Aim = string | RegExp | PointLike;

type Person = (hands: Hands) => Promise<void>;

const REACTION_MS = [400, 800] as const;
const NEXT_TARGET_MS = [250, 400] as const;
const BAD_TIMING_MS = 80;
const TOUCH_MS = [60, 120] as const;
const LOOK_MS = 50;
const LONGEST_WAIT_MS = 30_000;
/** In the game's units, of which the screen is 1080 wide: a millimetre or two on a phone. */
const BAD_AIM = 22;
const MISSES = 0.03;
const MOTION_MS = 20;
const FLICK_MS = 150;
const FLICK_G = 1.2;
const TREMBLE = 0.01;

/**
 * Plays with one person's hands for each function, all at the same time: each has a finger of its own, and a person's way
 * to react and to miss. The same seed plays the same way. Ends when the last person is done.
 */
export async function play(field: Playfield, seed: number, ...people: Person[]): Promise<void> {
  const time = new SharedTime(field, people.length);
  await Promise.all(people.map(async (person, index) => {
    try {
      await person(new Hands(field, time, new Random(seed * 31 + index), index + 1));
    } finally {
      time.leave();
    }
  }));
}

/** One person's hands. Who can't find what to tap gives up after half a minute. */
export class Hands {
  /** How the phone is held: upright at first. */
  private attitude = { roll: Math.PI / 2, pitch: 0 };

  constructor(
    private readonly field: Playfield,
    private readonly time: SharedTime,
    private readonly random: Random,
    private readonly finger: number,
  ) {}

  wait(ms: number): Promise<void> {
    return this.time.pass(ms);
  }

  /** Waits for something, takes the time that a person takes to react, and taps it. Who misses tries again. */
  async tap(aim: Aim): Promise<void> {
    await this.wait(this.random.between(...(await this.lookFor(aim))));
    if (this.random.real() < MISSES) {
      const { x, y, width, height } = await this.find(aim);
      await this.touch({ x: x + width * this.random.pick([-0.6, 0.6]), y: y + height * this.random.pick([-0.6, 0.6]) });
      await this.wait(this.random.between(...NEXT_TARGET_MS));
    }
    // Whatever moves is where it is now, not where it was seen first.
    await this.touch(this.near(await this.find(aim)));
  }

  /** Taps at a moment that could be foreseen, such as when something crosses a line: a little early or late. */
  async tapIn(ms: number, aim: Aim): Promise<void> {
    await this.wait(Math.max(0, ms + this.random.between(-BAD_TIMING_MS, BAD_TIMING_MS)));
    await this.touch(this.near(await this.find(aim)));
  }

  /** Puts a finger on something and draws it along. */
  async drag(from: Aim, to: Aim, ms = 400): Promise<void> {
    await this.wait(this.random.between(...(await this.lookFor(from))));
    const start = this.near(await this.find(from));
    const end = this.near(await this.find(to));
    await this.field.press(this.finger, start);
    for (let spent = MOTION_MS; spent <= ms; spent += MOTION_MS) {
      await this.wait(MOTION_MS);
      const way = (1 - Math.cos((Math.PI * spent) / ms)) / 2;
      await this.field.move(this.finger, { x: start.x + (end.x - start.x) * way, y: start.y + (end.y - start.y) * way });
    }
    await this.field.release(this.finger, end);
  }

  /** Turns the phone, in radians, and trembles a little on the way. */
  async tilt(to: Partial<DeviceMotionResult['attitude']>, ms = 400): Promise<void> {
    const from = { ...this.attitude };
    const goal = { ...from, ...to };
    for (let spent = MOTION_MS; spent <= ms; spent += MOTION_MS) {
      await this.wait(MOTION_MS);
      const way = Math.min(1, spent / ms);
      this.attitude = { roll: from.roll + (goal.roll - from.roll) * way, pitch: from.pitch + (goal.pitch - from.pitch) * way };
      await this.show(0);
    }
  }

  /** A flick of the wrist: away from the body throws, back towards it pulls. */
  async flick(direction: 'forward' | 'back' = 'forward'): Promise<void> {
    for (let spent = 0; spent < FLICK_MS; spent += MOTION_MS) {
      await this.show((direction === 'forward' ? -1 : 1) * FLICK_G * this.random.between(0.85, 1.15));
      await this.wait(MOTION_MS);
    }
    await this.show(0);
  }

  private show(push: number): Promise<void> {
    const tremble = (): number => this.random.between(-TREMBLE, TREMBLE) || TREMBLE;
    const { roll, pitch } = this.attitude;
    return this.field.hold({
      attitude: { roll: roll + tremble(), pitch: pitch + tremble() },
      userAcceleration: { x: push + tremble(), y: push + tremble(), z: push + tremble() },
    });
  }

  private async touch(place: PointLike): Promise<void> {
    await this.field.press(this.finger, place);
    await this.wait(this.random.between(...TOUCH_MS));
    await this.field.release(this.finger, place);
  }

  /** Gives how long the person takes from now on: longer for what has only just appeared. */
  private async lookFor(aim: Aim): Promise<readonly [number, number]> {
    if (await this.see(aim)) return NEXT_TARGET_MS;
    for (let waited = 0; waited < LONGEST_WAIT_MS; waited += LOOK_MS) {
      await this.wait(LOOK_MS);
      if (await this.see(aim)) return REACTION_MS;
    }
    throw new Error(`Nobody finds ${aim} on the screen`);
  }

  private async find(aim: Aim): Promise<Target> {
    const target = await this.see(aim);
    if (!target) throw new Error(`${aim} was gone before the finger came`);
    return target;
  }

  private async see(aim: Aim): Promise<Target | null> {
    return typeof aim === 'string' || aim instanceof RegExp ? this.field.see(aim) : { width: 0, height: 0, ...aim };
  }

  /** Somewhere around the middle, seldom far from it. */
  private near({ x, y }: PointLike): PointLike {
    const error = (): number => (this.random.real() + this.random.real() + this.random.real() - 1.5) * BAD_AIM;
    return { x: x + error(), y: y + error() };
  }
}

/** Game time goes on once everybody waits, and then up to whoever is the first to act again. */
class SharedTime {
  private now = 0;
  private sleepers: { until: number; wake: () => void }[] = [];

  constructor(private readonly field: Playfield, private people: number) {}

  pass(ms: number): Promise<void> {
    return new Promise((wake, fail) => {
      this.sleepers.push({ until: this.now + ms, wake });
      this.goOn().catch(fail);
    });
  }

  leave(): void {
    this.people--;
    void this.goOn();
  }

  private async goOn(): Promise<void> {
    if (this.people === 0 || this.sleepers.length < this.people) return;
    const first = this.sleepers.reduce((a, b) => (b.until < a.until ? b : a));
    const steps = Math.max(0, Math.ceil((first.until - this.now) / Clock.STEP_MS));
    this.now += steps * Clock.STEP_MS;
    if (steps > 0) await this.field.run(steps * Clock.STEP_MS);
    this.sleepers.splice(this.sleepers.indexOf(first), 1);
    first.wake();
  }
}
