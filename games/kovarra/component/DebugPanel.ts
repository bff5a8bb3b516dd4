import { Group } from 'engine/display/Group';
import type { Game as EngineGame } from 'engine/Game';

/** Buttons for developers, on every screen while the settings ask for them. */
export class DebugPanel extends Group {
  constructor(game: EngineGame) {
    super(game);
  }
}
