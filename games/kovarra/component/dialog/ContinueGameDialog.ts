import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { TextButton } from 'games/kovarra/component/button/TextButton';
import { BasicSpaceDialog } from 'games/kovarra/component/dialog/BasicSpaceDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

/** Asks whether the party goes on with its stored game or starts again. Takes the names of who played it, unless they are the same. */
export class ContinueGameDialog extends BasicSpaceDialog {
  /** True for going on. */
  readonly onOptionSelected = new EngineSignal<[shouldContinue: boolean]>();

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal, previousNames?: readonly string[]) {
    super(game, shutdownSignal, previousNames?.join(', ') ?? '');
    for (const shouldContinue of [true, false]) {
      const label = LocalizationManager.Instance.text(shouldContinue ? 'buttons.continue' : 'buttons.start_again');
      const button = new TextButton(game, label, undefined, shutdownSignal);
      void button.show();
      button.top = this.content.bottom + game.height * 0.02;
      this.content.add(button);
      button.onButtonClickedSignal.addOnce(() => this.onOptionSelected.dispatch(shouldContinue));
    }
    this.resizeBackground();
  }

  override destroy(): void {
    this.onOptionSelected.dispose();
    super.destroy();
  }
}
