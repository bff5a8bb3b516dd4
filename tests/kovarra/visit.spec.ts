import codes from '../../games/kovarra/assets/code-redeem/codes.json' with { type: 'json' };
import { playByHand } from '../hands';
import { expect, test, type Options, type Play } from '../play';
import { playRelay, press, REPAIRS, typeCode } from './visit';

const [CODE] = codes.codes;

/** The game's page goes with it. */
async function quit(game: Play): Promise<void> {
  await game.tap('QUIT');
  await expect.poll(() => game.reports('closeGame')).toHaveLength(1);
}

test('a family plays from the first launch to the end of the queue, rides, races and closes the game', async ({ open, page }) => {
  // Several times as long as any other journey.
  test.setTimeout(1_200_000);
  const visit: Options = { party: ['Ada', 'Ben'], resort: 'tollinWorld' };
  let game = await open('kovarra', visit);
  await game.reach('Intro');
  await press(game, 'PLAY');
  await game.reopen();
  await game.reach('Intro');
  await press(game, 'PLAY', 'Quickmark+', 'YES', 'NEXT', 'NEXT', 'NEXT', 'START');
  await game.reach('Hub');
  await game.reopen();
  await press(game, 'CONTINUE');
  await game.reach('Hub');
  await press(game, 'next-circle', 'next-circle', 'next-circle', 'next-circle', 'PLAY');

  await game.reach('NarrativeBriefing');
  await press(game, 'START');
  await game.reach('game_relay');
  await press(game, 'START');
  await game.reach(REPAIRS);
  await playByHand(game, 3, (hands) => playRelay(game, hands));
  await game.find(/You completed \d+\/\d+ repairs/);
  await press(game, 'OK');
  await game.reach('NarrativeDebriefing');
  await game.reopen();
  await press(game, 'CONTINUE');
  await game.reach('Hub');
  // "Collect 2 ship upgrades" is done, and the party is reminded of the keycodes.
  await press(game, 'CONTINUE', 'HOME', 'UPGRADE', 'OK', 'code-button');
  await game.find('KEYCODE ENTRY');
  await game.run(900);
  await typeCode(game, CODE);
  await press(game, 'NEXT', 'HOME', 'UPGRADE');
  await game.find('PLAY');
  expect(await game.saved()).toMatchObject({ _queueType: 1, _numGamePlays: 1, _shipBaseParts: 3, _shipBonusParts: 1, _redeemedCodes: [CODE] });

  await page.evaluate(() => host.endQueue());
  await press(game, 'YES', 'YES');
  await game.reach('Outro');
  await press(game, 'NEXT');
  await game.find(/T-4:5\d$/);
  await quit(game);

  // The ride is over.
  game = await open('kovarra', visit);
  await press(game, 'CONTINUE');
  await game.reach('PreRace');
  await press(game, 'CONTINUE');
  await game.comesBy('DeviceRace');
  await game.reach('PostRacePlacement', 120_000);
  await press(game, 'CONTINUE');
  await game.reach('PostRaceReview');
  await game.find('1st');
  await press(game, 'CLAIM');
  await game.reach('Outro');
  await press(game, 'NEXT', 'NEXT', 'NEXT');
  for (const name of ['Ada', 'Ben']) {
    await game.find(name);
    await press(game, 'NEXT');
  }
  await game.find(/^FAREWELL/);
  await quit(game);
  expect(await game.saved()).toMatchObject({ _ftueCompleted: false, _hasMerged: false, _numRaces: 0 });
});
