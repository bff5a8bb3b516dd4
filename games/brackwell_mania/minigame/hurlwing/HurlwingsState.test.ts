/*
 * Plays the maze in a launched game by pressing and tapping at screen positions, and checks
 * phases, texts, pulls and scores. `open` starts the game and returns helpers: `confirm` answers
 * both ends, `playUntil` repeats that until a phase comes, and `score` moves the alien onto the
 * lit hatch instead of steering it there. Time passes only as the tests run the game, so the order
 * of taps and `game.run` calls decides what each check sees.
 */
import { expect, it } from 'vitest';
import type { LaunchOptions } from 'corvail-common/testing/launch';
import { move, press, release, tap } from 'engine/testingInput';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { GameState } from 'games/brackwell_mania/minigame/hurlwing/HurlwingsGameController';
import type { HurlwingsState } from 'games/brackwell_mania/minigame/hurlwing/HurlwingsState';
import { StateNames } from 'games/brackwell_mania/StateNames';
import { launchToys, onScreen, reach, type Launch } from 'games/brackwell_mania/testing';

const KEY = StateNames.GAME_HURLWINGS;
const PLAYED = { _minigameSaveData: [{ gameName: KEY, numPlays: 1 }] };
/**
 * The heights of the two confirm buttons, the same shares as TOP_BUTTON_POSITION and
 * BOTTOM_BUTTON_POSITION in HurlwingsState.
 */
const ENDS = [0.075, 0.825];

interface Play extends Launch {
  maze: HurlwingsState;
  /** Both players tap their button. */
  confirm(): Promise<void>;
  playUntil(phase: GameState): Promise<void>;
  /** Puts the alien onto the lit hatch, and plays on until the next phase of play. */
  score(next?: GameState): Promise<void>;
  texts(): string[];
}

async function open(options: LaunchOptions = {}): Promise<Play> {
  const launched = launchToys({ state: KEY, pictures: true, ...options });
  const { game } = launched;
  const maze = await reach<HurlwingsState>(game, KEY);
  const confirm = async (): Promise<void> => {
    for (const y of ENDS) tap(game, { x: game.width / 2, y: y * game.height });
    await game.run(100);
  };
  // Each round confirms and lets 100 ms pass, so `ms` counts game time and a phase that never
  // comes fails after 20 seconds.
  const playUntil = async (phase: GameState): Promise<void> => {
    for (let ms = 0; maze.controller.gameState !== phase; ms += 100) {
      if (ms > 20_000) throw new Error(`It never came to ${GameState[phase]}`);
      await confirm();
    }
  };
  const score = async (next = GameState.PLAYING): Promise<void> => {
    const { alien, currentHatch } = maze;
    if (!alien || !currentHatch) throw new Error('No level is on');
    // Moves by the distance between the two centres, because the alien's own position isn't the
    // centre of its collision box.
    alien.x += currentHatch.hatchCenter.x - alien.hatchCollision.box.centerX;
    alien.y += currentHatch.hatchCenter.y - alien.hatchCollision.box.centerY;
    await game.run(50);
    expect(maze.controller.gameState).not.toBe(GameState.PLAYING);
    await playUntil(next);
  };
  // The top end comes first here, while `getCurrentPlayers` gives the bottom player first.
  const texts = (): string[] => ['top', 'bottom'].map((end) => Reflect.get(maze, `${end}End`).bar.instructionText.text);
  return { ...launched, maze, confirm, playUntil, score, texts };
}

it('tells each end what to do, and takes a tap only while it waits for one', async () => {
  const { game, maze, confirm, texts, playUntil } = await open();
  await game.run(1000);
  const [bottom, top] = maze.controller.getCurrentPlayers.map(({ name }) => name.toUpperCase());
  expect(texts()).toEqual([`PASS TO ${top}`, `PASS TO ${bottom}`]);
  // Too early: the texts must still be the same 1.7 seconds later. The next tap, at a moment when
  // the ends wait, does count.
  await confirm();
  await game.run(1700);
  expect(texts()).toEqual([`PASS TO ${top}`, `PASS TO ${bottom}`]);
  await confirm();
  await game.run(3000);
  expect(texts()).toEqual(Array(2).fill('PRESS MAGNET TO PULL ALIEN'));
  // Only the top end confirms, so it waits for the bottom player while the other end keeps its
  // instruction.
  tap(game, { x: 540, y: ENDS[0] * game.height });
  await game.run(100);
  expect(texts()).toEqual([`WAITING FOR ${bottom}`, 'PRESS MAGNET TO PULL ALIEN']);
  await playUntil(GameState.PLAYING);
  // READY stood over the edge of this button.
  press(game, 300, game.height - 60);
  expect(onScreen(game, 'common.ready')).toBeUndefined();
});

it('magnets pull to their corners, together to eight sides, until the last finger lifts or they are switched off', async () => {
  const { game, maze, playUntil } = await open();
  await playUntil(GameState.PLAYING);
  const { alien } = maze;
  if (!alien) throw new Error('No alien');
  const { width, height } = game;
  // In the order of the magnets' numbers, clockwise from the top left, so that one id serves as
  // both finger and magnet.
  const corners = [[60, 60], [width - 60, 60], [width - 60, height - 60], [60, height - 60]];
  // The velocity is cleared after the presses, so its signs after 20 ms come from the pull alone.
  // All fingers are lifted again, so that the next call starts with no magnet held.
  const pullOf = async (...ids: number[]): Promise<number[]> => {
    for (const id of ids) press(game, corners[id][0], corners[id][1], id);
    alien.body.velocity.set(0, 0);
    await game.run(20);
    const { x, y } = alien.body.velocity;
    for (const id of ids) release(game, corners[id][0], corners[id][1], id);
    return [Math.sign(x), Math.sign(y)];
  };
  expect([await pullOf(0), await pullOf(1), await pullOf(2), await pullOf(3)]).toEqual([[-1, -1], [1, -1], [1, 1], [-1, 1]]);
  // Neighbours cancel out on one axis: top left and top right leave only the pull upwards.
  // Opposite corners cancel out on both.
  expect([await pullOf(0, 1), await pullOf(1, 2), await pullOf(0, 2)]).toEqual([[0, -1], [1, 0], [0, 0]]);
  const hums = (): boolean => maze['magnetLoop'].isPlaying;
  expect(hums()).toBe(false);
  // Two fingers on one magnet: when the first lifts, the second must keep both the pull and the
  // hum going.
  press(game, 60, 60, 1);
  press(game, 80, 60, 2);
  release(game, 60, 60, 1);
  alien.body.velocity.set(0, 0);
  await game.run(20);
  expect([alien.body.velocity.x < 0, hums()]).toEqual([true, true]);
  // One that only slides there holds nothing.
  press(game, width / 2, height / 2, 3);
  move(game, 60, 60, 3);
  release(game, 80, 60, 2);
  expect([maze['magnets'][0].isDown, hums()]).toEqual([false, false]);
  release(game, 60, 60, 3);
  // This finger stays down while the magnets are switched off and on again, and must not pull any
  // more.
  press(game, 60, 60);
  maze.disableButtons();
  maze.enableButtons();
  await game.run(20);
  alien.body.velocity.set(0, 0);
  await game.run(200);
  expect(alien.body.velocity).toMatchObject({ x: 0, y: 0 });
});

// The prompts are obeyed late on purpose, by up to a second, on screens of several heights.
it.each([[1440, 1000], [1920, 300], [1920, 700], [2337, 1000]])('on a screen %i high, hands that follow the prompts after %i ms get the alien in', async (height, reactionMs) => {
  const { game, maze, playUntil } = await open({ height });
  // Larger while it beats, the lower OK still keeps off the footer's edge.
  const { button } = maze['bottomEnd'];
  expect(button.y + button.height * 0.6).toBeLessThan(onScreen(game, 'hub-footer-panel')!.worldBounds.top + 20);
  await playUntil(GameState.PLAYING);
  const corners = maze['magnets'].map(({ button }) => button.worldBounds);
  // Each prompt stands at the button that it speaks of.
  const sideOf = (x: number, y: number): boolean[] => [x < game.width / 2, y < height / 2];
  expect(maze['prompts'].map(({ x, y }) => sideOf(x, y))).toEqual(corners.map(({ centerX, centerY }) => sideOf(centerX, centerY)));
  const follow = (text: string, id: number): void => {
    if (text === 'HOLD') press(game, corners[id].centerX, corners[id].centerY, id);
    if (text === 'LET GO') release(game, corners[id].centerX, corners[id].centerY, id);
  };
  // Somebody was too eager.
  follow('HOLD', 2);
  const seen: string[][] = [];
  // The tutorial takes nothing from the party's time and gets stuck only after two minutes, so
  // play that ends within 15 seconds ended at the hatch.
  for (let ms = 0; maze.controller.gameState === GameState.PLAYING; ms += 50) {
    expect(ms).toBeLessThan(15_000);
    seen.push(maze['prompts'].map((prompt) => (prompt.isShowing ? prompt['instruction'].text : '')));
    // Obeys what stood there `reactionMs` ago: with samples every 50 ms, 300 ms means index -7,
    // six before the newest. Until there are enough samples nothing is done.
    seen.at(-1 - reactionMs / 50)?.forEach(follow);
    await game.run(50);
  }
});

it('a first play begins with the tutorial, whose pair plays on; then the phone goes round', async () => {
  const { game, maze, playUntil, score, host } = await open({ party: ['Ada', 'Bo', 'Cleo'] });
  const { controller } = maze;
  await playUntil(GameState.PLAYING);
  const pairs = [controller.getCurrentPlayers];
  await game.run(3000);
  // Three players get 3 * 15 s, and three seconds of tutorial have taken nothing from it.
  expect([controller.isTutorial, controller.timeRemaining, !!onScreen(game, 'zorbo.hold')]).toEqual([true, 45_000, true]);
  await score();
  expect(onScreen(game, 'zorbo.hold')).toBeUndefined();
  pairs.push(controller.getCurrentPlayers);
  await score();
  pairs.push(controller.getCurrentPlayers);
  // The very same array, as the tutorial repeats the first pair.
  expect(pairs[1]).toBe(pairs[0]);
  expect(pairs[2]).not.toEqual(pairs[0]);
  // The tutorial earns nothing, a level without a touch does.
  expect(host.grantAchievementToPlayers).toHaveBeenCalledTimes(1);
  // Holding the top left magnet for three seconds drives the alien into a wall.
  press(game, 60, 60);
  await game.run(3000);
  release(game, 60, 60);
  // The time is used up, but with the tutorial three players need four levels. After this score
  // there are three, so another level starts; the next score makes four and ends the game.
  controller.timeRemaining = -5000;
  await score();
  expect(controller.hasEveryonePlayed).toBe(false);
  await score(GameState.OVER);
  await game.run(1200);
  expect([!!onScreen(game, "TIME'S UP!"), !!onScreen(game, 'poster-icon')]).toEqual([true, false]);
  await reach(game, StateNames.RESULTS);
  expect(GameController.Instance.currentGameScore).toBe(4);
  // Not once a wall was touched.
  expect(host.grantAchievementToPlayers).toHaveBeenCalledTimes(1);
});

it('the footer asks nothing once both players have read to whom the phone goes', async () => {
  const { game, confirm, playUntil, score } = await open({ party: ['Ada', 'Bo', 'Cleo'], saved: PLAYED });
  await playUntil(GameState.PLAYING);
  // Stops at SWITCHING, because playing on would confirm the very screens that are looked at here.
  await score(GameState.SWITCHING);
  await game.run(4500);
  expect([!!onScreen(game, 'common.ok'), !!onScreen(game, 'face-to-face')]).toEqual([true, true]);
  await confirm();
  // A tap near the lower edge, where the footer would ask whether to leave.
  tap(game, { x: game.width / 2, y: 0.95 * game.height });
  await game.run(1000);
  expect([onScreen(game, 'minigame_exit_confirm_dialog.yes'), onScreen(game, 'face-to-face')]).toEqual([undefined, undefined]);
});

it('who is alone plays both ends, and is told so once', async () => {
  const { game, maze, playUntil, score } = await open({ party: ['Ada'], saved: PLAYED });
  await playUntil(GameState.PLAYING);
  expect(maze.controller.getCurrentPlayers.map(({ name }) => name)).toEqual(['Ada', 'Ada']);
  await score(GameState.ENTRANCE);
  await playUntil(GameState.PLAYING);
  // Just over the 15 seconds of a single player, who has completed the one level that is needed.
  await game.run(15_100);
  expect(maze.controller.gameState).toBe(GameState.OVER);
  await reach(game, StateNames.RESULTS);
  expect(GameController.Instance.currentGameScore).toBe(1);

  // When all levels have been played, the last one doesn't come first.
  const { controller } = maze;
  const last = controller.levels[controller.levels.length - 1];
  // Without a tutorial both counters rise together, so the round index wraps to 0 and the levels
  // are shuffled just as this loop ends.
  while (controller.getRoundsCompleted < controller.levels.length) controller.nextLevel();
  expect([controller.getCurrentRound, controller.getCurrentLevel === last]).toEqual([0, false]);
});

it('a level that nobody solves ends the game after two minutes', async () => {
  const { game, maze, playUntil } = await open();
  await playUntil(GameState.PLAYING);
  // The limit is 120 seconds on one level, and it holds for the tutorial too, where the party's
  // clock stands still.
  await game.run(119_000);
  expect(maze.controller.gameState).toBe(GameState.PLAYING);
  await game.run(2000);
  expect([maze.controller.gameState, maze.controller.getRoundsCompleted]).toEqual([GameState.OVER, 0]);
});

it('goes on without a point when its levels are missing', async () => {
  const { game } = launchToys({ state: KEY, pictures: true, files: { 'zorbo-levels.json': 'nonsense' } });
  await reach(game, StateNames.RESULTS);
  // The score of 0 is posted, so the game still counts as played.
  expect([GameController.Instance.state.getMinigameSaveData(KEY).numPlays, GameController.Instance.currentGameScore]).toEqual([1, 0]);
});
