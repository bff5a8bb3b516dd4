/*
 * Plays whole turns of the balloon game on a seated party, with game time moved on by hand and
 * touches given as coordinates. Most tests open the screen, go through the curtain with startTurn,
 * stop the spawning and float balloons of their own, so that chance has no say in the score. The
 * rest look at what surrounds a turn: the spawn statistics, the scenery, the score board and
 * leaving early.
 */
import { expect, it, vi } from 'vitest';
import { Random } from 'engine/Random';
import { move, press, release, tap } from 'engine/testingInput';
import { Balloon } from 'games/brackwell_mania/minigame/Tavvi/component/Balloon';
import { ObjectState } from 'games/brackwell_mania/minigame/Tavvi/component/MiniDino';
import { ScoreBar } from 'games/brackwell_mania/minigame/Tavvi/component/ScoreBar';
import { BalloonType } from 'games/brackwell_mania/minigame/Tavvi/TavviConfig';
import { GameState, type TavviState } from 'games/brackwell_mania/minigame/Tavvi/TavviState';
import { onScreen, reach, seatParty, tapOn, type Party } from 'games/brackwell_mania/testing';

const KEY = 'Game-tavvi';

interface Jam extends Party {
  screen: TavviState;
}

async function open(names = ['Ada', 'Bo'], stage = 0, height = 1920): Promise<Jam> {
  // The stage goes in as the stored progression round, before the state starts, so that the screen
  // opens with that stage's difficulty.
  const party = await seatParty({ party: names, pictures: true, height, saved: { _forcedProgressionRound: stage } });
  party.game.state.start(KEY);
  return { ...party, screen: await reach<TavviState>(party.game, KEY) };
}

/** To a turn's first step. */
async function startTurn({ game, screen }: Jam): Promise<void> {
  await game.run(4000);
  // The curtain has two screens to confirm, and the first needs time to give way to the second.
  await tapOn(game, 'common.ready', 1500);
  await tapOn(game, 'common.ready');
  // Goes on in the smallest steps, so that next to nothing of the turn is gone when a test takes
  // over.
  while (screen.currentGameState !== GameState.PLAYING) await game.run(1);
}

const balloonsOf = ({ screen }: Jam): Balloon[] => screen.balloonLayer.children.filter((child) => child instanceof Balloon);

/** Puts a balloon of that type on the screen, and gives it. */
function float({ screen }: Jam, type: BalloonType, x = 200, y = 1400): Balloon {
  const balloon = screen.balloonLayer.add(screen.makeBalloon(type));
  balloon.x = x;
  balloon.y = y;
  // makeBalloon leaves this handler out, since spawnBalloon adds it; without it a touched hazard
  // would burst nothing.
  if (type === BalloonType.HAZARD) balloon.events.onPress.addOnce(screen.popAllBalloons, screen);
  return balloon;
}

it('two players take their turns, and the team\'s score is posted before anybody taps FINISH', async () => {
  const jam = await open(['Ada', 'Bo'], 0, 2337);
  const { game, screen, controller, granted, reports } = jam;
  const sounds = vi.spyOn(game.sound, 'play');
  const levels = vi.spyOn(screen, 'setVolatilityState');
  // Taken from the screen, because the order of turns need not be the order in which the names
  // were given.
  const names = screen.players.map(([{ name }]) => name);

  for (const [turn, name] of names.entries()) {
    await game.run(3000);
    expect(onScreen(game, `PASS TO ${name.toUpperCase()}`)).toBeTruthy();
    await startTurn(jam);
    sounds.mockClear();
    levels.mockClear();
    // No elapsed time brings Infinity down to zero, so no balloon spawns by itself for the rest of
    // the turn.
    screen.timeTilNextBalloonSpawn = Infinity;
    const start = game.time.now;
    await game.run(20);
    expect(screen.timeLeftInTurnCounter.text).toBe('15');
    float(jam, BalloonType.ORANGE);
    press(game, 200, 1400);
    // The middle of the drawn rim, on a tall phone.
    move(game, 540, 1225);
    await game.run(100);
    release(game, 540, 1225);
    // An orange balloon's 100 points are shown as 1.
    expect(screen.scoreCounter.text).toBe('1');
    while (screen.currentGameState === GameState.PLAYING) await game.run(1);
    // A precision of -2 allows less than 50 ms of difference.
    expect(game.time.now - start).toBeCloseTo(15_000, -2);
    // Each level is set exactly once and in rising order, so a step that set the same level again
    // would fail here.
    expect(levels.mock.calls.map(([level]) => level)).toEqual([1, 2, 3, 4, 5, 6, 7, 8, 9, 10]);
    expect(sounds.mock.calls.filter(([key]) => key === 'countdown-beep')).toHaveLength(5);
    await game.run(1900);
    // The next player's number comes between 1.9 and 2.1 seconds after the end of the turn. After
    // the last turn it is 2, one past the last player.
    expect(screen.currentPlayerIndex).toBe(turn);
    await game.run(200);
    expect([screen.currentPlayerIndex, screen.scoreCounter.text]).toEqual([turn + 1, '0']);
  }

  // One balloon in each of two turns makes 2, and it is already posted while the board is still to
  // come.
  expect([controller.currentGameScore, granted()]).toEqual([2, []]);
  const turn = ['minigame/passandplay', 'minigame/instructions'];
  expect(reports()).toEqual(['minigame', ...turn, 'Mirthbox:Mini:Tavvi', ...turn, 'minigame/score']);
  await game.run(3000);
  expect(onScreen(game, 'HERE\'S HOW YOUR TEAM DID:')).toBeTruthy();
  await tapOn(game, 'common.finish');
  await reach(game, 'Game-results');
  expect(controller.state.getMinigameSaveData(KEY).numPlays).toBe(1);
});

it('only a held balloon scores, and a touched hazard bursts them all, also one in another hand', async () => {
  const jam = await open(['Ada'], 1);
  const { game, screen } = jam;
  await startTurn(jam);
  screen.timeTilNextBalloonSpawn = Infinity;
  await game.run(200);
  // Clears what spawned before the timer was stopped, so that only the balloons floated below can
  // score.
  for (const balloon of balloonsOf(jam)) balloon.destroy();

  float(jam, BalloonType.ORANGE, 540, 1000);
  await game.run(1000);
  // This one lay in the crater's way by itself, and nobody held it.
  expect(screen.score).toEqual([0]);

  float(jam, BalloonType.RED, 300, 1500);
  press(game, 300, 1500);
  move(game, 540, 880);
  await game.run(20);
  expect(screen.score).toEqual([5]);
  await game.run(600);
  // Once swallowed, the balloon must leave the inserting layer too.
  expect(screen.balloonInsertingLayer.children).toEqual([]);

  const held = float(jam, BalloonType.ORANGE, 200, 1000);
  const hazard = float(jam, BalloonType.HAZARD, 800, 1300);
  // The last argument tells the fingers apart: 2 holds the orange balloon while 3 touches the
  // hazard.
  press(game, 200, 1000, 2);
  // Listens only from here, after the sounds of the scored balloon. Three balloons at 3 to the
  // power of -0.75, about 0.44 each, give 1.32 in sum.
  const sounds = vi.spyOn(game.sound, 'play');
  press(game, 800, 1300, 3);
  expect(balloonsOf(jam)).toEqual([]);
  // Three pops, together hardly louder than one.
  expect(sounds.mock.calls.reduce((sum, [, options]) => sum + (options?.volume ?? 1), 0)).toBeCloseTo(1.3, 1);
  // Finger 2 goes on to the crater with nothing left in it, so the score has to stay at 5.
  move(game, 540, 880, 2);
  await game.run(20);
  release(game, 540, 880, 2);
  release(game, 800, 1300, 3);
  await game.run(1200);
  expect([screen.score, held.exists, hazard.exists]).toEqual([[5], false, false]);
});

it('a balloon that is let go rises on, and nobody catches it once the turn is over', async () => {
  const jam = await open(['Ada']);
  const { game, screen } = jam;
  await startTurn(jam);
  screen.timeTilNextBalloonSpawn = Infinity;
  // Leaves 200 ms of the fifteen seconds: the balloon is held still for the first 100, and the
  // next 200 run past the end of the turn.
  await game.run(14_800);
  const balloon = float(jam, BalloonType.ORANGE, 200, 1500);
  press(game, 200, 1500);
  await game.run(100);
  expect(balloon.y).toBe(1500);
  await game.run(200);
  expect(balloon.y).toBeLessThan(1500);
  // The finger was never lifted; only the end of the turn took the balloon from it, and moving on
  // must not bring it back.
  move(game, 540, 880);
  await game.run(50);
  expect([balloon.isBeingDragged, screen.score]).toEqual([false, [0]]);
  await game.run(6000);
  expect(balloon.exists).toBe(false);
});

// The columns are the stage, the bounds for the number of balloons in one turn, both exclusive,
// and the share of red ones among those that are no hazards.
it.each([[0, 25, 35, 0], [1, 30, 40, 0.3], [2, 35, 45, 0.3]])('stage %i brings its balloons, never two hazards in a row or five without one', async (stage, least, most, reds) => {
  const jam = await open(['Ada'], stage);
  const { game, screen } = jam;
  const make = vi.spyOn(screen, 'makeBalloon');
  await startTurn(jam);
  await game.run(15_000);
  expect(make.mock.calls.length).toBeGreaterThan(least);
  expect(make.mock.calls.length).toBeLessThan(most);
  // A turn's few dozen balloons are too few to judge a share by, so a thousand more are spawned
  // without the timer, after the turn's own have been counted.
  for (let count = 0; count < 1000; count++) screen.spawnBalloon();
  // The letters stand in the order of BalloonType: 0 is orange, 1 a hazard and 2 red.
  const types = make.mock.calls.map(([type]) => 'oHR'[type]).join('');
  expect(types).not.toMatch(/HH|[oR]{5}/);
  const loose = types.replaceAll('H', '');
  // Hazards are left out, because the chance of red applies only to the others. The share may be
  // off by less than 0.05.
  expect(loose.replaceAll('o', '').length / loose.length).toBeCloseTo(reds, 1);
});

it('behind the curtain the land calms down for each turn', async () => {
  // Every whole-number draw gives its lower bound until mockRestore. The spy sits on the prototype
  // and reaches each Random, so it has to be lifted before the turn goes on.
  const early = vi.spyOn(Random.prototype, 'integer').mockImplementation((least) => least);
  const jam = await open();
  const { game, screen } = jam;
  const dinos = (): ObjectState[] => screen.miniDinos.map(({ state }) => state);
  await startTurn(jam);
  expect(dinos()).toEqual(Array(3).fill(ObjectState.SHOWING));
  early.mockRestore();
  await game.run(17_000);
  expect(screen.tiledBg.currentFrame).toBe(1);
  expect(dinos()).not.toContain(ObjectState.SHOWING);
  await game.run(6500);
  const [flow] = screen.lavaFlows;
  const { y } = flow;
  await game.run(200);
  // The same height 200 ms apart shows that the lava stands still, not just that it is low.
  expect([screen.tiledBg.currentFrame, flow.y]).toEqual([0, y]);
  expect(dinos()).toEqual(Array(3).fill(ObjectState.SHOWING));
});

it('the curtain\'s footer asks nothing over a turn that begins', async () => {
  const { game, screen } = await open();
  await game.run(4000);
  await tapOn(game, 'common.ready', 1500);
  await tapOn(game, 'common.ready');
  // Taps near the lower edge directly after the last confirmation, with no time in between, when
  // the footer may still be on its way out.
  tap(game, { x: 700, y: 1880 });
  await game.run(2000);
  expect([screen.currentGameState, onScreen(game, 'minigame_exit_confirm_dialog.yes')]).toEqual([GameState.PLAYING, undefined]);
});

it.each([1440, 1920, 2337])('six score bars with the longest names fit between title and button on a screen %i high', async (height) => {
  const names = ['Bartholomew-Maximilian Featherstone', 'Al', 'Wilhelmina Wollstonecraft', 'Bo', 'Cy', 'Di'];
  const { game, screen, controller, granted } = await open(names, 0, height);
  // Sorted in place to the order of the names, so that the scores below fall to known players: the
  // longest name gets 250 and a star.
  screen.players.sort(([a], [b]) => names.indexOf(a.name) - names.indexOf(b.name));
  await game.run(100);
  void screen.endGame([250, 3, 250, 0, 7, 12]);
  // Checked without waiting for endGame, so the total of 522 and the achievement must be there
  // before its first pause.
  expect([controller.currentGameScore, granted()]).toEqual([522, ['brackwellOverstuffed']]);
  await game.run(2500);
  const bars = screen.gameGroup?.children.flatMap(({ children }) => children.filter((child) => child instanceof ScoreBar)) ?? [];
  expect(bars).toHaveLength(6);
  expect(bars[0].worldBounds.top).toBeGreaterThanOrEqual(screen.turnScreens.topBar.worldBounds.bottom - 1);
  expect(bars[5].worldBounds.bottom).toBeLessThanOrEqual(screen.turnScreens.readyButton.worldBounds.top + 1);
  for (const [index, bar] of bars.entries()) {
    // The star is the last child and is missing on bars that didn't win. The two scores of 250
    // tie, so bars 0 and 2 both have one.
    const [, name, , points, star] = bar.children;
    expect([index, Boolean(star)]).toEqual([index, index === 0 || index === 2]);
    expect(name.left).toBeGreaterThan(star?.right ?? 0);
    expect(name.right).toBeLessThanOrEqual(points.left);
    expect(name.height).toBeLessThan(bar.height);
  }
});

it('the score board waits for the achievement, but not long for a silent host', async () => {
  const { game, screen, controller, host } = await open(['Ada']);
  await game.run(100);
  // A promise that never settles stands for a host that gives no answer.
  host.grantAchievementToPlayers.mockReturnValue(new Promise(() => {}));
  void screen.endGame([15]);
  expect(controller.currentGameScore).toBe(15);
  const boards = [];
  // The board is still missing after 1.9 seconds and there after 2.5, so the wait is given up
  // somewhere in between.
  for (const ms of [1900, 600]) {
    await game.run(ms);
    boards.push(!!onScreen(game, 'volcano.results'));
  }
  expect(boards).toEqual([false, true]);
});

it('a party that leaves in the middle of a turn posts nothing, and begins anew', async () => {
  const jam = await open(['Ada']);
  const { game, controller } = jam;
  const post = vi.spyOn(controller, 'postScore');
  await startTurn(jam);
  await game.run(3000);
  // The finger stays down across the change of state and is lifted on the other screen, where it
  // must do no harm.
  press(game, 500, 1500);
  game.state.start('Table');
  await reach(game, 'Table');
  release(game, 500, 1500);
  // Longer than a whole turn, so that a timer left over from the old screen would have run out and
  // posted.
  await game.run(20_000);
  game.state.start(KEY);
  const screen = await reach<TavviState>(game, KEY);
  await game.run(20_000);
  // Twenty seconds without a tap leave the new screen waiting at its curtain, with no time running
  // and no balloons.
  expect([screen.currentGameState, screen.timeLeftInTurn, screen.balloonLayer.children.length, post.mock.calls.length]).toEqual([GameState.TRANSITIONING, 0, 0, 0]);
  // The old screen is replaced in the copy, otherwise startTurn would watch one that is gone.
  await startTurn({ ...jam, screen });
  // The old turn had about twelve seconds left, so more than fourteen means that the time was set
  // anew.
  expect(screen.timeLeftInTurn).toBeGreaterThan(14_000);
});
