/*
 * Plays the docking game from its launch to the debriefing or a race, and checks rounds, docking,
 * steering, sounds, times and scores. Each test opens its own game with a chosen party, motion
 * support and number of earlier plays, then usually presses through to the play itself. Time
 * passes only as far as a test runs the game, so the millisecond sums in the tests decide what has
 * happened by each check. Ports are brought to the reticle by moving the ship directly, while the
 * steering tests send motion events or touches.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { press, release } from 'engine/testingInput';
import { GameController } from 'games/kovarra/logic/GameController';
import type { DockingGameState } from 'games/kovarra/minigame/docking/DockingGameState';
import { launchKovarra, onScreen, reach, tapOn, type Launch } from 'games/kovarra/testing';

/**
 * How long a port has to be held for its booster to dock; SHOW_MS is then waited out before the
 * next port can be aimed at.
 */
const DOCK_MS = 3500;
const SHOW_MS = 2500;

interface Docking extends Launch {
  state: DockingGameState;
  /** The loops that sound. */
  loops(): string[];
  /**
   * The arguments of each call that grants an achievement; an empty list means that none was
   * granted.
   */
  granted(): unknown[];
  tilt(roll: number, pitch: number): void;
}

async function open(party: readonly string[] = ['Ada', 'Bo'], { hasGyro = false, pictures = true, plays = 0 } = {}): Promise<Docking> {
  vi.spyOn(MotionUtil, 'checkGyroAvailability').mockResolvedValue();
  // The mocked check resolves without finding anything out, so this flag decides whether the phone
  // tells its motion. It is static and outlives the test, hence the reset in afterEach.
  MotionUtil.isGyroAvailable = hasGyro;
  const launched = launchKovarra({ state: 'game_docking', pictures, party, saved: { _minigamePlays: { game_docking: plays } } });
  const { game, host, raise } = launched;
  const state = await reach<DockingGameState>(game, 'game_docking');
  // Sorted, so that checks don't depend on the order in which the loops began.
  const loops = (): string[] => [...game.sound.playing].filter((sound) => sound.loop).map((sound) => sound.key).sort();
  const tilt = (roll: number, pitch: number): void => {
    raise(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, { attitude: { roll, pitch }, userAcceleration: { x: 0, y: 0, z: 0 } });
  };
  return { ...launched, state, loops, tilt, granted: () => host.grantAchievementToPlayers.mock.calls };
}

async function begin({ game }: Launch): Promise<void> {
  await game.run(1500);
  // Two presses: the first leads from handing over the phone to the instructions, the second into
  // the play.
  await tapOn(game, 'buttons.ready', 400);
  await tapOn(game, 'buttons.ready', 1000);
}

/** Puts the wanted port so far beside the reticle. */
function aim({ game, state }: Docking, beside = 0): void {
  // The reticle stays in the middle of the screen, so the ship is moved under it. With the port at
  // 600 on a screen 1000 wide and 60 beside, the ship shifts by 500 - 600 + 60 = -40 and the port
  // lands at 560.
  const { centerX, centerY } = state['ship'].getTargetDockArea(state.target);
  state['ship'].x += game.width / 2 - centerX + beside;
  state['ship'].y += game.height / 2 - centerY;
}

async function dock(docking: Docking): Promise<void> {
  aim(docking);
  await docking.game.run(DOCK_MS + SHOW_MS + 200);
}

const score = () => GameController.Instance.state.getMinigameScore('game_docking');

afterEach(() => {
  MotionUtil.isGyroAvailable = false;
});

it.each([
  [1, 1, 5],
  [2, 1, 5],
  [3, 3, 3],
  [4, 4, 3],
  [6, 6, 2],
])('a party of %i plays %i rounds of %i boosters, each player as often as the others', async (players, rounds, docks) => {
  const { state } = await open(['Ada', 'Bo', 'Cleo', 'Dan', 'Eve', 'Flo'].slice(0, players), { pictures: false });
  expect([state.playersSession.length, state.docksPerTeam]).toEqual([rounds, docks]);
  const turns = state.playersSession.flat();
  // A round has two seats. Three players in three rounds fill six, two each; who plays alone takes
  // both seats of the one round.
  expect(turns.length).toBe(rounds * 2);
  for (let player = 0; player < players; player++) expect(turns.filter((turn) => turn === player).length).toBe(turns.length / players);
});

it('who plays alone docks all five shapes, and has a best time', async () => {
  const docking = await open(['Ada']);
  const { game, state, loops } = docking;
  GameController.Instance.startGame('game_docking');
  await begin(docking);
  const order = [];
  for (let done = 0; done < 5; done++) {
    order.push(state.target);
    await dock(docking);
  }
  const [first, ...others] = state.targets;
  // Play starts with the second of the targets, so the first one comes last.
  expect(order).toEqual([...others, first]);
  expect(loops()).toEqual([]);
  expect(score().highScore).toBeCloseTo(state.timeTakenMS / 1000, 6);
  await game.run(1200);
  await tapOn(game, 'buttons.ok');
  await reach(game, 'NarrativeDebriefing');
  expect(GameController.Instance.isInGame).toBe(false);
});

it('the next pair plays on through the shapes, on a ship without boosters', async () => {
  const party = ['Ada', 'Bo', 'Cleo'];
  const docking = await open(party);
  const { host, state } = docking;
  const names = (): string[] => [state['topDialog'], state['bottomDialog']].map((dialog) => dialog['nameText'].text);
  expect(names()).toEqual(state.playersSession[0].map((player) => party[player]));
  await begin(docking);
  for (let done = 0; done < 3; done++) await dock(docking);
  // The three boosters stay on the ship while the phone is handed over and are gone once the next
  // pair plays.
  expect([state.currentRound, state.isGamePlaying, state['completedThrusters'].children.length]).toEqual([1, false, 3]);
  expect(names()).toEqual(state.playersSession[1].map((player) => party[player]));
  await begin(docking);
  // The first pair docked targets 1, 2 and 3, so the second goes on with 4 instead of starting
  // over.
  expect([state.target, state.isGamePlaying, state['completedThrusters'].children.length]).toEqual([state.targets[4], true, 0]);
  expect(state.roundTimes.map((time) => time > 0)).toEqual([true, true, false]);
  const pair = ['passandplay', 'instructions', 'minigame'];
  expect(host.analyticsStateLog.mock.calls.map(([path]) => String(path).split('/').at(-1))).toEqual([...pair, ...pair]);
});

it('a booster comes while the port is held, and draws back as fast when it is not', async () => {
  const docking = await open();
  const { game, state, loops } = docking;
  await begin(docking);
  // The greatest distance between the two middles at which port and reticle still meet: 0.01 less
  // counts as held, 1 more doesn't.
  const side = state['reticleBody'].width / 2 + 60;
  const play = vi.spyOn(game.sound, 'play');
  aim(docking, side - 0.01);
  await game.run(2000);
  expect(loops()).toEqual(['docking-hold-progress', 'docking-movement-loop']);
  aim(docking, side + 1);
  await game.run(1000);
  expect(loops()).toEqual(['docking-movement-loop']);
  // 2000 ms held less 1000 ms drawn back leaves 1000 of 3500 ms, which is 2/7.
  expect(state.dockProgress).toBeCloseTo(2 / 7, 2);
  aim(docking);
  // Together with the 1000 ms left over this makes 3450 ms, just short of docking; the next 100 ms
  // go past 3500.
  await game.run(2450);
  expect(state.numSuccessfulDocksMade).toBe(0);
  await game.run(100);
  expect([state.numSuccessfulDocksMade, state.isSeekingTarget, loops()]).toEqual([1, false, []]);
  expect(play.mock.calls.map(([key]) => key.replace('docking-hold-', ''))).toEqual(['start', 'fail', 'start', 'success']);
});

it.each([[0, 0.7], [1, 0.8], [5, 0.9]])('after %i plays only %d of the steering is left over the port, and all of it beside', async (plays, held) => {
  const docking = await open(undefined, { plays });
  await begin(docking);
  for (const [beside, damping] of [[0, held], [500, 1]]) {
    aim(docking, beside);
    docking.game.step();
    expect(docking.state.dampModifier).toBe(damping);
  }
});

it('the time limit ends the game in silence, without a best time', async () => {
  const docking = await open(['Ada', 'Bo', 'Cleo', 'Dan', 'Eve']);
  const { game, granted, loops, state } = docking;
  await begin(docking);
  aim(docking);
  // Puts the clock 500 ms before the limit: the 400 ms that follow stay below it, the 2000 ms
  // after them pass it.
  state.roundTimes[0] = state.MAX_PLAYTIME_BEFORE_STUCK - 500;
  await game.run(400);
  expect(loops()).toHaveLength(2);
  await game.run(2000);
  expect(loops()).toEqual([]);
  await tapOn(game, 'activity_timout.button');
  await reach(game, 'NarrativeDebriefing');
  // The score is in seconds and is kept even though the game was cut short; only the best time and
  // the achievements are withheld.
  expect(score().currentScore).toBeCloseTo(180, 0);
  expect([score().highScore, granted()]).toEqual([0, []]);
});

it.each([
  ['before the first booster', 0, 0],
  ['while the port is held', 2000, 2],
])('a race that comes %s stops the game, without a best time', async (_, heldMs, seconds) => {
  const docking = await open();
  const { game, granted, loops, state } = docking;
  if (heldMs) {
    await begin(docking);
    aim(docking);
  }
  await game.run(heldMs);
  const played = state.timeTakenMS;
  // Not awaited, so the next line proves that the loops stop at once and not only when the race
  // appears.
  void state.transitionToPreRaceState();
  expect(loops()).toEqual([]);
  await reach(game, 'PreRace');
  expect(state.timeTakenMS).toBe(played);
  expect(score().currentScore).toBeGreaterThanOrEqual(seconds);
  expect([score().highScore, granted()]).toEqual([0, []]);
});

it('a tilt moves the ship further after each of the first two plays', async () => {
  const pushes = [];
  for (const plays of [0, 1, 2, 3]) {
    const docking = await open(undefined, { hasGyro: true, plays });
    await begin(docking);
    docking.tilt(-0.1, 0);
    pushes.push(docking.state.currentAttitude.x);
  }
  expect(pushes).toEqual([25, 40, 60, 60]);
});

it('each pair steers from the angle at which it holds the phone when its play begins, up to 30 degrees', async () => {
  const docking = await open(['Ada', 'Bo', 'Cleo'], { hasGyro: true });
  const { game, state, tilt } = docking;
  const steepest = Math.PI / 6;
  // The last tilt before the play counts as level, each axis cut to 30 degrees: a roll of 90
  // degrees becomes 30, and a pitch of -1 becomes -π/6. The third pair's almost flat phone has to
  // replace the steep angle of the second.
  const pairs: Record<'held' | 'rest', [roll: number, pitch: number]>[] = [
    { held: [0.3, -0.4], rest: [0.3, -0.4] },
    { held: [Math.PI / 2, -1], rest: [steepest, -steepest] },
    { held: [0.001, 0], rest: [0.001, 0] },
  ];
  for (const { held, rest } of pairs) {
    tilt(1, 1);
    tilt(...held);
    await begin(docking);
    for (let done = 0; done < 3; done++) {
      tilt(...rest);
      const { x, y } = state['ship'];
      await game.run(200);
      // At its own resting angle the phone doesn't push at all, and this holds for each of the
      // pair's three boosters.
      expect([state['ship'].x, state['ship'].y]).toEqual([x, y]);
      await dock(docking);
    }
  }
  const steer = vi.spyOn(state, 'onMotionChanged');
  await game.run(1200);
  await tapOn(game, 'buttons.ok');
  await reach(game, 'NarrativeDebriefing');
  tilt(0.1, 0.1);
  expect(steer).not.toHaveBeenCalled();
});

it('a tilted phone moves the ship, never off the reticle, until it stops telling its motion: then corners do', async () => {
  const docking = await open(['Ada', 'Bo'], { hasGyro: true });
  const { game, state, tilt } = docking;
  const ship = state['ship'];
  await begin(docking);
  let { x, y } = ship;
  tilt(0.2, -0.1);
  tilt(NaN, 0);
  tilt(0.1, NaN);
  game.step();
  // Both broken readings are dropped whole. Had the roll of 0.1 been taken from the last one, the
  // ship would have moved by -1.25 instead of -2.50.
  expect([ship.x - x, ship.y - y].map((moved) => moved.toFixed(2))).toEqual(['-2.50', '1.25']);
  tilt(1.5, -1.5);
  await game.run(9000);
  // At full tilt the ship's right edge stops at the middle of the screen or before it, and so does
  // its top edge, so part of the ship stays under the reticle.
  expect(ship.x + ship.base.width * ship.scale.x).toBeGreaterThanOrEqual(game.width / 2);
  expect(ship.y).toBeLessThanOrEqual(game.height / 2);
  const { left, top, right, bottom } = state['background'].worldBounds;
  expect([left <= 0, top <= 0, right >= game.width, bottom >= game.height]).toEqual([true, true, true, true]);
  expect(onScreen(game, 'btnTopLeft')).toBeUndefined();

  await game.run(2500);
  // The next pair's lesson shows the corner buttons.
  expect(state['topDialog'].infographic.phone.frame).toBe(2);
  ({ x, y } = ship);
  await game.run(100);
  // Math.round can give -0, which toEqual tells apart from 0; Math.abs removes the sign.
  expect([ship.x - x, ship.y - y].map(Math.round).map(Math.abs)).toEqual([0, 0]);
  press(game, 80, 1850);
  await game.run(200);
  // The finger is lifted far from the button it pressed, which must let go all the same. No step
  // has run since, so the full push still stands on the next lines.
  release(game, 540, 900);
  expect([ship.x - x > 50, y - ship.y > 50]).toEqual([true, true]);
  expect(state.currentAttitude).toMatchObject({ x: 150, y: -150 });
  press(game, 80, 1850, 1);
  press(game, 1000, 1850, 2);
  press(game, 980, 1830, 3);
  release(game, 980, 1830, 3);
  await game.run(50);
  // Finger 2 still holds the bottom right button after finger 3 has left it. With the bottom left
  // one, x is 150 - 150 = 0 and y is -150 - 150 = -300.
  expect(state.currentAttitude).toMatchObject({ x: 0, y: -300 });
  release(game, 1000, 1850, 2);
  // Gives the bottom left button alone time to set x back to 150; from 0 there would be nothing to
  // fade.
  await game.run(50);
  release(game, 80, 1850, 1);
  await game.run(170);
  // The push fades step by step instead of stopping at once: about a third is left after 170 ms.
  expect(state.currentAttitude.x / 150).toBeCloseTo(0.35, 1);
});
