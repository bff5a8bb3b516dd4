import type { Game as EngineGame } from 'engine/Game';
import { SpaceButton } from 'games/kovarra/component/button/SpaceButton';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

export class TextButton extends SpaceButton {
  constructor(game: EngineGame, buttonText: string, size = Game.FONT_SIZE_LARGE, shutdownSignal?: ShutdownSignal) {
    super(game, buttonText, size, shutdownSignal);
  }
}
