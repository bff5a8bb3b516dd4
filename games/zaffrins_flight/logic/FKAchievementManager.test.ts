/*
 * Checks which achievements are granted at the edges of each rule. A party is seated with a record
 * just short of the limit, one event is reported, and the list of grants is compared, order
 * included.
 */
import { expect, it } from 'vitest';
import { FKAchievement } from 'games/zaffrins_flight/logic/FKAchievementManager';
import { seatParty } from 'games/zaffrins_flight/testing/party';

const LAYOUTS = ['COUNTER', 'JOKE_PAGE', 'CHARADES', 'MULTI_OPTIONS', 'PICK_ONE_OF_TWO', 'OPEN_QUESTION'];

// Both limits are strict: the tenth page and exactly 300000 ms earn nothing, the eleventh page and
// one millisecond more do. Time is checked before the page count, hence the order in the third
// row.
it.each([
  { turned: 10, ms: 0, earned: [] },
  { turned: 11, ms: 300000, earned: [FKAchievement.HAPPY_THOUGHTS_SMALL] },
  { turned: 30, ms: 300001, earned: [FKAchievement.SPEND_TIME_ON_ACTIVITY, FKAchievement.HAPPY_THOUGHTS_SMALL] },
  { turned: 31, ms: 0, earned: [FKAchievement.HAPPY_THOUGHTS_SMALL, FKAchievement.HAPPY_THOUGHTS_LARGE] },
])('page $turned, shown for $ms ms, earns $earned', async ({ turned, ms, earned }) => {
  // The record starts one page short because the call itself counts the page.
  const { controller, granted } = seatParty({ _numberOfHappyThoughtsCreated: turned - 1 });
  await controller.achievementManager.onActivityCompleted(undefined, ms);
  expect(granted()).toEqual(earned);
});

it('rewards a page of every kind, in any order', async () => {
  const { controller, state, granted } = seatParty();
  // Five of the six kinds, a page without a kind and a repeated one are not enough. The final
  // comparison shows that neither of the last two was added to the list.
  for (const layout of [...LAYOUTS.slice(0, 5), undefined, 'COUNTER']) await controller.achievementManager.onActivityCompleted(layout, 0);
  expect(granted()).toEqual([]);
  await controller.achievementManager.onActivityCompleted(LAYOUTS[5], 0);
  expect(granted()).toEqual([FKAchievement.ALL_ACTIVITY_TYPES]);
  expect(state.layoutTypesCompleted).toEqual(LAYOUTS);
});

// Here the limit itself is enough, and lower steps are granted along with higher ones: 15 trinkets
// earn three.
it.each([[4, 0], [5, 1], [9, 1], [10, 2], [15, 3], [20, 4]])('%i trinkets earn %i achievements', async (found, count) => {
  const { controller, granted } = seatParty({ _selectedTrinkets: Array.from({ length: found }, (_, index) => `trinket ${index}`) });
  await controller.achievementManager.onTrinketFound();
  expect(granted()).toEqual([
    FKAchievement.COLLECT_TRINKETS_SMALL, FKAchievement.COLLECT_TRINKETS_MEDIUM, FKAchievement.COLLECT_TRINKETS_LARGE, FKAchievement.COLLECT_TRINKETS_HUGE,
  ].slice(0, count));
});
