/*
 * Puts two answer buttons side by side under a question and reports each tap as a boolean. Both
 * buttons work the same way: they store the answer and then dispatch it, so a listener can take it
 * from the signal or from the field. Showing the dialog clears the field first, then waits for the
 * slide.
 */
import { restWhereTapped } from 'corvail-common/component/dialog/restWhereTapped';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Button } from 'engine/display/Button';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import { buttonLabel } from 'games/kovarra/component/dialog/buttonLabel';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** A question with two answers. Every tap on one of them is told, until it is hidden; take the first. */
export class ConfirmDialog extends BasicSpaceDialog {
  readonly onButtonClickedSignal = new EngineSignal<[isConfirmed: boolean]>();
  /** The last answer. */
  isConfirmed = false;
  readonly buttonGroup: Group;

  constructor(
    game: EngineGame,
    text: string,
    confirmLabel: string,
    declineLabel: string,
    shutdownSignal: ShutdownSignal,
    extra?: DisplayObject,
  ) {
    super(game, shutdownSignal, text, false, extra);
    this.buttonGroup = new Group(game, null);
    const declineButton = this.addButton('back-button-small', false);
    // At most 48% of the plate's width, so that two of them side by side take up to 96% of it.
    scaleToBounds(declineButton, this.backplate.width * 0.48, this.height / 2);
    this.buttonGroup.add(buttonLabel(game, declineButton, declineLabel));
    const confirmButton = this.addButton('confirm-button-small', true);
    // Takes the decline button's final width, which the height limit may have made smaller than
    // 48%.
    scaleToSingleBound(confirmButton, declineButton.width);
    confirmButton.left = declineButton.right;
    this.buttonGroup.add(buttonLabel(game, confirmButton, confirmLabel));

    this.buttonGroup.centerX = this.dialogText?.centerX ?? 0;
    // As far below the text as the text is below the plate's top.
    this.buttonGroup.top = this.content.bottom;
    // Added after it is placed, or its own size would count in the content's bottom read above.
    this.content.add(this.buttonGroup);
    this.resizeBackground();
  }

  /** `pauseMs`: as for `restWhereTapped`. */
  override async show(pauseMs?: number): Promise<void> {
    this.isConfirmed = false;
    await super.show();
    if (!this.isShutdown) restWhereTapped(this, pauseMs);
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }

  private addButton(key: string, answer: boolean): Button {
    return this.buttonGroup.add(new Button(this.game, 0, 0, key, () => {
      // Set before the dispatch, so listeners that read the field find the new answer.
      this.isConfirmed = answer;
      this.onButtonClickedSignal.dispatch(answer);
    }));
  }
}
