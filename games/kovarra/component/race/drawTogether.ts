import type { Bitmap } from 'engine/display/Bitmap';
import { Sprite } from 'engine/display/Sprite';

/** Pixels around the sprites that stay free for an edge. */
export const EDGE = 3;

/**
 * Puts one picture in the place of sprites that lie on each other in one group and share a tint. It is drawn on a frame
 * of the sheet, as large as that allows.
 */
export function drawTogether(sheet: Bitmap, frame: number, parts: readonly Sprite[]): Sprite {
  const [{ game, parent, tint }] = parts;
  const left = Math.min(...parts.map((part) => part.left));
  const right = Math.max(...parts.map((part) => part.right));
  const top = Math.min(...parts.map((part) => part.top));
  const bottom = Math.max(...parts.map((part) => part.bottom));
  const middle = { x: (left + right) / 2, y: (top + bottom) / 2 };

  const whole = new Sprite(game, middle.x, middle.y, sheet, frame);
  const scale = Math.min((whole.width - 2 * EDGE) / (right - left), (whole.height - 2 * EDGE) / (bottom - top));
  const onSheet = { x: (frame + 0.5) * whole.width, y: whole.height / 2 };
  for (const part of parts) {
    part.scale.set(part.scale.x * scale, part.scale.y * scale);
    if (part.visible) sheet.draw(part, onSheet.x + (part.x - middle.x) * scale, onSheet.y + (part.y - middle.y) * scale);
    part.destroy();
  }
  whole.anchor.set(0.5);
  whole.scale.set(1 / scale);
  whole.tint = tint;
  return parent?.addAt(whole, 0) ?? whole;
}
