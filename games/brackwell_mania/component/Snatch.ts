/*
 * Plays a burst at a given point: a spark that grows and turns, and four stars thrown out in arcs,
 * all fading in the second half. Each call to `show` makes its own pictures and destroys them at
 * the end, so calls share nothing but the group.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Tween } from 'engine/Tween';

const BURST_MS = 500;
const HALF_MS = BURST_MS / 2;

/** How far each star flies sideways, how high it rises, and where it ends, in shares of the screen's width. */
const STARS = [
  { color: 'pink', aside: 0.3, rise: 0.125, end: 0, turn: 45 },
  { color: 'blue', aside: 0.2, rise: 0.25, end: 0.125, turn: 45 },
  { color: 'green', aside: -0.2, rise: 0.25, end: 0.125, turn: -45 },
  { color: 'pink', aside: -0.3, rise: 0.125, end: 0, turn: -45 },
] as const;

/** Bursts of sparkles. They may overlap. */
export class Snatch extends Group {
  async show(posX: number, posY: number, scaleFactor = 1.125): Promise<void> {
    const { random, tweens, width } = this.game;
    const spark = this.addPicture('snatch-radialfx', posX, posY);
    // The scale at which the spark is `scaleFactor` screen widths wide. For a width of 400 and a
    // picture of 200 that is 2 * 1.125 = 2.25, and the spark grows to it from 0.45.
    const size = (width / spark.naturalWidth) * scaleFactor;
    spark.angle = random.real() * 360;
    spark.scale.set(size * 0.2);
    const moves: Tween[] = [
      tweens.to(spark, { angle: spark.angle + 45, scale: size }, { duration: BURST_MS }),
      this.fade(spark),
    ];
    // On a width of 400, a blue star from (100, 300) drifts to x 180 while it rises to y 200 and
    // falls back to 250. Slowing on the way up and speeding up on the way down makes the path look
    // thrown.
    const stars = STARS.map(({ color, aside, rise, end, turn }) => {
      const star = this.addPicture(`snatch-star-${color}`, posX, posY);
      star.scale.set(size * 0.25);
      moves.push(
        tweens.to(star, { x: posX + aside * width, angle: turn }, { duration: BURST_MS }),
        tweens.sequence(star, [
          { values: { y: posY - rise * width }, duration: HALF_MS, easing: Easing.Quad.Out },
          { values: { y: posY - end * width }, duration: HALF_MS, easing: Easing.Quad.In },
        ]),
        this.fade(star),
      );
      return star;
    });
    // The pictures may only go when the last tween on them is over.
    await Promise.all(moves.map((move) => PromiseUtil.tween2(move)));
    for (const picture of [spark, ...stars]) picture.destroy();
  }

  private addPicture(key: string, x: number, y: number): Sprite {
    const picture = this.add(new Sprite(this.game, x, y, key));
    picture.anchor.set(0.5);
    return picture;
  }

  private fade(picture: Sprite): Tween {
    return this.game.tweens.to(picture, { alpha: 0 }, { duration: HALF_MS, delay: HALF_MS });
  }
}
