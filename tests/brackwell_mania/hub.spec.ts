/*
 * Walks parties through the 'Hub' state: the first boxes, the poster question, and the ways in
 * which a visit can end. Each test opens the state directly, mostly with the save in SEEN, and
 * meets the first speaker before it touches anything else. Taps go through press, which finds a
 * name, lets the game run on and then taps. Besides the next screen, several tests check the saved
 * progress.
 */
import { expect, test, type Play } from '../play';

const LASSO = 'Game-corlin-lasso';
/** The party has opened its first box. */
const SEEN = {
  _ftueCompleted: true, _forcedProgressionStep: 1, _minigameSaveData: [{ gameName: LASSO, level: 1, visualLevel: 1, numPlays: 1 }],
};

/** What comes rests for a moment where the last tap was. */
async function press(game: Play, name: string | RegExp, thenMs = 0): Promise<void> {
  // Finding comes before running, so the two seconds count from the moment the name is there. A
  // tap straight after the previous one would meet the resting time.
  await game.find(name);
  await game.run(2000);
  await game.tap(name);
  await game.run(thenMs);
}

/** Past the stage's banner, until somebody has spoken. */
async function meet(game: Play, name: string): Promise<void> {
  // The banner has to go first. Waiting for the arrow as well means that callers can press it at
  // once.
  await press(game, 'common.ok');
  await game.find(name);
  await game.find('prompt-arrow');
}

test('a new party opens its first two boxes, and finds them open after a relaunch', async ({ open }) => {
  const game = await open('brackwell_mania', { state: 'Hub' });
  await meet(game, 'Corlin');
  await press(game, 'prompt-arrow');
  await game.reach('MinigameTitle');
  expect(await game.saved()).toMatchObject({
    _forcedProgressionStep: 1,
    _minigameSaveData: expect.arrayContaining([expect.objectContaining({ gameName: LASSO, level: 1, visualLevel: 1 })]) as unknown,
  });

  // The games have their own journeys.
  await game.frame.evaluate(() => __GAME__.state.start('Hub'));
  // After this restart the first box is already behind the party, so the next speaker is Porcell
  // and no banner is confirmed, unlike in meet.
  await game.reach('Hub');
  await game.find('Porcell');
  await game.find('prompt-arrow');
  // This goes on by a tap at a bare place on the screen, given in fractions of it, where the first
  // box used the arrow.
  await game.tapAt(0.7, 0.6);
  await game.reach('MinigameTitle');

  // The loading screen's question has a journey of its own.
  const saved = { ...await game.saved<object>(), _sessionStarted: false };
  // The relaunch gets the first run's own save. The false stands after the spread, so it wins over
  // the stored value and the rest stays as the game wrote it.
  const again = await open('brackwell_mania', { state: 'Hub', saved });
  await meet(again, 'Tavvi');
  expect(await again.inSight()).toEqual(expect.arrayContaining(['node-corlin', 'node-porcell']));
  // arrayContaining above ignores repeats, so the boxes of the same name are filtered out and
  // counted here.
  expect((await again.inSight()).filter((name) => name === 'node-box')).toHaveLength(5);
});

test('a party thinks better of leaving, looks for the posters too early, and then finds them', async ({ open }) => {
  const game = await open('brackwell_mania', { state: 'Hub', saved: SEEN });
  await meet(game, 'Porcell');
  await press(game, 'close-game-btn');
  await press(game, 'confirm_dialog.cancel', 1000);
  await press(game, 'poster-icon');
  await press(game, 'common.no');
  await press(game, 'poster_reminder.btn_continue', 1000);
  // Answering no must leave no trace: the room counts as not entered, and the step is still the 1
  // from SEEN.
  expect(await game.saved()).toMatchObject({ _hasEnteredPosterRoom: false, _forcedProgressionStep: 1 });
  await press(game, 'poster-icon');
  await press(game, 'common.yes');
  await game.reach('Cutscene');
  // Entering the posters sets the flag but doesn't move the step on.
  expect(await game.saved()).toMatchObject({ _hasEnteredPosterRoom: true, _forcedProgressionStep: 1 });
});

/**
 * The common ending of two tests, starting from the hub with the farewell about to be spoken. It
 * ends in a cutscene, by which time the save must already be reset.
 */
async function sayGoodbye(game: Play): Promise<void> {
  await game.find(/^Thanks for helping/);
  await press(game, 'prompt-arrow');
  await game.find(/^The playset looks great/);
  // The boxes must be gone by the second sentence, which is why this stands between the two arrow
  // taps.
  expect(await game.see('node-box')).toBeNull();
  await press(game, 'prompt-arrow');
  await game.reach('Cutscene');
  // The next party begins anew.
  expect(await game.saved()).toMatchObject({ _forcedProgressionStep: 0, _exitTriggered: false });
}

test('a party that has caught the villain sees its whole playset, and says goodbye', async ({ open }) => {
  // The flag is added to SEEN in the save, so the farewell comes at once, without a banner or a
  // speaker to meet.
  const game = await open('brackwell_mania', { state: 'Hub', saved: { ...SEEN, _exitTriggered: true } });
  await sayGoodbye(game);
});

test('at the second resort the end of the queue is announced, and confirmed twice', async ({ open, page }) => {
  const game = await open('brackwell_mania', { state: 'Hub', saved: SEEN, resort: 'tollinWorld', config: { useTVQExitBeacon: true } });
  await meet(game, 'Porcell');
  // The host lives in the outer page, not in the game's frame, hence page and not game.frame.
  await page.evaluate(() => host.endQueue());
  // The extra second lets the first dialog make way for the second, which has its own yes.
  await press(game, 'outro_confirm_dialog.yes', 1000);
  await press(game, 'installation_confirm_dialog.yes');
  await sayGoodbye(game);
});

test('at the second resort the jail ends the game', async ({ open }) => {
  const game = await open('brackwell_mania', { state: 'Hub', saved: SEEN, resort: 'tollinWorld', config: { useTVQInstallation: true } });
  await meet(game, 'Porcell');
  await press(game, 'jail-icon');
  await press(game, 'common.yes', 1000);
  // The jail's own question is followed by the same second confirmation as the end of the queue,
  // but this way leads straight to the cutscene, without the farewell.
  await press(game, 'installation_confirm_dialog.yes');
  await game.reach('Cutscene');
});
