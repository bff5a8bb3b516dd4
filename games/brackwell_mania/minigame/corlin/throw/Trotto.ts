/*
 * Shows a running horse as a sprite inside a group and moves it from point to point, changing its
 * place, size and pace together. The owner sets `location` first, because `moveToPoint` takes the
 * lane from it for the new size, and then waits for the move. The hoof loop starts with `play` and
 * belongs to this object, so `destroy` ends it.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { Animation } from 'engine/display/Animation';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import type { Sound } from 'engine/Sound';
import { Location } from 'games/brackwell_mania/minigame/corlin/throw/Location';

/** Units a second. */
const SPEED = 700;

/** The horse that carries the basket. Its place is its middle. */
export class Trotto extends Group {
  static readonly CENTER_LOCATION = new Location(1, 1);
  static readonly BASE_FRAME_RATE = 17;
  static readonly ACCELERATED_FRAME_RATE = 34;

  /** Where it stands, or runs to; its owner sets it before each run. */
  location = Trotto.CENTER_LOCATION;
  readonly trottoSprite: Sprite;
  private readonly origScale: number;
  private readonly run: Animation;
  private readonly runLoop: Sound;

  constructor(game: EngineGame, private readonly laneCount: number) {
    super(game);
    this.trottoSprite = this.add(new Sprite(game, 0, 0, 'trotto'));
    this.trottoSprite.anchor.set(0.5);
    this.run = this.trottoSprite.animations.add('run', null, Trotto.BASE_FRAME_RATE, true);
    this.run.play();
    this.origScale = (game.width * 0.9) / this.trottoSprite.naturalWidth;
    this.scale.set(this.origScale);
    this.runLoop = game.sound.make('corlin-trotto-run', { loop: true });
  }

  /** Its hooves are heard from now on. */
  play(): void {
    this.run.play();
    // Stopped and silenced first, so that a second call begins the loop and its fade afresh.
    this.runLoop.stop();
    this.runLoop.volume = 0;
    this.runLoop.play();
    this.game.tweens.to(this.runLoop, { volume: 1 }, { duration: 500 });
  }

  /** The nearer, the larger. */
  getScaleForLane(): number {
    // With three lanes the factor is 0.75 for lane 0, 1 for lane 1 and 1.25 for lane 2. There must
    // be at least two lanes, as the divisor is `laneCount - 1`.
    return this.origScale * (0.75 + (0.5 * this.location.lane) / (this.laneCount - 1));
  }

  async moveToPoint({ x, y }: PointLike): Promise<void> {
    const { tweens } = this.game;
    // In ms: 350 units at 700 a second take 500.
    const duration = (Math.hypot(x - this.x, y - this.y) / SPEED) * 1000;
    const gallop = { duration, easing: Easing.Sine.In };
    // All end together: the pace rises for half the duration and falls back during the other half.
    const moves = [
      tweens.to(this, { x, y }, gallop),
      tweens.to(this.trottoSprite, { scale: this.getScaleForLane() }, gallop),
      tweens.to(this.run, { framesPerSecond: Trotto.ACCELERATED_FRAME_RATE }, { duration: duration / 2, yoyo: true }),
    ];
    await Promise.all(moves.map((move) => PromiseUtil.tween2(move)));
  }

  getBasketWorldPosition(): PointLike {
    const { x, y } = this.trottoSprite.worldPosition;
    const { width, height } = this.trottoSprite;
    return { x: x + width * 0.04, y: y - height * 0.37 };
  }

  override destroy(): void {
    this.runLoop.destroy();
    super.destroy();
  }
}
