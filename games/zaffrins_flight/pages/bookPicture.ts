import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';

/** A picture in the middle across, not yet added to anything; it fills a box given in parts of the screen. */
export function bookPicture(game: Game, key: string, width: number, height: number): Sprite {
  const picture = new Sprite(game, 0, 0, key);
  scaleToBounds(picture, game.width * width, game.height * height);
  picture.centerX = game.width / 2;
  return picture;
}
