import { shake } from 'corvail-common/extension/Easing';
import type { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';

const FLICKER = { duration: 200, easing: shake(50, 50), yoyo: true, repeat: Infinity };

/** Half of a rocket's parts. Each atlas has the left halves, which are shown again mirrored. */
export function addHalf(rocket: Group, atlas: string, frame: number, isMirrored: boolean): Sprite {
  const half = rocket.add(new Sprite(rocket.game, 0, 0, atlas, frame));
  half.anchor.set(1, 0.5);
  if (isMirrored) half.scale.x *= -1;
  return half;
}

/** A flame below the rocket's body, as wide as that share of it. */
export function addThruster(rocket: Group, base: Sprite, key: string, widthShare = 0.4): Sprite {
  const thruster = rocket.add(new Sprite(rocket.game, 0, base.bottom - base.height * 0.1, key));
  thruster.anchor.set(0.5, 0);
  thruster.width = base.width * widthShare;
  thruster.scale.y = thruster.scale.x;
  rocket.game.tweens.to(thruster.scale, { x: thruster.scale.x * 1.15 }, FLICKER);
  return thruster;
}
