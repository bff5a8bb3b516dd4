/*
 * Plays the game from launch to results against a fake host, with time moved on by game.run and by
 * the waits given to the helpers. open decides between buttons and tilting before the screen is
 * reached, and lean then feeds in motion readings as the device would. The expectations depend on
 * the time spent so far, so changing one wait can shift the ones after it.
 */
import { expect, it, vi } from 'vitest';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { GameState, PorcellGameState } from 'games/brackwell_mania/minigame/porcell/PorcellGameState';
import { launchToys, onScreen, reach, tapOn, type Launch } from 'games/brackwell_mania/testing';

interface Play extends Launch {
  screen: PorcellGameState;
  /** Leans the phone, in radians from upright. */
  lean(roll: number, thenMs?: number): Promise<void>;
}

async function open(isByTilt: boolean, party = ['Ada', 'Bo']): Promise<Play> {
  const launched = launchToys({ party, state: 'Game-porcell', pictures: true });
  // Stubbed so that the check leaves alone the flag set on the next line, which picks the mode for
  // the test.
  vi.spyOn(MotionUtil, 'checkGyroAvailability').mockResolvedValue();
  MotionUtil.isGyroAvailable = isByTilt;
  const screen = await reach<PorcellGameState>(launched.game, 'Game-porcell');
  const lean = async (roll: number, thenMs = 0): Promise<void> => {
    // An upright phone reads a quarter turn, so lean(0) sends about 1.57 and lean(0.8) about 2.37.
    launched.raise(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, { attitude: { roll: roll + Math.PI / 2 } } as never);
    await launched.game.run(thenMs);
  };
  return { ...launched, screen, lean };
}

/** From READY, or a level phone, until the first animal stands there. */
const COUNT_IN_MS = 4000 + 500 + 300;

it('by buttons: each player has a turn, and all that was guessed counts together', async () => {
  const { game, screen, host } = await open(false);
  await game.run(900);
  // As if eight had been guessed already.
  screen.numGuessed = 8;
  // Sorted, because the order of turns is not fixed; the loop below therefore takes the names from
  // the screen.
  expect(screen.players.flat().map(({ name }) => name).sort()).toEqual(['Ada', 'Bo']);
  for (const [index, [{ name }]] of screen.players.entries()) {
    expect([!!onScreen(game, new RegExp(`PASS TO ${name}`, 'i')), screen.currentPlayerIndex]).toEqual([true, index]);
    await tapOn(game, 'common.ready', COUNT_IN_MS);
    expect([screen.gameState, screen.timeText.text]).toEqual([GameState.AWAITING_INPUT, '29']);
    // A second press on the same button is none.
    await tapOn(game, 'porcell.guessed', 50);
    await tapOn(game, 'porcell.guessed', 1950);
    // Two presses 50 ms apart add one: 9 after the first player, 10 after the second.
    expect(screen.numGuessed).toBe(index + 9);
    await tapOn(game, 'porcell.pass', 2000);
    expect(screen.numGuessed).toBe(index + 9);
    // The presses above used 50 + 1950 + 2000 = 4000 ms; with these 27,700 that makes 31,700, more
    // than the 30 seconds of a turn.
    await game.run(27_700);
    expect([screen.gameState, !!onScreen(game, "TIME'S UP!")]).toEqual([GameState.NOT_STARTED, true]);
    await game.run(3100);
  }
  await reach(game, 'Game-results');
  // Looks at the last argument of the last save. The high score is the 8 set above plus one guess
  // from each player, and two turns still make one play.
  expect(host.gameStateSave.mock.calls.at(-1)?.at(-1)).toMatchObject({
    _minigameSaveData: expect.arrayContaining([expect.objectContaining({ gameName: 'Game-porcell', highscore: 10, numPlays: 1 })]) as unknown,
  });
  expect(host.grantAchievementToPlayers.mock.calls.map(([id]) => String(id))).toEqual([expect.stringContaining('brackwellSnoutedOut')]);
  expect(host.analyticsStateLog.mock.calls.map(([path]) => path)).toEqual(['content/game/inqueue/minigame']);
  expect(host.analyticsTimedActionStart.mock.calls.filter(([key]) => key === 'Mirthbox:Mini:Porcell')).toHaveLength(1);
});

it('on the forehead: one tilt is one answer, and the next animal waits for a level phone', async () => {
  const { game, lean, screen } = await open(true, ['Ada']);
  const sounds = vi.spyOn(game.sound, 'play');
  // The pattern matches "incorrect" as well, so this yields the latest verdict sound of either
  // kind, next to the overlay's colour.
  const verdict = (): unknown[] => [screen.overlay.tint, sounds.mock.calls.map(([key]) => key).filter((key) => /correct/.test(key)).at(-1)];
  const [good, bad] = [[PorcellGameState.GREEN_OVERLAY_TINT, 'porcell-correct'], [PorcellGameState.RED_OVERLAY_TINT, 'porcell-incorrect']];
  await game.run(900);
  // Level too early, and then not quite.
  await lean(0, 3000);
  await lean(0.41, 100);
  expect([screen.gameState, screen.timeText.text]).toEqual([GameState.AWAITING_RESET, '30']);
  // 0.41 was not level enough to begin, 0.1 is: the count-in starts from here without a button.
  await lean(0.1, COUNT_IN_MS);
  // The limit for an answer lies between 0.74, which does nothing, and 0.8, which is taken as a
  // guess.
  await lean(0.74, 10);
  expect(screen.gameState).toBe(GameState.AWAITING_INPUT);
  await lean(0.8, 10);
  await lean(0.9, 1500);
  await lean(-0.9, 10);
  // Leaning further, and even swinging to the other side, gives no second answer. The guess itself
  // is still uncounted and is added once the phone is level again.
  expect([screen.gameState, screen.numGuessed]).toEqual([GameState.AWAITING_RESET, 0]);
  await lean(0, 1500);
  expect([screen.numGuessed, ...verdict()]).toEqual([1, ...good]);
  await game.run(600);
  expect(screen.topInGameMessageBar.instructionText.text).toBe('TILT UP TO PASS');
  // The group sees all of the animal below the hint.
  expect(screen.animal.left).toBeGreaterThan(screen.topInGameMessageBar.right);
  await lean(-0.8, 10);
  await lean(0, 1700);
  expect([screen.numGuessed, screen.hasCompletedSecondAction, ...verdict()]).toEqual([1, true, ...bad]);
  // Leaning down past the ground, where the reading jumps.
  await lean(2 - 2 * Math.PI, 10);
  await lean(0, 1700);
  // 2 - 2π is about -4.28, the same position as 2. Read as a plain number it would be a pass, so
  // the rise from 1 to 2 shows that the angle is wrapped first.
  expect(screen.numGuessed).toBe(2);

  // The time runs out before the phone is level again.
  screen.timeRemainingMs = 200;
  await lean(0.8, 300);
  await lean(0, 1500);
  // The tilt came in time but was never brought back to level, so it does not count. The verdict
  // before this was a good one, which means the red tint and sound come from the time running out.
  expect([screen.numGuessed, screen.timeText.text, screen.gameState, ...verdict()]).toEqual([2, '0', GameState.NOT_STARTED, ...bad]);

  await reach(game, 'Game-results');
  const heard = vi.spyOn(screen, 'onGyro');
  await lean(0.8);
  expect(heard).not.toHaveBeenCalled();
});

it('goes on by buttons when the phone stops telling how it is held', async () => {
  const { game, lean, screen } = await open(true);
  // No reading is sent for 10.5 seconds, after which the screen offers the ready button.
  await game.run(10_500);
  expect([!!onScreen(game, 'HIDE SCREEN FROM YOUR GROUP'), !!onScreen(game, 'bshow-tutorial')]).toEqual([true, true]);
  await tapOn(game, 'common.ready', COUNT_IN_MS);
  // A late reading must not answer any more, although 0.9 would have been a guess in the tilt
  // test.
  await lean(0.9, 10);
  expect(screen.gameState).toBe(GameState.AWAITING_INPUT);
  await tapOn(game, 'porcell.guessed', 2000);
  expect([screen.numGuessed, !!onScreen(game, 'ACT OUT ANIMAL TO GROUP')]).toEqual([1, true]);
});

it('shows every animal of the stage before any comes again', async () => {
  const { screen } = await open(false);
  const shown = Array.from({ length: 54 }, () => screen.getNextAnimal());
  // 54 draws are three rounds of 18, and each round must hold 18 different animals.
  for (const round of [0, 18, 36]) expect(new Set(shown.slice(round, round + 18)).size).toBe(18);
  // Within a round this already holds, so it matters at the seams, between draws 18 and 19 and
  // between 36 and 37.
  expect(shown.some((animal, index) => animal === shown[index + 1])).toBe(false);
});
