/*
 * Drives the hub by simulated taps and game time, and checks what is on screen, what the
 * controller holds and what the host was told. Several tests enter through open, which takes a
 * save with one opened box past the banner to the point where a character waits for a tap; the
 * others launch a save of their own. From there a tap on the floor leads on to the next game,
 * while taps on icons and buttons bring up the questions that may hold that lead up.
 */
import { expect, it, vi } from 'vitest';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { tap } from 'engine/testingInput';
import type { Sprite } from 'engine/display/Sprite';
import { Sound } from 'engine/Sound';
import config from 'games/brackwell_mania/assets/json/config.json' with { type: 'json' };
import info from 'games/brackwell_mania/assets/json/game-info.json' with { type: 'json' };
import type { Game } from 'games/brackwell_mania/Game';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import type { HubState } from 'games/brackwell_mania/state/HubState';
import { launchToys, onScreen, reach, reportsOf, tapOn, type Launch } from 'games/brackwell_mania/testing';

/**
 * Level and shown level agree, so no upgrade is due and the hub goes straight on to the next
 * closed box.
 */
const ONE_BOX_OPEN = { _forcedProgressionStep: 1, _minigameSaveData: [{ gameName: 'Game-corlin-lasso', level: 1, visualLevel: 1, numPlays: 1 }] };

/** What the host was told since the hub opened, in short. */
function reports(launched: Launch): string[] {
  const names = reportsOf(launched).map(({ name }) => name);
  // Cuts off what was sent while loading. Without a 'hub' entry indexOf gives -1, and just the
  // last name would be left.
  return names.slice(names.indexOf('hub'));
}

/** Until whoever speaks waits for a tap. */
async function hearOut(game: Game): Promise<void> {
  // The loop has no limit of its own: if the arrow doesn't come, it is the test's timeout that
  // fails.
  while (!onScreen(game, 'prompt-arrow')) {
    await PromiseUtil.realTime(10);
    await game.run(100);
  }
}

/** Past the stage's banner, up to the next toy's line. */
async function open(resort: string, settings: object = {}): Promise<Launch & { hub: HubState }> {
  const launched = launchToys({
    state: 'Hub', pictures: true, saved: ONE_BOX_OPEN, resort, files: { 'config.json': JSON.stringify({ ...config, ...settings }) },
  });
  const { game } = launched;
  const hub = await reach<HubState>(game, 'Hub');
  await game.run(4000);
  tap(game, { x: 540, y: 900 });
  await hearOut(game);
  // The footer has rested.
  await game.run(1500);
  return { ...launched, hub };
}

it('leads a party whose boxes are all open from one game to the next', async () => {
  const opened = GameController.CORE_GAMES.map((gameName) => ({ gameName, level: 1, visualLevel: 1, numPlays: 1 }));
  // With seven games, step 7 is the first game of the second round (1 × 7 + 0). Rounds count from
  // 0, so round 1 is announced as stage 2.
  const { game } = launchToys({ state: 'Hub', pictures: true, saved: { _forcedProgressionStep: 7, _forcedProgressionRound: 1, _hasEnteredPosterRoom: true, _minigameSaveData: opened } });
  await reach(game, 'Hub');
  await game.run(4000);
  expect(onScreen(game, 'STAGE 2 AWAITS...')).toBeDefined();
  await tapOn(game, 'common.ok', 2000);
  for (const next of ['Game-corlin-lasso', 'Game-porcell']) {
    expect(onScreen(game, 'Assemble the playsets')).toBeDefined();
    tap(game, { x: 540, y: 900 });
    await reach(game, 'MinigameTitle');
    // The hub counts the step up before it starts a game. That is why the second visit leads to
    // the next game in the order, although nothing was played in between.
    expect(GameController.Instance.currentGameState).toBe(next);
    game.state.start('Hub');
    await reach(game, 'Hub');
    // Somebody still taps where the results had their button, and the footer comes.
    for (let taps = 0; taps < 10; taps++) {
      tap(game, { x: 540, y: 1780 });
      await game.run(200);
    }
  }
});

it('who asks to leave while the reminder comes finds both buttons above the footer', async () => {
  const launched = await open('elmscarpResort');
  const { game, hub } = launched;
  await tapOn(game, 'poster-icon', 900);
  await tapOn(game, 'common.no', 900);
  await tapOn(game, 'close-game-btn', 1500);
  const { children } = hub.gameGroup!;
  // The question was raised to the top when it opened, and the reminder came after that. A higher
  // index lies further in front, so the footer must not have overtaken it.
  expect(children.indexOf(hub.quitDialog)).toBeGreaterThan(children.indexOf(hub.footer!));
  await tapOn(game, 'confirm_dialog.cancel', 1500);
  await tapOn(game, 'poster_reminder.btn_continue', 1500);
  // An exit waits as long as canClickInstallationButton is false, so the flag has to be back once
  // both dialogs are gone.
  expect([hub.quitDialog.visible, hub.posterReminderDialog.visible, hub.canClickInstallationButton]).toEqual([false, false, true]);
  expect(reports(launched)).toEqual(['hub', 'declare', 'Declare_No']);
});

it('developers choose the stage and the game', async () => {
  const { game } = await open('elmscarpResort', { showDebugMenu: true });
  expect(onScreen(game, '3')).toBeUndefined();
  await tapOn(game, 'plus');
  // Both centres are divided by the width, which gives square cells of 0.12 of it: a centre at
  // 0.42 of the width lies in column 3, as 0.42 / 0.12 is 3.5. Seven cells make a row, so slot 7
  // begins the second one.
  const slots = ['P', 'S', '1', '7'].map((label) => onScreen(game, label)!.worldBounds).map(({ centerX, centerY }) => [centerX, centerY].map((at) => Math.floor(at / game.width / 0.12)));
  expect(slots).toEqual([[3, 0], [4, 0], [0, 1], [6, 1]]);
  await tapOn(game, 'S', 3000);
  await tapOn(game, 'common.ok', 2000);
  await tapOn(game, '3');
  await reach(game, 'MinigameTitle');
  const { currentGameState, state } = GameController.Instance;
  // S has raised the round to 1, and button 3 stands for position 2: 1 × 7 + 2 = 9.
  expect([currentGameState, state.forcedProgressionStep]).toEqual([info.unlockOrder[2], 9]);
});

it('the end of the queue waits for who is asked whether to leave, and the lead for who isn\'t there yet', async () => {
  const launched = await open('tollinWorld', { useTVQExitBeacon: true });
  const { game, hub, raise } = launched;
  await tapOn(game, 'close-game-btn', 1000);
  // The quit question is still open, so the hub just notes this exit. The cancel below closes the
  // question and lets the noted exit come up.
  raise(OrblyAPI.gameEvents.GAME_EJECT);
  await game.run(1500);
  expect(onScreen(game, 'outro_confirm_dialog.title')).toBeUndefined();
  await tapOn(game, 'confirm_dialog.cancel', 3000);
  expect(onScreen(game, 'outro_confirm_dialog.title')).toBeDefined();
  await tapOn(game, 'outro_confirm_dialog.no', 1500);
  expect([hub.isLeaving, ...reports(launched)]).toEqual([false, 'hub', 'Exit', 'declare', 'Declare_No', 'Exit_Cancel']);
  // After the No the lead still waits for its tap on the floor, so the game starts as if nobody
  // had asked.
  tap(game, { x: 540, y: 900 });
  await reach(game, 'MinigameTitle');
});

it.each([
  ['elmscarpResort', 'poster-icon', /Have you entered this room/, /reach\s+the\s+Poster\s+Room/],
  ['tollinWorld', 'jail-icon', /Can you see the jail/, /see\s+the\s+jail$/],
])('the footer at %s asks for what is there, and reminds of it', async (resort, icon, question, reminder) => {
  const { game } = await open(resort, { useTVQInstallation: true });
  await tapOn(game, icon, 900);
  expect(onScreen(game, question)).toBeDefined();
  await tapOn(game, 'common.no', 1500);
  expect([onScreen(game, question), onScreen(game, reminder)]).toEqual([undefined, expect.anything()]);
  await tapOn(game, 'poster_reminder.btn_continue', 700);
  // A No is not remembered: the icon asks the same question again.
  await tapOn(game, icon, 900);
  expect(onScreen(game, question)).toBeDefined();
});

it('a party that has said that it is there finds the goodbye again when it closes the game meanwhile', async () => {
  const { game, host } = launchToys({ state: 'Hub', pictures: true, saved: ONE_BOX_OPEN, resort: 'tollinWorld' });
  await reach(game, 'Hub');
  // Has to be in place before start gets to its reminder, which it does after the banner. From
  // then on the hub asks about the exit by itself.
  vi.spyOn(GameController.Instance, 'shouldShowExitReminder').mockReturnValue(true);
  await game.run(4000);
  await tapOn(game, 'common.ok');
  // Somebody still taps where the results had their button, and YES comes.
  for (let taps = 0; taps < 10; taps++) {
    await game.run(400);
    tap(game, { x: 810, y: 1780 });
  }
  await game.run(1300);
  await tapOn(game, 'outro_confirm_dialog.yes', 2500);
  // The first yes leads to a second question and saves no exit yet. Whoever closes the game here
  // comes back to a normal hub.
  expect(host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _exitTriggered: false });
  await tapOn(game, 'installation_confirm_dialog.yes', 1500);
  // Now the exit is saved. start looks at this flag before it does anything else on the floor, so
  // the goodbye is found again.
  expect(host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _exitTriggered: true });

  // The fanfares of the playsets that grow now don't pile up.
  vi.spyOn(Sound.prototype, 'duration', 'get').mockReturnValue(2400);
  await hearOut(game);
  await tapOn(game, 'prompt-arrow');
  // Takes a sample every 50 ms. A set keeps its values in the order of their first appearance, so
  // [0, 1] means that it was quiet first and that no two fanfares sounded at once.
  const fanfares = new Set<number>();
  for (let ms = 0; ms < 4000; ms += 50) {
    await game.run(50);
    fanfares.add([...game.sound.playing].filter(({ key }) => /unbox|node/.test(key)).length);
  }
  expect([...fanfares]).toEqual([0, 1]);
});

it.each([['phones', 1920], ['tablets', 1440]])('on %s nobody covers the box that is to be opened', async (_, height) => {
  const order = info.unlockOrder.map((gameName) => ({ gameName, level: 1, visualLevel: 1, numPlays: 1 }));
  // The games before the step are saved as opened, which makes the game at the step the next one:
  // step 2 saves two games and leads to the third.
  for (const step of order.keys()) {
    const { game } = launchToys({ state: 'Hub', pictures: true, height, saved: { _forcedProgressionStep: step, _minigameSaveData: order.slice(0, step) } });
    const hub = await reach<HubState>(game, 'Hub');
    await game.run(4000);
    tap(game, { x: 540, y: 700 });
    await game.run(2000);
    const panel = onScreen(game, 'character-dialog-backplate')!.worldBounds;
    const box = hub.highlightedNode!.children.find((part) => (part as Sprite).key === 'node-box')!.worldBounds;
    // A box's picture leaves room above it, into which the lid will fly.
    const covered = Math.min(panel.bottom, box.bottom) - Math.max(panel.top, box.top);
    // The overlap is the upper one of the two bottoms less the lower one of the two tops, and it
    // is negative when panel and box don't meet. The name stands on both sides so that a failure
    // tells which game it was.
    expect([order[step].gameName, covered < box.height / 2, box.bottom <= hub.footer!.worldBounds.bottom - hub.footer!.panel.height]).toEqual([order[step].gameName, true, true]);
    // The header hides no toy's hat.
    const [highest] = hub.nodes.values();
    // The hub keeps 0.65 of the width free for the toy; 0.64 leaves a little room for rounding.
    expect(highest.bottom - highest.width * 0.64).toBeGreaterThan(hub.header.height);
    // All of the arrow below it is seen, wherever it bounces.
    for (let ms = 0; ms < 2000 && hub.highlightedNode === highest; ms += 200) {
      await game.run(200);
      expect(hub.arrow.worldBounds.bottom).toBeLessThan(panel.top + 1);
    }
  }
});
