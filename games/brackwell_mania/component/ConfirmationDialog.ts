/*
 * Fills the banner dialog with a title and a question; showing, hiding and answering stay with the
 * base class.
 */
import type { Game as EngineGame } from 'engine/Game';
import { BannerDialog } from 'games/brackwell_mania/component/BannerDialog';

/** Asks something that has a title. */
export class ConfirmationDialog extends BannerDialog {
  constructor(
    game: EngineGame,
    titleText: string,
    confirmationQnText: string,
    leftBtnString: string,
    rightButtonString: string,
    isNeutral: boolean,
    shadeOpacity = 0.75,
  ) {
    super(game, leftBtnString, rightButtonString, { isNeutral }, shadeOpacity);
    this.textBox.setTextContent(titleText, confirmationQnText);
    // The base sets only x; this puts the box's middle slightly above the screen's.
    this.textBox.y = game.height * 0.45;
  }
}
