/*
 * Plays turns of the throwing game on a simulated screen and clock, through the touches a player
 * makes. open seats a party and starts the state straight from the cutscene, startTurn gets past
 * the instructions, and swipe and aim throw and then wait until the next target is ready. The
 * tests lean on that waiting, as a swipe made while the horse is moving counts for nothing.
 */
import { expect, it, vi } from 'vitest';
import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { listInSight } from 'engine/onScreen';
import { move, press, release, tap } from 'engine/testingInput';
import { Location } from 'games/brackwell_mania/minigame/corlin/throw/Location';
import { ThrowState } from 'games/brackwell_mania/minigame/corlin/throw/ThrowState';
import { onScreen, reach, seatParty, tapOn, type Party } from 'games/brackwell_mania/testing';

const KEY = 'Game-corlin-throw';

interface Toss extends Party {
  screen: ThrowState;
}

async function open(names = ['Ada'], { stage = 0, carried = 0, height = 1920 } = {}): Promise<Toss> {
  const party = await seatParty({ party: names, pictures: true, height, saved: { _forcedProgressionRound: stage } });
  const { game, controller } = party;
  const players = names.map((name) => controller.players.find((player) => player.name === name) as PartyPlayer);
  ThrowState.startCorlinThrow(game, players, carried);
  await reach(game, 'Cutscene');
  game.state.start(KEY);
  return { ...party, screen: await reach<ThrowState>(game, KEY) };
}

/** Until the first target lies there. */
async function startTurn({ game, screen }: Toss): Promise<void> {
  await game.run(1000);
  await tapOn(game, 'common.ready');
  // For a later player, passToNextPlayer has hidden the old target, so the wait can't end too
  // early on that one.
  while (!screen.staticTarget?.visible || screen.isTrottoMoving) await game.run(50);
}

const isReady = ({ screen: { staticTarget, isPlaying, throwsRemaining } }: Toss): boolean =>
  isPlaying && throwsRemaining > 0 && Boolean(staticTarget?.exists && staticTarget.inputEnabled);

/** Throws towards a place, and waits for the next target, or for the turn's end. */
async function swipe(toss: Toss, x: number, y: number, share = 0.6, fromY = toss.screen.staticTarget?.y ?? 0): Promise<void> {
  const { game, screen } = toss;
  const fromX = 540;
  const end = [fromX + (x - fromX) * share, fromY + (y - fromY) * share] as const;
  press(game, fromX, fromY);
  move(game, ...end);
  release(game, ...end);
  // Without a turn the first 100 ms are still run. After a short swipe the new target lies there
  // at once, and no time is run at all.
  for (let time = 0; time < 8000 && !isReady(toss) && (screen.isPlaying || time < 100); time += 50) await game.run(50);
}

/** Until the line is typed, which takes the page's time, and the character waits for a tap. */
async function hear({ game }: Toss, line: RegExp): Promise<void> {
  await vi.waitFor(async () => {
    await game.run(100);
    expect(onScreen(game, 'prompt-arrow')).toBeTruthy();
  }, { timeout: 10_000, interval: 20 });
  expect(listInSight(game)).toContainEqual(expect.stringMatching(line));
  tap(game, { x: 500, y: 1500 });
}

const aim = (toss: Toss, isGood = true): Promise<void> => {
  const { trotto } = toss.screen;
  // A catch depends on the direction, not on the length. A miss goes to x 20 or 1060, on the side
  // away from the horse, while the cells span 108 to 972.
  return swipe(toss, isGood ? trotto.x : trotto.x < 540 ? 1060 : 20, trotto.y);
};

it('each player throws six targets at the horse, and the carried score grows by what was caught', async () => {
  const toss = await open(['Ada', 'Bo'], { carried: 7 });
  const { game, screen, controller, reports } = toss;
  await startTurn(toss);
  const cells = [screen.trotto.location];
  for (const isGood of [true, false, true, true, false]) {
    await aim(toss, isGood);
    // Compares the object itself: a catch gives the horse a new Location, a miss leaves the old
    // one.
    expect(screen.trotto.location === cells[cells.length - 1]).toBe(!isGood);
    cells.push(screen.trotto.location);
  }
  expect([screen.targetsCaught, screen.throwsRemaining]).toEqual([3, 1]);
  await aim(toss);
  expect(screen.isPlaying).toBe(false);
  await game.run(4000);
  expect(onScreen(game, 'PASS TO BO')).toBeTruthy();
  await tapOn(game, 'common.ready', 1500);
  await startTurn(toss);
  for (let count = 0; count < 6; count++) await aim(toss, false);
  // Ada's four catches and Bo's none, on top of the 7 carried in.
  expect([controller.currentGameScore, ThrowState.score]).toEqual([11, 0]);
  const turn = ['minigame/microgame/instructions', 'Mirthbox:Mini:Corlin', 'PlayMicroGame'];
  expect(reports()).toEqual(['minigame/microgame', ...turn, 'Mirthbox:Micro:CorlinToss', ...turn, 'minigame/microgame/score']);
  await hear(toss, /^Great teamwork! You fetched 4 playset targets!$/);
  await reach(game, 'Game-results');
  // onGameOver posts the score under the lasso part's name, so the play is counted there.
  expect(controller.state.getMinigameSaveData('Game-corlin-lasso').numPlays).toBe(1);
});

it('its files come while the scene before it is told', async () => {
  const { game } = await seatParty({ pictures: true });
  ThrowState.startCorlinThrow(game, [], 0);
  await reach(game, 'Cutscene');
  await vi.waitFor(() => expect(['trotto', 'lasso-floor-tiling', 'clouds'].map((key) => game.cache.hasImage(key))).toEqual([true, true, true]));
});

it('only a swipe between the ends of the horse\'s cell is a catch, and none that begins beyond its line', async () => {
  const toss = await open(['Ada'], { stage: 2 });
  const { game, screen } = toss;
  await startTurn(toss);
  const isCaught = async (cell: Location, offset: number, fromY?: number): Promise<boolean> => {
    void screen.moveTrotto(cell);
    while (screen.isTrottoMoving) await game.run(200);
    const { left } = screen.getLocationBounds(cell);
    const before = screen.targetsCaught;
    await swipe(toss, left.x + offset, left.y, 1, fromY);
    return screen.targetsCaught > before;
  };
  const far = new Location(2, 0);
  // The cell is 216 wide, from x 108 to 324. Its very end still counts; five units beyond either
  // end don't.
  expect([await isCaught(far, 0), await isCaught(far, -5), await isCaught(far, 221)]).toEqual([true, false, false]);
  const near = new Location(4, 0);
  const { y } = screen.getLocationBounds(near).left;
  // The swipe starts 20 above the cell's line. Offset 216 is the middle of this cell, which is 432
  // wide, and still no catch, because from beyond the line the angles of its ends change their
  // order.
  expect([await isCaught(near, 216, y - 20), await isCaught(near, 800, y - 20)]).toEqual([false, false]);
});

it('a short swipe is no throw, and one down the screen breaks and lets the game go on', async () => {
  const toss = await open(['Ada']);
  const { game, screen } = toss;
  await startTurn(toss);
  expect(onScreen(game, 'arrow')).toBeTruthy();
  const first = screen.staticTarget;
  // The limit is 5% of 1920, which is 96, so 90 falls short.
  await swipe(toss, 540, first ? first.y - 90 : 0, 1);
  expect([screen.throwsRemaining, screen.staticTarget === first]).toEqual([6, false]);
  await game.run(600);
  expect([onScreen(game, 'arrow'), onScreen(game, 'SWIPE TO THROW CARGO')]).toEqual([undefined, undefined]);

  const breaks = vi.spyOn(screen, 'animateFailedThrow');
  // The swipe to 1915 goes down the screen, where the flight's time would come out near or below
  // zero without its lower limit.
  for (const y of [1915, 1500]) await swipe(toss, 1000, y, 1);
  expect([screen.throwsRemaining, breaks.mock.calls.length, isReady(toss)]).toEqual([4, 2, true]);

  // A second finger's tap leaves the target in the first one's hand.
  press(game, 500, 1600);
  press(game, 600, 1600, 2);
  release(game, 600, 1600, 2);
  release(game, 540, 1000);
  expect(screen.throwsRemaining).toBe(3);
});

it('a turn that takes longer than two minutes ends the part once, with what was caught', async () => {
  const toss = await open(['Ada', 'Bo'], { carried: 2 });
  const { game, screen, controller } = toss;
  const post = vi.spyOn(controller, 'postScore');
  await startTurn(toss);
  await aim(toss);
  // Leaves 100 ms, less than the shortest flight of 150, so the throw below lands after the time
  // is over.
  await game.run(119_900 - screen.roundTimeMs);
  // In the air when the time is over: it still falls into the basket.
  press(game, 540, 1600);
  release(game, screen.trotto.x, screen.trotto.y);
  expect(screen.isPlaying).toBe(true);
  await hear(toss, /^Time's up!/);
  await game.run(1000);
  await hear(toss, /You fetched 2 /);
  await reach(game, 'Game-results');
  // Two carried in and two caught, the second of them after the time ran out.
  expect(post.mock.calls).toEqual([['Game-corlin-lasso', 4]]);
});

it.each([[0, [4, 3, 2]], [1, [4, 4, 3, 2]], [2, [4, 4, 4, 3, 2]]])('stage %i: each lane\'s cells share its width, and the horse visits them all', async (stage, lanes) => {
  const { screen } = await open(['Ada'], { stage });
  lanes.forEach((cells, lane) => {
    expect(new Location(lane, 0).getValidPositionsInLane(lanes.length)).toBe(cells);
    const { left } = screen.getLocationBounds(new Location(lane, 0));
    const { right } = screen.getLocationBounds(new Location(lane, cells - 1));
    // The lanes share 0.46 of the height: what remains between the horizon at 0.42 and the lowest
    // 0.12.
    expect([left.x, right.x, left.y]).toEqual([108, expect.closeTo(972), expect.closeTo(1920 * (0.42 + (0.46 * lane) / lanes.length))]);
  });
  const visited = new Set<string>();
  for (let count = 0; count < 500; count++) {
    // The drawn cell becomes the horse's, so the next draw can't give it again, but a later one
    // can.
    const { lane, horizontalPos } = (screen.trotto.location = screen.generateTrottoPos());
    visited.add(`${lane}/${horizontalPos}`);
  }
  // Five lanes give 4 + 4 + 4 + 3 + 2, so 17 cells.
  expect(visited.size).toBe(lanes.reduce((sum, cells) => sum + cells));
});
