import { Point as PixiPoint, Sprite } from 'pixi.js';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Graphics } from 'engine/display/Graphics';
import type { World } from 'engine/display/World';
import { Point, type PointLike } from 'engine/geometry';
import { isOpaqueAt } from 'engine/opaquePixel';

// What objects look like this instant counts, not what was drawn last: an object that has just moved is pressed where it is.

/** What takes a press there: the topmost object that takes input. Places are in the view, whatever the camera does. */
export function topmostAt(world: World, place: PointLike): DisplayObject | null {
  return search(world, placeOnWorld(world, place), place);
}

/** Whether the object itself lies there, shows and isn't deaf, no matter what covers it. */
export function isOver(object: DisplayObject, place: PointLike): boolean {
  const onWorld = placeOnWorld(object, place);
  for (let above: DisplayObject | null = object; above; above = above.parent) {
    if (!above.visible || above.ignoresInput || isCutOff(above.mask, place)) return false;
  }
  return takesPressAt(object, object.toLocal(onWorld));
}

/** A place in the view as a place on the world. The camera's moves don't count for what is fixed to it. */
export function placeOnWorld(object: DisplayObject, place: PointLike): Point {
  if (object.isHeldSteady) return new Point(place.x, place.y);
  const { x, y } = object.game.world.view;
  return new Point(place.x - x, place.y - y);
}

/** `inParent` is the place in the frame of the object's parent. */
function search(object: DisplayObject, inParent: PointLike, place: PointLike): DisplayObject | null {
  if (!object.visible || object.ignoresInput || isCutOff(object.mask, place)) return null;
  const { pixi } = object;
  pixi.updateLocalTransform();
  const local = object.fixedToCamera ? object.toLocal(place) : pixi.localTransform.applyInverse(inParent, new PixiPoint());
  for (let i = object.children.length - 1; i >= 0; i--) {
    const found = search(object.children[i], local, place);
    if (found) return found;
  }
  return object.inputEnabled && takesPressAt(object, local) ? object : null;
}

function takesPressAt(object: DisplayObject, local: PointLike): boolean {
  if (object.hitArea) return object.hitArea.contains(local.x, local.y);
  if (!object.covers(local)) return false;
  const { pixi, pixelPerfect } = object;
  if (!pixelPerfect || !(pixi instanceof Sprite)) return true;
  const { minX, minY } = pixi.bounds;
  return isOpaqueAt(pixi.texture, local.x - minX, local.y - minY);
}

function isCutOff(mask: Graphics | null, place: PointLike): boolean {
  return mask !== null && !mask.pixi.context.containsPoint(mask.toLocal(placeOnWorld(mask, place)));
}
