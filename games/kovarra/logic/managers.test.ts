/*
 * Checks the managers behind a party's progress: which results earn an achievement, what the
 * host's analytics are told, and how the planet map is read. The party cases seat a party with a
 * given stored record, call a manager or the controller, and read the effect from the mocked host
 * or from granted(). The planet case needs no party and works on the MapController instance
 * directly.
 */
import { expect, it, vi } from 'vitest';
import type { KVAchievementManager } from 'games/kovarra/logic/KVAchievementManager';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { MapController } from 'games/kovarra/logic/MapController';
import planets from 'games/kovarra/assets/map/map.json';
import { launchKovarra, seatParty } from 'games/kovarra/testing';

/**
 * Picks the names of the methods that can be called with one number and give Promise<void>, so the
 * table below can't name one that wouldn't take its figures.
 */
type Rule = { [K in keyof KVAchievementManager]: KVAchievementManager[K] extends (value: number) => Promise<void> ? K : never }[keyof KVAchievementManager];

it.each<[Rule, number, number, string]>([
  ['onShipPartAwarded', 39, 40, 'kovarraInterstellar'],
  ['onShipPartAwarded', 39, 59, 'kovarraInterstellar'],
  ['onShipPartAwarded', 39, 60, 'kovarraIntergalactic'],
  ['onEnergyBallsEndGame', 10.01, 10, 'kovarraEngineer'],
  ['onAsteroidsEndGame', 19.9, 20, 'kovarraPilot'],
  ['onRelayEndGame', 2.9, 3, 'kovarraMaintenance'],
  ['onPipesEndGame', 12.01, 12, 'kovarraNavigator'],
  ['onDockingEndGame', 10.01, 10, 'kovarraSpecialist'],
  ['onMemoryEndGame', 4, 5, 'kovarraCommander'],
])('the achievement of %s: not for %d, but for %d', async (rule, tooLittle, enough, achievement) => {
  // The same party gets both calls, so the last check also shows that just one achievement came:
  // 60 parts give the intergalactic one without the interstellar one. Where the first figure is
  // the larger, as with 10.01 and 10, the limit is a maximum; elsewhere it is a minimum.
  const { controller, granted } = await seatParty();
  await controller.achievementManager[rule](tooLittle);
  expect(granted()).toEqual([]);
  await controller.achievementManager[rule](enough);
  expect(granted()).toEqual([achievement]);
});

it('grants the tenth code', async () => {
  // The rule takes no argument and goes by the stored list. Nine equal codes are one short, and
  // the repeats count.
  const { controller, state, granted } = await seatParty({ _redeemedCodes: Array.from({ length: 9 }, () => [0, 1, 2, 3]) });
  await controller.achievementManager.onQueueCodeRedeemed();
  expect(granted()).toEqual([]);
  state.addRedeemedCode([3, 2, 1, 0]);
  await controller.achievementManager.onQueueCodeRedeemed();
  expect(granted()).toEqual(['kovarraSalvager']);
});

it('reports a play under its own number, and how far the party has come with every report', async () => {
  const { controller, host } = await seatParty({ _minigamePlays: { game_pipes: 2 }, _shipBaseParts: 49, _shipBonusParts: 20, _numGamePlays: 5, _redeemedCodes: [[1, 2, 3, 4]] });
  const analytics = KVAnalyticsManager.Instance;
  analytics.trackPassAndPlay('game_pipes');
  analytics.trackInstructions('game_pipes');
  analytics.trackGamePlay('game_pipes');
  controller.postMinigameScore('game_pipes', 31.5);
  // Two earlier plays make this the third, 49 + 20 parts give the 69, and one redeemed code gives
  // the 1. Posting the score raises game.allplays from 5 to 6 but leaves game.plays at 3.
  const always = { 'game.name.mini': 'Navigator', 'game.plays': 3, 'game.progress': '69_70', 'item.completed': 1 };
  expect(host.analyticsStateLog.mock.calls).toEqual([
    ['content/game/inqueue/minigame/passandplay', { ...always, 'game.allplays': 5 }],
    ['content/game/inqueue/minigame/instructions', { ...always, 'game.allplays': 5 }],
    ['content/game/inqueue/minigame', { ...always, 'game.allplays': 5 }],
    ['content/game/inqueue/minigame/score', { ...always, 'game.allplays': 6, 'game.score': 31.5 }],
  ]);
  expect(host.analyticsTimedActionEnd.mock.calls).toEqual([['Zentaro:Mini:Navigator']]);
  // The caller's 99 gives way to the party's own count of codes, while item.id passes through.
  analytics.trackAction('Redeem', 'Hub', 'Redeem', '', { 'item.completed': 99, 'item.id': '1' });
  expect(host.analyticsActionObjectLog.mock.lastCall?.[1]).toMatchObject({ 'item.completed': 1, 'item.id': '1' });
  analytics.startTiming('Zentaro');
  expect(host.analyticsTimedActionStart.mock.lastCall).toEqual(['Zentaro', { 'game.progress': '69_70', 'game.allplays': 6, 'item.completed': 1 }]);
  const keys = ['game.name.mini', 'game.name.micro', 'game.score', 'game.plays', 'game.allplays', 'game.progress', 'item.id', 'item.completed',
    'cutscene', 'installation.trigger', 'installation.name'];
  // Position decides the number: index 0 becomes dimension7, and index 10, the last, dimension17.
  const dimensions = analytics.transformFieldsObject(Object.fromEntries(keys.map((key) => [key, key])));
  expect(Object.entries(dimensions)).toEqual(keys.map((key, index) => [`dimension${index + 7}`, key]));
});

it('leaves the score of the relay to its last screen', async () => {
  const { controller, host } = await seatParty();
  controller.postMinigameScore('game_relay', 3);
  expect(host.analyticsStateLog).not.toHaveBeenCalled();
  expect(host.analyticsTimedActionEnd).toHaveBeenCalledWith('Zentaro:Mini:Maintenance');
});

it('keeps a planet for each id, the first of two', () => {
  launchKovarra();
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const { planets: known } = MapController.Instance;
  // The entry without an id and the second one with id 5 are reported and dropped. For Io a
  // feature of 0 comes out as -1, and the absent texture and specialId as 0.
  MapController.Instance.parse([{ name: 'X' }, { id: 5, name: 'Io', feature: 0, tint: 3 }, { id: 5, name: 'Rhea' }]);
  expect([...known.values()]).toEqual([{ id: 5, name: 'Io', tint: 3, texture: 0, feature: -1, specialId: 0 }]);
  expect(error.mock.calls).toEqual([['Planet found with no id'], ['Duplicate id found: 5']]);
  known.clear();
  MapController.Instance.parse(planets);
  expect([known.size, known.get(41)?.specialId, known.get(23)?.specialId]).toEqual([69, 1, 2]);
});
