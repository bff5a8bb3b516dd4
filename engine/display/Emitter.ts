import { DisplayObject } from 'engine/display/DisplayObject';
import { Particle, ParticleView } from 'engine/display/Particles';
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

interface Flight {
  readonly particle: Particle;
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
  declare readonly pixi: ParticleView;
  /** Where the next particles start; those under way stay on their course. */
  emitX = 0;
  emitY = 0;
  private readonly picture: Picture;
  private readonly flights: Flight[] = [];
  private aliveCount = 0;
  private interval = 0;
  private wait = 0;

  constructor(game: Game, x: number, y: number, key: string, private readonly options: EmitterOptions = {}) {
    super(game, new ParticleView({}));
    this.pixi.allowChildren = true;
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
    const flight = this.flights.find(({ left }) => left <= 0) ?? this.grow();
    if (!flight) return;
    const { frames, life = 2000, width = 0, speedX = 0, speedY = 0, spin = 0, scale = 1 } = this.options;
    const { particle } = flight;
    const { random } = this.game;
    particle.texture = this.picture.texture(frames === null ? random.integer(0, this.picture.frameCount - 1) : frames && random.pick(frames));
    particle.x = this.emitX + (width ? random.between(-width / 2, width / 2) : 0);
    particle.y = this.emitY;
    particle.rotation = 0;
    flight.left = life;
    flight.speedX = this.within(speedX);
    flight.speedY = this.within(speedY);
    flight.spin = this.within(spin) * RADIANS;
    flight.scale = this.within(scale);
    this.aliveCount++;
    this.runsItself = true;
    this.age(flight, 0);
    this.pixi.refresh();
  }

  override advance(ms: number): void {
    for (const flight of this.flights) if (flight.left > 0) this.age(flight, ms);
    this.pixi.refresh();
    if (this.interval > 0) for (this.wait -= ms; this.wait <= 0; this.wait += this.interval) this.emit();
    this.runsItself = this.interval > 0 || this.aliveCount > 0;
  }

  private age(flight: Flight, ms: number): void {
    const { life = 2000, gravity = 0, scaleAtEnd = 1, alpha = 1, alphaAtEnd = alpha } = this.options;
    const { particle } = flight;
    const seconds = ms / 1000;
    flight.left -= ms;
    if (flight.left <= 0) {
      particle.alpha = 0;
      this.aliveCount--;
      return;
    }
    const age = 1 - flight.left / life;
    flight.speedY += gravity * seconds;
    particle.x += flight.speedX * seconds;
    particle.y += flight.speedY * seconds;
    particle.rotation += flight.spin * seconds;
    particle.scale = flight.scale * (1 + (scaleAtEnd - 1) * age);
    particle.alpha = alpha + (alphaAtEnd - alpha) * age;
  }

  private grow(): Flight | null {
    const { particles } = this.pixi;
    if (particles.length >= (this.options.most ?? 50)) return null;
    const flight = { particle: new Particle(), left: 0, speedX: 0, speedY: 0, spin: 0, scale: 1 };
    particles.push(flight.particle);
    this.flights.push(flight);
    return flight;
  }

  private within(range: Range): number {
    return typeof range === 'number' ? range : this.game.random.between(range[0], range[1]);
  }
}
