// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { DummyApiRunner } from 'corvail-common/orbly/DummyApiRunner';
import { OrblyDebug } from 'corvail-common/orbly/debug/OrblyDebug';

const names = { GAME_INIT_EVENT: 'init', GAME_EJECT: 'eject', DEVICE_ON_LOCATION_CHANGED: 'location' };
/**
 * The location is picked at random, so its ID is matched by pattern, from beacon_0 to beacon_19,
 * while the latitude is the same each time.
 */
const location = { locationID: expect.stringMatching(/^beacon_1?\d$/), latitude: 66.33 };
let raised: [string, unknown][];

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.stubGlobal('OrblyAPI', { gameEvents: names });
  raised = [];
  for (const name of Object.values(names)) {
    // Each listener goes after its first event. Both tests raise all three events, so no listener
    // is left to write into the next test's list.
    window.addEventListener(name, (event) => event instanceof CustomEvent && raised.push([name, event.detail]), { once: true });
  }
});

it('plays a visit: start and location after three seconds, the end of the queue later', async () => {
  // The fake clock must be in place before the visit starts, or its waits would run in real time.
  vi.useFakeTimers();
  const visit = new DummyApiRunner().start();
  await vi.advanceTimersByTimeAsync(2999);
  expect(raised).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  // An event raised without a payload carries null, because CustomEvent turns an undefined detail
  // into null.
  expect(raised).toEqual([['init', null], ['location', expect.objectContaining(location)]]);
  await vi.advanceTimersByTimeAsync(1500);
  await visit;
  expect(raised[2]).toEqual(['eject', null]);
  // After the visit the window must have this message handler. It is called detached from its
  // object here, so it can't depend on `this`.
  const { postMessage } = Reflect.get(window, 'webkit').messageHandlers.NativeInterop;
  expect(() => postMessage({ any: 1 })).not.toThrow();
  vi.useRealTimers();
});

it('raises events by buttons on a panel that comes and goes', () => {
  const game: Game = testGame();
  addPicture(game, 'button-basic', 100, 60, ['out', 'over', 'down']);
  const { debugPanel } = new OrblyDebug(game);
  expect([debugPanel.visible, debugPanel.width, debugPanel.height]).toEqual([false, 620, 110]);
  // The button's picture is 100 by 60 and stands in the bottom left corner, so this is its centre.
  const toggle = { x: 50, y: game.height - 30 };
  tap(game, toggle);
  expect(debugPanel.visible).toBe(true);
  // Child 0 is the backing and the labels come after the buttons, so this slice holds just the
  // three buttons, in the order eject, start, location.
  for (const button of debugPanel.children.slice(1, 4)) tap(game, button);
  expect(raised).toEqual([['eject', null], ['init', null], ['location', expect.objectContaining(location)]]);
  tap(game, toggle);
  expect(debugPanel.visible).toBe(false);
  game.destroy();
});
