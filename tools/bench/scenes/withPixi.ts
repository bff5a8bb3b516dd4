/*
 * Builds the nested scene from plain PixiJS containers and sprites. Nothing moves by itself: the
 * returned function sways, turns and fades when called. Sway and tweens follow from the time
 * given, but the spin adds up with each call, so a step must be called just once.
 */
import { Container, Sprite, type Texture } from 'pixi.js';
import { placeOf, SPRITES, SPRITES_PER_GROUP, swayAt, TWEEN_MS, TWEENS } from 'tools/bench/scenes/plan';

/** Fills the stage and gives what moves it on, to be called with the time of each step. */
export function buildWithPixi(stage: Container, texture: Texture): (ms: number) => void {
  const groups: Container[] = [];
  const sprites: Sprite[] = [];
  for (let depth = 0; depth < SPRITES / SPRITES_PER_GROUP; depth++) {
    const group = (groups[depth - 1] ?? stage).addChild(new Container());
    groups.push(group);
    for (let i = 0; i < SPRITES_PER_GROUP; i++) {
      const { x, y } = placeOf(sprites.length);
      sprites.push(group.addChild(new Sprite({ texture, anchor: 0.5, x, y })));
    }
  }
  return (ms) => {
    groups.forEach((group, depth) => (group.x = swayAt(ms, depth)));
    sprites.forEach((sprite, index) => (sprite.angle += placeOf(index).spin));
    for (let index = 0; index < TWEENS; index++) {
      // Goes from 0 to 1 and back along a cosine: at 750 ms it is 0.5, which adds 100 to y and
      // makes alpha 0.7; at 1500 ms it is 1, at 3000 ms 0 again.
      const progress = (1 - Math.cos((ms / TWEEN_MS) * Math.PI)) / 2;
      sprites[index].y = placeOf(index).y + 200 * progress;
      sprites[index].alpha = 1 - 0.6 * progress;
    }
  };
}
