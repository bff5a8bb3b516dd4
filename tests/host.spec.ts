/*
 * Tests the host and its bridge from both sides: the game's frame calls OrblyAPI, while the outer
 * page works the host's panel and dialogs or sets its mood. What the frame hears is noted in a
 * list there by listen, and taken out by heard. Calls that wait for a person are started without
 * await, then answered in the outer page, and only then awaited. The last tests look at the built
 * files and at the server itself.
 */
import type { Page } from '@playwright/test';
import { expect, test, type Play } from './play';

/** The host and its bridge, as a game's page finds them. */
const GAME = 'trivia_game';

const unfold = (page: Page, settings: string) => page.locator('summary', { hasText: settings }).click();

/** Notes what the game's page hears, to be read with `heard`. */
const listen = (game: Play, ...events: ('GAME_EJECT' | 'SHOW_CONTROL_EFFECT_IN_RANGE' | 'SHOW_CONTROL_EFFECT_TRIGGER_SUCCESS')[]) =>
  game.frame.evaluate(async (names) => {
    // The two groups of events are merged, so that a test can name an event without knowing which
    // group it is in.
    const table: Record<string, string> = { ...OrblyAPI.gameEvents, ...OrblyAPI.KBeacon.events };
    const heard: string[] = [];
    // The list goes on the global object because heard runs in a later evaluation, which shares
    // nothing else with this one. Each call of listen puts a new list there.
    Object.assign(globalThis, { heard });
    for (const type of ['blur', 'focus']) addEventListener(type, () => heard.push(type));
    // Waiting for each subscription means that an event set off right after listen can't be
    // missed.
    for (const name of names) await OrblyAPI.subscribeToEvent(table[name], () => heard.push(name));
  }, events);

/**
 * splice(0) empties the list in place and returns what was in it, so each reading starts afresh
 * while the handlers go on filling the same array.
 */
const heard = (game: Play) => game.frame.evaluate(() => (globalThis as unknown as { heard: string[] }).heard.splice(0));

test('a game closes itself and goes on later from its last save, as it was at the call', async ({ open, page }) => {
  const game = await open(GAME, { mood: 'slow' });
  await game.frame.evaluate(() => {
    const state = { _score: 1 };
    // The save isn't awaited and the state changes right after it, while the host is slow. A
    // bridge that read the object later would store 2.
    void OrblyAPI.gameStateSave(GameStatus.GAME_STATUS_IN_PROGRESS, state);
    state._score = 2;
    void OrblyAPI.closeGame();
  });
  await page.getByRole('button', { name: 'Trivia' }).click();
  await game.started();
  // The slowness was only needed for the save and the closing; the reading below needn't wait for
  // it.
  await page.evaluate(() => host.set({ mood: 'normal' }));
  expect(await game.frame.evaluate(async () => (await OrblyAPI.gameInit()).gameStateRead?.state)).toEqual({ _score: 1 });
});

test('a game hears the events that it asked for, until it no longer wants them', async ({ open, page }) => {
  const game = await open(GAME);
  await page.evaluate(() => host.endQueue());
  await listen(game, 'GAME_EJECT');
  await page.getByRole('button', { name: 'end of the queue' }).click();
  // The button has sent the event once; this sends it again by hand, as a plain event on the
  // document. The handler must hear both, hence two entries.
  await game.frame.evaluate(() => document.dispatchEvent(new CustomEvent(OrblyAPI.gameEvents.GAME_EJECT)));
  expect(await heard(game)).toEqual(['GAME_EJECT', 'GAME_EJECT']);
  const motion = await game.frame.evaluate(async () => {
    host().set({ motion: 'sliders' });
    const event = OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED;
    let count = 0;
    const first = await new Promise<object>((resolve) => {
      const handler = (reading: object) => {
        count += 1;
        // Unsubscribing takes the same function that was subscribed, from within its own first
        // call.
        void OrblyAPI.unsubscribeToEvent(event, handler);
        resolve(reading);
      };
      void OrblyAPI.subscribeToEvent(event, handler);
    });
    // Time for further readings to arrive. If the handler were still subscribed, the count would
    // go past 1.
    await new Promise((resolve) => setTimeout(resolve, 100));
    return { first, count };
    // The function is declared inside because the evaluated code can't see the test's scope, and
    // it is hoisted, so the call above works.
    function host() {
      return (window.parent as typeof globalThis & Window).host;
    }
  });
  expect(motion.count).toBe(1);
  // No value in the reading may be exactly 0. The pattern wants a comma or a brace after the 0, so
  // 0.5 passes.
  expect(JSON.stringify(motion.first)).not.toMatch(/:0[,}]/);
});

test('the panel leaves the keyboard to the game; the party screen borrows it and gives it back', async ({ open, page }) => {
  const game = await open(GAME, { asksForParty: true, party: ['Ada'] });
  // Without names it notes just focus and blur.
  await listen(game);
  await unfold(page, 'Host app');
  await page.getByRole('radio', { name: 'Slow' }).click();
  await page.getByRole('radio', { name: 'Normal' }).click();
  await page.getByLabel('Player 1').fill('Grace');
  // Even typing into the panel must not have taken the focus from the game's page.
  expect(await heard(game)).toEqual([]);

  // Not awaited here: the call is answered only when the screen is closed, and waiting now would
  // block the clicks that close it.
  const party = game.frame.evaluate(async () => (await OrblyAPI.openPlayerManagement()).players.map(({ name }) => name));
  const screen = page.getByRole('dialog', { name: 'Party' });
  await screen.getByRole('button', { name: 'Add a player' }).click();
  await screen.getByRole('button', { name: 'Let’s go' }).click();
  // The name typed into the panel comes first, and the player added on the screen second.
  expect(await party).toEqual(['Grace', 'Ada']);
  // The focus may come back a little after the answer, so it is asked for repeatedly.
  await expect.poll(() => game.frame.evaluate(() => document.hasFocus())).toBe(true);
});

test('an effect succeeds only for a game that listens for effects in range', async ({ open }) => {
  const game = await open(GAME, { effect: 'success' });
  const trigger = () => game.frame.evaluate(async () => {
    await OrblyAPI.KBeacon.triggerEffect('emx-ez-lantern', {}, 5);
    // Gives the outcome time to arrive, so that an empty list means that nothing came and not that
    // it was read too soon.
    await new Promise((resolve) => setTimeout(resolve, 1200));
  });
  await listen(game, 'SHOW_CONTROL_EFFECT_TRIGGER_SUCCESS');
  await trigger();
  // Listening for success alone isn't enough: the effect was triggered, but nothing was heard.
  expect(await heard(game)).toEqual([]);
  await listen(game, 'SHOW_CONTROL_EFFECT_IN_RANGE');
  // The success has to be subscribed again, because each listen starts a new list. The first
  // handler still writes to the old one, which heard no longer reads, so the outcome is counted
  // once.
  await listen(game, 'SHOW_CONTROL_EFFECT_TRIGGER_SUCCESS');
  await trigger();
  expect(await heard(game)).toEqual(['SHOW_CONTROL_EFFECT_TRIGGER_SUCCESS']);
});

test('the camera shows behind the page once allowed, and its photo comes turned by a quarter', async ({ open, page }) => {
  const game = await open(GAME, { cameraPermission: 'asks' });
  // A refusal becomes a plain string instead of an error, so both outcomes can be compared in the
  // same way.
  const start = () => game.frame.evaluate(() => OrblyAPI.startCamera(CameraType.BACK_CAMERA).then(() => 'on', (error: Error) => error.message));
  const question = page.getByRole('dialog', { name: 'Camera' });
  // The relaunch below cuts this evaluation off; without the catch, its rejection would go
  // unhandled and fail the test.
  void start().catch(() => {});
  await question.waitFor();
  await game.reopen();
  await expect(question).toBeHidden();
  await unfold(page, 'Camera');
  // A question that was never answered leaves the permission as it was.
  await expect(page.getByRole('radio', { name: 'Asks first' })).toBeChecked();

  // The promise is kept while the button is clicked, and read afterwards.
  const refused = start();
  await page.getByRole('button', { name: 'Don’t allow' }).click();
  expect(await refused).toBe('The camera was refused');
  await page.getByRole('radio', { name: 'Allowed' }).click();
  expect(await start()).toBe('on');
  const photo = await game.frame.evaluate(async () => {
    const image = new Image();
    image.src = (await OrblyAPI.captureImage())?.imageData ?? '';
    // The size is known only once the image is decoded; before that, width and height could be 0.
    await image.decode();
    return { width: image.width, height: image.height };
  });
  expect(photo.width).toBeGreaterThan(photo.height);
});

test('a host in a bad mood refuses or keeps silent', async ({ open, page }) => {
  const game = await open(GAME);
  // The race tells silence from an answer: if nothing comes within 300 ms, the timer resolves with
  // its third argument, 'silence'.
  const askWait = () => game.frame.evaluate(() => Promise.race([
    OrblyAPI.locationRead().then(() => 'answer', (error: Error) => error.message),
    new Promise<string>((resolve) => setTimeout(resolve, 300, 'silence')),
  ]));
  expect(await askWait()).toBe('answer');
  await page.evaluate(() => host.set({ mood: 'failing' }));
  // The mood takes effect on the open game at once, without a relaunch.
  expect(await askWait()).toBe('The host failed');
  await page.evaluate(() => host.set({ mood: 'silent' }));
  expect(await askWait()).toBe('silence');
});

test('a game is built for use: nothing in it tells where its sources lay', async ({ open }) => {
  const game = await open(GAME);
  const code = await game.frame.evaluate(async () => {
    const script = document.querySelector<HTMLScriptElement>('script[type=module]');
    return (await fetch(script?.src ?? '')).text();
  });
  // The length shows that real code was fetched. An empty text or a short error page would pass
  // the next check without proving anything.
  expect(code.length).toBeGreaterThan(10_000);
  expect(code).not.toContain(`games/${GAME}/`);
});

test('the space game finds its keycodes in the queue, drawn with its own symbols', async ({ open, page }) => {
  await open('kovarra');
  const codes = page.getByRole('img', { name: /^Symbols / });
  const file = await page.request.get('/games/kovarra/assets/code-redeem/codes.json');
  // The expected codes come from the same file that the game is served with, so the test holds
  // when they change.
  const { codes: hanging } = await file.json() as { codes: number[][] };
  await expect(codes).toHaveCount(hanging.length);
  // Takes the sheet's path out of the inline style, from /games up to the closing quote or
  // bracket. With no match, sheet is undefined and the check below fails.
  const [sheet] = /\/games[^")]+/.exec(await codes.first().locator('i').first().getAttribute('style') ?? '') ?? [];
  // The stored numbers count from 0 and the spoken ones from 1: a code that starts with 4 is read
  // as "Symbols 5, ".
  await expect(codes.first()).toHaveAccessibleName(new RegExp(`^Symbols ${hanging[0][0] + 1}, `));
  expect((await page.request.get(sheet ?? '')).ok()).toBe(true);
});

test('an address that can\'t be read is refused, and the server goes on', async ({ page }) => {
  // A lone percent sign is not a valid escape, so the first address can't be decoded. The order
  // matters: the second request shows that the server still answers after it.
  for (const [address, status] of [['/%', 400], ['/playable.json', 200]] as const) expect((await page.request.get(address)).status()).toBe(status);
});
