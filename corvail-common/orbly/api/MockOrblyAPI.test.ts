// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { CookieUtil } from 'corvail-common/util/CookieUtil';
import { MockOrblyAPI } from './MockOrblyAPI';

/**
 * The operations that `init` must put on each part of the bridge, where `bridge` stands for its
 * top level. The lists are compared with the actual keys, so a fake that is added or removed has
 * to be changed here too.
 */
const FAKES = {
  bridge: [
    'gameInit', 'locationRead', 'locationWaitTimeRead', 'gameStateRead', 'gameStateSave', 'gameStatsSave', 'gameStatsRead',
    'openPlayerManagement', 'captureImage', 'saveToPhotos', 'shareImage', 'startCamera', 'cameraAccessStatus', 'endCamera',
    'closeGame', 'grantAchievementToPlayers', 'analyticsStateLog', 'analyticsActionLog', 'analyticsActionObjectLog',
    'analyticsTimedActionStart', 'analyticsTimedActionEnd', 'vibrateDevice', 'subscribeToEvent', 'unsubscribeToEvent',
    'cancelSpeech', 'speak', 'listAvailableVoices',
  ],
  KBeacon: ['sessionInit', 'sessionEnd', 'triggerEffect'],
  AugmentedReality: ['sessionStart', 'sessionEnd', 'registerImage', 'isAvailable'],
  LocalStorage: ['list', 'read', 'write', 'unlink'],
};

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.stubGlobal('CameraAccessStatus', { AUTHORIZED: 'yes', DENIED: 'no' });
  // Made anew for each test because `init` writes into it. The nested objects must be there
  // already, as `init` only fills them; the values 'own' mark what it has to leave alone.
  vi.stubGlobal('OrblyAPI', { KBeacon: { events: 'own' }, AugmentedReality: {}, LocalStorage: {}, gameEvents: 'own' });
  MockOrblyAPI.init();
});
afterEach(() => {
  vi.useRealTimers();
  // Cookies and the static flag outlive a test, and a leftover would change what the next one
  // reads.
  CookieUtil.erase('game-state');
  CookieUtil.erase('game-stats');
  MockOrblyAPI.TEST_REJECTED_CAMERA_PERMISSIONS = false;
});

/** What the call has come to once that much time has passed. */
async function after(ms: number, call: Promise<unknown>): Promise<unknown> {
  // Stands for a promise that hasn't settled; a rejection is told by an object that holds its
  // reason.
  let outcome: unknown = 'waiting';
  call.then((answer) => (outcome = answer), (reason) => (outcome = { rejected: reason }));
  // Also lets settled promises run their callbacks, so 0 ms is enough for an answer that waits for
  // no timer.
  await vi.advanceTimersByTimeAsync(ms);
  return outcome;
}

it('replaces every operation of the bridge, and nothing else', () => {
  const { KBeacon, AugmentedReality, LocalStorage, ...bridge } = OrblyAPI;
  // Sorted, since only the set of names counts at the top level.
  expect(Object.keys(bridge).sort()).toEqual([...FAKES.bridge, 'gameEvents'].sort());
  // Here the order shows that `events` was there first and the fakes were added beside it.
  expect(Object.keys(KBeacon)).toEqual(['events', ...FAKES.KBeacon]);
  expect(Object.keys(AugmentedReality)).toEqual(FAKES.AugmentedReality);
  expect(Object.keys(LocalStorage)).toEqual(FAKES.LocalStorage);
});

it('logs a call at once and answers when its time has come', async () => {
  const call = OrblyAPI.analyticsStateLog('content/hub', { size: 2 });
  // Checked before any time has passed: the line is written during the call, not with the answer.
  expect(console.log).toHaveBeenCalledWith('[MockOrblyAPI] analyticsStateLog(content/hub, {"size":2})');
  expect(await after(299, call)).toBe('waiting');
  // Goes on with the same call, so 299 + 1 makes the full 300 ms. The `gameInit` checks below
  // start a call each and count from zero.
  expect(await after(1, call)).toEqual({});

  expect(await after(499, OrblyAPI.gameInit())).toBe('waiting');
  expect(await after(500, OrblyAPI.gameInit())).toMatchObject({ gameStateRead: { state: 'game_state_state' }, isGuestOnSite: true });
  expect(await after(0, OrblyAPI.AugmentedReality.registerImage('map', 'ar/map.png', 0.5))).toEqual({});
  expect(console.log).toHaveBeenLastCalledWith('[MockOrblyAPI] arRegisterImage(map, ar/map.png, 0.5)');
});

it('refuses the camera on request, and every show effect when its time is up', async () => {
  expect(await after(300, OrblyAPI.cameraAccessStatus())).toEqual({ status: 'yes' });
  expect(await after(300, OrblyAPI.startCamera('BACK'))).toEqual({});
  MockOrblyAPI.TEST_REJECTED_CAMERA_PERMISSIONS = true;
  expect(await after(300, OrblyAPI.cameraAccessStatus())).toEqual({ status: 'no' });
  expect(await after(300, OrblyAPI.startCamera('BACK'))).toEqual({ rejected: undefined });
  // The time-out is given in seconds, so 5 means a refusal after 5000 ms and none at 4999.
  expect(await after(4999, OrblyAPI.KBeacon.triggerEffect('lantern', {}, 5))).toBe('waiting');
  expect(await after(5000, OrblyAPI.KBeacon.triggerEffect('lantern', {}, 5))).toEqual({ rejected: undefined });
});

it('reads a saved game and statistics from the cookies', async () => {
  CookieUtil.set('game-state', '{"state":{"level":3},"status":0}');
  // Absent fields are filled in, and the status 0 counts as absent too, which turns it into '1'.
  expect(MockOrblyAPI.doGameStateRead()).toEqual({ created: '', state: { level: 3 }, status: '1', updated: '' });
  CookieUtil.set('game-state', 'no JSON');
  // The parser throws inside an async method, so the caller gets a rejection instead of an
  // exception.
  expect(await after(0, OrblyAPI.gameStateRead())).toEqual({ rejected: expect.any(SyntaxError) });

  expect(await after(0, OrblyAPI.gameStatsRead())).toEqual({ score: 0 });
  await OrblyAPI.gameStatsSave({ score: 7, best: 9 });
  // Only the score comes back, though `best` was saved with it.
  expect(await after(0, OrblyAPI.gameStatsRead())).toEqual({ score: 7 });
});

it('gives the party five players, or the first few', async () => {
  // Awaited without moving the clock, which works only because this fake sets no timer.
  const { players } = await OrblyAPI.openPlayerManagement();
  expect(players.map(({ type }) => type)).toEqual(['TYPE_PRIMARY', ...Array(4).fill('TYPE_SECONDARY')]);
  expect(MockOrblyAPI.getFakePlayerManagementData(2).players).toEqual(players.slice(0, 2));
});

it('waits for voices that load late, but not for ever', async () => {
  const speech = Object.assign(new EventTarget(), { getVoices: vi.fn((): { voiceURI: string }[] => []) });
  // The page has no speech at this point, so the empty list comes without a wait.
  expect(await after(0, OrblyAPI.listAvailableVoices())).toEqual({ voices: [] });
  vi.stubGlobal('speechSynthesis', speech);
  expect(await after(1999, OrblyAPI.listAvailableVoices())).toBe('waiting');
  // A device that stays without voices takes the whole 2000 ms, and then still gets an answer and
  // no rejection.
  expect(await after(2000, OrblyAPI.listAvailableVoices())).toEqual({ voices: [] });

  // The listener is in place when this call returns, because an async function runs up to its
  // first wait at once. The event dispatched below is therefore heard, and the list is read again
  // without the time-out.
  const list = OrblyAPI.listAvailableVoices();
  speech.getVoices.mockReturnValue([{ voiceURI: 'en-1' }]);
  speech.dispatchEvent(new Event('voiceschanged'));
  expect(await after(0, list)).toMatchObject({ voices: [{ identifier: 'en-1' }] });
});

it('keeps any text in a cookie, under exactly its name', () => {
  // Semicolon, equals sign and space have a meaning in a cookie string, so the text survives only
  // if it is encoded.
  CookieUtil.set('game-state', 'a; b=c ü');
  expect(CookieUtil.get('game-state')).toBe('a; b=c ü');
  // The start of an existing name must not match it.
  expect(CookieUtil.get('game')).toBeNull();
  CookieUtil.erase('game-state');
  expect(CookieUtil.get('game-state')).toBeNull();
});
