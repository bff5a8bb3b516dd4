/*
 * Drives the gallery and its jigsaws with simulated fingers and checks places, sounds, reports and
 * the saved record. Each test starts with a fresh gallery from beforeEach; those that need a saved
 * record call open() again, which replaces the shared variables with a new launch. playPoster()
 * has to come before piece() and drop(), which work on the jigsaw it returns.
 */
import { readFileSync } from 'node:fs';
import { beforeEach, expect, it, vi } from 'vitest';
import { launchToys, onScreen, reach, reportsOf, tapOn, type Launch } from 'games/brackwell_mania/testing';
import { move, press, release, tap } from 'engine/testingInput';
import type { Game } from 'games/brackwell_mania/Game';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { DragPosterGame } from 'games/brackwell_mania/minigame/poster/DragPosterGame';
import type { PosterDraggable } from 'games/brackwell_mania/minigame/poster/PosterDraggable';
import type { PosterGameState } from 'games/brackwell_mania/minigame/poster/PosterGameState';

/**
 * Index of the finale's card. Indices start at 0, so there are seven cards, and the reports count
 * this one as 7_7.
 */
const LAST = 6;

let launched: Launch;
let game: Game;
let gallery: PosterGameState;
let sounds: string[];

async function open(saved: object = {}, options: object = {}): Promise<void> {
  launched = launchToys({ state: 'Poster', pictures: true, saved, ...options });
  ({ game } = launched);
  gallery = await reach<PosterGameState>(game, 'Poster');
  sounds = [];
  // The real method is kept and still called; the spy only notes the keys. The list starts empty
  // after the gallery has been reached, so it holds what a test itself brings about.
  const play = game.sound.play.bind(game.sound);
  vi.spyOn(game.sound, 'play').mockImplementation((key, ...rest) => {
    sounds.push(key);
    return play(key, ...rest);
  });
  await game.run(2500);
}

const record = () => GameController.Instance.state;
const reports = (): string[] => launched.host.analyticsStateLog.mock.calls.map(([path]) => String(path));

/**
 * A negative distance goes on to the next poster, a positive one back. The 1500 ms let the row
 * come to rest before anything is measured.
 */
async function swipe(distance: number): Promise<void> {
  const y = game.height / 2;
  press(game, 540, y);
  move(game, 540 + distance / 2, y);
  move(game, 540 + distance, y);
  release(game, 540 + distance, y);
  await game.run(1500);
}

/** Opens the jigsaw in the middle. */
async function playPoster(): Promise<DragPosterGame> {
  await tapOn(game, 'common.play', 1500);
  if (!gallery.currentPoster) throw new Error('No jigsaw has opened');
  return gallery.currentPoster;
}

const piece = (poster: DragPosterGame, id: number): PosterDraggable => {
  const found = poster.draggableItems.find((item) => item.id === id);
  if (!found) throw new Error(`There is no piece ${id}`);
  return found;
};

/** Drops a piece so far to the right of a place on the poster. */
async function drop(poster: DragPosterGame, id: number, onto = id, aside = 0, thenMs = 600): Promise<void> {
  const from = piece(poster, id).worldPosition;
  const to = poster.solvedItems[onto].worldPosition;
  press(game, from.x, from.y);
  move(game, to.x + aside, to.y);
  release(game, to.x + aside, to.y);
  await game.run(thenMs);
}

beforeEach(() => open());

it('pages by swipes and arrows, and never beyond the ends', async () => {
  expect(gallery.currentPosterNum).toBe(0);
  // Pairs of a distance and the poster expected after it. The limit lies just above 216, a fifth
  // of a width of 1080: 216 falls back, 217 turns the page. The 300 at the first poster would lead
  // before the start and changes nothing.
  const steps: [number, number][] = [[-216, 0], [-217, 1], [216, 1], [217, 0], [300, 0], [-500, 1]];
  for (const [distance, poster] of steps) {
    await swipe(distance);
    expect([distance, gallery.currentPosterNum]).toEqual([distance, poster]);
    expect(gallery.posterPreviews[poster].img.worldBounds.centerX).toBeCloseTo(540, 0);
  }
  tap(game, gallery['leftArrow']);
  await game.run(1000);
  expect([gallery.currentPosterNum, gallery['leftArrow'].alpha]).toEqual([0, 0]);
  // Eighteen taps for at most six pages. The second of each pair comes 100 ms later, while the row
  // still moves, and the end must hold all the same.
  for (let i = 0; i < 9; i++) {
    tap(game, gallery['rightArrow']);
    await game.run(100);
    tap(game, gallery['rightArrow']);
    await game.run(2000);
  }
  // After so many quick taps the arrow must be back at the size of its twin.
  expect(gallery['rightArrow'].scale.y).toBeCloseTo(gallery['leftArrow'].scale.y);
  expect([gallery.currentPosterNum, record().lastPosterShown]).toEqual([LAST, LAST]);
  expect([onScreen(game, 'poster.finale'), onScreen(game, /arm's reach/)]).toEqual([expect.anything(), expect.anything()]);
  expect(reports().filter((path) => path.includes('/title/')).slice(-1)[0]).toMatch('title/7_7');
});

it('opens again at the poster that was shown last, and tells so once', async () => {
  await open({ _lastPosterShown: 3 });
  expect(gallery.currentPosterNum).toBe(3);
  // Index 3 is reported as the fourth of seven. The list has one entry, so the cards before it
  // were not reported on the way.
  expect(reports().filter((path) => path.includes('/title/'))).toEqual([expect.stringMatching('title/4_7')]);
});

it('takes a piece only near its own place', async () => {
  const poster = await playPoster();
  const { snapPoint: { x, y }, trayScale } = piece(poster, 0);
  await drop(poster, 0, 1);
  // Exactly the threshold is already too far; one less, as below, is accepted. The limit itself is
  // thus outside.
  await drop(poster, 0, 0, poster.dropThreshold);
  // A refused piece goes back to its place in the tray, at the tray's size.
  expect([poster.numCompleted, piece(poster, 0).x, piece(poster, 0).y, piece(poster, 0).scale.x]).toEqual([0, x, y, trayScale]);
  await drop(poster, 0, 0, poster.dropThreshold - 1);
  expect([poster.numCompleted, poster.solvedItems[0].alpha, piece(poster, 0).inputEnabled]).toEqual([1, 1, false]);
  expect(sounds).toEqual(['snd_ui_click', 'invalid_location', 'invalid_location', 'valid_location']);
});

it('a piece in the hand is as large as on its poster', async () => {
  const poster = await playPoster();
  const { x, y } = piece(poster, 0).worldPosition;
  press(game, x, y);
  await game.run(200);
  expect(piece(poster, 0).scale.x).toBe(piece(poster, 0).posterScale);
  for (const data of gallery.posterDataArray) {
    const { draggableItems, posterBackground } = new DragPosterGame(game, data);
    for (const { key, posterScale } of draggableItems) {
      const drawing = readFileSync(`games/brackwell_mania/assets/poster/${key}.png.svg`, 'utf8');
      const drawnAt = Number(/scale\(([\d.]+)/.exec(drawing)?.[1]);
      // The drawing has a scale of its own, which must cancel out: a piece drawn at 2 for a poster
      // shown at 0.8 needs a posterScale of 0.4. This is checked for the pieces of each poster,
      // not just the open one.
      expect([key, posterScale * drawnAt]).toEqual([key, expect.closeTo(posterBackground.scale.x)]);
    }
  }
});

it('a piece counts as dropped when its finger rests and another one takes the next piece', async () => {
  const poster = await playPoster();
  const [held, next] = [piece(poster, 0), piece(poster, 1)].map(({ worldPosition }) => worldPosition);
  const { x, y } = poster.solvedItems[0].worldPosition;
  // Finger 1 is never released in this test. The press of finger 2 alone has to settle the first
  // piece, and the second piece must still be free to take.
  press(game, held.x, held.y, 1);
  move(game, x, y, 1);
  await game.run(1500);
  press(game, next.x, next.y, 2);
  await game.run(500);
  expect([poster.numCompleted, piece(poster, 1).inputEnabled]).toEqual([1, true]);
});

it('a solved jigsaw is celebrated and goes back to its card, which shows it, and is saved at once', async () => {
  const pageReports = vi.spyOn(BKMAnalyticsManager.Instance, 'ga');
  const poster = await playPoster();
  for (let id = 0; id < 4; id++) await drop(poster, id);
  // The first sound is the click that opened the jigsaw.
  expect(sounds.slice(1)).toEqual(['valid_location', 'valid_location', 'valid_location', 'jigsaw_complete']);
  // Read right after the last piece, before the celebration has ended, so closing the game during
  // the stars loses nothing.
  expect(launched.host.gameStateSave.mock.calls.at(-1)?.[1]).toMatchObject({ _completedPosterIds: ['how_to_play'] });
  // The stars go on meanwhile.
  await game.run(600);
  expect([poster.scale.x < 1, !!onScreen(game, 'snatch-radialfx')]).toEqual([true, true]);
  await game.run(1200);
  expect([poster.exists, gallery.canStartPoster, gallery.posterPreviews[0].img.key]).toEqual([false, true, 'poster-1-complete']);
  // Two records are kept: the one of the gallery counts solved posters, here 1, and the one of
  // this poster has 4 for its four pieces.
  expect(record().getMinigameSaveData('Poster')).toMatchObject({ highscore: 1, totalScore: 1, numPlays: 1 });
  expect(record().getMinigameSaveData('Poster-how_to_play')).toMatchObject({ highscore: 4, scorePendingResultsScreen: 4, numPlays: 0 });
  // Dimension 9 is the score.
  expect(pageReports).toHaveBeenCalledWith('send', 'timing', expect.objectContaining({ timingVar: 'PosterHowToPlay', dimension9: '4' }));
  // Once more, from the start.
  expect((await playPoster()).draggableItems.every((item) => item.inputEnabled)).toBe(true);
});

it('a jigsaw can be left, and what locks in meanwhile counts', async () => {
  const poster = await playPoster();
  for (let id = 0; id < 3; id++) await drop(poster, id);
  // Only 50 ms pass, so the way out is pressed while the last piece is still locking in.
  await drop(poster, 3, 3, 0, 50);
  tap(game, gallery['backButton']);
  // The second tap must not reach the gallery's own way out; the state is still Poster below, and
  // the play is counted once.
  tap(game, gallery['backButton']);
  await game.run(2500);
  expect(record().getHasCompletedPoster('how_to_play')).toBe(true);
  expect([gallery.canMove, poster.exists, game.state.currentKey, record().allPlays]).toEqual([true, false, 'Poster', 1]);
  // The way out of the gallery is at the same place.
  await tapOn(game, 'button-back', 50);
  tap(game, { x: 80, y: 80 });
  await reach(game, 'Hub');
  expect(reportsOf(launched).map(({ name }) => name)).toEqual(expect.arrayContaining(['end of Mirthbox:Mini:Poster', 'GameResult_Home']));
});

it('asks before the finale; NO leads back, and so does the way out after a YES', async () => {
  await open({ _lastPosterShown: LAST });
  // The buttons start only after 2500 ms of reading and need up to 300 more, so the YES at 2600
  // comes too early. The single click in the list shows that it was not taken.
  await tapOn(game, 'poster.finale', 2600);
  await tapOn(game, 'common.yes', 400);
  expect(sounds).toEqual(['snd_ui_click']);
  await tapOn(game, 'common.no', 1500);
  expect([gallery.canStartPoster, game.state.currentKey]).toEqual([true, 'Poster']);
  // This time 3500 ms pass and the YES counts. The way out pressed 500 ms later still wins over
  // the finale.
  await tapOn(game, 'poster.finale', 3500);
  await tapOn(game, 'common.yes', 500);
  await tapOn(game, 'button-back');
  await reach(game, 'Hub');
});

it('has no second finale', async () => {
  await open({ _lastPosterShown: LAST, _completedPosterIds: ['volcano'] });
  await tapOn(game, 'poster.finale', 3000);
  expect(gallery.canStartPoster).toBe(true);
  // The last card offers nothing to play now, so the swipe back shows that the gallery can still
  // move and open a jigsaw.
  await swipe(300);
  expect(await playPoster()).toBeTruthy();
});

// The limit is set on the input that the states share, so the gallery has to lift it again when it
// closes.
it('hears one finger, and leaves the others to the next screen', async () => {
  expect(game.input.maxPointers).toBe(1);
  await tapOn(game, 'button-back');
  await reach(game, 'Hub');
  expect(game.input.maxPointers).toBeGreaterThan(1);
});

it('goes to the hub when there are no posters', async () => {
  // Does not use open(), which would wait for a gallery that is not going to stay.
  launched = launchToys({ state: 'Poster', files: { 'poster.json': '' } });
  await reach(launched.game, 'Hub');
});
