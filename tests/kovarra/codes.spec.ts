/*
 * Redeems codes from the hub and over a running minigame, and checks what is stored for them. The
 * codes come from the game's own list, so the expected counter follows the length of that list.
 * The pauses between the steps give dialogs time to come and go before the next code is typed.
 */
import codes from '../../games/kovarra/assets/code-redeem/codes.json' with { type: 'json' };
import { expect, test } from '../play';
import { typeCode } from './visit';

/**
 * The list needs at least two codes, and the first one read backwards must not be a code itself,
 * because it is typed as a wrong one.
 */
const [NEW, OTHER] = codes.codes;
const saved = { _ftueCompleted: true, _ftueCodeTutorial: true };

test('a code found in the queue makes the rocket faster, but only once', async ({ open }) => {
  const game = await open('kovarra', { party: ['Ada', 'Ben'], saved, state: 'Hub' });
  await game.find('hub.play');
  await game.tap('code-button');
  await game.find('code_redeem.title');
  await game.run(900);
  await typeCode(game, [...NEW].reverse());
  await game.run(700);
  await typeCode(game, NEW);
  await game.find(`1 / ${codes.codes.length}`);
  await game.run(1200);
  await game.tap('buttons.next');
  await game.find('buttons.home');
  await game.run(1500);
  await game.tap('buttons.home');
  await game.tap('hub.upgrade');
  await game.find('hub.play');
  // The upgrade in the hub has fitted the bonus part, so it has moved from pending to fitted.
  expect(await game.saved()).toMatchObject({ _redeemedCodes: [NEW], _shipBonusParts: 1, _shipPendingBonusParts: 0 });

  await game.tap('code-button');
  await game.find('code_redeem.title');
  await game.run(900);
  await typeCode(game, NEW);
  await game.run(400);
  await game.tap('code_redeem.already_redeemed');
  await game.run(1000);
  await typeCode(game, OTHER);
  await game.run(1200);
  await game.tap('buttons.next');
  await game.reach('Hub');
  // The list must match exactly, so neither the reversed code nor the repeated one left an entry.
  // The second part is still pending because no upgrade was pressed after it.
  expect(await game.saved()).toMatchObject({ _redeemedCodes: [NEW, OTHER], _shipBonusParts: 1, _shipPendingBonusParts: 1 });
});

test('a code can be entered over a minigame, which then goes on', async ({ open }) => {
  const played = { _minigamePlays: { game_pipes: 1 }, _minigameScores: [{ gameName: 'game_pipes', highScore: 50, currentScore: 50 }] };
  const game = await open('kovarra', { party: ['Ada', 'Ben'], saved: { ...saved, ...played }, state: 'game_pipes' });
  await game.find('Code');
  await game.run(1000);
  await game.tap('Code');
  await game.run(700);
  await typeCode(game, NEW);
  await game.run(1300);
  await game.tap('buttons.next');
  await game.run(600);
  await game.tap('Code');
  // Opening the dialog again shows that the code entered a moment ago was counted.
  await game.find(`1 / ${codes.codes.length}`);
  await game.run(700);
  await game.tap('code_redeem.back');
  // Both players have to confirm again before the minigame goes on, and only then is the Code
  // button gone.
  for (let player = 0; player < 2; player++) {
    await game.run(700);
    await game.tap('READY');
  }
  await game.run(1500);
  expect(await game.inSight()).not.toContain('Code');
});
