/*
 * Plays the party's part: taps buttons found by their text, runs the game's clock, then checks
 * what is on screen, which answers were reported and which trinkets were granted. openOverlay()
 * hangs a hunt and brings the overlay down; standAtLantern() answers the questions up to the
 * trigger step. The waits are sums of the pages' own fades, slides and pauses with little to
 * spare, so a longer duration there can fail a test here.
 */
import { describe, expect, it, vi } from 'vitest';
import { ShowEffectResult } from 'corvail-common/orbly/ShowEffectController';
import { tap } from 'engine/testingInput';
import { LanternTriggerPage } from 'games/zaffrins_flight/pages/lantern-overlay/groups/LanternTriggerPage';
import { LanternOverlayPage } from 'games/zaffrins_flight/pages/lantern-overlay/LanternOverlayPage';
import { onScreen, tapOn } from 'games/zaffrins_flight/testing';
import { hangHunt, type Hunt } from 'games/zaffrins_flight/testing/hunt';

/**
 * Covers the overlay's slide of 800 ms and the 350 ms fade that runs beside it.
 */
const OPEN_MS = 900;
/**
 * Covers both halves of a question change, 500 ms out and 500 ms in.
 */
const CHANGE_MS = 1100;
const DIALOG_MS = 600;
const DISTANT = 'Have you reached this lantern?';
const CONTINUE = 'button.continue';

async function openOverlay(queue: '1' | '2' = '2'): Promise<Hunt & { overlay: LanternOverlayPage }> {
  const hunt = await hangHunt({ queue });
  const overlay = hunt.game.add.existing(new LanternOverlayPage(hunt.game));
  // Not awaited: the slide moves only while the game runs, which the next line sees to.
  void overlay.show();
  await hunt.game.run(OPEN_MS);
  return { ...hunt, overlay };
}

async function standAtLantern({ game }: Hunt): Promise<void> {
  await tapOn(game, 'button.yes', CHANGE_MS);
  await tapOn(game, 'button.yes', DIALOG_MS);
  // After the dialog has gone, the location step fades out and the trigger step fades in: 350 +
  // 350 = 700 ms, within the extra 800.
  await tapOn(game, 'button.yes', DIALOG_MS + 800);
}

describe('asks where the party is', () => {
  it('from afar, close by, and whether the game may end', async () => {
    const hunt = await openOverlay();
    const { game, overlay, actions } = hunt;
    expect(onScreen(game, DISTANT)).toBeDefined();
    await tapOn(game, 'button.yes', 50);
    // Comes 50 ms into the change, so it must not count: the list below has one Declare_Yes for
    // each question and none for this tap.
    await tapOn(game, 'button.yes', CHANGE_MS);
    expect(onScreen(game, /right next to/)).toBeDefined();
    await tapOn(game, 'button.yes', DIALOG_MS);
    expect(onScreen(game, 'Are you sure?')).toBeDefined();
    await tapOn(game, 'button.no', DIALOG_MS + OPEN_MS);
    expect(overlay.visible).toBe(false);
    expect(actions()).toEqual(['Declare_Yes', 'Declare_Yes', 'Declare_No']);
  });

  it('and takes no answer while its questions change', async () => {
    const { game, overlay, actions } = await openOverlay();
    // Taken before the question moves, to tap the place where NO stood.
    const no = onScreen(game, 'button.no')!.worldBounds;
    await tapOn(game, 'button.yes', 50);
    tap(game, { x: no.centerX, y: no.centerY });
    // 50 + 850 = 900 ms: the second question already has its handler (from 500 ms) but is still
    // sliding in (until 1000 ms).
    await game.run(850);
    await tapOn(game, 'button.yes', 200);
    expect([overlay.visible, onScreen(game, 'Are you sure?'), actions()]).toEqual([true, undefined, ['Declare_Yes']]);
  });

  it.each(['1', '2'] as const)('with the photos of entrance %s', async (queue) => {
    const { game } = await openOverlay(queue);
    const photos = () => ['1', '2'].flatMap((entrance) => ['distant', 'close'].map((place) => `${place}-${entrance}`)).filter((photo) => onScreen(game, `emx-lantern-${photo}`));
    expect(photos()).toEqual([`distant-${queue}`]);
    await tapOn(game, 'button.yes', CHANGE_MS);
    expect(photos()).toEqual([`close-${queue}`]);
  });

  it('and hears nothing more after a NO until it asks again', async () => {
    const { game, overlay, actions } = await openOverlay();
    await tapOn(game, 'button.yes', CHANGE_MS);
    await tapOn(game, 'button.no', 100);
    // The overlay is still sliding away, with YES in view, but the step stopped taking input at
    // the NO.
    await tapOn(game, 'button.yes', OPEN_MS);
    expect([overlay.visible, onScreen(game, 'Are you sure?'), actions()]).toEqual([false, undefined, ['Declare_Yes', 'Declare_No']]);
    void overlay.show();
    await game.run(OPEN_MS);
    expect(onScreen(game, DISTANT)).toBeDefined();
    // The NO was given to the second question; this YES must again lead from the first to the
    // second, not to the warning.
    await tapOn(game, 'button.yes', CHANGE_MS);
    expect(onScreen(game, /right next to/)).toBeDefined();
  });
});

describe('lights the lantern', () => {
  it.each([[ShowEffectResult.FAILURE, 0], [ShowEffectResult.SUCCESS, 5000]])('after outcome %d, %d ms later', async (result, wait) => {
    const hunt = await openOverlay();
    const { game, overlay, controller, granted } = hunt;
    vi.spyOn(controller.showEffectController, 'triggerDefaultEffect').mockResolvedValue(result);
    await standAtLantern(hunt);
    // The fades to the watch text take 700 ms and the reveal 3500 ms, so without a wait it ends at
    // about 4200 = 750 + 3450. Text and button then need 350 ms each, which the next 800 ms cover.
    await tapOn(game, 'button.tap_here', 750 + wait + 3450);
    expect([granted(), onScreen(game, CONTINUE)]).toEqual([[], undefined]);
    await game.run(800);
    expect([granted(), onScreen(game, /found\nSprell/)]).toEqual([['zaffrinPixieDust'], expect.anything()]);
    await tapOn(game, CONTINUE, OPEN_MS);
    expect(overlay.visible).toBe(false);
  });

  it('also when the host never answers', async () => {
    const hunt = await openOverlay();
    const { game, controller, host } = hunt;
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    Object.assign(host.KBeacon, { triggerEffect: () => new Promise(() => {}) });
    controller.setSelectedQueueType('2');
    await standAtLantern(hunt);
    // The fades are over after 700 ms, so for the rest of this time the page is waiting for the
    // host.
    await tapOn(game, 'button.tap_here', 5000);
    expect(onScreen(game, 'Look at the lantern in front of you.')).toBeDefined();
    // Outlasts the 5 seconds that the page allows for the effect; the reveal then runs on the
    // game's clock.
    vi.advanceTimersByTime(10_000);
    vi.useRealTimers();
    await game.run(4300);
    expect(onScreen(game, CONTINUE)).toBeDefined();
  });

  it('without waiting for its turn a fourth time', async () => {
    // The count is static and lives on from test to test, so it has to start from 0 here.
    Reflect.set(LanternTriggerPage, 'inUseAttemptCount', 0);
    const hunt = await openOverlay();
    const { game, controller } = hunt;
    vi.spyOn(controller.showEffectController, 'triggerDefaultEffect').mockResolvedValue(ShowEffectResult.IN_USE);
    for (let attempt = 0; attempt < LanternTriggerPage.MAX_IN_USE_ATTEMPTS; attempt++) {
      await standAtLantern(hunt);
      // 700 ms to the watch text, 350 to fade it out and 350 to bring text and button: 1400 ms.
      await tapOn(game, 'button.tap_here', 1900);
      expect(onScreen(game, /^Someone else/)).toBeDefined();
      await tapOn(game, 'lantern.try_again', OPEN_MS);
      expect(onScreen(game, DISTANT)).toBeDefined();
    }
    await standAtLantern(hunt);
    expect(onScreen(game, /^Look closely/)).toBeDefined();
    // The fourth IN_USE goes straight to the reveal, without the 5000 ms of a success: 700 + 3500
    // + 700 = 4900 ms.
    await tapOn(game, 'button.tap_here', 5100);
    expect(onScreen(game, CONTINUE)).toBeDefined();
  });
});
