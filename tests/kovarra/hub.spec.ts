/*
 * Follows a party through the hub: fitting parts, training, collecting rewards, reaching the end
 * of the queue and coming back after a relaunch. Each journey starts from a prepared save and
 * moves by pressing buttons once they have settled. What matters is the order in which the hub
 * offers its dialogs, because every press waits for the next expected name and would otherwise
 * find nothing.
 */
import { expect, test, type Play } from '../play';

const SEEN = { _ftueCompleted: true, _ftueCodeTutorial: true };

/** Buttons and dialogs hear nothing on their way in. */
async function press(game: Play, name: string | RegExp): Promise<void> {
  await game.find(name);
  await game.run(600);
  await game.tap(name);
}

/** The minigames have their own journeys. */
const endMinigame = (game: Play): Promise<void> => game.frame.evaluate(() => {
  // The fade is started but not awaited here. The caller waits for the debriefing with reach, so
  // endGame has to come first and the screen change can then run on.
  const screen = __GAME__.state.current as unknown as { endGame(): void; fadeToState(key: string): Promise<void> };
  screen.endGame();
  void screen.fadeToState('NarrativeDebriefing');
});

test('a party fits its first parts, trains, and finds the reward and its missions in the hub', async ({ open }) => {
  // A fixed order makes the missions predictable: pipes is played first, and docking has to be the
  // one offered next.
  const order = ['game_pipes', 'game_docking', 'game_relay', 'game_asteroids', 'game_energy_balls', 'game_memory'];
  const game = await open('kovarra', { saved: { ...SEEN, _shipPendingBaseParts: 2, _gameOrder: order } });
  await game.reach('Hub');
  await press(game, 'hub.upgrade');
  await press(game, 'hub.play');
  await press(game, 'buttons.start');
  await game.reach('game_pipes');
  await endMinigame(game);
  await game.reach('NarrativeDebriefing');
  await press(game, 'buttons.continue');
  await game.reach('Hub');
  // "Collect 2 ship upgrades" is done.
  await press(game, 'buttons.continue');
  await press(game, 'buttons.home');
  await press(game, 'hub.upgrade');
  // The reminder of the keycodes.
  await press(game, /^(OK|CONTINUE)$/);
  await press(game, 'game_names.game_docking');
  await game.reach('NarrativeBriefing');
  // The first upgrade fits the 2 stored parts and the second the 3 earned in between, which makes
  // 5 with none left pending.
  expect(await game.saved()).toMatchObject({ _shipBaseParts: 5, _shipPendingBaseParts: 0, _numGamePlays: 1, _progressThroughGameOrder: 1 });
});

test('whoever has reached the end of the queue says so twice', async ({ open, page }) => {
  const game = await open('kovarra', { saved: { ...SEEN, _queueType: 1 }, resort: 'tollinWorld' });
  await game.reach('Hub');
  await game.find('hub.play');
  await page.evaluate(() => host.endQueue());
  for (const answer of ['buttons.yes', 'buttons.yes']) {
    await press(game, answer);
    // Both questions are answered by a button of the same name. Without this pause the second
    // press could find the button of the first dialog while it is still leaving.
    await game.run(600);
  }
  await game.reach('Outro');
});

test('a relaunch finds the rocket as it was, with the parts that still wait', async ({ open }) => {
  const game = await open('kovarra', { saved: { ...SEEN, _sessionStarted: true, _shipPendingBaseParts: 1 } });
  await press(game, 'buttons.continue');
  await game.reach('Hub');
  await press(game, 'hub.upgrade');
  await game.find('hub.race_title');
  // Reopened with the race title still unanswered, so the relaunch has to find its own way back to
  // the hub.
  await game.reopen();
  await press(game, 'buttons.continue');
  await game.reach('Hub');
  await game.find('hub.play');
  expect(await game.see('2')).not.toBeNull();
});
