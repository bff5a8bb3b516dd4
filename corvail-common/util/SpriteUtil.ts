/*
 * Draws a sprite's picture into a bitmap through a temporary sprite, then replaces the colours of
 * each pixel by their mean.
 */
import type { Bitmap, Pixel } from 'engine/display/Bitmap';
import type { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';

export class SpriteUtil {
  /** The sprite's loaded picture in its own size, without colours. */
  static greyscale(game: Game, frame: Sprite): Bitmap {
    const picture = game.make.sprite(0, 0, frame.key, frame.frame);
    const copy = game.make.bitmap(picture.width, picture.height).draw(picture, 0, 0);
    picture.destroy();
    return copy.forEachPixel(SpriteUtil.forEachPixel);
  }

  static forEachPixel(pixel: Pixel): Pixel {
    // Unweighted: 30, 60 and 90 all become 60, and the transparency stays.
    const mean = (pixel.r + pixel.g + pixel.b) / 3;
    return { r: mean, g: mean, b: mean, a: pixel.a };
  }
}
