/*
 * Answers the camera's two permission hooks with a dialog that stays until it is tapped away. Each
 * hook has createDialog build one with its own body text and hands it to showDialog, whose promise
 * settles only when the dialog is gone again.
 */
import { OrblyCamera } from 'corvail-common/component/camera/OrblyCamera';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { Game } from 'engine/Game';
import { BasicCTADialog } from 'games/brackwell_mania/component/BasicCTADialog';

/** The camera, with what the party reads before the phone asks for it. */
export class BrackwellCamera extends OrblyCamera {
  constructor(game: Game) {
    super(game);
  }

  override async onShowCameraPermissionsWarning(): Promise<void> {
    await this.showDialog(this.createDialog('text'));
  }

  override async onShowCameraEnablePermissionsDialog(_isIos: boolean): Promise<void> {
    await this.showDialog(this.createDialog('text_alt'));
  }

  /** Above everything, until a tap anywhere. */
  async showDialog(cameraAccessDialog?: BasicCTADialog): Promise<void> {
    // Without a dialog there is nothing to tap away, so this returns at once.
    if (!cameraAccessDialog) return;
    const { game } = this;
    game.world.add(cameraAccessDialog);
    // The middle stands below that of the screen: at a height of 1000 it lies at 600.
    cameraAccessDialog.centerY = game.height * 0.6;
    await cameraAccessDialog.show();
    // The wait begins only after the entrance has ended, so a tap during it doesn't close the
    // dialog.
    await PromiseUtil.signal(game.input.onPress);
    await cameraAccessDialog.hide();
    cameraAccessDialog.destroy();
  }

  private createDialog(body: 'text' | 'text_alt'): BasicCTADialog {
    const phrases = LocalizationManager.Instance;
    const dialog = new BasicCTADialog(this.game);
    dialog.setTextContent(phrases.text('camera_permission_dialog.title').toUpperCase(), phrases.text(`camera_permission_dialog.${body}`));
    return dialog;
  }
}
