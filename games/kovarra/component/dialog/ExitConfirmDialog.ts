/*
 * Slips a photo between the question and the answers that the base has already laid out. It picks
 * the picture, hangs it below the text, moves the buttons under it and sizes the plate anew.
 */
import { Park } from 'corvail-common/enum/Park';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { ConfirmDialog } from 'games/kovarra/component/dialog/ConfirmDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { GameController } from 'games/kovarra/logic/GameController';
import { Queue } from 'games/kovarra/model/SpaceSaveState';

/** Asks about the end of the queue, and shows what it looks like there. */
export class ExitConfirmDialog extends ConfirmDialog {
  constructor(
    game: EngineGame,
    descriptionText: string,
    confirmButtonText: string,
    declineButtonText: string,
    shutdownSignal: ShutdownSignal,
    extra?: DisplayObject,
  ) {
    super(game, descriptionText, confirmButtonText, declineButtonText, shutdownSignal, extra);
    const { width, height } = game;
    // In the park EMX the first picture shows whatever the queue; elsewhere only the primary queue
    // gets it, and others get the second.
    const isFirstQueue = KovarraConfig.Instance.park === Park.EMX || GameController.Instance.state.queueType === Queue.PRIMARY;
    const photo = new Sprite(game, 0, 0, isFirstQueue ? 'merge-1' : 'merge-2');
    photo.inputEnabled = true;
    scaleToBounds(photo, width * 0.88, height * 0.75);
    // Present here, as the text is a required argument and the base makes `dialogText` for
    // whatever isn't undefined.
    photo.centerX = this.dialogText!.centerX;
    photo.top = this.dialogText!.bottom + height * 0.02;
    this.content.add(photo);
    this.buttonGroup.top = photo.bottom + height * 0.02;
    this.resizeBackground();
  }
}
