/*
 * Checks the dialog with real taps on a manually moved clock: when it answers, when it ignores a
 * hand, and what it keeps from the page beneath. The times in these tests are chosen around the
 * dialog's 500 ms slide, so changing that duration means going through them again.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import { press, release, tap } from 'engine/testingInput';
import { onScreen } from 'games/zaffrins_flight/testing';
import { ConfirmDialog } from 'games/zaffrins_flight/view/ConfirmDialog';

let game: Game;

// A new game for each test, so no dialog or page of an earlier one can catch a tap.
beforeEach(() => {
  game = testGame();
  addPicture(game, 'dialog-bg', 972, 1040);
  for (const kind of ['positive', 'negative']) addPicture(game, `dialog-button-${kind}`, 510, 176);
});

/** A dialog over a page that counts its touches. */
function dialogOnPage(isPositive = true) {
  let touches = 0;
  const page = new Sprite(game);
  game.world.add(page);
  page.width = game.width;
  page.height = game.height;
  page.inputEnabled = true;
  // The page fills the screen and the dialog is added after it, so a touch counted here got past
  // the dialog's shade.
  page.events.onPress.add(() => touches++);
  const dialog = game.world.add(new ConfirmDialog(game, 'Sure?', 'Really?', 'YES', 'NO', isPositive));
  const answers: boolean[] = [];
  dialog.clickedSignal.add((answer) => answers.push(answer));
  return { dialog, answers, touches: () => touches };
}

describe('the dialog', () => {
  it('asks again and again, and keeps the page beneath out of reach meanwhile', async () => {
    const { dialog, answers, touches } = dialogOnPage();
    // The second round proves that hiding leaves the dialog fit to be shown again. The tap right
    // after `show` meets the shade before anything has moved, and the one 400 ms into `hide` still
    // meets it. After 600 ms the dialog is gone and the same spot reaches the page, so the count
    // grows by one per round.
    for (let round = 1; round <= 2; round++) {
      void dialog.show();
      tap(game, { x: 540, y: 100 });
      await game.run(600);
      tap(game, { x: 540, y: 100 });
      tap(game, onScreen(game, 'YES')!);
      // The dialog doesn't close itself, so a second answer in the same round is reported too.
      tap(game, onScreen(game, 'NO')!);
      void dialog.hide();
      await game.run(400);
      tap(game, { x: 540, y: 100 });
      await game.run(200);
      expect(onScreen(game, 'Sure?')).toBeUndefined();
      expect(touches()).toBe(round - 1);
      tap(game, { x: 540, y: 100 });
      expect(touches()).toBe(round);
    }
    expect(answers).toEqual([true, false, true, false]);
  });

  it('answers at the press', async () => {
    const { dialog, answers } = dialogOnPage();
    void dialog.show();
    await game.run(600);
    const { centerX, centerY } = onScreen(game, 'YES')!.worldBounds;
    // A press without a release is enough, and the release adds no second answer.
    press(game, centerX, centerY);
    expect(answers).toEqual([true]);
    release(game, centerX, centerY);
    expect(answers).toEqual([true]);
  });

  it('takes no answer, and clicks for none, on its way up and down', async () => {
    const clicks = vi.spyOn(game.sound, 'play');
    const { dialog, touches } = dialogOnPage();
    const answer = dialog.ask();
    // 300 ms into the slide a tap does nothing; at 420 ms, still before the slide's end at 500 ms,
    // one already counts.
    await game.run(300);
    tap(game, onScreen(game, 'YES')!);
    await game.run(120);
    tap(game, onScreen(game, 'NO')!);
    await expect(answer).resolves.toBe(false);
    void dialog.hide();
    await game.run(100);
    tap(game, onScreen(game, 'YES')!);
    // One click sound for the single accepted answer, and no touch on the page while the dialog
    // leaves.
    expect([clicks.mock.calls.length, touches()]).toEqual([1, 0]);
  });

  it("isn't answered by a hand that taps on where its button comes, until that hand pauses", async () => {
    const { dialog, answers } = dialogOnPage();
    void dialog.show();
    await game.run(600);
    // Shown once beforehand only to learn where the button comes to rest.
    const { centerX: x, centerY: y } = onScreen(game, 'YES')!.worldBounds;
    void dialog.hide();
    await game.run(600);
    for (let taps = 0; taps < 12; taps++) {
      // Two taps land before the dialog appears, then the hand goes on every 400 ms. Each tap
      // comes too soon after the last to count. Only after the loop, with 800 ms since the last
      // tap, is the button answered.
      if (taps === 2) void dialog.show();
      tap(game, { x, y });
      await game.run(400);
    }
    expect(answers).toEqual([]);
    await game.run(400);
    tap(game, { x, y });
    expect(answers).toEqual([true]);
  });

  it('has its buttons in the same places, and only their looks change with which is positive', () => {
    const boxes = [true, false].map((isPositive) => {
      // The panel is the second child, after the shade. Its buttons come in the order they were
      // added: confirm, then deny.
      const panel = dialogOnPage(isPositive).dialog.children[1];
      const buttons = panel.children.filter((child) => child instanceof Sprite && child.key?.startsWith('dialog-button'));
      return buttons.map((button) => ({ box: button.worldBounds, look: (button as Sprite).key, isMirrored: button.scale.x < 0 }));
    });
    expect(boxes[1].map(({ box }) => box)).toEqual(boxes[0].map(({ box }) => box));
    const looks = ['dialog-button-positive', 'dialog-button-negative'];
    expect(boxes.map((buttons) => buttons.map(({ look }) => look))).toEqual([looks, [...looks].reverse()]);
    // A positive confirm button sits on the right, opposite to how its picture is drawn, so both
    // are mirrored; otherwise neither is.
    expect(boxes.map((buttons) => buttons.map(({ isMirrored }) => isMirrored))).toEqual([[true, true], [false, false]]);
  });
});
