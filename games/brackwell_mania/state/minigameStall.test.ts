/*
 * Checks what a minigame's title and results screens do to the save, the reports and the next
 * state. open() seats a party with one saved game and makes it the current one; openResults() also
 * posts a score and goes to the results. The tests then press buttons and compare totals, levels,
 * achievements and the screen reached.
 */
import { expect, it } from 'vitest';
import type { Sprite } from 'engine/display/Sprite';
import type { MiniGameResultState } from 'games/brackwell_mania/state/MiniGameResultState';
import { onScreen, reach, seatParty, tapOn, type Party } from 'games/brackwell_mania/testing';

async function open(key: string, entry: object): Promise<Party> {
  const party = await seatParty({ pictures: true, saved: { _minigameSaveData: [{ gameName: key, ...entry }] } });
  party.controller.currentGameState = key;
  return party;
}

const LASSO = 'Game-corlin-lasso';

/** With the score already posted, as a minigame leaves it. Two players: the lasso's quota is 90. */
async function openResults(stage: number, entry: object, score: number, key = LASSO): Promise<Party> {
  // entry comes second, so a test can replace the two plays, as the row for the first play of all
  // does with 0.
  const party = await open(key, { numPlays: 2, ...entry });
  // Stage 0 gives step 0 and stage 1 gives step 7, so a stage is seven steps long here.
  party.controller.state.forcedProgressionStep = stage * 7;
  party.controller.postScore(key, score);
  party.game.state.start('Game-results');
  await reach(party.game, 'Game-results');
  return party;
}

const shows = ({ game }: Party, ...names: string[]): boolean[] => names.map((name) => onScreen(game, name) !== undefined);

async function openTitle(party: Party): Promise<void> {
  party.game.state.start('MinigameTitle');
  await reach(party.game, 'MinigameTitle');
}

it('PLAY counts one play and starts the game, with its next story before it', async () => {
  const party = await open('Game-dress-up', { numPlays: 7, totalScore: 2 });
  const { game, controller, host } = party;
  await openTitle(party);
  await tapOn(game, 'common.play');
  await game.run(100);
  // The press right after the screen opens isn't counted; after 300 ms more, two presses give a
  // single play.
  expect(controller.state.allPlays).toBe(0);
  await game.run(300);
  await tapOn(game, 'common.play');
  await tapOn(game, 'common.play');
  const scene = await reach(game, 'Cutscene');
  expect([controller.state.allPlays, Reflect.get(scene, 'cutSceneToShow'), Reflect.get(scene, 'nextState')]).toEqual([1, 'game_grumbo_intro_porcell', 'Game-dress-up']);
  expect(host.analyticsStateLog.mock.calls.filter(([path]) => String(path).endsWith('/title'))).toEqual([
    ['content/game/inqueue/minigame/title', expect.objectContaining({ 'game.name.mini': 'Grumbo', 'game.score.total': 2, 'game.plays': 0 })],
  ]);
  expect(host.analyticsActionObjectLog.mock.calls.filter(([action]) => action === 'PlayMiniGame')).toHaveLength(1);
});

it('the villain takes a tenth of a gain, once, and HOME leads home then', async () => {
  const party = await openResults(1, { totalScore: 10 }, 20);
  const { game, controller, host } = party;
  await game.run(3000);
  // 10 saved points and 20 new ones make 30; the villain hasn't taken his share yet.
  expect([...shows(party, 'common.replay', 'common.home', 'button-green-home', 'scoreboard_label_key.score'), controller.getQuotaProgressForGame(LASSO)])
    .toEqual([true, true, true, true, 30]);
  // Whoever closes the game now has them.
  expect(host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _minigameSaveData: [{ totalScore: 30, scorePendingResultsScreen: 0 }] });
  const { scorePanel } = game.state.current as MiniGameResultState;
  // The two digit frames spell 20, the score of this play and not the total of 30.
  const digits = (scorePanel.topScore.children as readonly Sprite[]).filter(({ key }) => key === 'sancreek-digits');
  expect(digits.map(({ frame }) => frame)).toEqual([2, 0]);
  await tapOn(game, 'common.home');
  await tapOn(game, 'common.replay', 400);
  const scene = await reach(game, 'Cutscene');
  expect([Reflect.get(scene, 'cutSceneToShow'), Reflect.get(scene, 'lastScore')]).toEqual(['grubbet_steal_corlin', 20]);
  // Reflect.get returns the method without its object, so call() supplies the scene as this.
  Reflect.get(scene, 'skip').call(scene);
  await reach(game, 'Game-results');
  await game.run(3000);
  // A tenth of the 20 gained is 2, so 30 becomes 28. The tenth isn't of the total, which would
  // leave 27.
  expect([controller.getQuotaProgressForGame(LASSO), controller.state.allPlays]).toEqual([28, 0]);
  await tapOn(game, 'common.home');
  await reach(game, 'Hub');
  expect(controller.currentGameState).toBeNull();
  expect(host.analyticsActionObjectLog.mock.calls.filter(([action]) => action === 'ContinueGame')).toEqual([
    ['ContinueGame', expect.objectContaining({ 'game.score': '20', 'game.score.total': 30 })],
  ]);
  // The results screen was opened twice, yet one result is reported, with the total from before
  // the theft.
  expect(host.analyticsStateLog.mock.calls.filter(([path]) => String(path).endsWith('/result'))).toEqual([
    [expect.anything(), expect.objectContaining({ 'game.score': 20, 'game.score.total': 30 })],
  ]);
});

// With a quota of 90, a saved 80 and a score of 10 fill it exactly, which grants the achievement
// and leads straight to the hub. From 90 on, another point grants nothing, as the quota was full
// before. A play of 0 points raises no level and leads to the hub.
it.each([
  { what: 'a play of the first stage', stage: 0, entry: { totalScore: 0, level: 1 }, score: 5, level: 2, next: 'Cutscene', hasReplay: false, granted: [] },
  { what: 'the first play of all', stage: 0, entry: { numPlays: 0, level: 1 }, score: 5, level: 2, next: 'Hub', hasReplay: false, granted: [] },
  { what: 'a quota filled in the first stage', stage: 0, entry: { totalScore: 80, level: 1 }, score: 10, level: 2, next: 'Hub', hasReplay: false, granted: ['brackwellYeeHaw'] },
  { what: 'a quota filled later', stage: 1, entry: { totalScore: 80, level: 2 }, score: 10, level: 3, next: 'Hub', hasReplay: false, granted: ['brackwellYeeHaw'] },
  { what: 'a play after a quota that the first stage had filled', stage: 1, entry: { totalScore: 90, level: 2 }, score: 1, level: 3, next: 'Cutscene', hasReplay: true, granted: [] },
  { what: 'a play of nothing', stage: 1, entry: { totalScore: 5, level: 2 }, score: 0, level: 2, next: 'Hub', hasReplay: true, granted: [] },
])('HOME after $what leads to $next', async ({ stage, entry, score, level, next, hasReplay, granted }) => {
  const party = await openResults(stage, entry, score);
  await party.game.run(4000);
  // Read before HOME is pressed, so the level and the achievement are due on the results screen
  // itself.
  expect([party.controller.state.getGameTargetLevel(LASSO), ...shows(party, 'common.replay'), party.granted()]).toEqual([level, hasReplay, granted]);
  await tapOn(party.game, 'common.home');
  await reach(party.game, next);
});

it('REPLAY starts the same game again, and nothing is stolen', async () => {
  const { game, controller } = await openResults(1, {}, 20);
  await game.run(3000);
  await tapOn(game, 'common.replay');
  expect(Reflect.get(await reach(game, 'Cutscene'), 'nextState')).toBe(LASSO);
  // openResults() counts no play, so the one here comes from REPLAY.
  expect([controller.state.allPlays, controller.getQuotaToRedeemForGameResults(LASSO)]).toEqual([1, 0]);
});
