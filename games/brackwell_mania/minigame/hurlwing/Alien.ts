import type { Body } from 'engine/Body';
import type { Animation } from 'engine/display/Animation';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { Point, Rectangle } from 'engine/geometry';

const BEAM_MS = 250;
const DRAG = 100;
const BOUNCE = 0.2;

/** What two players pull through the maze. It stands on a platform, which is what bumps into walls. */
export class Alien extends Sprite {
  // The faster it flies, the faster it turns. Bounds of its speed in pixels a second, and of a frame's time in ms.
  static readonly MIN_SPIN_DELAY = 60;
  static readonly MAX_SPIN_DELAY = 100;
  static readonly RANGE_SPIN_DELAY = 160;
  /** In ms, while it stands still. */
  static readonly IDLE_SPIN_DELAY = 150;

  /** How much a magnet moves it. */
  readonly weight: number;
  /** The figure. */
  readonly alien: Sprite;
  readonly body: Body;
  /** The small spot that has to come over the hatch. */
  readonly hatchCollision: Body;
  private readonly beam: Sprite;
  private readonly platform: Sprite;
  private readonly spin: Animation;

  constructor(game: Game, x: number, y: number) {
    super(game, x, y);
    this.weight = game.random.between(0.4, 0.9);
    const beam = this.add(new Sprite(game, 0, 0, 'platform-glow'));
    const platform = this.add(new Sprite(game, 0, 0, 'platform'));
    const figure = this.add(new Sprite(game, 0, 0, 'aliens'));
    figure.scale.set((0.125 * game.width) / figure.naturalWidth);
    platform.scale.set((1.5 * figure.width) / platform.naturalWidth);
    platform.centerX = figure.width / 2;
    platform.centerY = figure.height + 0.05 * platform.height;
    beam.scale.set((1.9 * platform.width) / beam.naturalWidth);
    beam.centerX = platform.centerX;
    beam.bottom = platform.bottom + 0.15 * platform.height;
    beam.alpha = 0;
    [this.beam, this.platform, this.alien] = [beam, platform, figure];
    this.spin = figure.animations.add('spin', null, 1000 / Alien.IDLE_SPIN_DELAY, true);

    const box = new Rectangle(0.2 * figure.width, 0.55 * figure.height, 0.6 * figure.width, 0.5 * platform.height);
    const sensor = new Rectangle(0, 0, 0.15 * box.width, 0.15 * box.height);
    sensor.x = platform.centerX - sensor.width / 2;
    sensor.y = platform.centerY - sensor.height / 2;
    this.hatchCollision = game.physics.add(this, { box: sensor });
    this.hatchCollision.suspended = true;
    this.body = game.physics.add(this, { box, bounce: BOUNCE, keptInside: 'x' });
    this.body.drag.set(DRAG);
    // Until play begins.
    this.body.suspended = true;
  }

  /** Where it stands on the floor, on the screen. */
  get alienBase(): Point {
    const { x, y } = this.alien.worldPosition;
    return new Point(x + this.alien.width / 2, y + 0.8 * this.alien.height);
  }

  get alienCenter(): Point {
    return new Point(this.x + this.alien.width / 2, this.y + this.alien.height / 2);
  }

  override update(): void {
    const { x, y } = this.body.velocity;
    if (x === 0 && y === 0) {
      this.spin.framesPerSecond = 1000 / Alien.IDLE_SPIN_DELAY;
      return;
    }
    const speed = Math.min(Alien.MAX_SPIN_DELAY, Math.max(Alien.MIN_SPIN_DELAY, Math.hypot(x, y)));
    this.spin.framesPerSecond = 1000 / (Alien.RANGE_SPIN_DELAY - speed);
    if (!this.spin.isPlaying) this.spin.play();
  }

  activate(): void {
    this.fadeBeam(1);
  }

  deactivate(): void {
    this.spin.stop();
    this.fadeBeam(0);
  }

  magnetize(on: boolean): void {
    this.platform.frame = this.beam.frame = on ? 1 : 0;
  }

  private fadeBeam(alpha: number): void {
    this.game.tweens.to(this.beam, { alpha }, { duration: BEAM_MS });
  }
}
