/*
 * Opens the briefing and debriefing screens of the minigames for a seated party and checks their
 * texts, their panels and the screen that follows. The party is seated afresh before each test,
 * and the helpers below all work on it. To open a screen, the controller first learns which
 * minigame is meant, and for a debriefing also its score; then the state is started by its name
 * alone and the game runs until the texts are there.
 */
import { beforeEach, expect, it } from 'vitest';
import type { NarrativeBriefingState } from 'games/kovarra/state/NarrativeBriefingState';
import type { NarrativeDebriefingState } from 'games/kovarra/state/NarrativeDebriefingState';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import type { ByMinigame } from 'games/kovarra/StateNames';
import { onScreen, reach, seatParty, tapOn, type Party } from 'games/kovarra/testing';

let party: Party;

beforeEach(async () => {
  // The four saved plays of game_pipes are what makes the next one the fifth in the reports
  // checked below.
  party = await seatParty({ _onForcedProgression: false, _minigamePlays: { game_pipes: 4 } });
});

/**
 * The name reaches the screen through the controller, since the state is started without
 * arguments; so startGame has to come first.
 */
async function brief(gameName: string): Promise<NarrativeBriefingState> {
  party.controller.startGame(gameName);
  party.game.state.start('NarrativeBriefing');
  // It may follow on itself.
  await party.game.run(20);
  // The short run before lets the start take effect, so that a briefing still open isn't taken for
  // the new one.
  const screen = await reach<NarrativeBriefingState>(party.game, 'NarrativeBriefing');
  // Letters keep to the wall clock.
  screen.narrativeText.isSkipping = true;
  await party.game.run(3500);
  return screen;
}

/**
 * The score is posted before the screen starts, because the debriefing compares it with the best
 * one. Pass false for a play that was broken off.
 */
async function debrief(gameName: string, score: number, isPlayedToEnd = true): Promise<NarrativeDebriefingState> {
  party.controller.startGame(gameName);
  party.controller.postMinigameScore(gameName, score, isPlayedToEnd);
  party.game.state.start('NarrativeDebriefing');
  const screen = await reach<NarrativeDebriefingState>(party.game, 'NarrativeDebriefing');
  await party.game.run(3500);
  return screen;
}

/**
 * Gives one answer for each text, in their order, so that a failed comparison tells which text is
 * at fault.
 */
const shows = (...texts: string[]): boolean[] => texts.map((text) => onScreen(party.game, text) !== undefined);

it('a briefing tells what there is to beat, if there is anything', async () => {
  const { state } = party;
  expect((await brief('game_pipes')).highscorePanel).toBeUndefined();
  expect(party.controller.hasCompletedMinigame('game_pipes')).toBe(false);
  // A best score of 0 counts as none, and the panel stays away.
  Object.assign(state.getMinigameScore('game_memory'), { highScore: 0 });
  expect((await brief('game_memory')).highscorePanel).toBeUndefined();
  // The best score is shown rounded: 11.6 becomes 12. In game_pipes it is a time in seconds, so
  // 83.4 reads 01:23.
  Object.assign(state.getMinigameScore('game_memory'), { highScore: 11.6 });
  await brief('game_memory');
  expect(shows('game_names.game_memory', 'narrative_intro.brief', 'BEST SCORE: 12', 'Beat for x2 reward', 'buttons.start')).toEqual([true, true, true, true, true]);
  Object.assign(state.getMinigameScore('game_pipes'), { highScore: 83.4 });
  await brief('game_pipes');
  expect(shows('game_names.game_pipes', 'BEST TIME: 01:23')).toEqual([true, true]);
  await tapOn(party.game, 'buttons.start');
  await reach(party.game, 'game_pipes');
  // Comparing the whole list of calls proves that the three briefings opened before reported no
  // play; the tap on start did, as 4 + 1 = 5.
  expect(party.host.analyticsActionObjectLog.mock.calls).toEqual([
    ['PlayMiniGame', expect.objectContaining({ 'game.name.mini': 'Navigator', 'game.plays': 5 })],
  ]);
  expect(party.host.analyticsTimedActionStart).toHaveBeenCalledWith('Zentaro:Mini:Navigator', expect.objectContaining({ 'game.plays': 5 }));
});

it('each briefing is about its own minigame', async () => {
  const about: ByMinigame<RegExp> = {
    game_asteroids: /asteroid field/, game_docking: /boosters/, game_energy_balls: /engine core/, game_memory: /work together/, game_pipes: /courses/,
    game_relay: /Fine-tune/,
  };
  for (const [name, words] of Object.entries(about)) {
    const briefing = await brief(name);
    expect(briefing.narrativeText.text).toMatch(words);
    expect(briefing.getTitle()).not.toMatch(/game_names/);
  }
});

// For a time less is better: 75 s beats 90 s and earns the double reward, while an equal 75 s
// doesn't. For points more is better, so 2 stays below 3.
it.each([
  ['game_pipes', 90, 75, ['TIME: 01:15', 'BEST TIME: 01:15', 'New high score!', '2x Ship Upgrade']],
  ['game_pipes', 75, 75, ['TIME: 01:15', 'BEST TIME: 01:15', 'Beat for x2 reward', '1x Ship Upgrade']],
  ['game_relay', 3, 2, ['SCORE: 2', 'BEST SCORE: 3', 'Beat for x2 reward', '1x Ship Upgrade', 'MAINTENANCE']],
])('a debriefing of %s compares %d with %d', async (gameName, best, score, texts) => {
  party.state.getMinigameScore(gameName).highScore = best;
  await debrief(gameName, score);
  // Leaves the texts that are missing, so that a failure names them.
  expect(texts.filter((text) => !onScreen(party.game, text))).toEqual([]);
  await tapOn(party.game, 'buttons.continue');
  await reach(party.game, 'Hub');
});

it('a debriefing sets no time of an unfinished play above a slower best one', async () => {
  // 120 s would beat the 163 s, shown as 02:43, had the play been finished.
  party.state.getMinigameScore('game_pipes').highScore = 163;
  await debrief('game_pipes', 120, false);
  expect(shows('TIME: 02:00', 'BEST TIME: 02:43', 'Beat for x2 reward')).toEqual([false, true, true]);
});

it('a debriefing without any result shows the reward alone, large in the middle', async () => {
  const screen = await debrief('game_relay', 0);
  expect(screen.highscoreResultPanel).toBeUndefined();
  expect(shows('1x Ship Upgrade')).toEqual([true]);
  const { rewardPanel, spinCircle, nextButton } = screen;
  // Heights grow downwards: the panel is enlarged and lies below the circle and above the button.
  expect([rewardPanel.scale.x > 1, rewardPanel.top > spinCircle!.bottom, rewardPanel.bottom < nextButton.top]).toEqual([true, true, true]);
});

it('a minigame may be skipped', async () => {
  KovarraConfig.Instance.skipGames = true;
  await brief('game_pipes');
  await tapOn(party.game, 'buttons.start');
  await reach(party.game, 'NarrativeDebriefing');
  await party.game.run(3500);
  // The skipped minigame still posts a result, 75 s. There was no best time to beat, and two parts
  // are pending.
  expect([party.controller.isInGame, party.state.shipPendingBaseParts, ...shows('TIME: 01:15')]).toEqual([false, 2, true]);
});

it('a race takes the party out of a briefing, unless the minigame was chosen before', async () => {
  const screen = await brief('game_pipes');
  // Just 100 ms pass after the tap, so the race calls while the briefing is still leaving; the
  // choice made before it wins.
  await tapOn(party.game, 'buttons.start', 100);
  party.controller.raceController.transitionToRaceSignal.dispatch();
  await reach(party.game, 'game_pipes');
  await brief('game_pipes');
  party.controller.raceController.transitionToRaceSignal.dispatch();
  // Here the race called first, and the same tap no longer leads into the minigame.
  await tapOn(party.game, 'buttons.start');
  await reach(party.game, 'PreRace');
  expect([party.controller.isInGame, screen.isShutdown]).toEqual([false, true]);
});
