import { whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { CutSceneState } from 'games/brackwell_mania/state/CutSceneState';
import type { HubState } from 'games/brackwell_mania/state/HubState';

// What the footer leads to. Each rejects, without a reason, when the hub is left.

/** Asks, and goes there after a yes. After a no it shows the way to ask again. */
export async function leadToInstallation(hub: HubState, ask: () => Promise<boolean>, scene: string, nextState: string): Promise<void> {
  if (!hub.canClickInstallationButton || hub.isLeaving) return;
  hub.canClickInstallationButton = false;
  hub.sound.play('snd_ui_click');
  if (await whileOpen(hub, ask())) {
    await whileOpen(hub, hub.showOverlay());
    CutSceneState.showCutScene(hub.game, scene, nextState);
    return;
  }
  await whileOpen(hub, hub.installationWayfindingDialog.hide());
  await hub.showPosterReminder();
  hub.canClickInstallationButton = true;
  await hub.followUpExit();
}

export async function askForPosterRoom(hub: HubState): Promise<boolean> {
  const analytics = BKMAnalyticsManager.Instance;
  analytics.onPosterRoomWayfindState();
  hub.installationWayfindingDialog.bringToTop();
  const isThere = await whileOpen(hub, hub.installationWayfindingDialog.show());
  GameController.Instance.state.hasEnteredPosterRoom = isThere;
  analytics.onPosterRoomWayfind(isThere);
  return isThere;
}

/** Points at the footer until the party has got it. */
export async function remindOfFooter(hub: HubState): Promise<void> {
  const { activeCharacterDialog: dialog, clickBlocker, footer, gameGroup: layer, posterReminderDialog: reminder, shutdownSignal } = hub;
  const tookInput = clickBlocker.inputEnabled;
  clickBlocker.inputEnabled = false;
  if (dialog) dialog.visible = false;
  void hub.showUI();
  reminder.bringToTop();
  await whileOpen(hub, reminder.show());
  // Nothing dims what the arrow points at. What lies over the reminder, such as the question whether to leave, stays there.
  const place = footer && layer?.children.indexOf(footer);
  if (footer) layer?.addAt(footer, layer.children.indexOf(reminder));
  await PromiseUtil.signal(reminder.DialogClosedSignal, shutdownSignal);
  if (footer && place !== undefined) layer?.addAt(footer, place);
  if (dialog) dialog.visible = true;
  clickBlocker.inputEnabled = tookInput;
}
