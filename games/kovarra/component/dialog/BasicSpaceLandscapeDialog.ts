import type { Game as EngineGame } from 'engine/Game';
import { BasicSpaceButtonDialog } from 'games/kovarra/component/dialog/BasicSpaceButtonDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** For a phone that is held sideways. */
export class BasicSpaceLandscapeDialog extends BasicSpaceButtonDialog {
  constructor(game: EngineGame, text: string, label: string, labelSize: number, shutdownSignal: ShutdownSignal) {
    super(game, text, label, shutdownSignal, labelSize, true);
  }
}
