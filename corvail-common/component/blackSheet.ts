import { Graphics } from 'engine/display/Graphics';
import type { Game } from 'engine/Game';

/** Over the whole screen: it dims what lies beneath, or only keeps taps from it. */
export function blackSheet(game: Game, opacity = 1): Graphics {
  return new Graphics(game).beginFill(0x000000, opacity).rect(0, 0, game.width, game.height).endFill();
}
