import { Easing, type EasingFunction } from 'engine/Easing';
import type { Game } from 'engine/Game';
import type { Group } from 'engine/display/Group';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';

/** `intensity` is a share of the view. Resolves when the shaking is over. */
export function cameraShake(game: Game, intensity = 0.005, durationMS = 200): Promise<void> {
  game.camera.shake(intensity, durationMS);
  return PromiseUtil.time(game, durationMS);
}

/**
 * Scales and moves the group that holds the scene until the focus point is in the middle of the screen. The focus is
 * given in shares of the screen, from 0 to 1, in the scene's normal size; zoom 1 is the normal view.
 */
export async function cameraZoom(
  game: Game,
  scene: Group,
  zoom: number,
  focus: { x: number; y: number },
  durationMS = -1,
  easing: EasingFunction = Easing.Linear,
): Promise<void> {
  const x = game.width * 0.5 - game.width * zoom * focus.x;
  const y = game.height * 0.5 - game.height * zoom * focus.y;
  if (durationMS <= 0) {
    scene.scale.set(zoom, zoom);
    scene.x = x;
    scene.y = y;
    return;
  }
  const options = { duration: durationMS, easing };
  await Promise.all([
    PromiseUtil.tween2(game.tweens.to(scene, { x, y }, options)),
    PromiseUtil.tween2(game.tweens.to(scene.scale, { x: zoom, y: zoom }, options)),
  ]);
}
