import codes from '../../games/kovarra/assets/code-redeem/codes.json' with { type: 'json' };
import { expect, test, type Play } from '../play';

const [NEW, OTHER] = codes.codes;
const saved = { _ftueCompleted: true, _ftueCodeTutorial: true };

/** Types a code as it hangs in the queue. */
async function type(game: Play, code: readonly number[]): Promise<void> {
  const { width, height } = await game.frame.evaluate(() => ({ width: __GAME__.width, height: __GAME__.height }));
  for (const symbol of code) {
    await game.tapAt(0.23 + 0.18 * (symbol % 4), 0.64 + (Math.floor(symbol / 4) - 1) * 0.18 * (width / height));
  }
}

test('a code found in the queue makes the rocket faster, but only once', async ({ open }) => {
  const game = await open('kovarra', { party: ['Ada', 'Ben'], saved, state: 'Hub' });
  await game.find('PLAY');
  await game.tap('code-button');
  await game.find('KEYCODE ENTRY');
  await game.run(900);
  await type(game, [...NEW].reverse());
  await game.run(700);
  await type(game, NEW);
  await game.find('1 / 20');
  await game.run(1200);
  await game.tap('NEXT');
  await game.find('HOME');
  await game.run(1500);
  await game.tap('HOME');
  await game.tap('UPGRADE');
  await game.find('PLAY');
  expect(await game.saved()).toMatchObject({ _redeemedCodes: [NEW], _shipBonusParts: 1, _shipPendingBonusParts: 0 });

  await game.tap('code-button');
  await game.find('KEYCODE ENTRY');
  await game.run(900);
  await type(game, NEW);
  await game.run(400);
  await game.tap('ALREADY REDEEMED');
  await game.run(1000);
  await type(game, OTHER);
  await game.run(1200);
  await game.tap('NEXT');
  await game.reach('Hub');
  expect(await game.saved()).toMatchObject({ _redeemedCodes: [NEW, OTHER], _shipBonusParts: 1, _shipPendingBonusParts: 1 });
});

test('a code can be entered over a minigame, which then goes on', async ({ open }) => {
  const played = { _minigamePlays: { game_pipes: 1 }, _minigameScores: [{ gameName: 'game_pipes', highScore: 50, currentScore: 50 }] };
  const game = await open('kovarra', { party: ['Ada', 'Ben'], saved: { ...saved, ...played }, state: 'game_pipes' });
  await game.find('Code');
  await game.run(1000);
  await game.tap('Code');
  await game.run(700);
  await type(game, NEW);
  await game.run(1300);
  await game.tap('NEXT');
  await game.run(600);
  await game.tap('Code');
  await game.find('1 / 20');
  await game.run(700);
  await game.tap('BACK');
  for (let player = 0; player < 2; player++) {
    await game.run(700);
    await game.tap('READY');
  }
  await game.run(1500);
  expect(await game.inSight()).not.toContain('Code');
});
