/*
 * Connects a game's page to the host in the parent window and offers the host's functions as
 * globals. Calls on the bridge go through `ask`, which sends the operation's name and its
 * arguments as JSON text and parses the text that comes back. Events travel the other way: the
 * host calls `raise`, which dispatches them on this window. Commands take two steps, a handle
 * first and then the command sent under it.
 */
import type { CommandChannel, HostBridge } from 'corvail-common/orbly/OrblyAPI';
import { SCENE_ADDRESS } from './addresses';
import { EventHandlers } from './EventHandlers';
import type { HostLine } from './line';
import { augmentedRealityEvents, beaconEvents, CameraAccessStatus, CameraType, gameEvents, GameStatus } from './names';

/** Runs in a game's page before the page's own scripts, and puts the host's globals in place. */
const host = connect();
const handlers = new EventHandlers(window);

/**
 * Without a parent that offers `connectGame`, the page leaves for the host's own address:
 * `/games/kovarra/index.html` goes to `/#kovarra`, and a path that doesn't match goes to `/#`.
 */
function connect(): HostLine {
  const raise = (event: string, payload: string) =>
    void window.dispatchEvent(new CustomEvent(event, { detail: JSON.parse(payload) }));
  const line = window.parent === window ? undefined : window.parent.connectGame?.({ raise });
  if (line) return line;
  const [, bundle = ''] = /\/games\/([^/]+)/.exec(location.pathname) ?? [];
  // `replace` leaves no history entry, so going back doesn't land here and redirect again.
  location.replace(`/#${bundle}`);
  // The page is about to go, so questions stay open rather than fail in the game's hands.
  return { ask: () => new Promise(() => {}), borrowsFocus: () => false };
}

/** The arguments are copied at the call: what the game changes afterwards does not reach the host. */
async function ask<Answer>(operation: string, ...args: unknown[]): Promise<Answer> {
  // The host's error is made in the parent window, where `Error` is another class. A new one from
  // this page keeps `instanceof Error` true for the game.
  const answer = await host.ask(operation, JSON.stringify(args)).catch((error: Error) => {
    throw new Error(error.message);
  });
  return JSON.parse(answer);
}

const bridge: HostBridge = {
  gameInit: () => ask('gameInit'),
  gameStateRead: () => ask('gameStateRead'),
  gameStateSave: (status, state) => ask('gameStateSave', status, state),
  gameStatsRead: () => ask('gameStatsRead'),
  gameStatsSave: (stats) => ask('gameStatsSave', stats),
  closeGame: () => ask('closeGame'),

  openPlayerManagement: () => ask('openPlayerManagement'),
  locationRead: () => ask('locationRead'),
  locationWaitTimeRead: (place) => ask('locationWaitTimeRead', place),
  grantAchievementToPlayers: (id, players, notify) => ask('grantAchievementToPlayers', id, players, notify),

  analyticsStateLog: (state, data) => ask('analyticsStateLog', state, data),
  analyticsActionLog: (action, category) => ask('analyticsActionLog', action, category),
  analyticsActionObjectLog: (action, data) => ask('analyticsActionObjectLog', action, data),
  analyticsTimedActionStart: (key, data) => ask('analyticsTimedActionStart', key, data),
  analyticsTimedActionEnd: (key) => ask('analyticsTimedActionEnd', key),

  vibrateDevice: () => ask('vibrateDevice'),
  cameraAccessStatus: () => ask('cameraAccessStatus'),
  startCamera: (type) => ask('startCamera', type),
  captureImage: () => ask('captureImage'),
  endCamera: () => ask('endCamera'),
  saveToPhotos: (imageData) => ask('saveToPhotos', imageData),
  shareImage: (imageData) => ask('shareImage', imageData),

  speak: (text, voiceId) => ask('speak', text, voiceId),
  cancelSpeech: () => ask('cancelSpeech'),
  listAvailableVoices: () => ask('listAvailableVoices'),

  subscribeToEvent: async (event, handler) => {
    // The handler is in place before the host hears of it, so an event raised right after the
    // subscription isn't missed. A refused subscription takes it out again.
    handlers.add(event, handler);
    try {
      return await ask('subscribeToEvent', event);
    } catch (error) {
      handlers.remove(event, handler);
      throw error;
    }
  },
  unsubscribeToEvent: (event, handler) => {
    // Removal comes before the count, because the host drops the event only at 0. With two
    // handlers, the first removal sends 1 and events go on.
    handlers.remove(event, handler);
    return ask('unsubscribeToEvent', event, handlers.count(event));
  },

  gameEvents,
  KBeacon: {
    sessionInit: () => ask('beaconSessionInit'),
    sessionEnd: () => ask('beaconSessionEnd'),
    triggerEffect: (effect, data, timeoutS) => ask('triggerEffect', effect, data, timeoutS),
    events: beaconEvents,
  },
  AugmentedReality: {
    sessionStart: async (canvas) => {
      const { startScene }: typeof import('./scene') = await import(/* @vite-ignore */ SCENE_ADDRESS);
      // The game finds renderer, scene and camera on the same object once the session has started.
      // If the module fails to load, the host is never asked to start its camera.
      Object.assign(bridge.AugmentedReality, startScene(canvas));
      return ask('arSessionStart');
    },
    sessionEnd: () => ask('arSessionEnd'),
    registerImage: (name, path, widthM) => ask('arRegisterImage', name, path, widthM),
    isAvailable: () => ask('arIsAvailable'),
    events: augmentedRealityEvents,
  },
  LocalStorage: {
    list: () => ask('filesList'),
    read: (name) => ask('filesRead', name),
    write: (name, data) => ask('filesWrite', name, data),
    unlink: (name) => ask('filesUnlink', name),
  },
};

const pending = new Map<number, { resolve: (answer: never) => void; reject: (error: unknown) => void }>();
let lastHandle = 0;

const commands: CommandChannel = {
  _createPromise(resolve, reject) {
    // Handles begin at 1, so none is falsy.
    lastHandle += 1;
    pending.set(lastHandle, { resolve, reject });
    return lastHandle;
  },
  _checkCommand(type, params, handle) {
    // The map's keys are numbers, and a handle that comes as the text "1" would not find 1.
    const promise = pending.get(Number(handle));
    if (!promise) return;
    // A handle serves one command: using it again, or using an unknown one, sends nothing.
    pending.delete(Number(handle));
    ask<never>('command', type, params).then(promise.resolve, promise.reject);
  },
};

Object.assign(globalThis, { OrblyAPI: bridge, _OrblyAPI: commands, GameStatus, CameraAccessStatus, CameraType });

// Writing in the panel beside the game must not pause the game.
window.addEventListener('blur', (event) => {
  // This works only while it is registered before the game's own blur listeners. Events that
  // scripts dispatch pass through, and so does the blur when the whole browser loses focus, since
  // the host's document has none then.
  if (event.isTrusted && host.borrowsFocus()) event.stopImmediatePropagation();
}, true);
