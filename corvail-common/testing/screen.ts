import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { worded } from 'corvail-common/testing/worded';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';
import { listInSight, onScreen as findOnScreen } from 'engine/onScreen';
import { tap } from 'engine/testingInput';

/** The topmost object of that phrase (by its key), text, name or picture, as long as its middle is on the screen. */
export function onScreen(game: Game, name: string | RegExp): DisplayObject | undefined {
  return findOnScreen(game, worded(name, (key) => LocalizationManager.Instance.text(key)));
}

/** Taps the object of that phrase (by its key), text, name or picture, and lets game time pass. */
export async function tapOn(game: Game, name: string | RegExp, thenMs = 0): Promise<void> {
  const object = onScreen(game, name);
  if (!object) throw new Error(`There is no ${name} on the screen, only ${listInSight(game).join(' | ')}`);
  tap(game, object);
  await game.run(thenMs);
}
