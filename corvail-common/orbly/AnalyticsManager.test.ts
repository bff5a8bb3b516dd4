/*
 * Checks AnalyticsManager through a small subclass, with the host's API and the page's tracker
 * both replaced by mocks. Each test starts from a freshly initialised instance and compares what
 * the two trackers get from one call: the host the merged report under its dotted keys, the page
 * the mapped dimensions.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { AnalyticsManager } from './AnalyticsManager';

class GameAnalytics extends AnalyticsManager {
  /**
   * Merged with the common names in initialise, so this key reaches the page as dimension7.
   */
  override gaNameMap: Record<string, string> = { 'game.plays': 'dimension7' };
}

const host = {
  analyticsStateLog: vi.fn(async () => {}),
  analyticsActionObjectLog: vi.fn(async () => {}),
  analyticsTimedActionStart: vi.fn(async () => {}),
  analyticsTimedActionEnd: vi.fn(async () => 'ended'),
};
const page = vi.fn();
let analytics: GameAnalytics;

beforeEach(() => {
  vi.clearAllMocks();
  vi.stubGlobal('OrblyAPI', host);
  // Has to be in place before initialise, which picks up the page's function once and keeps it.
  vi.stubGlobal('ga', page);
  vi.spyOn(console, 'log').mockImplementation(() => {});
  analytics = new GameAnalytics();
  analytics.initialise('InQueue', 'QH', 'Ride', 'gameId', 'Game', 'TVQ', AnalyticsManager.QUEUE_NONE, true, 2, 3, true);
});

/**
 * What the base data alone gives the page; the party size 2 becomes the text '2'.
 */
const common = { dimension1: 'TVQ', dimension2: 'N/A', dimension5: '2', dimension6: '3' };

it('gives the host every field as it is, and the page its dimensions as texts', () => {
  analytics.trackState('content/hub', 'Hub');
  expect(host.analyticsStateLog).toHaveBeenCalledWith('content/hub', {
    'attraction.name': 'Ride', 'game.id': 'gameId', 'game.name': 'Game', 'land.name': 'QH', 'line.type': 'N/A',
    'link.category': 'InQueue', 'park.name': 'TVQ', 'party.size': 2, 'party.visits': 3, 'primary.player': 1,
  });
  expect(page).toHaveBeenCalledWith('send', { hitType: 'pageview', page: 'Hub', ...common });

  analytics.estimatedWaitTime = 25;
  analytics.actualWaitTime = 99;
  // The null overrides the base 'N/A' for this one report, so dimension2 drops out, while the 0 is
  // kept as '0'. The key 'other' has no dimension and goes to the host alone.
  analytics.trackAction('press', 'Category', 'Action', undefined, { 'game.plays': 0, 'line.type': null, other: 1 });
  expect(host.analyticsActionObjectLog).toHaveBeenCalledWith('press', expect.objectContaining({ 'game.plays': 0, 'line.type': null }));
  expect(page).toHaveBeenLastCalledWith('send', {
    eventAction: 'Action', eventCategory: 'Category', eventLabel: undefined, hitType: 'event',
    dimension1: 'TVQ', dimension3: '25', dimension5: '2', dimension6: '3', dimension7: '0',
  });

  // The estimate stays in the base data for later reports, and dimension2 is back.
  analytics.trackState('content/hub', 'Hub');
  expect(page).toHaveBeenLastCalledWith('send', { hitType: 'pageview', page: 'Hub', ...common, dimension3: '25' });
});

it('measures every end from the same start', async () => {
  vi.useFakeTimers();
  analytics.startTiming('race');
  // Ending doesn't remove the start, so the second end counts 1500 + 2500 = 4000 ms.
  for (const elapsed of [1500, 4000]) {
    vi.setSystemTime(Date.now() + (elapsed === 1500 ? 1500 : 2500));
    await analytics.endTiming('race', 'Race', 'Category', 'Label');
    expect(page).toHaveBeenLastCalledWith('send', 'timing', {
      timingCategory: 'Category', timingLabel: 'Label', timingValue: elapsed, timingVar: 'Race', ...common,
    });
  }
  vi.useRealTimers();
});

it('ends a timing that never started for the host alone, and swallows its refusal', async () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  host.analyticsTimedActionEnd.mockRejectedValueOnce(new Error('refused'));
  await analytics.endTiming('race', 'Race', 'Category');
  expect(host.analyticsTimedActionEnd).toHaveBeenCalledWith('race');
  expect(page).not.toHaveBeenCalled();
  expect(error).toHaveBeenCalledTimes(1);
});
