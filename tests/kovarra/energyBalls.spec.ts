/*
 * Lets two simulated players charge canisters, and lets a race interrupt them. Each player works
 * in a loop: it reads the live game state inside the page, gets one move back, carries it out with
 * its own hands and asks again. The loop ends when the score is posted or another screen has taken
 * over.
 */
import type { EnergyBallState } from 'games/kovarra/minigame/energy-balls/EnergyBallState';
import type { Hands } from 'corvail-common/testing/Hands';
import { playByHand } from '../hands';
import { expect, test, type Play } from '../play';

interface Saved {
  _minigamePlays: Record<string, number>;
  _minigameScores: { gameName: string; highScore: number }[];
}

interface Move {
  x: number;
  y: number;
  /** Until then; nothing to foresee: as soon as it is seen. */
  inMs?: number;
}

/** What the player at that end would do next: READY, or the next canister that comes. Null for nothing, false at the end. */
const nextMove = (game: Play, isTop: boolean): Promise<Move | null | false> => game.frame.evaluate((top) => {
  // False ends the player's loop, while null only makes it wait 100 ms and look again.
  if (__GAME__.state.currentKey !== 'game_energy_balls') return false;
  const { topDialog, bottomDialog, currentRound, isPlaying, isScorePosted } = __GAME__.state.current as EnergyBallState;
  if (isScorePosted) return false;
  const ready = (top ? topDialog : bottomDialog)?.readyButton;
  if (ready && !ready.ignoresInput) return __SCREEN__.middleOf(ready);
  if (!isPlaying || !currentRound) return null;
  const { height } = __GAME__;
  const zone = { x: 540, y: top ? 130 : height - 130 };
  const open = currentRound.channels.filter(({ completed }) => !completed);
  // The comparison with the middle binds first, as (ball.y < height / 2) === top: a canister at
  // rest counts only for the player in whose half it lies.
  const waits = open.some(({ ball }) => ball.currentSpeed === 0 && ball.y < height / 2 === top);
  if (waits) return zone;
  // Direction -1 leads to the top. The time is the distance to the line at 9 % or 91 % of the
  // height, divided by the speed: 400 units at 800 a second give 500 ms. Arrivals within 250 ms
  // are dropped, as they leave too little time to aim a tap.
  const times = open.filter(({ ball }) => (ball.currentDirection === -1) === top && ball.currentSpeed > 0)
    .map(({ ball }) => (Math.abs(ball.y - height * (top ? 0.09 : 0.91)) * 1000) / ball.currentSpeed)
    .filter((ms) => ms > 250);
  return times.length > 0 ? { ...zone, inMs: Math.min(...times) } : null;
}, isTop);

const player = (game: Play, isTop: boolean) => async (hands: Hands): Promise<void> => {
  for (let move = await nextMove(game, isTop); move !== false; move = await nextMove(game, isTop)) {
    if (!move) await hands.wait(100);
    else if (move.inMs === undefined) await hands.tap(move);
    else if (move.inMs > 600) await hands.wait(move.inMs - 500);
    else await hands.tapIn(move.inMs, move);
  }
};

test('two players learn it, and charge all canisters', async ({ open }) => {
  const game = await open('kovarra', { party: ['Ada', 'Ben'], state: 'game_energy_balls', saved: { _ftueCompleted: true } });
  await playByHand(game, 1, player(game, false), player(game, true));
  await game.reach('NarrativeDebriefing');
  const { _minigamePlays, _minigameScores: [score] } = await game.saved<Saved>();
  expect(_minigamePlays).toEqual({ game_energy_balls: 1 });
  expect(score.highScore).toBeGreaterThan(15);
  expect(score.highScore).toBeLessThan(200);
});

test('a race takes the party away from its canisters', async ({ open }) => {
  const saved = {
    _ftueCompleted: true, _ftueCodeTutorial: true, _isSpaceRaceUnlocked: true, _shipBaseParts: 33, _queueType: 0,
    _minigamePlays: { game_energy_balls: 1 }, _minigameScores: [{ gameName: 'game_energy_balls', highScore: 900, currentScore: 900 }],
  };
  const game = await open('kovarra', { party: ['Ada', 'Ben'], resort: 'tollinWorld', state: 'game_energy_balls', saved });
  await game.run(1500);
  for (const y of [0.07, 0.93]) await game.tapAt(0.5, y);
  await game.run(3000);
  // void drops the result of announceRace, so evaluate returns without waiting for it.
  await game.page.evaluate(() => void host.announceRace(2, 50));
  await game.comesBy('PreRace');
  // The play that was cut off still counts, from 1 to 2, but adds no score: the stored 900 remains
  // the single entry.
  expect(await game.saved<Saved>()).toMatchObject({ _minigamePlays: { game_energy_balls: 2 }, _minigameScores: [{ highScore: 900 }] });
});
