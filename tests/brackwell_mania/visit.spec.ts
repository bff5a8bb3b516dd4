/*
 * Plays one whole visit in a single run, from the story to the closed game, with a relaunch in the
 * middle. The save at the start has two boxes open, so the volcano's game comes next; after it
 * come the villain's share, the posters, the finale and the farewell. Each stage begins where the
 * last one ended, so the order can't be changed. The save is checked before the relaunch and once
 * the game is closed.
 */
import posters from 'games/brackwell_mania/assets/json/poster.json' with { type: 'json' };
import { expect, test } from '../play';
import { feedVolcano, press, readTo } from './visit';

/** The volcano's box is the next to open. Nothing else has happened yet, not even the story. */
const TWO_BOXES_OPEN = {
  _forcedProgressionStep: 2,
  _minigameSaveData: ['Game-corlin-lasso', 'Game-porcell'].map((gameName) => ({ gameName, level: 2, visualLevel: 2, numPlays: 1 })),
};

test('a family hears the story, feeds the volcano, catches the villain and closes the game', async ({ open, page }) => {
  // Several times as long as any other journey.
  test.setTimeout(1_200_000);
  // No state is given, so the app begins at its real start, with the story.
  const game = await open('brackwell_mania', { party: ['Ada', 'Ben'], saved: TWO_BOXES_OPEN });
  await game.reach('Cutscene');
  await readTo(game, 'Intro');
  await readTo(game, 'Hub');
  // The banner goes first, and then what is said about the box. Both taps are needed before the
  // title screen comes.
  await press(game, 'common.ok', 'prompt-arrow');
  await game.reach('MinigameTitle');
  await press(game, 'common.play');
  await game.reach('Cutscene');
  await readTo(game, 'Game-tavvi');
  await feedVolcano(game);
  await game.reach('Game-results');
  await press(game, 'common.home');
  // The villain takes his share.
  await game.reach('Cutscene');
  // The story leads back to the same results, so home has to be pressed a second time.
  await readTo(game, 'Game-results');
  await press(game, 'common.home');
  await game.reach('Hub');
  // The volcano's playset grows, and the next box opens.
  await press(game, 'prompt-arrow');
  await game.find('Zorbo');
  await press(game, 'prompt-arrow');
  await game.reach('MinigameTitle');
  // The step has gone from 2 to 4: the volcano's box is done and the next one has been opened.
  expect(await game.saved()).toMatchObject({ _ftueCompleted: true, _forcedProgressionStep: 4 });

  await game.reopen();
  // The relaunch finds a game under way and asks about it, even though the party is the same.
  await press(game, 'resume.yes');
  await game.reach('Intro');
  await readTo(game, 'Hub');
  await press(game, 'common.ok', 'poster-icon', 'common.yes');
  await game.reach('Cutscene');
  await readTo(game, 'Poster');
  // Counting from 1 gives one step fewer than there are posters, which ends on the last one, where
  // the finale is.
  for (let poster = 1; poster < posters.length; poster++) await press(game, 'next-arrow');
  await press(game, 'poster.finale', 'common.yes');
  await game.reach('PosterInstallation');
  await press(game, 'poster_inst.btn_fire');
  await game.find(/^YOU FOUND THE LOOT/);
  // The tap below goes to a place, not to a name, so the time has to be waited out here.
  await game.run(2100);
  await game.tapAt(0.5, 0.6);
  await game.reach('Cutscene');
  await readTo(game, 'Hub');

  await game.find(/^Thanks for helping/);
  await press(game, 'prompt-arrow');
  await game.find(/^The playset looks great/);
  await press(game, 'prompt-arrow');
  await game.reach('Cutscene');
  await readTo(game, 'Outro');
  await game.find('close-game-btn');
  await game.run(1200);
  await game.tap('close-game-btn');
  await expect(page.locator('iframe[title="Game"]')).toHaveCount(0);
  // The save can still be read with the frame gone, and it is ready for the next party: no
  // tutorial done, no step, no exit.
  expect(await game.saved()).toMatchObject({ _ftueCompleted: false, _forcedProgressionStep: 0, _exitTriggered: false });
});
