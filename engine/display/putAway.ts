import { type Container, Graphics, GraphicsContext } from 'pixi.js';

/** What PixiJS takes from an object that it destroys, and stumbles over when the object is read or written later. */
const PARTS = [
  '_position', '_scale', '_pivot', '_origin', '_skew', '_anchor', '_bounds', '_visualBounds',
  '_texture', '_text', '_style', '_tileTransform',
];

/** Destroys a PixiJS object so that later reads, writes and calls do no harm. Its children are only taken off. */
export function putAway(view: Container): void {
  if (view.destroyed) return;
  const parts: [string, unknown][] = [];
  for (const name of PARTS) {
    const part: unknown = Reflect.get(view, name);
    if (part) parts.push([name, part]);
  }
  view.mask = null;
  view.destroy();
  for (const [name, part] of parts) Reflect.set(view, name, part);
  view.effects = [];
  if (view instanceof Graphics) Reflect.set(view, '_context', new GraphicsContext());
}
