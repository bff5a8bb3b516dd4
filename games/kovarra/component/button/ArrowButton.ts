import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Game as EngineGame } from 'engine/Game';
import { SpaceButton } from 'games/kovarra/component/button/SpaceButton';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** Leads on, or back. Takes the key of its phrase. */
export class ArrowButton extends SpaceButton {
  constructor(
    game: EngineGame,
    buttonTextKey: string,
    facingRight = true,
    size?: number,
    customScale = false,
    shutdownSignal?: ShutdownSignal,
  ) {
    super(game, LocalizationManager.Instance.text(buttonTextKey), size, shutdownSignal);
  }
}
