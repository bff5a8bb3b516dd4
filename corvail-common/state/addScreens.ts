import type { Game } from 'engine/Game';
import { State } from 'engine/State';

type ScreenClass = new () => State;

/** The key of each screen, and the module that holds its class. */
export type Screens = Readonly<Record<string, () => Promise<object>>>;

/** Registers all screens of a game. A build has all their code at hand; while developing, each is fetched at its first start. */
export function addScreens(game: Game, screens: Screens): void {
  for (const [key, load] of Object.entries(screens)) game.state.addLazy(key, async () => screenIn(await load()));
}

function screenIn(module: object): ScreenClass {
  const screens = Object.values(module).filter(isScreen);
  if (screens.length !== 1) throw new Error(`The module exports ${screens.length} screens in place of one: ${Object.keys(module).join(', ')}`);
  return screens[0];
}

const isScreen = (value: unknown): value is ScreenClass => typeof value === 'function' && value.prototype instanceof State;
