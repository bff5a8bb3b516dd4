import { EngineSignal } from 'engine/EngineSignal';
import type { Sprite } from 'engine/display/Sprite';

/** Steps add up to a frame's time but for the last digits. */
const ROUNDING = 1e-6;

/** A sequence of a sprite's frames. It moves while the sprite is on the world, on the game's clock. */
export class Animation {
  /** The last frame has had its time. A loop never completes, nor what was stopped. */
  readonly onComplete = new EngineSignal<[animation: Animation]>();
  private running = false;
  private index = 0;
  /** The part of the present frame's time that has passed, from 0 to 1. */
  private progress = 0;

  /** `frames` null stands for all that the sprite's picture has. The rate may change at any time; 0 holds the frame. */
  constructor(
    private readonly sprite: Sprite,
    readonly name: string,
    private readonly frames: readonly (number | string)[] | null,
    public framesPerSecond: number,
    public loop: boolean,
  ) {}

  get isPlaying(): boolean {
    return this.running;
  }

  /** From the first frame on, unless it is playing. */
  play(): this {
    this.sprite.animations.makeCurrent(this);
    if (this.running) return this;
    this.running = this.sprite.runsItself = true;
    this.progress = 0;
    this.show(0);
    if (!this.sprite.exists) this.finishUnseen();
    return this;
  }

  /** The frame stays as it is, unless the first one is asked for. */
  stop(toFirstFrame = false): void {
    this.running = false;
    if (toFirstFrame) this.show(0);
  }

  /** The sprite is gone: the end is still told, when it would have come. */
  finishUnseen(): void {
    if (!this.running || this.loop) return;
    const framesLeft = this.length - this.index - this.progress;
    this.sprite.game.time.once((framesLeft * 1000) / this.framesPerSecond, () => {
      if (!this.running) return;
      this.running = false;
      this.onComplete.dispatch(this);
    });
  }

  advance(ms: number): void {
    this.progress += (ms * this.framesPerSecond) / 1000;
    while (this.running && this.progress >= 1 - ROUNDING) {
      this.progress = Math.max(0, this.progress - 1);
      if (this.index + 1 < this.length) this.show(this.index + 1);
      else if (this.loop) this.show(0);
      else {
        this.running = false;
        this.onComplete.dispatch(this);
      }
    }
  }

  private get length(): number {
    return this.frames?.length ?? this.sprite.frameCount;
  }

  private show(index: number): void {
    this.index = index;
    this.sprite.frame = this.frames ? this.frames[index] ?? 0 : index;
  }
}
