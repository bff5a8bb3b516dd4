import { shake } from 'corvail-common/extension/Easing';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import type { Tween } from 'engine/Tween';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { TURN } from 'games/kovarra/minigame/asteroids/layout';

const BURST = { scale: 1.5, duration: 60 };
const JITTER = { duration: 100, easing: shake(100, 100), yoyo: true, repeat: Infinity };
const JITTER_SCALE = 1.1;

/** A picture that bursts open on top of the scene and is gone at once. */
export async function burst(game: EngineGame, key: string, { x, y }: PointLike, shutdownSignal: ShutdownSignal): Promise<void> {
  const picture = game.add.existing(new Sprite(game, x, y, key));
  picture.anchor.set(0.5);
  picture.angle = TURN;
  picture.scale.set(0);
  const growth = game.tweens.to(picture, { scale: BURST.scale }, { duration: BURST.duration });
  await PromiseUtil.tween2(growth, shutdownSignal).catch(() => {});
  picture.destroy();
}

/** Lets a streak of speed tremble in its width. */
export function jitter(streak: Sprite): Tween {
  return streak.game.tweens.to(streak.scale, { x: streak.scale.x * JITTER_SCALE }, JITTER);
}

/** A dotted line that runs along by itself, as wide as that. */
export function buildTrail(game: EngineGame, width: number, tint: number): Sprite {
  const trail = new Sprite(game, 0, 0, 'asteroids-trail');
  trail.scale.set(width / trail.naturalWidth);
  trail.tint = tint;
  trail.animations.add('fuelcell-trail', null, 24, true);
  trail.play('fuelcell-trail');
  return trail;
}
