import { LONG_PAUSE_MS } from 'corvail-common/component/dialog/restWhereTapped';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Easing } from 'engine/Easing';
import { Character } from 'games/brackwell_mania/Character';
import { CharacterDialog } from 'games/brackwell_mania/component/CharacterDialog';
import { ConfirmationDialog } from 'games/brackwell_mania/component/ConfirmationDialog';
import type { HubNode } from 'games/brackwell_mania/component/HubNode';
import { hasInstallation } from 'games/brackwell_mania/component/installation';
import { sayLine } from 'games/brackwell_mania/component/sayLine';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { CutSceneState } from 'games/brackwell_mania/state/CutSceneState';
import type { HubState } from 'games/brackwell_mania/state/HubState';
import { StateNames } from 'games/brackwell_mania/StateNames';

// How a party's time in the queue ends. Each rejects, without a reason, when the hub is left otherwise.

const BETWEEN_NODES_MS = 250;

/** Thanks the party, puts its playset together, and goes on to the outro. */
export async function leaveQueue(hub: HubState): Promise<void> {
  const { game, header, shutdownSignal, tweens } = hub;
  const controller = GameController.Instance;
  // Whoever closes the game now finds the same end at the next launch.
  controller.state.exitTriggered = true;
  tweens.to(header, { bottom: 0 }, { duration: 500, easing: Easing.Sine.In });
  if (hub.activeCharacterDialog) {
    void hub.hideArrow();
    await whileOpen(hub, hub.dismissCharacterDialog());
    await hub.dismissHighlight();
  }

  const phrases = LocalizationManager.Instance;
  const corlin = hub.add.existing(new CharacterDialog(game, Character.CORLIN));
  corlin.top = 0;
  hub.quitButton.bringToTop();
  await whileOpen(hub, sayLine(corlin, phrases.text('outro.hub_1'), shutdownSignal));
  // The whole floor is to be seen now.
  void hub.hideArrow();
  await hub.dismissHighlight();
  await hub.completeAllNodes();
  controller.endVisit();
  await whileOpen(hub, sayLine(corlin, phrases.text('outro.hub_2'), shutdownSignal));
  corlin.destroy();
  await whileOpen(hub, hub.showOverlay());
  CutSceneState.showCutScene(game, hasInstallation() ? 'outro' : 'outro_with_grubbet', StateNames.OUTRO);
}

/** Nobody but the party knows whether it has reached the end, so it is asked twice. */
export async function confirmExit(hub: HubState): Promise<boolean> {
  const analytics = BKMAnalyticsManager.Instance;
  const isLeaving = await ask(hub, 'outro_confirm_dialog', 'outro_qn') && await ask(hub, 'installation_confirm_dialog', 'warning');
  analytics.onGameExit(isLeaving ? BKMAnalyticsManager.EXITING_CONFIRM : BKMAnalyticsManager.EXITING_CANCEL);
  return isLeaving;
}

async function ask(hub: HubState, dialogKey: string, questionKey: string): Promise<boolean> {
  const analytics = BKMAnalyticsManager.Instance;
  const [title, question, no, yes] = ['title', questionKey, 'no', 'yes'].map((key) => LocalizationManager.Instance.text(`${dialogKey}.${key}`));
  analytics.onOutroPrompt();
  const dialog = hub.add.existing(new ConfirmationDialog(hub.game, title, question, no, yes, true));
  void dialog.show(LONG_PAUSE_MS);
  const answer = await PromiseUtil.signal(dialog.onButtonClickedSignal, hub.shutdownSignal);
  analytics.onQueueEndConfirmation(answer);
  await whileOpen(hub, dialog.hide());
  dialog.destroy();
  return answer;
}

/** Raises every unfinished node by one level after the other, until the whole playset stands there. */
export async function completeNodes(hub: HubState): Promise<void> {
  for (let nodes = hub.getUnfinishedNodes(); nodes.length > 0; nodes = hub.getUnfinishedNodes()) {
    await Promise.all(nodes.map((node, index) => completeOneLevel(hub, node, index * BETWEEN_NODES_MS)));
  }
}

async function completeOneLevel(hub: HubState, node: HubNode, delayMs: number): Promise<void> {
  GameController.Instance.state.incrementGameTargetLevel(node.stateName);
  await PromiseUtil.time(hub.game, delayMs, hub.shutdownSignal);
  hub.playUpgradeSound(node);
  if (node.isViewUnlocked) await node.upgradeOne();
  else await whileOpen(hub, node.unlock());
}
