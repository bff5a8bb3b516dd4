/*
 * Shows one framed picture as it is, as a tiled nine-slice, and at fixed and random sizes. Each
 * bitmap made on the way goes through `slice`, which also records it in `bitmaps`. `shutdown`
 * destroys what was recorded, so a bitmap created elsewhere in this class would have to be added
 * to that list.
 */
import { NineSlice } from 'corvail-common/extension/NineSlice';
import type { Bitmap } from 'engine/display/Bitmap';
import { queueComponentPictures } from 'tools/playground/components/pictures';
import { Example } from 'tools/playground/Example';
import { LABEL } from 'tools/playground/look';

const BORDER = 20;

/** One small frame, drawn at other sizes with its corners and dots as they were. */
export class Slices extends Example {
  private bitmaps: Bitmap[] = [];

  override preload(): void {
    super.preload();
    queueComponentPictures(this.load);
  }

  override show(): void {
    // Starting with a new list keeps a second `show` from holding bitmaps that `shutdown` has
    // already destroyed.
    this.bitmaps = [];
    this.add.sprite(this.left, this.top, 'ornate');
    this.add.text(this.left + 130, this.top + 25, 'The frame itself', LABEL);
    this.place(this.left, this.top + 140, 'Three by two tiles', this.slice(3, 2, true));
    this.place(this.left + 400, this.top + 140, '530 by 160', this.slice(530, 160));

    const large = this.add.sprite(this.left, this.top + 420);
    const resize = (): void => {
      // The smallest side, 100, is well above the 40 that two borders take, so the middle has at
      // least 60 left.
      large.setPicture(this.slice(this.game.random.integer(100, 960), this.game.random.integer(100, 500)));
    };
    resize();
    this.button(this.centerX, this.bottom - 80, 'Another size', resize);
  }

  override shutdown(): void {
    for (const bitmap of this.bitmaps) bitmap.destroy();
  }

  private slice(width: number, height: number, isTiled = false): Bitmap {
    const bitmap = NineSlice.create(this.game, width, height, 'ornate', 0, BORDER, BORDER, BORDER, BORDER, isTiled);
    this.bitmaps.push(bitmap);
    return bitmap;
  }

  private place(x: number, y: number, title: string, bitmap: Bitmap): void {
    this.add.sprite(x, y, bitmap);
    this.add.text(x, y + bitmap.height + 10, title, LABEL);
  }
}
