/*
 * Adds a picture to a screen at its upper left corner and sets width and height separately, so its
 * proportions may change.
 */
import type { BaseState } from 'corvail-common/state/BaseState';
import { Sprite } from 'engine/display/Sprite';

/** Stretches a picture over the whole screen. */
export function addFullScreen(screen: BaseState, key: string): Sprite {
  const { game } = screen;
  const picture = screen.add.existing(new Sprite(game, 0, 0, key));
  picture.width = game.width;
  picture.height = game.height;
  return picture;
}
