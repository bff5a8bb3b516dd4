/*
 * Plays one whole visit in a single journey: intro, training, a code, the end of the queue, a race
 * after the ride and the farewell. The page is reopened or closed at several points, so each stage
 * has to go on from what the one before has saved. The steps therefore depend on each other and
 * can't be reordered or run alone.
 */
import codes from '../../games/kovarra/assets/code-redeem/codes.json' with { type: 'json' };
import { playByHand } from '../hands';
import { expect, test, type Options, type Play } from '../play';
import { playRelay, press, REPAIRS, typeCode } from './visit';

const [CODE] = codes.codes;

/** The game's page goes with it. */
async function quit(game: Play): Promise<void> {
  await game.tap('buttons.quit');
  await expect.poll(() => game.reports('closeGame')).toHaveLength(1);
}

test('a family plays from the first launch to the end of the queue, rides, races and closes the game', async ({ open, page }) => {
  // Several times as long as any other journey.
  test.setTimeout(1_200_000);
  const visit: Options = { party: ['Ada', 'Ben'], resort: 'tollinWorld' };
  // Assigned again after the ride, because quitting ends this page and a second one goes on from
  // the same save.
  let game = await open('kovarra', visit);
  await game.reach('Intro');
  await press(game, 'buttons.play');
  await game.reopen();
  await game.reach('Intro');
  // The reopened game begins the intro anew, so play is pressed again. The second queue is chosen,
  // which is checked further down as _queueType 1.
  await press(game, 'buttons.play', 'intro.queue-2', 'intro.queue_yes', 'buttons.next', 'buttons.next', 'buttons.next', 'buttons.start');
  await game.reach('Hub');
  await game.reopen();
  await press(game, 'buttons.continue');
  await game.reach('Hub');
  // Four steps along the missions lead to the relay, the one that playRelay can play.
  await press(game, 'next-circle', 'next-circle', 'next-circle', 'next-circle', 'hub.play');

  await game.reach('NarrativeBriefing');
  await press(game, 'buttons.start');
  await game.reach('game_relay');
  await press(game, 'buttons.start');
  await game.reach(REPAIRS);
  await playByHand(game, 3, (hands) => playRelay(game, hands));
  await game.find(/You completed \d+\/\d+ repairs/);
  await press(game, 'relay.button_ok');
  await game.reach('NarrativeDebriefing');
  // Reopened before the debriefing is answered, so the reward for the relay has to survive the
  // relaunch.
  await game.reopen();
  await press(game, 'buttons.continue');
  await game.reach('Hub');
  // "Collect 2 ship upgrades" is done, and the party is reminded of the keycodes.
  await press(game, 'buttons.continue', 'buttons.home', 'hub.upgrade', 'buttons.ok', 'code-button');
  await game.find('code_redeem.title');
  await game.run(900);
  await typeCode(game, CODE);
  await press(game, 'buttons.next', 'buttons.home', 'hub.upgrade');
  await game.find('hub.play');
  // The 3 base parts come from the training and the bonus part from the code, all fitted by the
  // two upgrades.
  expect(await game.saved()).toMatchObject({ _queueType: 1, _numGamePlays: 1, _shipBaseParts: 3, _shipBonusParts: 1, _redeemedCodes: [CODE] });

  await page.evaluate(() => host.endQueue());
  await press(game, 'buttons.yes', 'buttons.yes');
  await game.reach('Outro');
  await press(game, 'buttons.next');
  // The outro now shows a countdown, just under five minutes, and the party quits while it runs.
  // This keeps the stored game, unlike quitting after the farewell.
  await game.find(/T-4:5\d$/);
  await quit(game);

  // The ride is over.
  game = await open('kovarra', visit);
  await press(game, 'buttons.continue');
  // Continuing leads straight to the race and not to the hub.
  await game.reach('PreRace');
  await press(game, 'buttons.continue');
  await game.comesBy('DeviceRace');
  await game.reach('PostRacePlacement', 120_000);
  await press(game, 'buttons.continue');
  await game.reach('PostRaceReview');
  // First place is expected although nobody steers during the race.
  await game.find('1st');
  await press(game, 'buttons.claim');
  await game.reach('Outro');
  await press(game, 'buttons.next', 'buttons.next', 'buttons.next');
  for (const name of ['Ada', 'Ben']) {
    await game.find(name);
    await press(game, 'buttons.next');
  }
  await game.find(/^FAREWELL/);
  await quit(game);
  // Quitting after the farewell resets the visit: even the race just flown is no longer counted.
  expect(await game.saved()).toMatchObject({ _ftueCompleted: false, _hasMerged: false, _numRaces: 0 });
});
