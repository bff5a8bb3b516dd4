/*
 * Runs the tutorial and the reminder inside a launched hub, on simulated time that game.run
 * advances. The tests cover when the tutorial is recorded as seen, the rhythm of the typing
 * animation, and the moment from which OK counts.
 */
import { expect, it } from 'vitest';
import type { CodeTutorialStep3 } from 'games/kovarra/component/code-redeem/CodeTutorialStep3';
import { CodeRedeemTutorial } from 'games/kovarra/component/code-redeem/CodeRedeemTutorial';
import { CodeReminderDialog } from 'games/kovarra/component/code-redeem/CodeReminderDialog';
import { GameController } from 'games/kovarra/logic/GameController';
import type { HubState } from 'games/kovarra/state/HubState';
import { launchKovarra, onScreen, reach, tapOn } from 'games/kovarra/testing';

async function openHub(): Promise<HubState> {
  const { game } = launchKovarra({ state: 'Hub', saved: { _ftueCompleted: true, _ftueCodeTutorial: true }, pictures: true });
  const hub = await reach<HubState>(game, 'Hub');
  await game.run(2000);
  // The hub starts with the tutorial marked as seen; clearing the mark only now lets a test watch
  // it turn true.
  GameController.Instance.state.ftueCodeTutorial = false;
  return hub;
}

it('tells about keycodes on four pages, and remembers that only at the end', async () => {
  const { game, shutdownSignal } = await openHub();
  const tutorial = game.add.existing(new CodeRedeemTutorial(game, shutdownSignal));
  void tutorial.show();
  for (const text of [/^Look around/, /^To use it/, /^Enter the/, /^Upgrade/]) {
    await game.run(600);
    expect(onScreen(game, text)).toBeDefined();
    await tapOn(game, 'next-circle', 500);
    // Holds on the fourth page too: the mark is set after that page has been hidden, not when it
    // is shown.
    expect(GameController.Instance.state.ftueCodeTutorial).toBe(false);
    // The tap came too early.
    expect(onScreen(game, text)).toBeDefined();
    await tapOn(game, 'next-circle', 600);
  }
  expect(GameController.Instance.state.ftueCodeTutorial).toBe(true);
});

it('types the sample code over and over', async () => {
  const { game, shutdownSignal } = await openHub();
  const page = game.add.existing(new CodeRedeemTutorial(game, shutdownSignal).screens[2]) as CodeTutorialStep3;
  void page.show();
  const frames: number[] = [];
  // An offset of 20 ms puts each sample just after a beat instead of on it.
  await game.run(20);
  for (let beat = 0; beat < 10; beat++) {
    const strip = page.content.children.find((part) => 'key' in part && part.key === 'codes-tutorial-3anim') as unknown as { frame: number };
    frames.push(strip.frame);
    await game.run(500);
  }
  // A frame changes on every second beat, at 1000, 2000, 3000 and 4000 ms, because the tap takes
  // the beat before it. The return to frame 0 has no tap and comes after one beat, at 4500 ms.
  expect(frames).toEqual([0, 0, 1, 1, 2, 2, 3, 3, 4, 0]);
  // The second round's first tap, made at 5000 ms; those of the first round are gone.
  expect(page.taps?.children).toHaveLength(1);
  page.destroy();
  await game.run(2000);
  // Were the loop still running after destroy, these two seconds would have brought new taps.
  expect(page.taps?.children).toHaveLength(0);
});

it('reminds the party until it presses OK', async () => {
  const { game, shutdownSignal } = await openHub();
  const dialog = game.add.existing(new CodeReminderDialog(game, shutdownSignal));
  let answers = 0;
  dialog.onButtonClickedSignal.add(() => answers++);
  void dialog.show();
  await game.run(550);
  await tapOn(game, 'buttons.ok', 300);
  expect(answers).toBe(0);
  await tapOn(game, 'buttons.ok', 100);
  await tapOn(game, 'buttons.ok', 100);
  // Two presses, one answer: the dialog listens to its button once.
  expect(answers).toBe(1);
  void dialog.hide();
  await game.run(600);
  expect(onScreen(game, 'HIDDEN KEYCODES')).toBeUndefined();
});
