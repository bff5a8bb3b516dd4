/*
 * Builds the trinket hunt page on its own, over a seated party, without playing the book up to it.
 * The park, the controller's prefix and the trinket data must be in place, and the pictures
 * registered, before the page is constructed. Analytics calls on the mocked host then tell a test
 * what the page reported.
 */
import { addPicture } from 'engine/testing';
import trinkets from 'games/zaffrins_flight/assets/json/sprells-trinkets.json';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { SprellsTrinketsPage } from 'games/zaffrins_flight/pages/SprellsTrinketsPage';
import { seatParty, type Party } from 'games/zaffrins_flight/testing/party';

export interface Hunt extends Party {
  page: SprellsTrinketsPage;
  /** The names of the actions reported so far. */
  actions(): unknown[];
}

export interface HuntOptions {
  park?: 'elmscarpResort' | 'tollinWorld';
  /** The entrance; the second resort has none. */
  queue?: '1' | '2';
  /**
   * Trinkets already selected in the saved state; copied, so the caller's list stays as it is.
   */
  found?: readonly string[];
}

/**
 * Name, width, height and, where given, the number of frames.
 */
const PICTURES = [
  ['page-sprells-trinkets', 1080, 1920], ['sprells_trinkets_bottom_banner', 1080, 200], ['button-corner-green', 190, 200],
  ['button-medium', 560, 158, 4], ['button-large', 949, 171, 2], ['button-pagination-arrow', 110, 180], ['outro_background', 1080, 600],
  ['dialog-button-positive', 510, 176], ['dialog-button-negative', 510, 176], ['sprells_trinkets_outro', 900, 1250],
  ['emx-lantern-distant-1', 1037, 700], ['emx-lantern-distant-2', 1037, 700], ['emx-lantern-close-1', 1037, 700], ['emx-lantern-close-2', 1037, 700],
  ['lantern-spritesheet', 300, 629, 3], ['lantern-glow-ring', 500, 500], ['lantern-glow-lines', 500, 500],
] as const;

/** The party's trinket hunt, hanging above the book. */
export async function hangHunt({ park = 'elmscarpResort', queue, found = [] }: HuntOptions = {}): Promise<Hunt> {
  const party = seatParty({ _selectedQueueType: queue, _selectedTrinkets: [...found] });
  const { game, controller, host } = party;
  // The prefix picks the park's part of the trinket data, so it has to agree with the park set
  // below.
  const prefix = park === 'tollinWorld' ? 'tvq' : 'emx';
  ZaffrinConfig.Instance.park = park;
  controller.parkPrefix = prefix;
  controller.sprellsTrinketsSequenceController.init(trinkets);
  const { primary_queue, secondary_queue } = trinkets[prefix];
  // Both queues' trinkets get pictures, whichever queue is selected.
  for (const key of ['emx_sp_lantern', ...primary_queue.trinkets, ...secondary_queue.trinkets]) addPicture(game, key, 444, 363, 2);
  for (const [key, width, height, frames] of PICTURES) addPicture(game, key, width, height, frames);
  const page = game.add.existing(new SprellsTrinketsPage(game));
  // Not awaited, because its animation needs the clock that the next line moves.
  void page.hide(true);
  await game.run(900);
  // Reads the mock anew at each call, so one test can compare before and after.
  return { ...party, page, actions: () => host.analyticsActionObjectLog.mock.calls.map(([action]) => action) };
}
