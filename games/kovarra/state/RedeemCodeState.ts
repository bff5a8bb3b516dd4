/*
 * Shows the code dialog once the screen has faded in, and fades back to the hub when its button is
 * pressed.
 */
import { RedeemCodeDialog } from 'games/kovarra/component/code-redeem/RedeemCodeDialog';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** The keypad for the codes that hang in the queue, as the hub opens it. */
export class RedeemCodeState extends SpaceBaseState {
  /**
   * Held only while the screen lives; `shutdown` lets go of it.
   */
  codeRedeemDialog?: RedeemCodeDialog;

  override init(): void {
    this.stateName = StateNames.REDEEM_CODE;
    super.init();
  }

  override preload(): void {
    super.preload();
    RedeemCodeDialog.preload(this.game);
  }

  override async create(): Promise<void> {
    void super.create();
    const dialog = new RedeemCodeDialog(this.game, this.shutdownSignal);
    this.codeRedeemDialog = dialog;
    // Once only, so a second press can't ask for the hub again.
    dialog.onButtonClickedSignal.addOnce(() => void this.transitionToHub());
    await this.dismissOverlay();
    // The screen may have ended during the fade, and the dialog with it.
    if (dialog.exists) dialog.show();
  }

  async transitionToHub(): Promise<void> {
    await this.fadeToState(StateNames.HUB);
  }

  override shutdown(): void {
    this.codeRedeemDialog = undefined;
    super.shutdown();
  }
}
