/*
 * Launches the game with a toy host and plays through its start by tapping on named objects, then
 * checks the controller's state, the saved data and the calls the host received. underWay builds
 * the saved game that makes the resume question appear, and answer taps through the dialogs in the
 * given order. The cases cover a first launch, resuming with the same or another party, missed
 * results, giving a game up, and broken files.
 */
import { expect, it } from 'vitest';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { launchToys, onScreen, reach, tapOn, type Launch } from 'games/brackwell_mania/testing';

const LASSO = 'Game-corlin-lasso';
const underWay = (names: readonly string[], totalScore = 60): object => ({
  _sessionStarted: true, _ftueCompleted: true, _playerNames: names, _allPlays: 5, _minigameSaveData: [{ gameName: LASSO, totalScore }],
});

/** Each as soon as its answer counts. */
async function answer({ game }: Launch, ...names: string[]): Promise<void> {
  for (const name of names) {
    while (!onScreen(game, name)) await game.run(50);
    // Being on screen isn't enough: the dialogs are still coming in, and the confirmation is shown
    // with a long pause, so a tap right away might not count.
    await game.run(2000);
    await tapOn(game, name);
  }
}

const sceneOf = (screen: object): unknown => Reflect.get(screen, 'cutSceneToShow');

it('tells the story at a first launch, and saves the party at once', async () => {
  const launched = launchToys();
  expect(sceneOf(await reach(launched.game, 'Cutscene'))).toBe('intro');
  const { state, achievementManager } = GameController.Instance;
  expect([state.sessionStarted, state.playerNames, achievementManager.achievementPrefix]).toEqual([true, ['Ada', 'Bo'], 'brackwellManiaEMX']);
  // Timing is ended and begun anew at launch, yet just one start may reach the host.
  expect(launched.host.analyticsTimedActionStart.mock.calls.map(([key]) => key)).toEqual(['Mirthbox']);
});

// Columns: names in the saved game, present party, saved score, expected score, and whether it
// counts as another group. Progress keeps its share of the quota: 60 of 90 for two players becomes
// 90 of 135 for three. The same names in another order change nothing.
it.each([
  [['Dan', 'Eve'], ['Ada', 'Bo', 'Cleo'], 60, 90, true],
  [['Dan', 'Eve', 'Fay'], ['Ada', 'Bo'], 100, 67, true],
  [['Dan'], ['Ada', 'Bo'], 29, 59, true],
  [['Bo', 'Ada'], ['Ada', 'Bo'], 60, 60, false],
])('the game of %j goes on with %j', async (before, party, score, kept, isOther) => {
  const launched = launchToys({ party, saved: underWay(before, score) });
  const { game, host } = launched;
  while (!onScreen(game, 'resume.yes')) await game.run(50);
  // Who closes the app now is asked the same the next time.
  expect(host.gameStateSave).not.toHaveBeenCalled();
  await answer(launched, 'resume.yes');
  await reach(game, 'Intro');
  const controller = GameController.Instance;
  expect([controller.getQuotaProgressForGame(LASSO), controller.getQuotaTargetForGame(LASSO)]).toEqual([kept, 45 * party.length]);
  expect(controller.state.playerNames).toEqual(party);
  expect(host.analyticsStateLog.mock.calls[0][0]).toBe(`content/game/inqueue/resume${isOther ? '/newgroup' : ''}`);
});

// The saved game holds 135 pending points. In stage 0 they are booked at the resume, which raises
// the level to 2 and grants an achievement; in stage 1 they stay pending.
it.each([
  [0, { level: 2, totalScore: 135, scorePendingResultsScreen: 0 }, 1],
  [1, { level: 1, totalScore: 0, scorePendingResultsScreen: 135 }, 0],
])('who closed the game on its score board in stage %i finds %j', async (stage, kept, granted) => {
  const left = { gameName: LASSO, level: 1, visualLevel: 1, numPlays: 1, scorePendingResultsScreen: 135 };
  const launched = launchToys({ saved: { ...underWay(['Ada', 'Bo', 'Cleo']), _forcedProgressionRound: stage, _forcedProgressionStep: 1, _minigameSaveData: [left] } });
  await answer(launched, 'resume.yes');
  await reach(launched.game, 'Intro');
  // Other minigames may sit in the saved list too, so only the entry with these values has to be
  // among them.
  expect(launched.host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _minigameSaveData: expect.arrayContaining([expect.objectContaining(kept)]) as unknown });
  expect(launched.host.grantAchievementToPlayers).toHaveBeenCalledTimes(granted);
});

it('a new game begins once it is confirmed, and not by a quick second tap', async () => {
  const launched = launchToys({ saved: underWay(['Ada', 'Bo']) });
  const { game, host } = launched;
  await answer(launched, 'resume.no', 'resume.confirm_dialog.no', 'resume.no');
  expect(host.gameStateSave).not.toHaveBeenCalled();
  await answer(launched, 'resume.confirm_dialog.yes');
  // The choice has been made, so these late taps on either button must not alter it or be
  // reported.
  for (const name of ['resume.confirm_dialog.no', 'resume.confirm_dialog.yes']) await tapOn(game, name);
  expect(sceneOf(await reach(game, 'Cutscene'))).toBe('intro');
  const { state } = GameController.Instance;
  // Giving up a game clears the progress and brings the story back, but the count of all plays
  // stays at 5.
  expect([state.allPlays, state.ftueCompleted, GameController.Instance.getQuotaProgressForGame(LASSO), state.sessionStarted]).toEqual([5, false, 0, true]);
  expect(host.analyticsActionObjectLog.mock.calls.map(([action]) => action)).toEqual(['Exit', 'Exit_Cancel', 'Exit', 'Exit_Confirm', 'Exit']);
});

it.each(['en.json', 'game-info.json'])('asks the host to close a game without its %s', async (file) => {
  // The string is never closed, so the file arrives but can't be parsed.
  const { game, host } = launchToys({ files: { [file]: '{"broken' } });
  await game.run(3000);
  expect([host.closeGame.mock.calls.length, game.state.currentKey]).toEqual([1, 'Load']);
});
