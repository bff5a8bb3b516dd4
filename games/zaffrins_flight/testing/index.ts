import { launch, type Launch as AnyLaunch, type LaunchOptions } from 'corvail-common/testing/launch';
import { tap } from 'engine/testingInput';
import { Game } from 'games/zaffrins_flight/Game';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { MinigamePrompt, MinigamePromptStatus } from 'games/zaffrins_flight/logic/sequence-controllers/MinigamePrompt';
import { BookState } from 'games/zaffrins_flight/state/BookState';
// Its code is there when a launch asks for it, so that the first step shows it.
import 'games/zaffrins_flight/state/LoadingState';

export { onScreen, tapOn } from 'corvail-common/testing/screen';

export type { LaunchOptions };

/** A book that was launched without a page, on the game's own data. The test moves its clock. */
export type Launch = AnyLaunch<Game>;

export function launchBook(options?: LaunchOptions): Launch {
  Reflect.set(GameController, 'instance', undefined);
  Object.assign(MinigamePrompt, { status: MinigamePromptStatus.DONT_ASK, lastGameDisplay: 0 });
  return launch(Game, 'zaffrins_flight', options);
}

/** Plays on until the first page can be turned. */
export async function openBook(options?: LaunchOptions): Promise<Launch & { book: BookState }> {
  const launched = launchBook(options);
  const { game } = launched;
  for (let i = 0; i < 300; i++) {
    await game.run(100);
    const book = game.state.current;
    if (book instanceof BookState && book['canInteractWithPages']) return { ...launched, book };
  }
  throw new Error(`The book stays closed; ${game.state.currentKey} is on.`);
}

/** Taps the page's corner and lets the next page come. */
export async function turnPage(game: Game, thenMs = 1100): Promise<void> {
  tap(game, { x: game.width * 0.97, y: game.height * 0.98 });
  await game.run(thenMs);
}
