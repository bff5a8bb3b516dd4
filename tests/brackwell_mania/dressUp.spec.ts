/*
 * Plays one round of the outfit game without a mistake. The test reads the wanted outfit from the
 * game's controller while it is shown, then taps each part's button until that option is on, and
 * expects the full score in the save.
 */
import { expect, test } from '../play';

/**
 * In the order of the outfit's numbers: `wanted[0]` belongs to the first button.
 */
const BUTTONS = ['button-arms', 'button-face', 'button-hat', 'button-body', 'button-waist', 'button-feet', 'button-prop'];

test('a group remembers Grumbo\'s outfit for the one who didn\'t look', async ({ open }) => {
  const game = await open('brackwell_mania', { party: ['Ada', 'Ben', 'Cleo'], state: 'Game-dress-up' });
  await game.find('common.ready');
  await game.run(500);
  await game.tap('common.ready');
  await game.find("SILENTLY REMEMBER GRUMBO'S OUTFIT!");
  await game.run(1500);
  const wanted = await game.frame.evaluate(() => (__GAME__.state.current as unknown as { controller: { currentTargetOutfit: number[] } }).controller.currentTargetOutfit);
  await game.find('ASK THEM WHAT GRUMBO NEEDS TO WEAR');
  await game.find('common.ready');
  await game.run(500);
  await game.tap('common.ready');
  await game.run(2200);
  for (const [part, key] of BUTTONS.entries()) {
    // One tap more than the option's number: option 0 takes one tap, option 2 takes three.
    for (let option = 0; option <= wanted[part]; option++) {
      await game.tap(key);
      await game.run(350);
    }
  }
  await game.tap('dress_up.finish');
  await game.find('prompt-arrow');
  await game.tapAt(0.5, 0.9);
  await game.find('button-reveal');
  await game.run(300);
  await game.tap('dress_up.finish');
  await game.reach('Game-results');
  const saved = await game.saved<{ _minigameSaveData: { gameName: string; highscore: number }[] }>();
  // One point for each of the seven parts.
  expect(saved._minigameSaveData).toContainEqual(expect.objectContaining({ gameName: 'Game-dress-up', highscore: 7 }));
});
