import { Game } from 'engine/Game';
import { Game as BookGame } from 'games/zaffrins_flight/Game';
import { Preview } from 'games/zaffrins_flight/preview/Preview';
import { PreviewLoading } from 'games/zaffrins_flight/preview/PreviewLoading';

/**
 * Shows one page or widget of the book at a time, for development only: `npm start`, then
 *
 *   /games/zaffrins_flight/preview/#ResumePromptPage     one of `showings.ts`; add yours there with a line
 *   /games/zaffrins_flight/preview/#COUNTER              the first activity of that type in `pages.json`
 *   /games/zaffrins_flight/preview/#MULTI_PAGE/5         the sixth; jokes and charades have this type
 *
 * Before the `#`, `?park=tvq` opens the second resort and `?players=Ada,Maximilian` gives the party. Pages can be
 * played and turned; after an activity's last page it starts again. Scripts reach the game as `preview`.
 */
function start(): void {
  const game = new Game();
  BookGame.TEXT_STROKE_THICKNESS = game.width * 0.01;
  game.runsInBackground = true;
  game.state.add('Load', PreviewLoading);
  game.state.add('BookState', Preview);
  game.state.start('Load');
  addEventListener('hashchange', () => location.reload());
  Object.assign(globalThis, { preview: game });
}

start();
