import { Animation } from 'engine/display/Animation';
import type { Sprite } from 'engine/display/Sprite';

export interface PlayOptions {
  framesPerSecond?: number;
  loop?: boolean;
}

/** The frame animations of one sprite, of which one at most is playing. */
export class Animations {
  private readonly byName = new Map<string, Animation>();
  private latest: Animation | null = null;

  constructor(private readonly sprite: Sprite) {}

  /** The one that was played last. */
  get current(): Animation | null {
    return this.latest;
  }

  /** `frames` by number or name, in any order and as often as wanted; null for all of the picture. */
  add(name: string, frames: readonly (number | string)[] | null, framesPerSecond: number, loop = false): Animation {
    const animation = new Animation(this.sprite, name, frames, framesPerSecond, loop);
    this.byName.get(name)?.stop();
    this.byName.set(name, animation);
    return animation;
  }

  /** Playing the one that is playing doesn't start it anew, but takes over the options. */
  play(name: string, options: PlayOptions = {}): Animation {
    const animation = this.byName.get(name);
    if (!animation) throw new Error(`This sprite has no animation "${name}".`);
    animation.framesPerSecond = options.framesPerSecond ?? animation.framesPerSecond;
    animation.loop = options.loop ?? animation.loop;
    return animation.play();
  }

  /** With a name, only if that one is playing. */
  stop(name?: string, toFirstFrame = false): void {
    if (name === undefined || this.latest?.name === name) this.latest?.stop(toFirstFrame);
  }

  makeCurrent(animation: Animation): void {
    if (this.latest !== animation) this.latest?.stop();
    this.latest = animation;
  }
}
