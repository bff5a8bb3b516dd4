import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';
import type { PointLike } from 'engine/geometry';

// What somebody who looks at the screen sees, and what it can be named by: for unit tests, journeys and the benchmark.
// No game uses it, and nothing of it is shipped.

/** All that is drawn at least in part on the screen, the topmost first. */
export function inSight(game: Game): DisplayObject[] {
  const { width, height } = game;
  return fromTheTop(game).filter((object) => {
    const { left, right, top, bottom } = object.worldBounds;
    return right > 0 && left < width && bottom > 0 && top < height;
  });
}

/** The texts, names and pictures in sight, the topmost first. */
export function listInSight(game: Game): string[] {
  return inSight(game).flatMap((object) => namesOf(object).slice(0, 1));
}

/** The topmost object of that text, name or picture, as long as its middle is on the screen. */
export function onScreen(game: Game, name: string | RegExp): DisplayObject | undefined {
  const fits = (label: string): boolean => (typeof name === 'string' ? label.trim() === name : label.search(name) >= 0);
  return fromTheTop(game).find((object) => namesOf(object).some(fits) && isInside(game, middleOf(object)));
}

/** What takes a press now, the topmost first. */
export function tappable(game: Game): DisplayObject[] {
  return fromTheTop(game, (object) => !object.ignoresInput).filter((object) => object.inputEnabled && isInside(game, middleOf(object)));
}

/** The middle of an object as it stands on the screen, in the game's units. */
export function middleOf(object: DisplayObject): PointLike {
  const { centerX: x, centerY: y } = object.worldBounds;
  return { x, y };
}

/** What it says, is called and shows, as far as it has any of these. */
function namesOf(object: DisplayObject): string[] {
  const { text, name, key } = object as DisplayObject & { text?: unknown; key?: unknown };
  return [text, name, key].filter((label): label is string => typeof label === 'string' && label !== '');
}

function isInside({ width, height }: Game, { x, y }: PointLike): boolean {
  return x > 0 && x < width && y > 0 && y < height;
}

function fromTheTop(game: Game, counts: (object: DisplayObject) => boolean = () => true): DisplayObject[] {
  const collect = (objects: readonly DisplayObject[]): DisplayObject[] =>
    [...objects].reverse().flatMap((object) => (object.visible && object.alpha > 0 && counts(object) ? [...collect(object.children), object] : []));
  return collect(game.world.children);
}
