import type { Bitmap } from 'engine/display/Bitmap';
import { Sprite } from 'engine/display/Sprite';

/** Small pictures stand out against the sky by a dark one of themselves that looks out from behind them. */
const EDGE = { colour: 0x0a1130, size: 1.08 };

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
  const scale = Math.min(whole.width / (right - left), whole.height / (bottom - top));
  const onSheet = { x: (frame + 0.5) * whole.width, y: whole.height / 2 };
  for (const part of parts) {
    part.scale.set(part.scale.x * scale, part.scale.y * scale);
    if (part.visible) sheet.draw(part, onSheet.x + (part.x - middle.x) * scale, onSheet.y + (part.y - middle.y) * scale);
    part.destroy();
  }
  const edge = new Sprite(game, middle.x, middle.y, sheet, frame);
  for (const [picture, size, colour] of [[whole, 1, tint], [edge, EDGE.size, EDGE.colour]] as const) {
    picture.anchor.set(0.5);
    picture.scale.set(size / scale);
    picture.tint = colour;
    parent?.addAt(picture, 0);
  }
  return whole;
}
