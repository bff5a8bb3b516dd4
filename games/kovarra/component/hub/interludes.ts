/*
 * Runs the hub's scripted scenes as plain sequences: show something, wait for a press or an
 * animation, record it, go on. The waits are tied to the hub's life, so leaving it breaks a scene
 * off at the current step and the later ones, such as saving or changing the state, don't happen.
 * Steps started without waiting run alongside the next ones.
 */
import { LONG_PAUSE_MS } from 'corvail-common/component/dialog/restWhereTapped';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Easing } from 'engine/Easing';
import { CodeRedeemTutorial } from 'games/kovarra/component/code-redeem/CodeRedeemTutorial';
import { ConfirmDialog } from 'games/kovarra/component/dialog/ConfirmDialog';
import { ExitConfirmDialog } from 'games/kovarra/component/dialog/ExitConfirmDialog';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import type { HubState } from 'games/kovarra/state/HubState';
import { whileOpen } from 'corvail-common/state/sequence';
import { StateNames } from 'games/kovarra/StateNames';

// What the hub plays through before the party goes on. Each rejects, without a reason, when the hub is left.

const FADE_MS = 350;
const PAUSE_BEFORE_PART_MS = 400;

/** The party fits the parts that it has earned, one after the other. */
export async function performShipUpgrades(hub: HubState): Promise<void> {
  const { game, gridBg, levelDisplay, shutdownSignal, tweens } = hub;
  const controller = GameController.Instance;
  const analytics = KVAnalyticsManager.Instance;
  analytics.trackState('content/game/inqueue/hub/shipupgrade', 'ShipUpgrade');
  // Doesn't start by itself but is chained to the fade below, so that two tweens never change the
  // alpha of the grid at once.
  const pulse = tweens.to(gridBg, { alpha: 0.65 }, { duration: 500, yoyo: true, repeat: Infinity, autoStart: false });
  tweens.to(gridBg, { alpha: 1 }, { duration: FADE_MS }).chain(pulse);

  const label = LocalizationManager.Instance.text('hub.upgrade');
  const button = hub.showButton('upgrade', label, '', Game.FONT_SIZE_MEDIUM, Game.FONT_COLOUR_BLUE);
  await PromiseUtil.signal(button.onButtonClickedSignal, shutdownSignal);
  analytics.trackAction('Upgrade', 'Hub', 'Upgrade', '');
  hub.sound.play('click-launch');
  // The click animation resolves even when the hub is left, so it is `whileOpen` that has to end
  // the scene here.
  await whileOpen(hub, button.animateButtonClick(true));
  void button.hide();

  analytics.trackState('content/game/inqueue/hub/shipupgrade/animation', 'ShipUpgradeAnimation', { [KVAnalyticsManager.CUTSCENE]: 'UpgradeShip' });
  // The resting scale is taken once, before the loop. Read anew for each part, it could be caught
  // in mid-pulse and the label would grow from part to part.
  const { x, y } = levelDisplay.scale;
  // Nothing here lowers the number of parts, so the loop relies on `performUpgrade` to use one up
  // each time.
  while (controller.hasShipPartsToAward) {
    await PromiseUtil.time(game, PAUSE_BEFORE_PART_MS, shutdownSignal);
    await whileOpen(hub, hub.ship.performUpgrade());
    tweens.to(levelDisplay.scale, { x: x * 1.5, y: y * 1.5 }, { duration: 150, easing: Easing.Sine.InOut, yoyo: true });
    levelDisplay.text = controller.getShipLevelText();
  }
  button.updateUpgradeInfo();
  // Saved as soon as the last part is fitted, so leaving during the closing animation doesn't undo
  // the upgrades.
  controller.state.save();

  await whileOpen(hub, hub.shipUpgradeAnimation.show(shutdownSignal));
  // Stopped before the fade, which changes the same alpha.
  pulse.stop();
  await PromiseUtil.tween2(tweens.to(gridBg, { alpha: 0 }, { duration: FADE_MS }), shutdownSignal);
}

/** Whoever stands at the end of the queue says so twice. */
export async function showOutroConfirmation(hub: HubState): Promise<void> {
  const { game, shutdownSignal } = hub;
  const phrases = LocalizationManager.Instance;
  const [question, doubt, yes, no] = ['outro_confirmation.confirmation1', 'outro_confirmation.confirmation2', 'buttons.yes', 'buttons.no']
    .map((key) => phrases.text(key));
  // A no ends the scene quietly: the promise resolves and the party stays in the hub. The second
  // question is built only after a yes to the first.
  if (!(await declare(hub, new ExitConfirmDialog(game, question, yes, no, shutdownSignal), 'OutroAreYouHere'))) return;
  if (!(await declare(hub, new ConfirmDialog(game, doubt, yes, no, shutdownSignal), 'OutroAreYouHere2'))) return;
  await hub.fadeToState(StateNames.OUTRO);
}

/**
 * Asks one question and resolves with its answer only when the dialog has left, so the next one
 * never overlaps it.
 */
async function declare(hub: HubState, dialog: ConfirmDialog, gaStateId: string): Promise<boolean> {
  const analytics = KVAnalyticsManager.Instance;
  hub.add.existing(dialog);
  analytics.trackState('content/game/inqueue/declare', gaStateId);
  await whileOpen(hub, dialog.show(LONG_PAUSE_MS));
  const isThere = await hub.takeAnswer(dialog);
  const answer = isThere ? 'Yes' : 'No';
  // Recorded before the dialog leaves, so the answer counts even if the hub is left during that. A
  // yes is logged as Declare_Yes.
  analytics.trackAction(`Declare_${answer}`, 'Location', answer, 'Outro');
  await whileOpen(hub, dialog.hide(true));
  return isThere;
}

export async function showCodeTutorial(hub: HubState): Promise<void> {
  const tutorial = hub.add.existing(new CodeRedeemTutorial(hub.game, hub.shutdownSignal));
  // Waits for the whole tutorial; if the hub is left midway, the save below isn't reached.
  await whileOpen(hub, tutorial.show());
  // Nobody reads it again who closes the game in the hub.
  GameController.Instance.state.save();
  tutorial.destroy();
}

/** From then on the CODE button glows. */
export async function showCodeReminder(hub: HubState): Promise<void> {
  const { codeReminderDialog: dialog, codeButtonGlow, shutdownSignal, tweens } = hub;
  KVAnalyticsManager.Instance.trackState('content/game/inqueue/redeem/reminder', 'RedeemReminder');
  // Not awaited, so the wait for the press begins at once and an early one isn't missed.
  void dialog.show();
  await PromiseUtil.signal(dialog.onButtonClickedSignal, shutdownSignal);
  void dialog.hide();
  // Starts only after the press and repeats without end, so the scene is over without waiting for
  // it.
  tweens.to(codeButtonGlow, { alpha: 1 }, { duration: 500, yoyo: true, repeat: Infinity });
}
