/*
 * Lets two simulated players solve the pipes boards, and lets a race interrupt them. Each player
 * asks the running game for its next target, taps it and asks again, so no board layout is written
 * down here. Both work at the same time on a shared board, each following the hints for its own
 * end, until the score is posted or the screen changes.
 */
import type { PipeState } from 'games/kovarra/minigame/pipes/PipeState';
import type { Hands } from 'corvail-common/testing/Hands';
import { playByHand } from '../hands';
import { expect, test, type Play } from '../play';

interface Saved {
  _minigamePlays: Record<string, number>;
  _minigameScores: { gameName: string; highScore: number }[];
  _shipPendingBaseParts: number;
}

const saved = {
  _ftueCompleted: true, _ftueCodeTutorial: true, _isSpaceRaceUnlocked: true, _shipBaseParts: 33, _queueType: 0,
  _minigamePlays: { game_pipes: 1 }, _minigameScores: [{ gameName: 'game_pipes', highScore: 900, currentScore: 900 }],
};

/** What the player at that end would tap next: READY, or the tile that doesn't fit yet. Null for nothing, false at the end. */
const nextTarget = (game: Play, side: number): Promise<{ x: number; y: number } | null | false> => game.frame.evaluate((end) => {
  if (__GAME__.state.currentKey !== 'game_pipes') return false;
  const { topDialog, bottomDialog, tileGroup: board, isScorePosted } = __GAME__.state.current as PipeState;
  if (isScorePosted) return false;
  // End 0 is the top and 1 the bottom, and getHint is asked with the same number.
  const ready = [topDialog, bottomDialog][end]?.readyButton;
  // Between boards the group may be missing or no longer exist, and then there is no tile to look
  // for.
  const tile = board?.exists ? board.logic.getHint(end) : null;
  const picture = tile && board?.tileImageForTile(tile);
  // READY goes before any tile. If it ignores input it is passed over, and a tile that takes no
  // input yet gives null, so the player waits instead of wasting a tap.
  const target = ready && !ready.ignoresInput ? ready : picture?.inputEnabled ? picture : null;
  return target && __SCREEN__.middleOf(target);
}, side);

const player = (game: Play, side: number) => async (hands: Hands): Promise<void> => {
  // Compared with false strictly, because null means that there is nothing to tap at the moment
  // and must not end the loop.
  for (let target = await nextTarget(game, side); target !== false; target = await nextTarget(game, side)) {
    if (target) await hands.tap(target);
    // A finger needs a moment, and so does READY to go.
    await hands.wait(target ? 150 : 400);
  }
};

test('two players plot all their courses', async ({ open }) => {
  const game = await open('kovarra', { party: ['Ada', 'Ben'], state: 'game_pipes', saved });
  await playByHand(game, 1, player(game, 0), player(game, 1));
  await game.reach('NarrativeDebriefing');
  const { _minigamePlays, _minigameScores: [score], _shipPendingBaseParts } = await game.saved<Saved>();
  // One stored play and this one make 2, and since the save holds no pending parts, both of them
  // were earned here.
  expect([_minigamePlays.game_pipes, _shipPendingBaseParts]).toEqual([2, 2]);
  expect(score.highScore).toBeGreaterThan(15);
  expect(score.highScore).toBeLessThan(200);
});

test('a race takes the party off a half-turned board', async ({ open }) => {
  const game = await open('kovarra', { party: ['Ada', 'Ben'], resort: 'tollinWorld', state: 'game_pipes', saved });
  await game.run(1500);
  for (const y of [0.35, 0.68]) await game.tapAt(0.5, y);
  await game.run(3000);
  await game.page.evaluate(() => void host.announceRace(2, 50));
  await game.comesBy('PreRace');
  // The interrupted play is counted but not scored, so the old 900 is still the one entry.
  expect(await game.saved<Saved>()).toMatchObject({ _minigamePlays: { game_pipes: 2 }, _minigameScores: [{ highScore: 900 }] });
});
