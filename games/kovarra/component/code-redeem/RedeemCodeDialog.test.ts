/*
 * Drives the keypad dialog through simulated touches and time, both as a screen of its own and
 * opened by a code button over other content. The checks compare the typed entry, the stored codes
 * and the reports sent to the host at chosen moments. Many of them sit just before and just after
 * the 600 ms verdict, since that is when an entry is stored or cleared.
 */
import { expect, it, vi } from 'vitest';
import { EngineSignal } from 'engine/EngineSignal';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { press, release, tap } from 'engine/testingInput';
import { CodeButton } from 'games/kovarra/component/code-redeem/CodeButton';
import { RedeemCodeDialog } from 'games/kovarra/component/code-redeem/RedeemCodeDialog';
import codes from 'games/kovarra/assets/code-redeem/codes.json';
import { GameController } from 'games/kovarra/logic/GameController';
import type { RedeemCodeState } from 'games/kovarra/state/RedeemCodeState';
import { launchKovarra, onScreen, reach, tapOn, type Launch } from 'games/kovarra/testing';

/**
 * The list's first two codes. By default the second is stored as redeemed and the first is not.
 */
const [NEW, USED] = codes.codes;
const REPORTS = 'CodeValid|CodeInvalid|redeem';

interface Visit extends Launch {
  dialog: RedeemCodeDialog;
  stored(): number[][];
  /** What was reported about codes, with the codes stored until then. */
  reports(): unknown[];
}

async function openKeypad(redeemed: number[][] = [USED], height?: number): Promise<Visit> {
  const launched = launchKovarra({ height, state: 'Redeem Code', saved: { _redeemedCodes: redeemed, _ftueCodeTutorial: true }, pictures: true });
  const { game, host } = launched;
  const { codeRedeemDialog: dialog } = await reach<RedeemCodeState>(game, 'Redeem Code');
  await game.run(900);
  // Actions come before states whatever their order in time, so an entry's verdict precedes the
  // report of the opened page.
  const reports = (): unknown[] => [...host.analyticsActionObjectLog.mock.calls, ...host.analyticsStateLog.mock.calls]
    .filter(([name]) => new RegExp(REPORTS).test(String(name)))
    .map(([name, data]) => [name, (data as Record<string, unknown>)['item.id'], (data as Record<string, unknown>)['item.completed']]);
  return { ...launched, dialog: dialog!, stored: () => GameController.Instance.state.redeemedCodes, reports };
}

/** With both thumbs: each presses its key before the other has let go. */
function type(game: Game, { inputArea }: RedeemCodeDialog, code: readonly number[]): void {
  // The pointers alternate: symbol 0 is pressed by pointer 1, symbol 1 by pointer 2 before pointer
  // 1 lets go, and so on.
  code.forEach((symbol, index) => {
    const { centerX, centerY } = inputArea.symbolButtons.children[symbol].worldBounds;
    press(game, centerX, centerY, 1 + (index % 2));
    release(game, centerX, centerY, 2 - (index % 2));
  });
  // Lifts the thumb that pressed last: pointer 2 after four symbols, pointer 1 after three.
  release(game, 0, 0, 2 - (code.length % 2));
}

it('a new code earns a part, is celebrated, and leads back to the hub', async () => {
  const { game, dialog, host, stored, reports } = await openKeypad();
  expect(dialog.codeProgressText.text).toBe(`1 / ${codes.codes.length}`);
  // From now on it is five minutes until the hub reminds of codes.
  expect(GameController.Instance.codeReminderTimer).toBeGreaterThan(0);
  type(game, dialog, NEW);
  // The keypad is locked while it checks the entry, so these two must leave no trace.
  type(game, dialog, [0, 1]);
  expect(dialog.inputArea.inputSymbolSequence).toEqual(NEW);
  await game.run(550);
  // At 550 ms the blink is still running, and the code is stored only after it, at 600 ms.
  expect(stored()).toEqual([USED]);
  await game.run(100);
  expect([stored(), GameController.Instance.state.shipPendingBonusParts]).toEqual([[USED, NEW], 1]);
  expect(dialog.codeProgressText.text).toBe(`2 / ${codes.codes.length}`);
  expect(host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _redeemedCodes: [USED, NEW] });
  const id = NEW.join(',');
  // The last number counts the codes stored when the report was sent: 1 during the verdict, 2 once
  // the new code is in.
  expect(reports()).toEqual([['CodeValid', id, 1], ['content/game/inqueue/redeem', undefined, 1], ['content/game/inqueue/redeem/success', id, 2]]);
  await game.run(600);
  tap(game, dialog.backButton);
  await tapOn(game, 'buttons.next', 900);
  await reach(game, 'Hub');
});

it('a used code is refused after a tap, a wrong one at once, and neither earns anything', async () => {
  const { game, dialog, stored, reports } = await openKeypad();
  const entry = (): number => dialog.inputArea.inputSymbolSequence.length;
  type(game, dialog, USED);
  // A tap that was meant for the keys must not close the notice unread.
  tap(game, onScreen(game, 'code_redeem.already_redeemed')!);
  await game.run(2000);
  // The entry stays for as long as the notice is open, here two seconds.
  expect(entry()).toBe(4);
  await tapOn(game, 'code_redeem.already_redeemed', 800);
  // After the tap come the notice's hiding and then the 600 ms blink; the entry is cleared when
  // both are over.
  expect(entry()).toBe(4);
  await game.run(200);
  expect([entry(), onScreen(game, 'code_redeem.already_redeemed')]).toEqual([0, undefined]);
  // Just the opening of the page: a used code is refused without a report.
  expect(reports()).toHaveLength(1);
  // Copied first, as reverse would turn round the shared list of codes itself.
  type(game, dialog, [...NEW].reverse());
  await game.run(500);
  expect(entry()).toBe(4);
  await game.run(150);
  expect([entry(), stored(), reports()[0]]).toEqual([0, [USED], ['CodeInvalid', [...NEW].reverse().join(','), 1]]);
});

it('takes symbols back, by the strip and by its cursors', async () => {
  const { game, dialog } = await openKeypad();
  const [first, , , last] = dialog.inputArea.inputSymbolFields;
  // The entry is empty, so there is nothing to take back.
  tap(game, last);
  type(game, dialog, [NEW[0], 3, 3]);
  // Three symbols are in, so the fourth field still shows its cursor, and the tap goes through
  // that.
  tap(game, last);
  // This field holds a symbol and its cursor is hidden, so the tap reaches the strip behind it.
  tap(game, first);
  expect(dialog.inputArea.inputSymbolSequence).toEqual([NEW[0]]);
  type(game, dialog, NEW.slice(1));
  await game.run(1200);
  expect(onScreen(game, 'code_redeem.success')).toBeDefined();
});

it.each([1440, 1920, 2337])('has its keys between the entry and the hem on a screen %i high', async (height) => {
  const { inputArea } = (await openKeypad([], height)).dialog;
  const [plate, strip] = inputArea.children;
  const { top, bottom } = inputArea.symbolButtons;
  // The hem begins at 0.9 of the plate; 0.91 leaves a little room for rounding.
  expect([top > strip.top + strip.height * 0.85, bottom < plate.height * 0.91]).toEqual([true, true]);
});

it('the tenth code is an achievement; without the list of codes there is none', async () => {
  // Nine codes without the first, so that typing the first makes ten.
  const { game, dialog, host } = await openKeypad(codes.codes.slice(1, 10));
  type(game, dialog, NEW);
  await game.run(700);
  expect(host.grantAchievementToPlayers.mock.lastCall?.[0]).toMatch('kovarraSalvager');
  game.cache.removeJson('codes');
  // The count of redeemed codes comes from the game state and survives the missing list; the total
  // falls to 0.
  expect(new RedeemCodeDialog(game, undefined).codeProgressText.text).toBe('10 / 0');
});

it('over a minigame: a code that was typed before BACK still counts, unless the screen ends', async () => {
  const { game, stored } = await openKeypad();
  const shutdown = new EngineSignal<[]>();
  const button = game.add.existing(new CodeButton(game, shutdown));
  button.y = 300;
  // Lowered after the first keypad raised it, so the next one finds 1 and has to put 1 back.
  game.input.maxPointers = 1;
  const isOpen: boolean[] = [];
  button.toggleCodeScreen.add((value) => isOpen.push(value));
  const openOver = async (): Promise<RedeemCodeDialog> => {
    tap(game, button);
    await game.run(600);
    // The dialog has just been added, so it is the last child beside the button.
    return button.parent!.children.at(-1) as RedeemCodeDialog;
  };
  const first = await openOver();
  type(game, first, NEW);
  // In the middle of the 600 ms blink: the code has been accepted but not stored.
  await game.run(100);
  tap(game, first.backButton);
  await game.run(100);
  expect([isOpen, first.exists, stored(), game.input.maxPointers]).toEqual([[true, false], false, [USED], 1]);
  await game.run(500);
  // The check outlives its dialog and stores the code, but opens no success page.
  expect([stored(), onScreen(game, 'code_redeem.success')]).toEqual([[USED, NEW], undefined]);

  const second = await openOver();
  type(game, second, codes.codes[2]);
  await game.run(100);
  // Ends the screen during the second check. The wait is cut off, the third code is not stored,
  // and no closing is reported.
  shutdown.dispatch();
  shutdown.dispose();
  await game.run(1000);
  expect([second.isShutdown, stored().length, isOpen]).toEqual([true, 2, [true, false, true]]);
});

it('a quick second tap, on the code button or on BACK, presses nothing that has just come under it', async () => {
  const { game, dialog: { inputArea, backButton } } = await openKeypad();
  const key = inputArea.symbolButtons.children[0].worldPosition;
  // Lies beneath the code button and the new keypad, and counts each press that gets through to
  // it.
  const below = game.add.existing(new Sprite(game, 0, 0, 'redeem-background'));
  below.inputEnabled = true;
  const isPressed = vi.fn();
  below.events.onPress.add(isPressed);
  const button = game.add.existing(new CodeButton(game, undefined));
  // Places the code button over the first key, so that a second tap at the same spot would hit
  // that key.
  button.x = key.x - 20;
  button.y = key.y - 20;
  // Both keypads have BACK in the same place, so the first one's position serves for the second.
  const back = { x: backButton.centerX, y: backButton.centerY };
  tap(game, key);
  // Two keypads are open now; the new one is told apart by its own BACK button.
  const keypad = button.parent!.children.find((part) => part instanceof RedeemCodeDialog && part.backButton !== backButton) as RedeemCodeDialog;
  await game.run(150);
  tap(game, key);
  expect(keypad.inputArea.inputSymbolSequence).toEqual([]);
  await game.run(500);
  tap(game, back);
  await game.run(150);
  tap(game, back);
  // The first tap closed the keypad; the second came 150 ms later and must not reach the sprite
  // beneath.
  expect([keypad.exists, isPressed.mock.calls.length]).toEqual([false, 0]);
  await game.run(200);
  tap(game, back);
  expect(isPressed).toHaveBeenCalledOnce();
});
