import type { Bitmap } from 'engine/display/Bitmap';
import type { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { Rectangle } from 'engine/geometry';

/** A stretch of the source frame, across or down. */
interface Piece {
  from: number;
  length: number;
}

/** Draws a frame at another size: its corners once, its edges and centre tiled and never stretched. */
export class NineSlice {
  /** Counts the pictures made, for their keys. */
  static textureKey = 0;

  // All about the picture under way.
  private static image: Sprite;
  private static frame: Rectangle;
  private static nineImage: Bitmap;
  private static width = 0;
  private static height = 0;
  private static leftWidth = 0;
  private static rightWidth = 0;
  private static topHeight = 0;
  private static bottomHeight = 0;
  private static centralWidth = 0;
  private static centralHeight = 0;
  private static horizontalRepeats = 0;
  private static verticalRepeats = 0;
  /** Of the part of a tile that fills the rest; 0 for none. */
  private static lastWidth = 0;
  private static lastHeight = 0;

  /** The size is in pixels, borders included, or with `aRepeats` in whole tiles of the frame's centre. */
  static create(
    game: Game, aWidth: number, aHeight: number, aKey: string, aFrame: string | number = 0,
    aTop = 0, aLeft = 0, aBottom = 0, aRight = 0, aRepeats = false,
  ): Bitmap {
    NineSlice.image = game.make.sprite(0, 0, aKey, aFrame);
    NineSlice.frame = new Rectangle(0, 0, NineSlice.image.width, NineSlice.image.height);
    NineSlice.calculateNineImage(aWidth, aHeight, aTop, aLeft, aBottom, aRight, aRepeats);
    NineSlice.nineImage = game.make.bitmap(NineSlice.width, NineSlice.height, `NineImage${NineSlice.textureKey}`);
    NineSlice.textureKey++;
    NineSlice.renderNineImage();
    NineSlice.image.destroy();
    return NineSlice.nineImage;
  }

  static calculateNineImage(
    aWidth: number, aHeight: number, aTop: number, aLeft: number, aBottom: number, aRight: number, aRepeats: boolean,
  ): void {
    NineSlice.leftWidth = aLeft;
    NineSlice.rightWidth = aRight;
    NineSlice.topHeight = aTop;
    NineSlice.bottomHeight = aBottom;
    NineSlice.centralWidth = NineSlice.frame.width - aLeft - aRight;
    NineSlice.centralHeight = NineSlice.frame.height - aTop - aBottom;
    if (aRepeats) {
      NineSlice.horizontalRepeats = aWidth;
      NineSlice.verticalRepeats = aHeight;
      NineSlice.width = aLeft + aRight + NineSlice.centralWidth * aWidth;
      NineSlice.height = aTop + aBottom + NineSlice.centralHeight * aHeight;
      NineSlice.lastWidth = NineSlice.lastHeight = 0;
    } else {
      NineSlice.width = aWidth;
      NineSlice.height = aHeight;
      [NineSlice.horizontalRepeats, NineSlice.lastWidth] = divide(aWidth - aLeft - aRight, NineSlice.centralWidth);
      [NineSlice.verticalRepeats, NineSlice.lastHeight] = divide(aHeight - aTop - aBottom, NineSlice.centralHeight);
    }
  }

  static renderNineImage(): void {
    const { topHeight, centralHeight, verticalRepeats, lastHeight, bottomHeight } = NineSlice;
    let y = 0;
    for (const { from, length } of piecesOf(topHeight, centralHeight, verticalRepeats, lastHeight, bottomHeight)) {
      NineSlice.renderNineImageRow(from, length, y);
      y += length;
    }
  }

  /** `frameY`: where the row begins in the frame. */
  static renderNineImageRow(frameY: number, height: number, y: number): void {
    const { image, nineImage, leftWidth, centralWidth, horizontalRepeats, lastWidth, rightWidth } = NineSlice;
    let x = 0;
    for (const { from, length } of piecesOf(leftWidth, centralWidth, horizontalRepeats, lastWidth, rightWidth)) {
      if (image.key !== null) nineImage.copy(image.key, image.frame, new Rectangle(from, frameY, length, height), x, y);
      x += length;
    }
  }
}

/** Whole tiles, and what is left over. A frame without a centre, such as that of a missing picture, has no tiles. */
function divide(length: number, tile: number): [repeats: number, last: number] {
  return tile > 0 ? [Math.floor(length / tile), length % tile] : [0, 0];
}

function piecesOf(first: number, central: number, repeats: number, last: number, end: number): Piece[] {
  const tiles = Array.from({ length: repeats }, () => ({ from: first, length: central }));
  return [{ from: 0, length: first }, ...tiles, { from: first, length: last }, { from: first + central, length: end }]
    .filter(({ length }) => length > 0);
}
