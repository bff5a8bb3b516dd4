/*
 * Hangs the trinket hunt over a bare game and works it with simulated fingers: the ribbon that
 * lowers and raises it, the question about the room, the paging, the marking of things and the
 * lantern. Most tests start from openHunt, which has the hunt down and the question answered, and
 * then run the game for as long as a movement takes. The waits matter, because input during a
 * movement is handled differently, and some tests tap early on purpose. Private members are read
 * by bracketed names where the screen alone does not tell enough.
 */
import { describe, expect, it, vi } from 'vitest';
import type { Sprite } from 'engine/display/Sprite';
import { press, move, release, tap } from 'engine/testingInput';
import { onScreen, tapOn } from 'games/zaffrins_flight/testing';
import { hangHunt, type Hunt, type HuntOptions } from 'games/zaffrins_flight/testing/hunt';

const DROP_MS = 900;
/**
 * Added to the drop before the room question is answered; a tap on NO only 500 ms after the drop
 * is still ignored.
 */
const ANSWERS_MS = 1600;
const PAGE_MS = 400;

/**
 * The same ribbon brings the hunt down and sends it up again, so what a call does depends on where
 * the hunt is.
 */
async function tapRibbon({ game, page }: Hunt, thenMs = DROP_MS): Promise<void> {
  tap(game, page.trinketsButton);
  await game.run(thenMs);
}

/** Down, with the things to find on it. */
async function openHunt(options: HuntOptions = {}): Promise<Hunt> {
  const hunt = await hangHunt(options);
  await tapRibbon(hunt, DROP_MS + ANSWERS_MS);
  // At entrance 2 the question is left out, and there would be no YES to tap.
  if (options.queue !== '2') await tapOn(hunt.game, 'sprells_trinkets.confirm_page.yes', 600);
  return hunt;
}

const boxOf = ({ game }: Hunt, key: string) => onScreen(game, key)!.worldBounds;

/**
 * Moves in two steps, through the middle, so that the page sees a finger under way and not only
 * its end. The height stays at 900, which makes it a purely sideways stroke.
 */
async function drag({ game }: Hunt, from: number, to: number): Promise<void> {
  press(game, from, 900);
  move(game, (from + to) / 2, 900);
  move(game, to, 900);
  release(game, to, 900);
  await game.run(PAGE_MS);
}

/**
 * Only goes forward, one page with each swipe of 300 to the left. A number past the last page
 * would keep it swiping for ever.
 */
const goTo = async (hunt: Hunt, page: number): Promise<void> => {
  while (hunt.page['currentPage'] < page) await drag(hunt, 800, 500);
};
const heard = (hunt: Hunt): string[] => {
  const events: string[] = [];
  hunt.page.onShowPage.add(() => events.push('show'));
  // The flag is read at the moment of hiding, so 'hide for good' also proves that exitConfirmed
  // was set before the signal went out.
  hunt.page.onHidePage.add(() => events.push(hunt.controller.exitConfirmed ? 'hide for good' : 'hide'));
  return events;
};

describe('the room question', () => {
  it('comes each time until YES, and can only be answered once it was read', async () => {
    const hunt = await hangHunt({ queue: '1' });
    const { game, page, controller, actions } = hunt;
    const events = heard(hunt);
    // Each round taps NO too early, which must do nothing, then the ribbon, which is rolled up
    // during the question and must not close the hunt. Only the NO after the full wait sends it
    // up.
    for (let i = 0; i < 2; i++) {
      await tapRibbon(hunt, DROP_MS + 500);
      tap(game, page['areYouThereYetPage'].noButton);
      await tapRibbon(hunt, ANSWERS_MS);
      expect(page['isBeingShown']).toBe(true);
      await tapOn(game, 'sprells_trinkets.confirm_page.no', DROP_MS);
      expect([page['isBeingShown'], controller.reachedTrinketRoom]).toEqual([false, false]);
    }
    await tapRibbon(hunt, DROP_MS + ANSWERS_MS);
    await tapOn(game, 'sprells_trinkets.confirm_page.yes', 600);
    expect([onScreen(game, 'sprells_trinkets_title'), controller.reachedTrinketRoom]).toEqual([expect.anything(), true]);
    // NO is reported in the first round only; the second adds just ShowItems and Back. The early
    // taps leave no trace.
    expect(actions()).toEqual(['ShowItems', 'Declare_No', 'Back', 'ShowItems', 'Back', 'ShowItems', 'Declare_Yes']);
    await tapRibbon(hunt);
    expect(events).toEqual(['show', 'hide', 'show', 'hide', 'show', 'hide']);
    // It has only just been there.
    expect(controller.sprellsTrinketsSequenceController.canInterrupt()).toBe(false);
  });

  it('keeps the ribbon rolled up until it is answered', async () => {
    const hunt = await hangHunt({ queue: '1' });
    const { game, page } = hunt;
    const ribbon = () => onScreen(game, 'button-corner-green')!.height > 0;
    await tapRibbon(hunt, DROP_MS + ANSWERS_MS);
    // Even a direct call must not unroll the ribbon while the question is open.
    page.showRibbon();
    await game.run(400);
    expect(ribbon()).toBe(false);
    await tapOn(game, 'sprells_trinkets.confirm_page.no', DROP_MS);
    expect(ribbon()).toBe(true);
    await tapRibbon(hunt, DROP_MS + ANSWERS_MS);
    await tapOn(game, 'sprells_trinkets.confirm_page.yes', 600);
    expect(ribbon()).toBe(true);
  });

  it('is left out at the side entrance', async () => {
    const { game, controller, actions } = await openHunt({ queue: '2' });
    expect([onScreen(game, 'sprells_trinkets.confirm_page.yes'), onScreen(game, 'sprells_trinkets_title')]).toEqual([undefined, expect.anything()]);
    // Without the question the room counts as reached at once, and no answer is reported.
    expect([controller.reachedTrinketRoom, actions()]).toEqual([true, ['ShowItems']]);
  });
});

describe('paging', () => {
  // The page turns at more than 108, a tenth of the page width of 1080: from 800 to 691 is 109 and
  // turns, to 692 is 108 and does not. The same holds to the right, with 408 and 409 from 300.
  it.each([
    { from: 800, to: 691, page: 2 }, { from: 800, to: 692, page: 1 }, { from: 300, to: 408, page: 1 }, { from: 300, to: 409, page: 0 },
  ])('a finger that goes from $from to $to leads from page 1 to page $page', async ({ from, to, page }) => {
    const hunt = await openHunt();
    await goTo(hunt, 1);
    await drag(hunt, from, to);
    // The pages lie side by side, so page 2 stands at -2160. Adding 1080 for each page gives 0
    // throughout and avoids the -0 of a product with page 0, which toEqual tells apart from 0.
    expect([hunt.page['currentPage'], hunt.page['draggableContentSprite'].x + 1080 * page]).toEqual([page, 0]);
  });

  it('takes the pages back from a finger that drags them off the screen', async () => {
    const { game, page } = await openHunt();
    press(game, 200, 900);
    move(game, 900, 900);
    await game.run(PAGE_MS);
    // The finger is still down, but its further move no longer drags anything: the first page
    // stays at 0.
    move(game, 950, 900);
    expect([page['currentPage'], page['draggableContentSprite'].x]).toEqual([0, 0]);
  });

  it('ends at both ends, where one arrow is left', async () => {
    const hunt = await openHunt();
    const { game, page, host } = hunt;
    const arrows = () => [page['leftArrow'].visible, page['rightArrow'].visible];
    await drag(hunt, 300, 600);
    expect([page['currentPage'], ...arrows()]).toEqual([0, false, true]);
    while (page['currentPage'] < 4) {
      tap(game, page['rightArrow']);
      await game.run(PAGE_MS);
    }
    await drag(hunt, 800, 500);
    expect([page['currentPage'], ...arrows()]).toEqual([4, true, false]);
    // Four taps lead from page 0 to page 4, and four paths are expected, so the swipes past either
    // end must report nothing.
    expect(host.analyticsStateLog.mock.calls.map(([path]) => String(path)).filter((path) => path.includes('trinkets/')).map((path) => path.slice(-3)))
      .toEqual(['1_5', '2_5', '3_5', '4_5']);
  });
});

describe('closed in the middle of something', () => {
  it('leaves no text on the book when YES was only just tapped', async () => {
    const hunt = await hangHunt({ queue: '1' });
    await tapRibbon(hunt, DROP_MS + ANSWERS_MS);
    // 250 ms are less than the 600 that other tests give the change from question to hunt, so the
    // ribbon closes it halfway.
    await tapOn(hunt.game, 'sprells_trinkets.confirm_page.yes', 250);
    await tapRibbon(hunt);
    expect([hunt.page['isBeingShown'], hunt.page['bannerText'].alpha]).toEqual([false, 0]);
  });

  it('has its pages in place again after a finger that had dragged them rested there', async () => {
    const hunt = await openHunt();
    const { game, page } = hunt;
    game.input.maxPointers = 1;
    press(game, 800, 900, 2);
    move(game, 600, 900, 2);
    await game.run(1100);
    // The resting finger is lifted 300 ms into the hunt's way up, which takes 900. Neither that
    // late release nor the earlier drag by 200 may leave the pages shifted when the hunt comes
    // down again.
    await tapRibbon(hunt, 300);
    release(game, 600, 900, 2);
    await game.run(DROP_MS);
    await tapRibbon(hunt);
    expect([page['isBeingShown'], page['draggableContentSprite'].x]).toEqual([true, 0]);
  });
});

it('marks and unmarks what is tapped, and tells when nothing is left', async () => {
  const all = Array.from({ length: 20 }, (_, index) => `emx_sp_${index + 1}`);
  // All but the first of the 20 are found already, so a single tap completes the set.
  const hunt = await openHunt({ found: all.slice(1) });
  const { game, state, actions } = hunt;
  const play = vi.spyOn(game.sound, 'play');
  await goTo(hunt, 1);
  const first = onScreen(game, 'emx_sp_1') as Sprite;
  expect(first.frame).toBe(0);
  await tapOn(game, 'emx_sp_1', PAGE_MS);
  // Frame 1 is the marked look. The twentieth thing brings the sound for all instead of the one
  // for a single find.
  expect([first.frame, state.selectedTrinkets.length, play.mock.lastCall?.[0]]).toEqual([1, 20, 'fk-sfx-all-trinkets']);
  await tapOn(game, 'emx_sp_1', PAGE_MS);
  await tapOn(game, 'emx_sp_2', PAGE_MS);
  await tapOn(game, 'emx_sp_1', PAGE_MS);
  // The three taps lead from 20 to 19, 18 and back to 19. Unmarking is silent and unreported, so
  // there are two sounds and two reports in all, and the last sound is the ordinary one.
  expect([state.selectedTrinkets.length, play.mock.calls.length, play.mock.lastCall?.[0]]).toEqual([19, 2, 'fk-sfx-find-trinket']);
  expect(actions().filter((action) => action === 'FoundItem')).toHaveLength(2);
});

it('counts quick taps on two things both, a double tap once, a tap that slips, and no swipe from one to another', async () => {
  const hunt = await openHunt();
  const { game, state } = hunt;
  await goTo(hunt, 1);
  // Measured after the page has come to rest, since the boxes are places on the screen and move
  // with the pages.
  const [first, second, below] = [1, 2, 5].map((number) => boxOf(hunt, `emx_sp_${number}`));
  // The second thing is tapped twice, 100 ms apart. Were both taps counted, the second would
  // unmark it again.
  for (const { centerX, centerY } of [first, second, second]) {
    tap(game, { x: centerX, y: centerY });
    await game.run(100);
  }
  expect(state.selectedTrinkets).toEqual(['emx_sp_1', 'emx_sp_2']);
  const stroke = async (x: number, from: number, to: number): Promise<void> => {
    press(game, x, from);
    move(game, x, to);
    release(game, x, to);
    await game.run(PAGE_MS);
  };
  // Both strokes begin in one row and end in the other, so neither marks nor unmarks anything.
  // Being vertical, they leave the page at -1080 too.
  await stroke(first.centerX, below.centerY, first.centerY);
  await stroke(below.centerX, first.centerY, below.centerY);
  expect([state.selectedTrinkets, hunt.page['draggableContentSprite'].x]).toEqual([['emx_sp_1', 'emx_sp_2'], -1080]);
  // Starts and ends inside the same box, 5 from its edges, and so counts as a tap in spite of the
  // way in between.
  await stroke(below.centerX, below.bottom - 5, below.top + 5);
  expect(state.selectedTrinkets).toEqual(['emx_sp_1', 'emx_sp_2', 'emx_sp_5']);
});

it('FINISHED ends the hunt for this run, but the ribbon still opens it', async () => {
  // Faked before the hunt is built, so that its intervals are counted; the 0 below shows that none
  // keeps running once the hunt is finished.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const hunt = await openHunt({ park: 'tollinWorld' });
  const { game, page, controller, actions } = hunt;
  await goTo(hunt, 5);
  await tapOn(game, 'sprells_trinkets.finished', DROP_MS);
  expect([page['isBeingShown'], controller.sprellsTrinketsSequenceController.canInterrupt(), vi.getTimerCount()]).toEqual([false, false, 0]);
  expect(actions().slice(-2)).toEqual(['Back', 'Finished']);
  await tapRibbon(hunt);
  expect(page['isBeingShown']).toBe(true);
  vi.useRealTimers();
});

describe('the lantern', () => {
  it.each(['1', '2'] as const)('waits after the last things of entrance %s, and ends the book when it is lit', async (queue) => {
    const earlier = ['emx_sp_1', 'emx_sp_2', 'emx_sp_3', 'emx_sp_4'];
    const hunt = await openHunt({ queue, found: earlier });
    const { game, page, controller, state, granted } = hunt;
    const events = heard(hunt);
    // The lantern hangs on the last page but one, whatever the number of pages.
    await goTo(hunt, page['contentPageCoords'].length - 2);
    await tapOn(game, 'emx_sp_lantern', DROP_MS);
    expect(onScreen(game, `emx-lantern-distant-${queue}`)).toBeDefined();
    const { triggerGroup } = page['lanternPage'];
    void triggerGroup.lanternRevealComplete();
    await game.run(DROP_MS);
    triggerGroup.completeSignal.dispatch();
    await game.run(DROP_MS);
    // Listening began when the hunt was already down, so there is no 'show', just the one final
    // hide.
    expect([events, state.selectedTrinkets, page['lanternPage'].visible]).toEqual([['hide for good'], [...earlier, 'emx_sp_lantern'], false]);
    // It counts as the fifth thing found.
    expect(granted()).toContain('zaffrinSprellerAway');
    expect(controller.sprellsTrinketsSequenceController.hasOptedOutOfSP).toBe(true);
    await tapRibbon(hunt);
    await tapOn(game, 'emx_sp_lantern', DROP_MS);
    // Once lit, the lantern can still be seen through the ribbon, but tapping it no longer opens
    // its page.
    expect(page['lanternPage'].visible).toBe(false);
  });

  it('keeps the hunt down when another finger lifts from the banner after it was tapped', async () => {
    const hunt = await openHunt();
    const { game, page } = hunt;
    await goTo(hunt, page['contentPageCoords'].length - 2);
    // A second finger goes down on the banner first and is lifted 100 ms after the lantern was
    // tapped. That release must not close the hunt under the lantern's page.
    press(game, 800, page['bannerGraphic'].centerY, 2);
    await tapOn(game, 'emx_sp_lantern', 100);
    release(game, 800, page['bannerGraphic'].centerY, 2);
    await game.run(DROP_MS);
    expect([page['isBeingShown'], page['lanternPage'].visible]).toEqual([true, true]);
  });

  it('is not there at the second resort', async () => {
    const { page } = await openHunt({ park: 'tollinWorld' });
    expect([page['trinketImages'].length, page['lanternTrinket'], page['contentPageCoords'].length]).toEqual([32, undefined, 6]);
  });
});

it('waits for its files before it comes down the first time, and asks again for one that failed', async () => {
  const { game, page } = await hangHunt();
  // Without its picture in the cache, the lantern stands for a file that failed to load earlier.
  game.cache.removeImage('emx_sp_lantern');
  const asked: string[] = [];
  let answer = (): void => {};
  // The promise runs its function at once, so answer already resolves it by the next line. Until
  // it is called, each request hangs.
  const hasAnswered = new Promise<void>((resolve) => (answer = resolve));
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(url);
    await hasAnswered;
    return new Response(url.endsWith('.png') ? '' : null, { status: url.endsWith('.png') ? 200 : 404 });
  });
  // The reply for the picture has an empty body, which cannot be decoded, so a bitmap of fixed
  // size takes its place.
  vi.stubGlobal('createImageBitmap', async () => ({ width: 927, height: 682 }));
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // Not awaited, as the hunt cannot come down before answer is called, and the test would hang
  // here.
  void page.show();
  await game.run(1000);
  // 1000 ms would be enough for the drop of 900, so it is the open requests that hold the hunt
  // back.
  expect(page['isBeingShown']).toBe(false);
  answer();
  // Loading goes on outside the game's own time, so the game is run in small steps until the hunt
  // is down.
  await vi.waitFor(async () => {
    await game.run(20);
    expect(page['isBeingShown']).toBe(true);
  });
  expect(asked).toContain('assets/trinkets/emx_sp_lantern.png');
  // The lantern is the last of the pictures; its two frames show that the file fetched late is the
  // one in use.
  expect(page['trinketImages'].at(-1)?.frameCount).toBe(2);
});
