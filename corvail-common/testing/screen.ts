import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';
import { onScreen as findOnScreen } from 'engine/onScreen';
import { tapOn as tapNamed } from 'engine/testingInput';

// What is on the screen can also be named by the key of its phrase, such as `buttons.play`: a text may be reworded.

/** The topmost object of that phrase, text, name or picture, as long as its middle is on the screen. */
export const onScreen = (game: Game, name: string | RegExp): DisplayObject | undefined => findOnScreen(game, worded(name));

/** Taps the object of that phrase, text, name or picture, and lets game time pass. */
export const tapOn = (game: Game, name: string | RegExp, thenMs?: number): Promise<void> => tapNamed(game, worded(name), thenMs);

/** What is no phrase's key stays as it is. */
const worded = (name: string | RegExp): string | RegExp => (typeof name === 'string' ? LocalizationManager.Instance.text(name) : name);
