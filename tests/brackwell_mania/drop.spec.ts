/*
 * Plays the 'Game-kommo' state with two simulated people and checks the score it leaves behind.
 * Each person is a loop that asks the running page for the next place to tap, then taps it or
 * waits a little. Both loops run at once through playByHand, and each ends by itself when the page
 * has moved on to another state. The save is read only after the results are on.
 */
import type { Hands } from 'corvail-common/testing/Hands';
import type { PointLike } from 'engine/geometry';
import type { KommoGameState } from 'games/brackwell_mania/minigame/kommo/KommoGameState';
import { playByHand } from '../hands';
import { expect, test, type Play } from '../play';

/** What the player at that end taps next: a button that waits, or one that sends the soldier to a crate. False at the end. */
const nextTap = (game: Play, isTop: boolean): Promise<PointLike | null | false> => game.frame.evaluate((top) => {
  // False ends the player's loop, while null below merely means that there is nothing to tap yet.
  if (__GAME__.state.currentKey !== 'Game-kommo') return false;
  const drop = __GAME__.state.current as KommoGameState;
  const { button } = top ? drop['topEnd'] : drop['bottomEnd'];
  if (!button.ignoresInput) return { x: button.x, y: button.y };
  // This reads as (index < 2) === top: buttons 0 and 1 belong to the top player, the later ones to
  // the bottom player.
  const mine = drop.walkieTalkieButtons.filter((_, index) => index < 2 === top);
  const isWaiting = (tweens: readonly unknown[]): boolean => tweens.length > 0;
  const crate = [...drop.dropZones.values()].find((zone) => zone['countdownTimer'].visible);
  const { currentKommoLocation: from } = drop;
  const back = { UP: 'DOWN', DOWN: 'UP', LEFT: 'RIGHT', RIGHT: 'LEFT' };
  // A soldier away from the middle is first sent back the opposite way. At LEFT with the crate at
  // UP, the tap wanted is RIGHT, and UP only once the location is MIDDLE.
  const wanted = !drop.canMove || !crate || !from ? undefined : from === 'MIDDLE' ? crate.location : back[from];
  const radio = mine.find((one) => isWaiting(one['tutorialButtonTweens']) || (drop.gameStarted && one.directionButton.direction === wanted));
  return radio ? __SCREEN__.middleOf(radio.directionButton) : null;
}, isTop);

const player = (game: Play, isTop: boolean) => async (hands: Hands): Promise<void> => {
  // The comparison must be with false itself, because null is falsy too and has to lead to the
  // wait below.
  for (let place = await nextTap(game, isTop); place !== false; place = await nextTap(game, isTop)) {
    if (place) await hands.tap(place);
    else await hands.wait(150);
  }
};

test('two players learn it, and catch crates until their turn is over', async ({ open }) => {
  test.slow();
  const game = await open('brackwell_mania', { party: ['Ada', 'Ben'], state: 'Game-kommo' });
  await playByHand(game, 1, player(game, false), player(game, true));
  await game.reach('Game-results');
  const { _minigameSaveData: [score] } = await game.saved<{ _minigameSaveData: { gameName: string; numPlays: number; scorePendingResultsScreen: number }[] }>();
  expect(score).toMatchObject({ gameName: 'Game-kommo', numPlays: 1 });
  // Three of them in the tutorial.
  expect(score.scorePendingResultsScreen).toBeGreaterThan(8);
});
