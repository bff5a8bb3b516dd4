/*
 * Covers the posters: putting one together by hand, and the finale in which the villain is caught.
 * The finale's tests start at the last poster and share three steps in a fixed order, goToFinale,
 * fire and catchVillain. They differ in what the host is told about the effect and the camera.
 * Names, positions and ids come from the game's own poster.json, so the tests follow its data.
 */
import posters from 'games/brackwell_mania/assets/json/poster.json' with { type: 'json' };
import { playByHand } from '../hands';
import { expect, test, type Play } from '../play';

/** In the game's units. */
const POSTER = { width: 1080, height: 1400 };
/**
 * The index counts from 0, hence the length less one. The finale's button is then in reach without
 * turning pages.
 */
const atLastPoster = { _ftueCompleted: true, _lastPosterShown: posters.length - 1 };

test('a family pieces the second poster together, and finds it complete', async ({ open }) => {
  const game = await open('brackwell_mania', { party: ['Ada', 'Ben'], saved: { _ftueCompleted: true }, state: 'Poster' });
  await game.run(1000);
  // The gallery opens at the first poster, so one step leads to posters[1], whose data is used
  // below.
  await game.tap('next-arrow');
  await game.run(1000);
  await game.tap('common.play');
  await game.find('DRAG THE MISSING ITEMS ONTO THE POSTER');
  await game.run(500);
  await playByHand(game, 1, async (hands) => {
    for (const { dragTag, pos } of posters[1].targetItems) {
      // Positions in the data are multiplied up to the poster's size: 0.5 and 0.25 become 540 and
      // 350.
      await hands.drag(dragTag, { x: pos.x * POSTER.width, y: pos.y * POSTER.height });
    }
  });
  await game.run(3000);
  for (const name of ['poster.completed', 'common.play', posters[1].completeTag]) await game.find(name);
  // An array in toMatchObject must match in length too, so exactly this one poster is complete.
  expect(await game.saved()).toMatchObject({ _completedPosterIds: [posters[1].id] });
  await game.tap('button-back');
  await game.reach('Hub');
});

/** From the gallery, through the question, to the camera. */
async function goToFinale(game: Play): Promise<void> {
  // The runs before the taps give the gallery, and then the question, time to settle.
  await game.run(1500);
  await game.tap('poster.finale');
  await game.run(3000);
  await game.tap('common.yes');
  await game.reach('PosterInstallation');
}

async function fire(game: Play): Promise<void> {
  await game.find('poster_inst.btn_fire');
  await game.run(500);
  await game.tap('poster_inst.btn_fire');
}

async function catchVillain(game: Play): Promise<void> {
  await game.find(/^YOU FOUND THE LOOT/);
  // The tap has no button to aim at, so nothing but this pause keeps it from coming too early.
  await game.run(2100);
  await game.tapAt(0.5, 0.6);
  await game.reach('Cutscene');
}

// A failed effect must not spoil the ending: both outcomes go through the very same steps.
for (const effect of ['success', 'failure'] as const) {
  test(`the villain is caught after the effect's ${effect}`, async ({ open }) => {
    const game = await open('brackwell_mania', { party: ['Ada', 'Ben'], saved: atLastPoster, state: 'Poster', effect });
    await goToFinale(game);
    await fire(game);
    await catchVillain(game);
  });
}

test('without a camera the party aims at a picture', async ({ open }) => {
  const game = await open('brackwell_mania', { party: ['Ada', 'Ben'], saved: atLastPoster, state: 'Poster', cameraPermission: 'refused' });
  await goToFinale(game);
  await game.find(/phone's settings/);
  await game.run(600);
  await game.tapAt(0.5, 0.5);
  // The picture takes the camera's place after the tap on the notice, and from here on firing
  // works as usual.
  await game.find('poster-bg');
  await fire(game);
  await catchVillain(game);
});

test('while others use the effect, the party goes back to the posters, and comes again', async ({ open }) => {
  const game = await open('brackwell_mania', { party: ['Ada', 'Ben'], saved: atLastPoster, state: 'Poster', effect: 'running' });
  await goToFinale(game);
  await fire(game);
  await game.find(/^Wait a moment/);
  await game.run(500);
  await game.tap('poster_inst.try_again');
  await game.reach('Poster');
  // The host is changed before the second attempt, so the same steps that ended in waiting now
  // lead to the catch.
  await game.page.evaluate(() => host.set({ effect: 'success' }));
  await goToFinale(game);
  await fire(game);
  await catchVillain(game);
});
