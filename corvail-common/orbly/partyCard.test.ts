/*
 * Follows the party card through its possible endings: an answer, a timeout, or a press on the
 * page. Two clocks matter: game.run() moves the game's, which limits the wait for the host, and
 * vi.advanceTimersByTime() moves the page's, which decides when a press counts. Moving one leaves
 * the other where it is, so each limit can be tested alone.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Game } from 'engine/Game';
import { testGame } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { callHost, useHostGame } from './callHost';
import { openPartyCard } from './partyCard';

const never = (): Promise<never> => new Promise(() => {});
const party = { players: [{ name: 'Ada', type: 'TYPE_PRIMARY', identifier: 'a' }] };
const place = { x: 500, y: 500 };
let game: Game;
let answer: (players: typeof party) => void;

/** Opens the card, and tells how that ended. */
function open(): { outcome?: unknown } {
  // Stays empty while the card is open, and any rejection is noted as 'placeholders'.
  const card: { outcome?: unknown } = {};
  openPartyCard().then((result) => (card.outcome = result), () => (card.outcome = 'placeholders'));
  return card;
}

beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  vi.stubGlobal('OrblyAPI', { openPlayerManagement: () => new Promise((resolve) => (answer = resolve)) });
  game = testGame();
  useHostGame(game);
  // Whether the host was silent is remembered in the module across tests. An answered call resets
  // it, so that each card starts with the long limit of ten minutes.
  await callHost(() => 'an answered launch read');
});
afterEach(() => {
  game.destroy();
  vi.useRealTimers();
});

it('may stay open for ten minutes', async () => {
  const card = open();
  await game.run(599_000);
  expect(card).toEqual({});
  await game.run(1_100);
  expect(card.outcome).toBe('placeholders');
});

it('has two seconds after a launch read without an answer', async () => {
  // Times out after 100 ms and so marks the host as silent, which cuts the card's limit to 2,000
  // ms.
  callHost(never, 100).catch(() => {});
  await game.run(200);
  const card = open();
  await game.run(1_900);
  expect(card).toEqual({});
  await game.run(200);
  expect(card.outcome).toBe('placeholders');
});

it('is passed over ten seconds after a press on the page where it must have been', async () => {
  const card = open();
  tap(game, place);
  vi.advanceTimersByTime(9_999);
  tap(game, place);
  vi.advanceTimersByTime(10_001);
  // Presses at 0 and 9,999 ms came before the page listened. The one at 20,000 ms starts the last
  // ten seconds, and the one at 25,000 ms doesn't start them anew, so the card is given up at
  // 30,000 ms.
  for (const ms of [5_000, 4_999]) {
    tap(game, place);
    vi.advanceTimersByTime(ms);
  }
  await game.run(20);
  expect(card).toEqual({});
  vi.advanceTimersByTime(1);
  await game.run(20);
  expect(card.outcome).toBe('placeholders');
  expect(game.input.onPress.count).toBe(0);
});

it.each([[false, false], [true, true]])('lets the game go on when it has answered, unless the page is hidden: %s', async (hidden, paused) => {
  vi.stubGlobal('document', { hidden });
  const card = open();
  // Stands for the focus that the card takes from the page. Only a visible page lets the game
  // resume.
  game.pause();
  answer(party);
  await game.run(0);
  expect([card.outcome, game.paused]).toEqual([party, paused]);
  vi.unstubAllGlobals();
});
