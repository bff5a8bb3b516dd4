/*
 * Plays through the shared pieces as a party would, with taps and stretches of game time: dialog,
 * timer, big button, message bar, passing screen, curtain and sounds. Before each test a party is
 * seated and the pictures are loaded to the end, since the pieces are built from them. Much of it
 * is about taps that come too early, too late or twice.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { tap } from 'engine/testingInput';
import { BigButton } from 'games/brackwell_mania/component/BigButton';
import { Curtain } from 'games/brackwell_mania/component/Curtain';
import { ConfirmationDialog } from 'games/brackwell_mania/component/ConfirmationDialog';
import { CONFIRMATION_KEYS, loadKit, PASS_KEYS, SNATCH_KEYS, TIMER_KEYS } from 'games/brackwell_mania/component/kitFiles';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';
import { PassAndPlayShowable } from 'games/brackwell_mania/component/PassAndPlayShowable';
import { Snatch } from 'games/brackwell_mania/component/Snatch';
import { TimerBar } from 'games/brackwell_mania/component/TimerBar';
import type { Game } from 'games/brackwell_mania/Game';
import { onScreen, reach, seatParty, tapOn, type Party } from 'games/brackwell_mania/testing';

let party: Party;
let game: Game;

beforeEach(async () => {
  party = await seatParty({ pictures: true });
  ({ game } = party);
  loadKit(game.load, ...CONFIRMATION_KEYS, ...PASS_KEYS, ...TIMER_KEYS, ...SNATCH_KEYS, 'button-big-backplate', 'button-big-frame', 'button-green-next');
  // The loader reports its end through a callback; the promise keeps the test from building pieces
  // before that.
  await new Promise<void>((resolve) => game.load.start(resolve));
});

it('a question answers once while it stands there, each time it is shown', async () => {
  const dialog = new ConfirmationDialog(game, 'GOODBYE', 'Are you sure?', 'CANCEL', 'EXIT', false);
  const answers: boolean[] = [];
  dialog.onButtonClickedSignal.add((answer) => answers.push(answer));
  for (let showing = 0; showing < 2; showing++) {
    // Not awaited, so that the test can tap while the dialog is still coming in.
    void dialog.show();
    await game.run(400);
    // The buttons are in sight already, and the question isn't.
    tap(game, dialog.bottomBanner.rightBtn);
    await game.run(400);
    await tapOn(game, 'CANCEL');
    await tapOn(game, 'EXIT');
    // CANCEL answers false, and EXIT right after it no longer counts. Taking the answers out with
    // splice leaves the list empty for the second showing.
    expect(answers.splice(0)).toEqual([false]);
    void dialog.hide();
    // This tap falls into the hiding, and must add no answer either.
    tap(game, dialog.bottomBanner.leftBtn);
    await game.run(600);
    expect([answers, dialog.visible]).toEqual([[], false]);
  }
});

it('a turn\'s time runs while it is started, and is up once', async () => {
  const timer = new TimerBar(game, 5000);
  const isUp = vi.fn();
  timer.timeUpSignal.add(isUp);
  timer.start();
  await game.run(2000);
  timer.stop();
  await game.run(4000);
  // 2000 of the 5000 ms have run and the 4000 after the stop don't count, so 3000 are left, or 30
  // tenths of a second. The next 6000 are more than enough, and still the signal fires only once.
  expect(Math.round(timer.timeRemainingMS / 100)).toBe(30);
  timer.start();
  await game.run(6000);
  expect([isUp.mock.calls.length, timer.isRunning]).toEqual([1, false]);
});

it('a big button that is switched off neither bounces nor counts', async () => {
  const button = new BigButton(game, 'PLAY', 'button-green-next');
  const tapped = vi.fn();
  button.events.onChildPress.add(tapped);
  button.disable();
  tap(game, button);
  expect([tapped.mock.calls.length, button.button.y]).toEqual([0, 0]);
  button.enable();
  // After 1700 ms the button is in the middle of a bounce, so its offset isn't 0.
  await game.run(1700);
  expect(button.button.y).toBeGreaterThan(0);
  tap(game, button);
  expect(tapped).toHaveBeenCalledTimes(1);
  // Once pressed it has to come to rest: 3000 ms later the offset is back at 0.
  await game.run(3000);
  expect(button.button.y).toBe(0);
});

// One name is long but has spaces to break at; the other is thirty wide letters without any, so it
// can't be wrapped between words.
it.each(['MAXIMILIANA JOSEPHINE '.repeat(5), 'W'.repeat(30)])('the lines of a message never stand on one another, however small %s had to become', (name) => {
  const { fontSize, lineSpacing } = new MessageBar(game, `PASS TO ${name}`, 30).instructionText;
  // Spacing may be negative, but by less than 0.32 of the letters' size: at size 50 it must stay
  // above -16.
  expect(lineSpacing / fontSize).toBeGreaterThan(-0.32);
});

it('the phone is passed on the same way each time, and bursts leave nothing behind', async () => {
  const pass = new PassAndPlayShowable(game, 'PASS TO BO');
  const burst = new Snatch(game);
  // Rounded, so that tiny leftovers of the movements don't count as a change of place.
  const start = pass.children.map(({ x, y }) => [Math.round(x), Math.round(y)]);
  for (let turn = 0; turn < 2; turn++) {
    const done = vi.fn();
    void pass.show().then(done);
    void burst.show(500, 500);
    // Showing takes between 2750 and 2850 ms, in the second turn as in the first.
    await game.run(2750);
    expect(done).not.toHaveBeenCalled();
    await game.run(100);
    expect(done).toHaveBeenCalled();
    void pass.hide();
    await game.run(850);
    expect(pass.children.map(({ x, y }) => [Math.round(x), Math.round(y)])).toEqual(start);
  }
  expect(burst.children).toEqual([]);
});

it('the footer of a closed curtain leads to the posters, and back to the same game', async () => {
  const { controller, table } = party;
  controller.state.forcedProgressionStep = 3;
  loadKit(game.load, ...Curtain.KEYS);
  await new Promise<void>((resolve) => game.load.start(resolve));
  const curtain = table.add.existing(new Curtain(game, true));
  const footer = 'Tap when you see these posters in the queue.';
  const press = async (name: string, thenMs: number): Promise<void> => {
    await tapOn(game, name);
    await game.run(thenMs);
  };

  // A function, because the screen has to be searched anew each time.
  const isAsked = (): boolean => !!onScreen(game, /Have you entered/);
  // Whoever still plays taps on and on.
  for (let taps = 0; taps < 16; taps++) await press('poster-icon', 250);
  expect(isAsked()).toBe(false);
  // With the 250 ms after the last tap this makes a gap of 600. One of the next taps may therefore
  // bring the question, but those after it, 250 ms apart, must not answer it.
  await game.run(350);
  // Where the answer will be that leaves the game.
  for (let taps = 0; taps < 8; taps++) {
    tap(game, { x: 750, y: 1785 });
    await game.run(250);
  }
  expect(isAsked()).toBe(true);
  // Brings the gap to 400 ms, the default pause of isTappingOn, which holds only for shorter gaps;
  // now the answer counts.
  await game.run(150);
  await press('common.no', 1500);
  expect([controller.state.hasEnteredPosterRoom, !!onScreen(game, 'poster_reminder.dialog_title')]).toEqual([false, true]);
  await press('poster_reminder.btn_continue', 700);
  expect([curtain.isShowing, !!onScreen(game, 'REMEMBER'), !!onScreen(game, footer)]).toEqual([true, false, true]);

  // A quick second tap asks no second time.
  await tapOn(game, 'poster-icon');
  await press('poster-icon', 700);
  await press('common.yes', 300);
  // A yes records the visit and takes the forced step from 3 to 2, after which the cutscene
  // follows.
  expect([controller.state.hasEnteredPosterRoom, controller.state.forcedProgressionStep]).toEqual([true, 2]);
  await reach(game, 'Cutscene');
});

it.each(['mp4', 'ogg'])('has its sounds for a phone that plays only %s', async (kind) => {
  vi.stubGlobal('Audio', class {
    canPlayType = (type: string): string => (type.includes(kind) ? 'probably' : '');
  });
  const keys = ['snd_ui_click', 'snd_back', 'typewriter_loop'] as const;
  loadKit(game.load, ...keys);
  await new Promise<void>((resolve) => game.load.start(resolve));
  // Compares the missing keys rather than a count, so that a failure names them.
  expect(keys.filter((key) => !game.cache.hasSound(key))).toEqual([]);
});
