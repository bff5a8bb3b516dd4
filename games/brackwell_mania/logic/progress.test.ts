/*
 * Checks the controller's progress, its reminders, the reading of a stored game and the drawing of
 * turns, without opening a minigame. Each test seats a party of its own through seatParty, then
 * sets the state directly and asks the controller what follows. The reminder tests replace
 * Date.now, so that minutes pass without waiting.
 */
import { expect, it, vi } from 'vitest';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { seatParty } from 'games/brackwell_mania/testing';

const LASSO = 'Game-corlin-lasso';

it('leads through the games in their order, stage after stage', async () => {
  const { controller } = await seatParty();
  // Seven steps make a round: 6 is the last of round 0, 7 the first of round 1, 20 the last of
  // round 2 and 21 the first of round 3.
  const games = [0, 6, 7, 20, 21].map((step) => {
    controller.state.forcedProgressionStep = step;
    return [controller.getGameToPlayNext(), controller.calculateForcedProgressionRound()];
  });
  expect(games).toEqual([[LASSO, 0], ['Game-dress-up', 0], [LASSO, 1], ['Game-dress-up', 2], [LASSO, 3]]);
  // The flag falls when the round is started and stands again once a score is posted.
  expect(controller.didJustStartForcedProgressionRound).toBe(true);
  controller.startForcedProgressionRound(0);
  expect(controller.didJustStartForcedProgressionRound).toBe(false);
  controller.postScore(LASSO, 4);
  expect([controller.didJustStartForcedProgressionRound, controller.currentGameScore]).toEqual([true, 4]);
});

it('leads a party back to the game in which it closed the app, unless it had played it before', async () => {
  const { controller } = await seatParty();
  const { state } = controller;
  // The step is set anew before each call. An unplayed game takes the party one step back, 1 to 0
  // and 2 to 1, and 0 stays 0; the last case repeats step 1 with the lasso game played once, and
  // now it stays.
  const steps = [0, 1, 2, 1].map((step, index) => {
    state.forcedProgressionStep = step;
    if (index === 3) state.getMinigameSaveData(LASSO).numPlays = 1;
    controller.leadBackToUnplayedGame();
    return state.forcedProgressionStep;
  });
  expect(steps).toEqual([0, 0, 1, 1]);
});

it('reminds of the end of the queue after half an hour and seven plays, then every eight minutes and two plays', async () => {
  const { controller } = await seatParty();
  const start = Date.now();
  const minutes = vi.spyOn(Date, 'now');
  const isDue = (minute: number, plays: number): boolean => {
    minutes.mockReturnValue(start + minute * 60_000);
    controller.state.getMinigameSaveData(LASSO).numPlays = plays;
    return controller.shouldShowExitReminder();
  };
  // Minute 29 is too early and six plays are too few. The reminder at minute 41 with 7 plays
  // becomes the new reference: minute 48 is only seven minutes later, 8 plays are only one more,
  // and minute 50 with 9 plays meets both conditions.
  expect([isDue(29, 7), isDue(40, 6), isDue(41, 7), isDue(48, 9), isDue(50, 8), isDue(50, 9)]).toEqual([false, false, true, false, false, true]);
});

it('reminds of the installation every five minutes, once something was played', async () => {
  const { controller } = await seatParty();
  // Counted from the controller's own time stamp, so that the limits below are exact to the
  // millisecond.
  const start = controller.timeOfLastInstallationReminder;
  const clock = vi.spyOn(Date, 'now');
  const isDue = (ms: number): boolean => {
    clock.mockReturnValue(start + ms);
    return controller.shouldShowInstallationReminder();
  };
  // Time alone isn't enough. The refusal must not move the reference either, or the same moment
  // would fail below.
  expect(isDue(300_001)).toBe(false);
  controller.postScore(LASSO, 1);
  // Exactly 300,000 ms is still too soon. The reminder at 300,001 restarts the count, so 600,001
  // is again exactly five minutes and 600,002 is the first moment past them.
  expect([isDue(300_000), isDue(300_001), isDue(600_001), isDue(600_002)]).toEqual([false, true, false, true]);
});

it('takes no damaged member of a stored game, and counts on', async () => {
  const { controller, granted } = await seatParty({
    saved: { _forcedProgressionStep: 'nine', _allPlays: 4, _minigameSaveData: [{ gameName: LASSO, totalScore: 'x', numPlays: 2 }, { totalScore: 3 }, null], _isSaveEnabled: false },
  });
  const { state } = controller;
  state.trackMinigamePlay('Game-corlin-throw');
  controller.postScore(LASSO, 5);
  controller.redeemPendingScoreForGameResults(LASSO);
  // The unreadable step falls back to 0, while the sound count of 4 goes on to 5. A play of the
  // throw game is found under the balance game, so the two share one count.
  expect([state.forcedProgressionStep, state.allPlays, state.getTrackedMinigamePlay('Game-corlin-balance')]).toEqual([0, 5, 1]);
  // The stored score 'x' counts as 0, which leaves the 5 just posted; the two stored plays are
  // kept and become three.
  expect([controller.getQuotaProgressForGame(LASSO), state.totalNumPlays, granted()]).toEqual([5, 3, []]);
});

it('gives nobody two turns in a row, and a session to each as often', async () => {
  const { controller: { playerManager } } = await seatParty({ party: ['A', 'B', 'C', 'D'] });
  let last = playerManager.currentPlayer;
  // With four players the order is drawn again every four turns, so sixty turns cross that seam
  // many times, and there a repeat could slip in.
  for (let turn = 0; turn < 60; turn++) {
    const next = playerManager.changePlayer();
    expect(next).not.toBe(last);
    last = next;
  }
  const session = playerManager.getPlayerSession(2, 4, true);
  // The session's pool begins with whoever has the turn, and in fixed pairs that player gets the
  // second seat of the first round.
  expect(session[0][1]).toBe(last);
  // Four rounds of two make eight seats, two for each of the four players.
  expect(session.flat().map(({ name }) => name).sort()).toEqual([...'AABBCCDD']);
  // Whoever plays two rounds in a row stays on the same side.
  for (const [round, [left, right]] of session.slice(1).entries()) {
    // The index counts from the slice, which starts at round 1, so session[round] is the round
    // before the one being looked at.
    expect(left === session[round][1] || right === session[round][0]).toBe(false);
  }
  // Five don't fit into a party of four, which gives no rounds instead of a short one.
  expect(playerManager.getPlayerSession(5)).toEqual([]);
});

it('hears of the end of the queue once', async () => {
  const { controller } = await seatParty();
  const heard = vi.fn();
  controller.onExitTriggeredSignal.add(heard);
  controller.onExitBeaconTriggered();
  controller.onExitBeaconTriggered();
  expect([heard.mock.calls.length, controller.state.exitTriggered]).toEqual([1, true]);
  // Late, it would end the next party's visit at its launch.
  controller.endVisit();
  // The visit is over, so this signal neither reaches the listener nor sets the flag again.
  controller.onExitBeaconTriggered();
  expect([heard.mock.calls.length, controller.state.exitTriggered]).toEqual([1, false]);
  expect(GameController.CORE_GAMES.every((key) => controller.getQuotaTargetForGame(key) > 0)).toBe(true);
});
