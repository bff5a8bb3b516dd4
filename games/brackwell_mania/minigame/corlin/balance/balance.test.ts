/*
 * Plays the balance part with a simulated party, and checks what drops, which score is left and
 * what the throwing part receives. `open` seats the players and gets past the instructions, `hold`
 * raises motion events while game time runs, and `readOn` taps on to the end and gathers what was
 * said and handed over. They share `party` and `balance`, so `open` has to come before the other
 * two. The train's test seats its own party and moves a `Train` directly, without the state.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import { press, release, tap } from 'engine/testingInput';
import { BalanceState } from 'games/brackwell_mania/minigame/corlin/balance/BalanceState';
import { Train } from 'games/brackwell_mania/minigame/corlin/balance/Train';
import { ThrowState } from 'games/brackwell_mania/minigame/corlin/throw/ThrowState';
import { onScreen, reach, seatParty, type Party } from 'games/brackwell_mania/testing';

const BALANCE = 'Game-corlin-balance';
const TURN_MS = 7500;
const PASS_MS = 8600;

let party: Party;
let balance: BalanceState;

interface Options {
  names?: readonly string[];
  hasMotion?: boolean;
  stage?: number;
  score?: number;
}

async function open({ names = ['Ada', 'Bo'], hasMotion = false, stage = 0, score = 30 }: Options = {}): Promise<void> {
  party = await seatParty({ pictures: true, party: names });
  MotionUtil.isGyroAvailable = hasMotion;
  const { controller, game } = party;
  controller.state.forcedProgressionRound = stage;
  // A copy, so that reordering the state's list leaves the controller's as it is.
  BalanceState.players = [...controller.players];
  BalanceState.score = score;
  game.state.start(BALANCE);
  balance = await reach<BalanceState>(game, BALANCE);
  // A tap counts once the button's parent has faded in fully, so this looks again after every 100
  // ms of game time.
  while (!balance.isGameRunning) {
    const ready = onScreen(game, 'common.ready');
    if (ready && ready.parent?.alpha === 1) tap(game, ready);
    await game.run(100);
  }
}

const run = (ms: number): Promise<void> => party.game.run(ms);

/** Holds the pile as well as somebody does who sees it lean, or as badly. */
async function hold(ms: number, lean: (wobble: number) => number): Promise<void> {
  // In steps of 50 ms, since `lean` has to be asked again as the wobble changes: 2000 ms make 40
  // events. Wobble and lean are in degrees, the event's roll in radians.
  for (let time = 0; time < ms; time += 50) {
    party.raise<DeviceMotionResult>(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, {
      attitude: { roll: (lean(balance.naturalWobble) * Math.PI) / 180, pitch: 0.5 }, userAcceleration: { x: 0, y: 0, z: 0 },
    });
    await run(50);
  }
}

/**
 * Notes each different line once, however many rounds it stays on the screen. The spy has to be
 * there before the state shuts down, as the names and the score are read from its first call. The
 * short real wait lets work go on that doesn't hang on game time.
 */
async function readOn(): Promise<unknown[]> {
  const start = vi.spyOn(ThrowState, 'startCorlinThrow');
  const lines: (string | undefined)[] = [];
  while (!balance.isShutdown) {
    await PromiseUtil.realTime(5);
    await run(100);
    const line = onScreen(party.game, /^(Hey, great|Wow)/) as { text?: string } | undefined;
    if (line?.text && !lines.includes(line.text)) lines.push(line.text);
    tap(party.game, { x: 500, y: 1500 });
  }
  const [[, players, score]] = start.mock.calls;
  return [...lines, players.map(({ name }) => name), score];
}

// With the real check replaced, it can't decide over the flag that `open` sets.
beforeEach(() => void vi.spyOn(MotionUtil, 'checkGyroAvailability').mockResolvedValue());
// The flag is static and would reach into the next test.
afterEach(() => (MotionUtil.isGyroAvailable = false));

it('a party with a steady hand loses nothing, and hands all on in the order reversed', async () => {
  await open({ hasMotion: true });
  const order = BalanceState.players.map(({ name }) => name);
  await hold(TURN_MS + PASS_MS, (wobble) => wobble);
  expect([balance.currentPlayerIndex, balance.inPassAndPlay]).toEqual([1, false]);
  await hold(TURN_MS, (wobble) => wobble);
  expect(await readOn()).toEqual(["Wow, you didn't drop any of your targets!", order.reverse(), 30]);
  expect(party.granted()).toContain('brackwellSteadyAsARock');
  expect(party.reports()).toEqual([
    'minigame/microgame', 'minigame/microgame/instructions', 'Mirthbox:Mini:Corlin', 'PlayMicroGame', 'Mirthbox:Micro:CorlinBalance',
    'minigame/microgame/score',
  ]);
});

it('targets drop for as long as the pile leans too far, also while the phone is handed on', async () => {
  await open({ hasMotion: true, score: 25 });
  // 17 degrees beside the wobble still cost nothing; 23 do, and 2000 ms of them drop five targets.
  await hold(1700, (wobble) => wobble + 17);
  expect([balance.itemsDropped, balance.totalScore]).toEqual([0, 25]);
  await hold(2000, (wobble) => wobble + 23);
  expect(balance.itemsDropped).toBe(5);
  expect(onScreen(party.game, 'BALANCE THE STACK')).toBeDefined();
  await hold(2000, (wobble) => wobble);
  expect(onScreen(party.game, 'BALANCE THE STACK')).toBeUndefined();
  // Now 1700 + 2000 + 2000 + 2300 = 8000 ms have gone by, more than the 7500 of a turn: the phone
  // is being handed on when the count is noted.
  await hold(2300, (wobble) => wobble);
  const before = balance.itemsDropped;
  expect(onScreen(party.game, /^CAREFULLY\nPASS TO/)).toBeDefined();
  await hold(4000, (wobble) => wobble - 25);
  expect(onScreen(party.game, 'stacker.careful')).toBeDefined();
  expect(balance.itemsDropped).toBe(before + 10);
  // Long enough to drop more than the 25 brought along. The score ends at 0, while `itemsDropped`
  // counts on.
  await hold(3000 + TURN_MS, (wobble) => wobble - 25);
  expect(balance.totalScore).toBe(0);
  // Readings that are not a number come in too, and the part still has to reach its end.
  await hold(300, () => Number.NaN);
  const [line, , score] = await readOn();
  expect(balance.itemsDropped).toBeGreaterThan(25);
  expect([line, score]).toEqual([`Hey, great! You only dropped ${balance.itemsDropped} playset targets!`, 0]);
  expect(party.granted()).not.toContain('brackwellSteadyAsARock');
});

it('one that dropped is told as one, also to who brought nothing along', async () => {
  await open({ names: ['Ada'], hasMotion: true, score: 0 });
  // Just long enough for a single target to drop; the rest of the turn is held well, so the line
  // has to use the singular.
  await hold(300, (wobble) => wobble - 25);
  await hold(TURN_MS, (wobble) => wobble);
  expect((await readOn())[0]).toBe('Hey, great! You only dropped 1 playset target!');
});

it('a hint makes way for the name of the next player', async () => {
  await open({ hasMotion: true });
  // Stops 200 ms before the turn ends, with the hint still up. The next 1000 ms lead into the
  // handover, where the warning bar shows instead.
  await hold(TURN_MS - 200, (wobble) => wobble - 25);
  expect(onScreen(party.game, 'balance-prompt')).toBeDefined();
  await hold(1000, (wobble) => wobble - 25);
  expect([onScreen(party.game, 'balance-prompt'), onScreen(party.game, 'stacker.careful') !== undefined]).toEqual([undefined, true]);
  expect(onScreen(party.game, new RegExp(`PASS TO ${BalanceState.players[1].name}`, 'i'))).toBeDefined();
});

it('a finger at the edge just holds the strongest sway, and keeps holding when it lifts', async () => {
  await open({ names: ['Ada'], stage: 2 });
  await run(1500);
  // Nobody steers yet, so this is the sway alone. The finger at the right edge then adds 20, and
  // -20 + 20 leaves the pile upright, also after the release.
  expect(balance.angle).toBeCloseTo(-20, 0);
  expect(balance.itemsDropped).toBeGreaterThan(0);
  press(party.game, 1080, 1000);
  await run(20);
  release(party.game, 1080, 1000);
  await run(20);
  expect([balance.angleInDegrees, Math.round(balance.angle)]).toEqual([20, 0]);
});

it('steers by touch once the phone has stopped telling how it is held', async () => {
  await open({ hasMotion: true });
  // No motion event is raised in all this time, which is what lets the touch below count although
  // the phone has a gyro.
  await run(10_500);
  // Halfway from the middle, 540, to the edge, 1080: half of the 20 degrees that the edge gives.
  press(party.game, 540 + 270, 1000);
  expect(balance.angleInDegrees).toBe(10);
});

// There is one carriage more than players, and at most four show at once. Five players make six
// carriages: four at first, two later. Each turn passes one, so the last is left.
it.each([[1, 2, 0], [2, 3, 0], [3, 4, 0], [4, 4, 1], [5, 4, 2]])('a train for %i shows %i carriages at first, and %i later', async (players, first, later) => {
  party = await seatParty();
  const train = new Train(party.game, players);
  expect(train.cars).toHaveLength(first);
  let created = 0;
  for (let turn = 0; turn < players; turn++) {
    const last = train.cars.at(-1);
    train.moveCarsForward(1000);
    // 100 ms longer than the move, so that the nearest carriage has been taken off before the
    // places are compared.
    await run(1100);
    if (train.cars.at(-1) !== last) created++;
    train.cars.forEach((car, place) => expect([car.y, car.skew.x]).toEqual([train.yHeights[place] * 1920, train.skews[place]]));
  }
  expect([created, train.cars.length, train.numCarsPassed]).toEqual([later, 1, players]);
  expect(train.children.every((child) => child instanceof Group)).toBe(true);
});
