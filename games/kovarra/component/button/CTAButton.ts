import type { Game as EngineGame } from 'engine/Game';
import { SpaceButton } from 'games/kovarra/component/button/SpaceButton';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** The one button that a screen wants to be pressed. */
export class CTAButton extends SpaceButton {
  constructor(game: EngineGame, buttonText: string, size?: number, customScale = false, shutdownSignal?: ShutdownSignal) {
    super(game, buttonText, size, shutdownSignal);
  }
}
