import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { TextButton } from 'games/kovarra/component/button/TextButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** Reminds the party of the codes in the queue. */
export class CodeReminderDialog extends BasicSpaceDialog {
  readonly onButtonClickedSignal = new EngineSignal<[]>();

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game, shutdownSignal);
    const button = this.content.add(new TextButton(game, LocalizationManager.Instance.text('buttons.continue')));
    button.onButtonClickedSignal.addOnce(() => this.onButtonClickedSignal.dispatch());
    void button.show();
    this.resizeBackground();
  }
}
