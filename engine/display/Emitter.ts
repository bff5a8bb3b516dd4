import { Container, Sprite as PixiSprite } from 'pixi.js';
import { DisplayObject } from 'engine/display/DisplayObject';
import type { Picture } from 'engine/files/Picture';
import type { Game } from 'engine/Game';

/** One value, or two ends between which each particle gets its own. */
export type Range = number | readonly [from: number, to: number];

export interface EmitterOptions {
  /** As many particles at a time; what comes on top is dropped. 50 unless given. */
  most?: number;
  /** Each particle shows one of them, by chance; null for all of the picture. The first frame unless given. */
  frames?: readonly (number | string)[] | null;
  /** How long a particle lives, in ms. 2000 unless given. */
  life?: number;
  /** Particles start anywhere on a line so long, with the emitter's place in its middle. */
  width?: number;
  /** Units a second. */
  speedX?: Range;
  speedY?: Range;
  /** Added to the speed downwards each second. */
  gravity?: number;
  /** Degrees a second. */
  spin?: Range;
  scale?: Range;
  /** What the scale has become at the end of a life, as a factor. */
  scaleAtEnd?: number;
  alpha?: number;
  alphaAtEnd?: number;
}

interface Particle {
  readonly view: PixiSprite;
  /** In ms; dead from 0 on. */
  left: number;
  speedX: number;
  speedY: number;
  spin: number;
  scale: number;
}

const RADIANS = Math.PI / 180;

/** Throws small pictures, one by one or in a steady flow. They move in the emitter's own frame, on the game's clock. */
export class Emitter extends DisplayObject {
  /** Where the next particles start; those under way stay on their course. */
  emitX = 0;
  emitY = 0;
  private readonly picture: Picture;
  private readonly particles: Particle[] = [];
  private aliveCount = 0;
  private interval = 0;
  private wait = 0;

  constructor(game: Game, x: number, y: number, key: string, private readonly options: EmitterOptions = {}) {
    super(game, new Container());
    this.pixi.position.set(x, y);
    this.picture = game.cache.picture(key);
  }

  /** The particles under way. */
  get count(): number {
    return this.aliveCount;
  }

  /** One particle each so many milliseconds, the first at once. */
  start(intervalMs: number): void {
    this.interval = Math.max(1, intervalMs);
    this.wait = 0;
    this.runsItself = true;
  }

  /** Those under way live on. */
  stop(): void {
    this.interval = 0;
  }

  /** One particle, unless there are as many as may be. */
  emit(): void {
    if (!this.exists) return;
    const particle = this.particles.find(({ left }) => left <= 0) ?? this.grow();
    if (!particle) return;
    const { frames, life = 2000, width = 0, speedX = 0, speedY = 0, spin = 0, scale = 1 } = this.options;
    const { view } = particle;
    const { random } = this.game;
    view.texture = this.picture.texture(frames === null ? random.integer(0, this.picture.frameCount - 1) : frames && random.pick(frames));
    view.position.set(this.emitX + (width ? random.between(-width / 2, width / 2) : 0), this.emitY);
    view.rotation = 0;
    particle.left = life;
    particle.speedX = this.within(speedX);
    particle.speedY = this.within(speedY);
    particle.spin = this.within(spin) * RADIANS;
    particle.scale = this.within(scale);
    this.aliveCount++;
    this.runsItself = true;
    this.age(particle, 0);
  }

  override advance(ms: number): void {
    for (const particle of this.particles) if (particle.left > 0) this.age(particle, ms);
    if (this.interval > 0) for (this.wait -= ms; this.wait <= 0; this.wait += this.interval) this.emit();
    this.runsItself = this.interval > 0 || this.aliveCount > 0;
  }

  private age(particle: Particle, ms: number): void {
    const { life = 2000, gravity = 0, scaleAtEnd = 1, alpha = 1, alphaAtEnd = alpha } = this.options;
    const { view } = particle;
    const seconds = ms / 1000;
    particle.left -= ms;
    if (particle.left <= 0) {
      // Hidden by its alpha: PixiJS goes through all that it draws again when something becomes invisible.
      view.alpha = 0;
      this.aliveCount--;
      return;
    }
    const age = 1 - particle.left / life;
    particle.speedY += gravity * seconds;
    view.position.set(view.x + particle.speedX * seconds, view.y + particle.speedY * seconds);
    view.rotation += particle.spin * seconds;
    view.scale.set(particle.scale * (1 + (scaleAtEnd - 1) * age));
    view.alpha = alpha + (alphaAtEnd - alpha) * age;
  }

  private grow(): Particle | null {
    if (this.particles.length >= (this.options.most ?? 50)) return null;
    const view = new PixiSprite({ anchor: 0.5 });
    const particle = { view, left: 0, speedX: 0, speedY: 0, spin: 0, scale: 1 };
    this.particles.push(particle);
    this.pixi.addChildAt(view, this.particles.length - 1);
    return particle;
  }

  private within(range: Range): number {
    return typeof range === 'number' ? range : this.game.random.between(range[0], range[1]);
  }
}
