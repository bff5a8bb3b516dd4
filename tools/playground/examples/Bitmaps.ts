/*
 * Draws into a bitmap that an image on the screen shows. Moves of the pointer are joined into
 * strokes through `last`, the previous point, which a release clears. The buttons work on the same
 * bitmap, so they change stamps and strokes alike.
 */
import { Rectangle } from 'engine/geometry';
import { COLORS } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** A picture to draw on: lines, other pictures, parts of them, and each single pixel. */
export class Bitmaps extends Example {
  override show(): void {
    const sheet = this.make.bitmap(960, this.bottom - this.top - 200);
    const paper = this.add.image(this.left, this.top, sheet);

    const stamp = this.make.image(0, 0, 'star');
    stamp.anchor.set(0.5);
    sheet.draw(stamp, 150, 150);
    sheet.copy('ship', 0, new Rectangle(0, 0, 200, 130), 300, 90);

    let last: { x: number; y: number } | null = null;
    this.input.onMove.add(({ x, y }) => {
      // The line is drawn in the bitmap's own coordinates, so the position of the paper is taken
      // off.
      const place = { x: x - paper.x, y: y - paper.y };
      if (last) sheet.line(last, place, 16, COLORS.sun);
      last = place;
    });
    // Without this, the next stroke would be joined to the end of the previous one.
    this.input.onRelease.add(() => (last = null));

    const y = this.bottom - 80;
    this.button(this.centerX - 240, y, 'Grey', () => {
      sheet.forEachPixel((pixel) => {
        // The mean is worked out before any channel is written: 255, 0, 0 becomes 85 in all three.
        // Alpha stays as it is.
        pixel.r = pixel.g = pixel.b = (pixel.r + pixel.g + pixel.b) / 3;
        return pixel;
      });
    });
    this.button(this.centerX + 240, y, 'Clear', () => sheet.clear());
    this.note('Draw with a finger.');
  }
}
