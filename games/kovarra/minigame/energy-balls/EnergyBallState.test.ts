/*
 * Plays the minigame through simulated taps and reads the outcome from the state, the screen, the
 * sounds and the host's mocks. open() launches the game with a saved record, begin() gets past
 * both dialogs and returns the round's channels, and the tests go on from there. Where a test
 * needs exact positions, serve() moves the canisters by hand. The long runs use child and hammerer
 * instead, two kinds of player who watch the state and tap until the round is over.
 */
import { expect, it, vi } from 'vitest';
import { type Hands, play } from 'corvail-common/testing/Hands';
import { playfield } from 'corvail-common/testing/playfield';
import type { PointLike } from 'engine/geometry';
import { Random } from 'engine/Random';
import { press, release, tap } from 'engine/testingInput';
import { GameController } from 'games/kovarra/logic/GameController';
import { Direction } from 'games/kovarra/minigame/energy-balls/constants';
import type { EnergyBallChannel } from 'games/kovarra/minigame/energy-balls/EnergyBallChannel';
import type { EnergyBallState } from 'games/kovarra/minigame/energy-balls/EnergyBallState';
import { TapZoneFX } from 'games/kovarra/minigame/energy-balls/TapZoneFX';
import { launchKovarra, onScreen, reach, tapOn, type Launch } from 'games/kovarra/testing';

interface Opened extends Launch {
  state: EnergyBallState;
}

/**
 * The number of plays sets the difficulty, and a record with a score skips the tutorial. Scores
 * are in seconds, and 500 is more than two rounds of at most 120 seconds can give, so a game that
 * is won must replace it.
 */
const after = (plays: number): object => ({
  _minigameScores: [{ gameName: 'game_energy_balls', highScore: 500, currentScore: 500 }], _minigamePlays: { game_energy_balls: plays },
});

async function open(saved: object = after(1), party = ['Ada', 'Bo'], height?: number): Promise<Opened> {
  const launched = launchKovarra({ height, state: 'game_energy_balls', pictures: true, party, saved });
  const state = await reach<EnergyBallState>(launched.game, 'game_energy_balls');
  // Leaves time for the opening overlay to go and the dialogs to come, so that their buttons can
  // be tapped.
  await launched.game.run(1500);
  return { ...launched, state };
}

async function begin({ game, state }: Opened): Promise<EnergyBallChannel[]> {
  for (const { readyButton } of [state.topDialog, state.bottomDialog]) tap(game, readyButton);
  // Covers the closing of the dialogs and the 750 ms in which the round slides in. The clock
  // starts after that, which the next line makes sure of.
  await game.run(1700);
  expect(state.isPlaying).toBe(true);
  return state.currentRound!.channels;
}

const edgeOf = (height: number, end: Direction): PointLike => ({ x: 540, y: end === Direction.UP ? 50 : height - 50 });
const tapEdge = ({ game }: Opened, end: Direction): void => tap(game, edgeOf(game.height, end));

/** Puts the canister into a player's zone, on its way out. */
function serve({ game }: Opened, { ball }: EnergyBallChannel, end: Direction): void {
  // Both places lie inside the turning points, which are at 0.0725 and 0.9275 of the height, so
  // the canister loses no charge before the tap.
  ball.y = game.height * (end === Direction.UP ? 0.1 : 0.9);
  ball.direction = end === Direction.UP ? Direction.DOWN : Direction.UP;
}

/** Both players tap each canister as often as it takes. */
async function fill(opened: Opened, channels: readonly EnergyBallChannel[]): Promise<void> {
  // One target serves for the whole round, since its channels share the same difficulty.
  for (let charge = 0; charge < channels[0].ball.targetCount; charge++) {
    const end = charge % 2 ? Direction.UP : Direction.DOWN;
    for (const channel of channels) serve(opened, channel, end);
    tapEdge(opened, end);
    // Longer than the 500 ms that must lie between two charges, yet too short to reach the far
    // end: even with 5 charges a canister covers only about 0.37 of the height in this time.
    await opened.game.run(520);
  }
  // Gives the tubes time to close, so that the round can report its end.
  await opened.game.run(500);
}

it('shows when to tap, off the words that say so', async () => {
  const { game, state: { bottomDialog: panel } } = await open();
  const words = onScreen(game, /^Tap the charging zone/)!.worldBounds;
  const zone = { top: panel.tapRectTop.worldBounds.centerY, bottom: panel.tapRectBottom.worldBounds.centerY };
  // The demonstration is sampled every 50 ms. Its canister must stay between the words and the
  // button throughout, and at its lowest point lie within the zone drawn on the panel.
  let lowest = 0;
  for (let time = 0; time < 3600; time += 50) {
    await game.run(50);
    const { top, bottom, centerY } = panel.dummyCanister.worldBounds;
    expect(top).toBeGreaterThanOrEqual(words.bottom);
    expect(bottom).toBeLessThan(panel.readyButton.worldBounds.top);
    lowest = Math.max(lowest, centerY);
  }
  expect(lowest).toBeGreaterThan(zone.top);
  expect(lowest).toBeLessThan(zone.bottom);
});

it('begins with one canister that waits at each end for a tap', async () => {
  // An empty record has no finished game, so the tutorial round is put before the usual two.
  const opened = await open({});
  const { game, state } = opened;
  const [channel, ...others] = await begin(opened);
  expect([others.length, channel.ball.targetCount, state.playersSession.length]).toEqual([0, 4, 3]);
  for (let charge = 1; charge <= 4; charge++) {
    // The two waiting places are 0.775 of the height apart, which takes 1.55 seconds at half a
    // height a second. The canister has therefore stopped by now, wherever it set out from.
    await game.run(2500);
    const end = channel.ball.y > game.height / 2 ? Direction.DOWN : Direction.UP;
    expect([channel.ball.count, channel.ball.currentSpeed, Boolean(onScreen(game, 'energy_balls.tap'))]).toEqual([charge - 1, 0, true]);
    tapEdge(opened, end);
    await game.run(100);
    expect([channel.ball.count, channel.ball.canisterImage.frame, Boolean(onScreen(game, 'energy_balls.tap'))]).toEqual([charge, charge, false]);
  }
  await game.run(4000);
  expect(state.bottomDialog.filledNotches.map(({ visible }) => visible)).toEqual([true, false, false]);
  // The difficulty is read once on entering, so the rounds after the tutorial still ask for 4
  // charges.
  expect((await begin(opened)).map(({ ball }) => ball.targetCount)).toEqual([4, 4, 4]);
});

it('charges all that a tap catches, and locks a zone that was tapped for nothing', async () => {
  const opened = await open();
  const { game, state } = opened;
  const [left, middle, right] = await begin(opened);
  const play = vi.spyOn(game.sound, 'play');
  const counts = (): number[] => [left, middle, right].map(({ ball }) => ball.count);
  // Out of the zone's reach, to show that a tap leaves such a canister uncharged.
  right.ball.y = game.height / 2;
  for (const channel of [left, middle]) serve(opened, channel, Direction.DOWN);
  tapEdge(opened, Direction.DOWN);
  expect([counts(), left.ball.currentDirection]).toEqual([[1, 1, 0], Direction.UP]);
  expect(left.ball.currentSpeed).toBeCloseTo((game.height / 2) * (13 / 12));

  // Charged a moment ago, they don't count again, and the zone is deaf until nobody has tapped for half a second.
  await game.run(200);
  tapEdge(opened, Direction.DOWN);
  expect(play).toHaveBeenLastCalledWith('eb-tap-quickly');
  await game.run(400);
  serve(opened, right, Direction.DOWN);
  tapEdge(opened, Direction.DOWN);
  expect(counts()).toEqual([1, 1, 0]);
  // The tap before this was ignored but began the wait anew, so the zone needs another 500 ms
  // without one.
  await game.run(550);
  serve(opened, right, Direction.DOWN);
  // This finger stays down while the second one taps the other zone, and lies near the inner edge
  // of its own.
  press(game, 540, game.height * 0.845, 1);
  expect(counts()[2]).toBe(1);
  // The other player's finger counts meanwhile.
  serve(opened, left, Direction.UP);
  press(game, 540, 50, 2);
  expect(left.ball.count).toBe(2);
  for (const finger of [1, 2]) release(game, 540, 50, finger);

  left.ball.direction = Direction.DOWN;
  // One unit before the turning point, so the next frames carry it over the end. It has 2 charges
  // by now and must come back with 1.
  left.ball.y = left.backplateBottomEnd - 1;
  await game.run(50);
  expect([left.ball.count, left.ball.currentDirection, left.ball.ventSprite.visible]).toEqual([1, Direction.UP, true]);
  expect(state.isPlaying).toBe(true);
});

it('takes a tap before there is a round for a miss', async () => {
  const opened = await open();
  const { game, state } = opened;
  // With one player ready there is no round yet, but this player's zone already lies open.
  tap(game, state.bottomDialog.readyButton);
  await game.run(1000);
  const play = vi.spyOn(game.sound, 'play');
  tapEdge(opened, Direction.DOWN);
  expect(play.mock.calls.map(([key]) => key)).toEqual(['eb-tap-normal', 'eb-tap-quickly']);
  // The panel that still lies over the other zone takes its taps.
  tap(game, { x: 40, y: 50 });
  expect(play).toHaveBeenCalledTimes(2);
});

it('shows one red light after the other for misses that follow each other', async () => {
  const opened = await open();
  const { game, state } = opened;
  tap(game, state.bottomDialog.readyButton);
  await game.run(1000);
  // The spy sits on the prototype because the effects were built when the state was created.
  const light = vi.spyOn(TapZoneFX.prototype, 'playLockAnimation');
  // These are waits between taps, which fall at 0, 300 and 850 ms.
  for (const ms of [0, 300, 550]) {
    await game.run(ms);
    tapEdge(opened, Direction.DOWN);
  }
  // The second one, which the second tap made necessary, is still on.
  expect(light).toHaveBeenCalledTimes(2);
});

/** Sees each canister come, but taps up to a quarter of a second early or late. */
const child = ({ game: { height }, state }: Opened, end: Direction) => async (hands: Hands): Promise<void> => {
  // Seeded by the end, so the two players err differently but the same in each run.
  const random = new Random(end);
  while (state.isPlaying) {
    // For each canister coming this way, the time until it reaches the player's zone. From 480
    // units away at speed 1040 that is about 461 ms. Arrivals within 250 ms are dropped, which
    // keeps the delay of a tap at 50 ms or more after the error is taken off.
    const waits = state.currentRound!.channels.filter(({ completed, ball }) => !completed && ball.currentDirection === end && ball.currentSpeed > 0)
      .map(({ ball }) => (Math.abs(ball.y - height * (end === Direction.UP ? 0.09 : 0.91)) * 1000) / ball.currentSpeed)
      .filter((ms) => ms > 250);
    // Without a canister on its way this is Infinity, and the player looks again after 100 ms.
    const ms = Math.min(...waits);
    if (ms > 600) await hands.wait(Math.min(ms - 500, 100));
    else await hands.tapIn(ms + random.between(-200, 200), edgeOf(height, end));
  }
};

/** Taps on and on, without looking. */
const hammerer = ({ game: { height }, state }: Opened, end: Direction) => async (hands: Hands): Promise<void> => {
  // Taps 150 ms apart never leave the zone the 500 ms of quiet it needs, so after the first miss
  // it stays deaf.
  while (state.isPlaying) await hands.tapIn(150, edgeOf(height, end));
};

it.each([1440, 1920, 2337])('is won in a minute by children, and never by hammering, on a screen %i high', async (height) => {
  for (const [person, seed] of [[child, 1], [child, 2], [child, 3], [hammerer, 1]] as const) {
    const opened = await open(after(1), undefined, height);
    await begin(opened);
    await play(playfield(opened), seed, person(opened, Direction.UP), person(opened, Direction.DOWN));
    const { roundsCompleted, roundTimes: [ms] } = opened.state;
    // For the hammerer the round runs on until the time limit ends it, hence no completed round
    // and more than a minute on the clock.
    expect([roundsCompleted, ms < 60_000]).toEqual(person === child ? [1, true] : [0, false]);
  }
});

it('is won in time by two, round after round', async () => {
  const opened = await open(after(2));
  const { game, state, host } = opened;
  const names = (): string[] => [state.bottomDialog, state.topDialog].map((dialog) => dialog['nameText'].text);
  for (let round = 0; round < 2; round++) {
    // The first round shows the names as they were entered, the later ones in capitals. A pair in
    // the session is ordered bottom player first, then top.
    expect(names()).toEqual(state.playersSession[round].map((player) => [['Ada', 'Bo'], ['ADA', 'BO']][round][player]));
    const channels = await begin(opened);
    expect(channels).toHaveLength(4);
    await fill(opened, channels);
    expect([state.isPlaying, state.roundsCompleted]).toEqual([false, round + 1]);
    // Covers the pause, the slide out and the return of the dialogs, or after the last round the
    // way to the end of the game.
    await game.run(3500);
  }
  await reach(game, 'NarrativeDebriefing');
  const { highScore } = GameController.Instance.state.getMinigameScore('game_energy_balls');
  expect(highScore).toBeCloseTo(state.roundTimes.reduce((sum, ms) => sum + ms, 0) / 1000);
  expect(host.grantAchievementToPlayers.mock.calls.flat().join()).toContain('kovarraEngineer');
  const pair = ['passandplay', 'instructions', 'minigame'];
  expect(host.analyticsStateLog.mock.calls.map(([path]) => String(path).split('/').at(-1))).toEqual([...pair, ...pair, 'score']);
});

it.each([
  ['two minutes', async ({ game, state }: Opened) => {
    // Just short of the limit of 120,000 ms, so a few frames are enough to pass it.
    state.roundTimes[0] = 119_990;
    await game.run(2000);
    await tapOn(game, 'activity_timout.button');
    await reach(game, 'NarrativeDebriefing');
  }],
  ['a race', async ({ game }: Opened) => {
    GameController.Instance.raceController.transitionToRaceSignal.dispatch();
    await reach(game, 'PreRace');
  }],
])('is ended by %s without a best time or an achievement', async (_, end) => {
  const opened = await open();
  await begin(opened);
  await end(opened);
  const { state } = GameController.Instance;
  expect(state.getMinigameScore('game_energy_balls')).toMatchObject({ highScore: 500, wasHighScoreInLastPlay: false });
  // The play is counted even though it was broken off.
  expect(state.getMinigamePlays('game_energy_balls')).toBe(2);
  expect(opened.host.grantAchievementToPlayers).not.toHaveBeenCalled();
});
