import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { PointLike } from 'engine/geometry';

/** For each star: how far it flies, in shares of the screen, first up and then down again, and how far it turns. */
export interface StarFlights {
  STAR_X_DEST_1: readonly number[];
  STAR_X_DEST_2: readonly number[];
  STAR_Y_DEST: readonly number[];
  STAR_ANGLE_DEST: readonly number[];
}

/** Rays flash up, and stars fly off to the sides. `scale`: the burst's own. */
export async function playBurst(
  burst: Sprite, scale: number, stars: readonly Sprite[], flights: StarFlights, { x, y }: PointLike, duration: number,
): Promise<void> {
  const { tweens, width, height } = burst.game;
  const flash = (object: Sprite): void => {
    object.x = x;
    object.y = y;
    object.alpha = 0;
    tweens.to(object, { alpha: 1 }, { duration: duration / 2, yoyo: true });
  };
  flash(burst);
  burst.scale.set(scale / 2);
  const landings = stars.map((star, index) => {
    tweens.stopAllOf(star);
    flash(star);
    star.angle = 0;
    tweens.sequence(star, [
      { values: { x: x + width * flights.STAR_X_DEST_1[index] }, duration: duration / 2, easing: Easing.Quad.Out },
      { values: { x: x + width * flights.STAR_X_DEST_2[index] }, duration: duration / 2, easing: Easing.Quad.In },
    ]);
    tweens.to(star, { angle: flights.STAR_ANGLE_DEST[index] }, { duration });
    return tweens.to(star, { y: y + height * flights.STAR_Y_DEST[index] }, { duration });
  });
  await Promise.all([tweens.to(burst, { scale }, { duration }), ...landings].map((tween) => PromiseUtil.tween2(tween)));
}
