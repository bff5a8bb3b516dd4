/*
 * Plays the lasso state in a simulated party, by taps or by raised motion events, and checks
 * turns, scores, the pile, crackers, the tutorial and the timeout. A test calls open() to seat the
 * party and start the state, then getReady() to reach the first throw, and from there moves game
 * time on with run(). party and lasso are shared by the helpers and replaced by each open(), which
 * therefore has to come first. Where the next part matters, readOn() taps through the closing
 * dialogs.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { tap } from 'engine/testingInput';
import { Cracker } from 'games/brackwell_mania/minigame/corlin/component/Cracker';
import { PlayerInput, TutorialState, type LassoState } from 'games/brackwell_mania/minigame/corlin/lasso/LassoState';
import { BalanceState } from 'games/brackwell_mania/minigame/corlin/balance/BalanceState';
import { onScreen, reach, seatParty, type Party } from 'games/brackwell_mania/testing';

const LASSO = 'Game-corlin-lasso';
const PLACE = { x: 500, y: 900 };

let party: Party;
let lasso: LassoState;

interface Options {
  names?: readonly string[];
  hasMotion?: boolean;
  stage?: number;
  plays?: number;
  height?: number;
}

/**
 * By default one play is already on record, so the tutorial stays off, and there is no motion, so
 * the party plays by taps.
 */
async function open({ names = ['Ada', 'Bo'], hasMotion = false, stage = 0, plays = 1, height = 1920 }: Options = {}): Promise<void> {
  party = await seatParty({ pictures: true, party: names, height });
  // Has to be set before the state starts, as init() and create() read it to choose between flicks
  // and taps.
  MotionUtil.isAccelerometerAvailable = hasMotion;
  const { controller, game } = party;
  controller.state.forcedProgressionRound = stage;
  controller.state.getMinigameSaveData(LASSO).numPlays = plays;
  game.state.start(LASSO);
  lasso = await reach<LassoState>(game, LASSO);
}

/** Passes the phone on, and reads what is to be done. */
async function getReady(lookEveryMs = 200): Promise<void> {
  const { game } = party;
  while (lasso.inputState !== PlayerInput.CAN_THROW) {
    const ready = onScreen(game, 'common.ready');
    // Taps the button only once its parent is fully faded in.
    if (ready && ready.parent?.alpha === 1) tap(game, ready);
    await game.run(lookEveryMs);
  }
}

const run = (ms: number): Promise<void> => party.game.run(ms);
const move = (x: number, y: number, z: number): void =>
  party.raise<DeviceMotionResult>(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, { attitude: { roll: 0.1, pitch: 0.1 }, userAcceleration: { x, y, z } });

/** Lets dialogs type, by the wall clock, and taps them away until the next screen begins. */
async function readOn(): Promise<void> {
  while (!lasso.isShutdown) {
    // Real time has to pass for the typing and game time for everything else, so each round gives
    // a little of both.
    await PromiseUtil.realTime(5);
    await run(100);
    tap(party.game, PLACE);
  }
}

// The check now does nothing, so the value that open() gives isAccelerometerAvailable stands.
beforeEach(() => void vi.spyOn(MotionUtil, 'checkGyroAvailability').mockResolvedValue());
// The flag is shared by all tests and would otherwise carry over into the next one.
afterEach(() => (MotionUtil.isAccelerometerAvailable = false));

it('each player throws four times by touch, and the load goes on with the order reversed', async () => {
  await open();
  // A copy, because the state reverses its own array in place at the end and replaces it on
  // shutdown.
  const order = [...lasso.players];
  let expected = 0;
  for (const player of order) {
    await run(3200);
    expect(onScreen(party.game, `PASS TO ${player.name.toUpperCase()}`)).toBeDefined();
    await getReady();
    await run(100);
    for (let left = 4; left > 0; left--) {
      expect(lasso.numThrowsLeft).toBe(left);
      // The prompt comes with the start of a turn; by taps the later throws of that turn bring
      // none.
      const isFirst = left === 4;
      expect(!!onScreen(party.game, 'lasso-tap')).toBe(isFirst);
      tap(party.game, PLACE);
      await run(100);
      // Comes just 100 ms after the throw, so it has to be ignored: the input isn't open for a
      // pull yet.
      tap(party.game, PLACE);
      expect(lasso.inputState).toBe(PlayerInput.LOCKED);
      await run(1900);
      // Until somebody has pulled.
      expect(!!onScreen(party.game, 'lasso-tap')).toBe(expected === 0);
      // The last throw of each is not pulled.
      if (left > 1) {
        const { currentlySelectedItem: item } = lasso;
        // If nothing is selected the sum becomes NaN and the comparison below fails, instead of
        // passing with an unchanged score.
        expected += item?.value ?? NaN;
        tap(party.game, PLACE);
        expect([lasso.score, lasso.items.includes(item!)]).toEqual([expected, false]);
      }
      // Long enough for the unpulled lasso to reach the bottom and count as a miss.
      await run(1100);
    }
  }
  const start = vi.spyOn(BalanceState, 'startCorlinBalance');
  await readOn();
  const turn = ['minigame/microgame/passandplay', 'Mirthbox:Mini:Corlin', 'PlayMicroGame'];
  expect(party.reports()).toEqual(['minigame/microgame', ...turn, 'Mirthbox:Micro:CorlinLasso', ...turn, 'minigame/microgame/score']);
  // The first argument, the game, is left out of the comparison. The score covers six pulls, three
  // by each of the two players.
  expect(start.mock.calls.map(([, players, score]) => [players, score])).toEqual([[order.reverse(), expected]]);
  // Still the 1 that open() has set: this part by itself doesn't count as a play.
  expect(party.controller.state.getMinigameSaveData(LASSO).numPlays).toBe(1);
});

it('the hint leaves, too, when somebody throws in the moment in which it appears', async () => {
  await open();
  // With a score of 0 the prompt would come back by itself as soon as a pull is possible, and hide
  // what is tested here.
  lasso.score = 1;
  // Looks every millisecond, so that the tap falls at the very start of the prompt's 250 ms fade.
  await getReady(1);
  tap(party.game, PLACE);
  await run(500);
  expect(onScreen(party.game, 'lasso-tap')).toBeUndefined();
});

it('the load reaches out of sight, and closes its gaps after each pull', async () => {
  await open();
  await getReady();
  // The twelve lowest items, among them those in view. Eleven must be left in the same order,
  // which also shows that the new item went in at the top.
  const before = lasso.items.slice(-12);
  tap(party.game, PLACE);
  await run(2000);
  const pulled = lasso.currentlySelectedItem!;
  tap(party.game, PLACE);
  await run(1500);
  expect(lasso.items).not.toContain(pulled);
  expect(lasso.items.slice(-11)).toEqual(before.filter((item) => item !== pulled));
  let base = 0;
  for (const item of [...lasso.items].reverse()) {
    // Going up from the foot, each lower edge sits 9.6 below the top of the item beneath, so
    // neighbours overlap slightly.
    expect(Math.abs(item.y - base - 1920 * 0.005)).toBeLessThan(1);
    expect(Math.abs(item.x)).toBeLessThanOrEqual(1080 * 0.03);
    base = item.top;
  }
  // y falls towards the top, so the pile has to reach more than 2100 above its foot.
  expect(base).toBeLessThan(-1.5 * 1400);
});

it.each([
  [0, 3, 0.4],
  [1, 4, 0.75],
])('at stage %i a crate comes after %i bundles, and crackers as the stage says', async (stage, spacing, chance) => {
  await open({ stage });
  const drawn = Array.from({ length: 4000 }, () => lasso.getRandomItemValue());
  // Counts the bundles between two draws of a value. For 10, the draws 1 10 2 1 0 2 10 1 give one
  // gap with 3 bundles, as the cracker isn't counted. The pieces before the first and after the
  // last match are cut off, being incomplete.
  const gaps = (value: number): number[] => drawn.join(' ').split(new RegExp(`(?:^| )${value}(?= |$)`)).slice(1, -1)
    .map((between) => between.split(' ').filter((each) => each === '1' || each === '2').length);
  expect(Math.min(...gaps(10))).toBe(spacing);
  // The share of crates that come at the first chance, within 0.05 of the expected one.
  expect(gaps(10).filter((gap) => gap === spacing).length / gaps(10).length).toBeCloseTo(chance, 1);
  if (stage === 0) expect(drawn).not.toContain(0);
  else expect(Math.min(...gaps(0))).toBe(3);
});

it('a cracker takes three below it along, and another one among them three more', async () => {
  await open({ stage: 1 });
  await getReady();
  // Laid from the bottom up after the first 2, so the pile reads 2, 1, 2, 1, 10, 2, 0, 1, 2, 0
  // from its foot, with bundles of 1 above.
  const wanted = [1, 2, 1, 10, 2, 0, 1, 2, 0];
  vi.spyOn(lasso, 'getRandomItemValue').mockImplementation(() => wanted.shift() ?? 1);
  for (const item of lasso.items) lasso['stack'].remove(item);
  lasso.addItem(0, 2);
  // items starts at the top, so this finds the upper of the two crackers.
  const cracker = lasso.items.find((item) => item instanceof Cracker)!;
  const first = lasso.items.indexOf(cracker);
  // The upper cracker takes 2, 1 and the lower cracker, which adds 2, 10 and 1. The three at the
  // foot stay.
  expect(lasso.getExplodingItems(cracker).map(({ value }) => value)).toEqual([0, 2, 1, 0, 2, 10, 1]);
  const above = lasso.items.slice(0, first);
  void lasso.explode(cracker);
  await run(1000);
  // Index 0 is left out because one new item has arrived on top by then.
  expect(lasso.items.slice(1, -3)).toEqual(above);
  expect(lasso.items.slice(-3).map(({ value }) => value)).toEqual([2, 1, 2]);
  expect(lasso.score).toBe(0);
});

it('each cracker in sight bears two pulls, and ends with the turn', async () => {
  await open({ stage: 1 });
  await getReady();
  const explode = vi.spyOn(lasso, 'explode');
  const isInSight = vi.spyOn(lasso, 'isLastCrackerOnScreen').mockReturnValue(false);
  // Six pulls then fit into a single turn, with no change of player to restore the cracker's
  // count.
  lasso.numThrowsLeft = 6;
  const pull = async (): Promise<number> => {
    tap(party.game, PLACE);
    await run(500);
    // Pulling a cracker would itself call explode and spoil the count, so the lasso has to be on
    // something else.
    while (!lasso.currentlySelectedItem || lasso.currentlySelectedItem instanceof Cracker) await run(50);
    tap(party.game, PLACE);
    await run(2500);
    return explode.mock.calls.length;
  };
  expect(await pull()).toBe(0);
  isInSight.mockReturnValue(true);
  // The first pull didn't count, as no cracker was in sight. The third and fifth use up two pulls
  // each time; the sixth sets one off early because it ends the turn.
  expect([await pull(), await pull(), await pull(), await pull(), await pull()]).toEqual([0, 1, 1, 2, 3]);
});

it('teaches a first party by flicks: the lasso waits on an item until it is pulled', async () => {
  await open({ hasMotion: true, plays: 0 });
  await getReady();
  expect(onScreen(party.game, 'FLICK WRIST FORWARD TO THROW LASSO')).toBeDefined();
  // Pulls back in x and stays just short of the threshold in z, so nothing may be thrown.
  move(0.5, 0, -0.6);
  expect(lasso.inputState).toBe(PlayerInput.CAN_THROW);
  move(-0.7, 0, 0);
  for (const text of ['FLICK WRIST BACK TO GRAB TARGET', 'FLICK WRIST BACK BEFORE THE BOTTOM']) {
    for (let time = 0; time < 9; time++) {
      // Too weak for a pull, but it keeps the reports coming; after about ten silent seconds the
      // game would change over to taps.
      move(0.01, 0.01, 0.01);
      await run(1000);
    }
    expect(onScreen(party.game, text)).toBeDefined();
    expect(lasso.currentlySelectedItem?.highlighted).toBe(true);
    move(0.5, 0, 0);
    expect(lasso.score).toBeGreaterThan(0);
    await run(1500);
    // Throws again: the next round then finds the second text, and the last one leaves a third
    // throw under way.
    move(0, 0, -0.7);
  }
  expect(lasso.tutorialState).toBe(TutorialState.SOFT_TUTORIAL);
});

it('stops at the lowest item when a tutorial throw finds nothing below a cracker', async () => {
  await open({ stage: 1, hasMotion: true, plays: 0 });
  await getReady();
  for (const item of lasso.items) lasso['stack'].remove(item);
  // The pile is now this one cracker: three quarters of 1 rounds down to index 0, and the step
  // below it is held at 0 as well.
  lasso['stack'].addAt(new Cracker(party.game, 0), 0);
  move(-0.7, 0, 0);
  await run(2600);
  expect(lasso.currentlySelectedItem).toBe(lasso.items[0]);
});

it('goes on by taps when the phone stops telling how it is moved', async () => {
  await open({ hasMotion: true });
  await getReady();
  // No motion is raised in this time, which is what makes the game change over to taps.
  await run(10_500);
  expect(onScreen(party.game, /^FLICK/)).toBeUndefined();
  tap(party.game, PLACE);
  await run(2000);
  tap(party.game, PLACE);
  expect(lasso.score).toBeGreaterThan(0);
});

it('ends once, with what was caught, when a player does nothing for two minutes', async () => {
  await open();
  // More than two minutes on the pass screen, yet the turn goes on, because locked time isn't
  // counted.
  await run(130_000);
  expect(onScreen(party.game, /^PASS TO/)).toBeDefined();
  await getReady();
  // One second short of the limit; the 2000 ms further down cross it.
  await run(119_000);
  expect(lasso.inputState).toBe(PlayerInput.CAN_THROW);
  const start = vi.spyOn(BalanceState, 'startCorlinBalance');
  await run(2000);
  await readOn();
  // Once, although the second player hasn't had a turn: the timeout ends the part for both.
  expect(start).toHaveBeenCalledTimes(1);
});
