import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { TextButton } from 'games/kovarra/component/button/TextButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

/** A question with two answers. */
export class ConfirmDialog extends BasicSpaceDialog {
  readonly onButtonClickedSignal = new EngineSignal<[isConfirmed: boolean]>();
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
    this.buttonGroup = new Group(game, this.content);
    for (const [isConfirmed, label] of [[false, declineLabel], [true, confirmLabel]] as const) {
      const button = this.buttonGroup.add(new TextButton(game, label, Game.FONT_SIZE_MEDIUM, shutdownSignal));
      button.x = isConfirmed ? game.width * 0.4 : 0;
      button.onButtonClickedSignal.add(() => {
        this.isConfirmed = isConfirmed;
        this.onButtonClickedSignal.dispatch(isConfirmed);
      });
      void button.show();
    }
    this.buttonGroup.centerX = this.dialogText?.centerX ?? 0;
    this.buttonGroup.top = this.content.bottom + game.height * 0.05;
    this.resizeBackground();
  }
}
