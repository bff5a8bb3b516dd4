/*
 * Two effects that are each used once: they are built with all their pictures transparent, show()
 * plays them at a given point, and they destroy themselves at the end. Positions are set in show()
 * and not in the constructor, so an effect can be created before its place is known.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import type { Tween } from 'engine/Tween';
import { BalloonType } from 'games/brackwell_mania/minigame/Tavvi/TavviConfig';

/**
 * One star per entry, in the same order as the STAR_ arrays below, which need the same length.
 */
const STAR_KEYS = ['star-pink', 'star-blue', 'star-green', 'star-pink'];

const allOf = (tweens: readonly Tween[]): Promise<unknown> => Promise.all(tweens.map((tween) => PromiseUtil.tween2(tween)));

/** A ray of light from the crater, and a fan of stars. */
export class SuccessAnimation extends Group {
  static readonly SUCCESS_ANIMATION_DURATION_MS = 1000;
  /** In shares of the screen's width and height, and in degrees; one entry a star. */
  static readonly STAR_X_DEST = [0.3, 0.1, -0.1, -0.3];
  /**
   * The height at the top of the arc, reached halfway; negative values lie above the starting
   * point.
   */
  static readonly STAR_Y_DEST_1 = [-0.1, -0.14, -0.14, -0.1];
  /**
   * The height at the end, again measured from the starting point and not from the top of the arc.
   */
  static readonly STAR_Y_DEST_2 = [0.05, 0, 0, 0.05];
  static readonly STAR_ANGLE_DEST = [90, 90, -90, -90];

  private readonly ray: Sprite;
  private readonly stars: readonly Sprite[];

  constructor(game: EngineGame) {
    super(game);
    this.ray = this.add(new Sprite(game, 0, 0, 'success-ray'));
    // Anchored at the middle of its lower edge, so the ray stands on the given point.
    this.ray.anchor.set(0.5, 1);
    scaleToSingleBound(this.ray, game.width * 0.8);
    this.stars = STAR_KEYS.map((key) => {
      const star = this.add(new Sprite(game, 0, 0, key));
      star.anchor.set(0.5);
      star.width = star.height = game.width * 0.1;
      return star;
    });
    for (const part of this.children) part.alpha = 0;
  }

  /** Destroys itself in the end. */
  async show({ x, y }: PointLike): Promise<void> {
    const { tweens, width, height } = this.game;
    const duration = SuccessAnimation.SUCCESS_ANIMATION_DURATION_MS;
    const { STAR_X_DEST, STAR_Y_DEST_1, STAR_Y_DEST_2, STAR_ANGLE_DEST } = SuccessAnimation;
    for (const part of this.children) {
      part.x = x;
      part.y = y;
      // Half the time to appear and half to fade, so everything is gone when the moves end.
      tweens.to(part, { alpha: 1 }, { duration: duration / 2, yoyo: true });
    }
    // The fitted width is the goal; the ray widens to it from a horizontal scale of 0.5.
    const fittedScale = this.ray.scale.x;
    this.ray.scale.x = 0.5;
    const moves = [tweens.to(this.ray.scale, { x: fittedScale }, { duration })];
    this.stars.forEach((star, index) => {
      // With a screen 1000 wide and x at 500, the four stars end at 800, 600, 400 and 200.
      moves.push(tweens.to(star, { x: x + width * STAR_X_DEST[index], angle: STAR_ANGLE_DEST[index] }, { duration }));
      // The height runs apart from the sideways move: slowing on the way up and quickening on the
      // way down bends the path into an arc. On a screen 1000 high, the first star goes from 600
      // up to 500 and down to 650.
      tweens.sequence(star, [
        { values: { y: y + height * STAR_Y_DEST_1[index] }, duration: duration / 2, easing: Easing.Quad.Out },
        { values: { y: y + height * STAR_Y_DEST_2[index] }, duration: duration / 2, easing: Easing.Quad.In },
      ]);
    });
    // The sequences and fades last equally long, so they needn't be waited for separately.
    await allOf(moves);
    this.destroy();
  }
}

/**
 * The Record type demands a picture for each balloon type, so a new type won't compile without
 * one.
 */
const BURST_KEYS: Readonly<Record<BalloonType, string>> = {
  [BalloonType.ORANGE]: 'balloon-orange-pop',
  [BalloonType.HAZARD]: 'balloon-hazard-pop',
  [BalloonType.RED]: 'balloon-red-pop',
};

/** A balloon flies to pieces. */
export class BurstAnimation extends Group {
  private readonly explosion: Sprite;
  private readonly cloud: Sprite;

  constructor(game: EngineGame, type: BalloonType) {
    super(game);
    this.explosion = this.addPicture(BURST_KEYS[type], 0.6);
    this.explosion.animations.add('pop', null, 24);
    this.cloud = this.addPicture('balloon-pop', 0.8);
  }

  /** Destroys itself in the end. */
  async show({ x, y }: PointLike): Promise<void> {
    const { tweens } = this.game;
    const { explosion, cloud } = this;
    for (const part of [explosion, cloud]) {
      part.x = x;
      part.y = y;
      part.alpha = 1;
    }
    // Kept before the cloud is shrunk to nothing, as the size that it grows back to.
    const scale = cloud.scale.x;
    cloud.scale.set(0);
    const pop = explosion.animations.play('pop');
    // If play() returns nothing, the first entry is simply an empty value, and the tweens alone
    // decide the end. The last of them finishes after 250 + 800 = 1050 ms.
    await Promise.all([
      pop && PromiseUtil.animation(pop),
      allOf([
        tweens.to(explosion, { alpha: 0 }, { duration: 450, easing: Easing.Quint.In }),
        tweens.to(cloud, { scale }, { duration: 800, delay: 250, easing: Easing.Sine.Out }),
        tweens.to(cloud, { alpha: 0 }, { duration: 800, delay: 250 }),
      ]),
    ]);
    this.destroy();
  }

  /**
   * Transparent at first, so nothing is seen before show().
   */
  private addPicture(key: string, widthShare: number): Sprite {
    const picture = this.add(new Sprite(this.game, 0, 0, key));
    picture.anchor.set(0.5);
    scaleToSingleBound(picture, this.game.width * widthShare);
    picture.alpha = 0;
    return picture;
  }
}
