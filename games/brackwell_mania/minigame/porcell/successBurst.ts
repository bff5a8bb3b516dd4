import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { PointLike } from 'engine/geometry';

export const STAR_X_DEST_1 = [-0.15, -0.25, -0.25, -0.15];
export const STAR_X_DEST_2 = [0.1, -0.1, -0.1, 0.1];
export const STAR_Y_DEST = [0.35, 0.2, -0.2, -0.35];
export const STAR_ANGLE_DEST = [-90, -90, 90, 90];

/** Rays flash up, and stars fly off to the sides. `scale`: the burst's own. */
export async function playBurst(burst: Sprite, scale: number, stars: readonly Sprite[], { x, y }: PointLike, duration: number): Promise<void> {
  const { tweens, width, height } = burst.game;
  const flash = (object: Sprite): void => {
    object.x = x;
    object.y = y;
    object.alpha = 0;
    tweens.to(object, { alpha: 1 }, { duration: duration / 2, yoyo: true });
  };
  flash(burst);
  burst.scale.set(scale / 2);
  const flights = stars.map((star, index) => {
    tweens.stopAllOf(star);
    flash(star);
    star.angle = 0;
    tweens.sequence(star, [
      { values: { x: x + width * STAR_X_DEST_1[index] }, duration: duration / 2, easing: Easing.Quad.Out },
      { values: { x: x + width * STAR_X_DEST_2[index] }, duration: duration / 2, easing: Easing.Quad.In },
    ]);
    tweens.to(star, { angle: STAR_ANGLE_DEST[index] }, { duration });
    return tweens.to(star, { y: y + height * STAR_Y_DEST[index] }, { duration });
  });
  await Promise.all([tweens.to(burst, { scale }, { duration }), ...flights].map((tween) => PromiseUtil.tween2(tween)));
}
