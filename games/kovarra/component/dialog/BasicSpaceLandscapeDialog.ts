/*
 * Turns a text-and-button dialog by -90 degrees, so its text wraps along the screen's height.
 */
import type { Game as EngineGame } from 'engine/Game';
import { BasicSpaceButtonDialog } from 'games/kovarra/component/dialog/BasicSpaceButtonDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** For a phone that is held sideways, its left edge up. */
export class BasicSpaceLandscapeDialog extends BasicSpaceButtonDialog {
  constructor(game: EngineGame, text: string, label: string, labelSize: number, shutdownSignal: ShutdownSignal) {
    super(game, text, label, shutdownSignal, labelSize, true);
    this.content.angle = -90;
    this.setTextWidth(game.height * 0.6);
    if (this.dialogText) this.dialogText.centerX = this.button.centerX;
    // Has to come last: `setTextWidth` has just fitted the plate to the content's height, and here
    // its width must decide.
    this.resizeBackground(false);
  }
}
