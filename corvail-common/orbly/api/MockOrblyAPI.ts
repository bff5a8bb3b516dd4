/*
 * Lets the game run in a desktop browser by replacing the native app's bridge with fakes. `init`
 * copies the static methods onto the global `OrblyAPI` and its nested parts, which must exist by
 * then; from there on callers reach them through the bridge. A fake answers at once or after a
 * timed wait, mostly with fixed or random sample data. Statistics go into a cookie and are read
 * back from it, while a game state is only read from one. The methods run detached from the class,
 * so they refer to it by name and not through `this`.
 */
import { Signal } from 'corvail-common/component/Signal';
import type {
  AugmentedRealityBridge, BeaconBridge, CameraAccessResult, GameDefinition, GameInitResult, GameStateRecord,
  GameStatsResult, HostBridge, LocalStorageBridge, LocalStorageListResult, LocationRecord, PlayerInfoRecord,
  PlayerManagementResult, VoiceListResult, WaitTimeRecord,
} from 'corvail-common/orbly/OrblyAPI';
import { CookieUtil } from 'corvail-common/util/CookieUtil';
import { getRandomInt } from 'corvail-common/util/MathUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';

/**
 * The wait in `answerLater` and in both location reads; fakes that use neither don't have it.
 */
const ANSWER_MS = 300;
const GAME_INIT_MS = 500;
/** Some devices have no voice and never say so. */
const VOICES_TIMEOUT_MS = 2000;
/**
 * The order counts: the first name becomes the primary player, and a limit keeps the names from
 * the front.
 */
const PLAYER_NAMES = ['Robin', 'Ada', 'Milo', 'June', 'Theo'];

/**
 * Stands in for the host on a desktop page: overwrites the bridge's operations with ones that log the call and answer
 * with sample data. The bridge's own event names and enums stay, and no event is ever raised.
 */
export class MockOrblyAPI {
  /** Set it to play as someone who refuses the camera. */
  static TEST_REJECTED_CAMERA_PERMISSIONS = false;
  /**
   * The cookie that `doGameStateRead` looks for. Nothing in this class writes it, so a saved game
   * has to be put there from outside.
   */
  static GAME_STATE_TAG = 'game-state';
  /**
   * Written by `gameStatsSave` and read by `doGameStatsRead`.
   */
  static GAME_STATS_TAG = 'game-stats';

  /**
   * Has to run before anyone takes an operation off the bridge: a reference kept from earlier
   * still leads to the old function.
   */
  static init(): void {
    // `satisfies` rejects a misspelt name or a wrong signature, but `Partial` lets an operation be
    // left out, which then stays the bridge's own.
    Object.assign(OrblyAPI, {
      gameInit: MockOrblyAPI.gameInit,
      locationRead: MockOrblyAPI.locationRead,
      locationWaitTimeRead: MockOrblyAPI.locationWaitTimeRead,
      gameStateRead: MockOrblyAPI.gameStateRead,
      gameStateSave: MockOrblyAPI.gameStateSave,
      gameStatsSave: MockOrblyAPI.gameStatsSave,
      gameStatsRead: MockOrblyAPI.gameStatsRead,
      openPlayerManagement: MockOrblyAPI.openPlayerManagement,
      captureImage: MockOrblyAPI.captureImage,
      saveToPhotos: MockOrblyAPI.saveToPhotos,
      shareImage: MockOrblyAPI.shareImage,
      startCamera: MockOrblyAPI.startCamera,
      cameraAccessStatus: MockOrblyAPI.cameraAccessStatus,
      endCamera: MockOrblyAPI.endCamera,
      closeGame: MockOrblyAPI.closeGame,
      grantAchievementToPlayers: MockOrblyAPI.grantAchievementToPlayers,
      analyticsStateLog: MockOrblyAPI.analyticsStateLog,
      analyticsActionLog: MockOrblyAPI.analyticsActionLog,
      analyticsActionObjectLog: MockOrblyAPI.analyticsActionObjectLog,
      analyticsTimedActionStart: MockOrblyAPI.analyticsTimedActionStart,
      analyticsTimedActionEnd: MockOrblyAPI.analyticsTimedActionEnd,
      vibrateDevice: MockOrblyAPI.vibrateDevice,
      subscribeToEvent: MockOrblyAPI.subscribeToEvent,
      unsubscribeToEvent: MockOrblyAPI.unsubscribeToEvent,
      cancelSpeech: MockOrblyAPI.cancelSpeech,
      speak: MockOrblyAPI.speak,
      listAvailableVoices: MockOrblyAPI.listAvailableVoices,
    } satisfies Partial<HostBridge>);
    // The nested parts are filled one by one. Passing a new `KBeacon` object to the assignment
    // above would replace the whole part and lose its `events`.
    Object.assign(OrblyAPI.KBeacon, {
      sessionInit: MockOrblyAPI.kbSessionInit,
      sessionEnd: MockOrblyAPI.kbSessionEnd,
      triggerEffect: MockOrblyAPI.triggerEffect,
    } satisfies Partial<BeaconBridge>);
    Object.assign(OrblyAPI.AugmentedReality, {
      sessionStart: MockOrblyAPI.arSessionStart,
      sessionEnd: MockOrblyAPI.arSessionEnd,
      registerImage: MockOrblyAPI.arRegisterImage,
      isAvailable: MockOrblyAPI.arIsAvailable,
    } satisfies Partial<AugmentedRealityBridge>);
    Object.assign(OrblyAPI.LocalStorage, {
      list: MockOrblyAPI.localStorageList,
      read: MockOrblyAPI.localStorageRead,
      write: MockOrblyAPI.localStorageWrite,
      unlink: MockOrblyAPI.localStorageUnlink,
    } satisfies Partial<LocalStorageBridge>);
  }

  static async gameInit(): Promise<GameInitResult> {
    logCall('gameInit');
    await PromiseUtil.realTime(GAME_INIT_MS);
    // Put together after the wait, so the cookie counts as it is then. If it holds no JSON,
    // `gameInit` rejects here.
    return MockOrblyAPI.getFakeGameInitResult();
  }

  static async locationRead(): Promise<LocationRecord> {
    logCall('locationRead');
    await PromiseUtil.realTime(ANSWER_MS);
    return MockOrblyAPI.getFakeLocation();
  }

  static async locationWaitTimeRead(location: LocationRecord): Promise<WaitTimeRecord> {
    logCall('locationWaitTimeRead');
    await PromiseUtil.realTime(ANSWER_MS);
    // The location plays no part: asking twice about the same place may give two different times.
    return MockOrblyAPI.getFakeWaitTime();
  }

  static async gameStateRead(): Promise<GameStateRecord> {
    logCall('gameStateRead');
    // Text that isn't JSON throws in there, which rejects this promise.
    return MockOrblyAPI.doGameStateRead();
  }

  /** Stores nothing: every desktop run begins afresh. */
  static async gameStateSave(status: string, state: object): Promise<object> {
    logCall('gameStateSave');
    return {};
  }

  static async gameStatsSave(gameStats: object): Promise<object> {
    logCall('gameStatsSave');
    // The whole object is stored, though reading gives back the score alone: { score: 7, best: 9 }
    // returns as { score: 7 }.
    CookieUtil.set(MockOrblyAPI.GAME_STATS_TAG, JSON.stringify(gameStats), 1);
    return {};
  }

  static async gameStatsRead(): Promise<GameStatsResult> {
    logCall('gameStatsRead');
    return MockOrblyAPI.doGameStatsRead();
  }

  static async openPlayerManagement(): Promise<PlayerManagementResult> {
    return MockOrblyAPI.getFakePlayerManagementData();
  }

  static captureImage(): Promise<null> {
    // `OrblyCameraUtil.captureImage` takes null for no photo and returns without touching the
    // image cache.
    return answerLater(null, 'captureImage');
  }

  static saveToPhotos(): Promise<null> {
    return answerLater(null, 'saveToPhotos');
  }

  static shareImage(): Promise<boolean> {
    return answerLater(true, 'shareImage');
  }

  static async startCamera(cameraType: string): Promise<object> {
    // Waits before it looks at the flag, so a refusal takes as long as a consent, and a change
    // made during the wait counts.
    await answerLater({}, 'startCamera');
    // Rejects without a reason. `OrblyCameraUtil.startCamera` turns that into false and leaves the
    // page opaque.
    return MockOrblyAPI.TEST_REJECTED_CAMERA_PERMISSIONS ? Promise.reject() : {};
  }

  static async cameraAccessStatus(): Promise<CameraAccessResult> {
    await answerLater({}, 'cameraAccessStatus');
    // Taken from the global when called, so the enum needn't exist while this module loads.
    const { AUTHORIZED, DENIED } = CameraAccessStatus;
    return { status: MockOrblyAPI.TEST_REJECTED_CAMERA_PERMISSIONS ? DENIED : AUTHORIZED };
  }

  static endCamera(): Promise<object> {
    return answerLater({}, 'endCamera');
  }

  static async closeGame(): Promise<object> {
    return MockOrblyAPI.fakeCloseGame();
  }

  static grantAchievementToPlayers(achievementId: string, playersIds: string[], showNotification: boolean): Promise<object> {
    // The arguments aren't passed on, so the log shows the bare name with empty brackets. The
    // analytics fakes below do pass theirs.
    return answerLater({}, 'grantAchievementToPlayers');
  }

  static analyticsStateLog(state: string, data: object): Promise<object> {
    return answerLater({}, 'analyticsStateLog', state, data);
  }

  static analyticsActionLog(action: string, category: string): Promise<object> {
    return answerLater({}, 'analyticsActionLog', action, category);
  }

  static analyticsActionObjectLog(action: string, data: object): Promise<object> {
    return answerLater({}, 'analyticsActionObjectLog', action, data);
  }

  static analyticsTimedActionStart(state: string, data: object): Promise<object> {
    return answerLater({}, 'analyticsTimedActionStart', state, data);
  }

  static analyticsTimedActionEnd(state: string): Promise<object> {
    return answerLater({}, 'analyticsTimedActionEnd', state);
  }

  static async vibrateDevice(): Promise<object> {
    logCall('vibrateDevice');
    return {};
  }

  /** The handler is never called. */
  static subscribeToEvent(event: string, handler: unknown): Promise<object> {
    return answerLater({}, 'subscribeToEvent');
  }

  static unsubscribeToEvent(event: string, handler?: unknown): Promise<object> {
    // There is nothing to undo, since `subscribeToEvent` keeps no handler.
    return answerLater({}, 'unsubscribeToEvent');
  }

  static async kbSessionInit(): Promise<object> {
    logCall('kbSessionInit');
    return {};
  }

  static async kbSessionEnd(): Promise<object> {
    // Logged under the method's name here, because the bridge calls both this one and
    // `arSessionEnd` `sessionEnd`.
    logCall('kbSessionEnd');
    return {};
  }

  /** There is no installation, so every effect fails when its time is up. */
  static async triggerEffect(effectName: string, data: object, timeout: number): Promise<never> {
    logCall('triggerEffect');
    // The time-out comes in seconds: 5 gives a refusal after 5000 ms, ahead of the 10,000 ms for
    // which `ShowEffectController` would wait.
    await PromiseUtil.realTime(timeout * 1000);
    return Promise.reject();
  }

  /** Leaves a 3D renderer on the canvas and an empty scene, but no camera. */
  static async arSessionStart(canvasElement: HTMLCanvasElement): Promise<object> {
    logCall('arSessionStart');
    // Loaded on demand, so a page that never starts such a session doesn't load the 3D library.
    const { Scene, WebGLRenderer } = await import('three');
    // `alpha` keeps the canvas see-through where nothing is drawn.
    const renderer = new WebGLRenderer({ canvas: canvasElement, alpha: true });
    renderer.setPixelRatio(window.devicePixelRatio);
    // The drawing buffer is this size times the pixel ratio: a window 400 wide at ratio 2 gets 800
    // pixels.
    renderer.setSize(window.innerWidth, window.innerHeight);
    renderer.shadowMap.enabled = false;
    // The game finds both on the bridge. A new session replaces them, and `arSessionEnd` leaves
    // them there.
    Object.assign(OrblyAPI.AugmentedReality, { renderer, scene: new Scene() });
    return {};
  }

  static async arSessionEnd(): Promise<object> {
    logCall('arSessionEnd');
    return {};
  }

  static async arRegisterImage(
    imageName: string, pathToImageInGameBundle: string, imageWidthInMeters: number,
  ): Promise<object> {
    logCall('arRegisterImage', imageName, pathToImageInGameBundle, imageWidthInMeters);
    return {};
  }

  static async arIsAvailable(): Promise<boolean> {
    logCall('arIsAvailable');
    return true;
  }

  static async localStorageList(): Promise<LocalStorageListResult> {
    logCall('localStorageList');
    return { contents: [] };
  }

  /**
   * Gives an empty object for any name, even one just written, because `localStorageWrite` keeps
   * nothing.
   */
  static async localStorageRead(fileName: string): Promise<object> {
    logCall('localStorageRead');
    return {};
  }

  static async localStorageWrite(fileName: string, data: unknown): Promise<object> {
    logCall('localStorageWrite');
    return {};
  }

  static async localStorageUnlink(fileName: string): Promise<object> {
    logCall('localStorageUnlink');
    return {};
  }

  static async cancelSpeech(): Promise<object> {
    pageSpeech()?.cancel();
    return {};
  }

  static async speak(text: string, voiceId?: string): Promise<object> {
    const speech = pageSpeech();
    if (speech) {
      const utterance = new SpeechSynthesisUtterance(text);
      // A missing or unknown id leaves null, with which the browser picks its default voice.
      utterance.voice = speech.getVoices().find(({ voiceURI }) => voiceURI === voiceId) ?? null;
      // Only puts the text in the queue; the promise resolves without waiting for the end of the
      // speech.
      speech.speak(utterance);
    }
    return {};
  }

  static async listAvailableVoices(): Promise<VoiceListResult> {
    const speech = pageSpeech();
    if (!speech) return { voices: [] };
    // An empty list may just mean that the voices aren't loaded yet. It is read again below,
    // whether they came or the time ran out.
    if (!speech.getVoices().length) await newVoices(speech);
    // Adds the id to the browser's own voice objects. A spread copy would lose name and language,
    // which are getters on the prototype.
    return { voices: speech.getVoices().map((voice) => Object.assign(voice, { identifier: voice.voiceURI })) };
  }

  static getFakeGameInitResult(): GameInitResult {
    return {
      gameDefinitionRead: MockOrblyAPI.getFakeGameDefinition(),
      gameStateRead: MockOrblyAPI.doGameStateRead(),
      playerInfoRead: MockOrblyAPI.getFakePlayerInformation(),
      isGuestOnSite: true,
    };
  }

  static getFakeGameDefinition(): GameDefinition {
    return { stateSchema: {}, statsSchema: {}, title: 'game_definition_title' };
  }

  static getFakePlayerInformation(): PlayerInfoRecord {
    return { avatar: '', email: 'robin.sample@example.com', name: 'Robin Sample' };
  }

  static getFakeGameState(): GameStateRecord {
    return {
      created: 'game_state_created',
      state: 'game_state_state',
      status: 'game_state_status',
      updated: 'game_state_updated',
    };
  }

  static getFakeGameStats(): GameStatsResult {
    return { score: 0 };
  }

  static getFakeLocation(): LocationRecord {
    // The id is drawn on each call, so two reads may name different beacons.
    return {
      attractionName: 'Sample Ride',
      landName: 'Sample Land',
      parkName: 'Sample Park',
      latitude: 66.33,
      longitude: 100.22,
      locationID: `beacon_${getRandomInt(0, 19)}`,
    };
  }

  static getFakeWaitTime(): WaitTimeRecord {
    return { waitTime: getRandomInt(0, 149) };
  }

  static getFakePlayerManagementData(limit?: number): PlayerManagementResult {
    const players = PLAYER_NAMES.map((name, index) => (
      { name, type: index === 0 ? 'TYPE_PRIMARY' : 'TYPE_SECONDARY', identifier: '' }
    ));
    // Without a limit the end is undefined and `slice` keeps all five; a limit of 2 leaves Robin
    // and Ada.
    return { players: players.slice(0, limit) };
  }

  static doGameStateRead(): GameStateRecord {
    logCall('doGameStateRead');
    const cookie = CookieUtil.get(MockOrblyAPI.GAME_STATE_TAG);
    if (cookie === null) return MockOrblyAPI.getFakeGameState();
    // Throws on text that isn't JSON; on the bridge this shows as a rejection, for a direct caller
    // as an exception.
    const saved: Partial<GameStateRecord> = JSON.parse(cookie);
    // `||` replaces any falsy value, not just a missing one: a saved status of 0 becomes '1', and
    // a null state an empty object.
    return {
      created: saved.created || '',
      state: saved.state || {},
      status: saved.status || '1',
      updated: saved.updated || '',
    };
  }

  static doGameStatsRead(): GameStatsResult {
    logCall('doGameStatsRead');
    const cookie = CookieUtil.get(MockOrblyAPI.GAME_STATS_TAG);
    if (cookie === null) return MockOrblyAPI.getFakeGameStats();
    const saved: GameStatsResult = JSON.parse(cookie);
    return { score: saved.score || 0 };
  }

  static fakeCloseGame(): object {
    // Nothing is really closed; the page runs on, and so does the game unless it stops itself.
    console.log('The game got closed using mockorblyApi!');
    return {};
  }
}

/** Texts stand in the line as they are, data as JSON. */
function logCall(fake: string, ...args: (string | number | object)[]): void {
  // Gives lines such as `arRegisterImage(map, ar/map.png, 0.5)`, where an object would appear as
  // {"size":2}.
  const texts = args.map((arg) => (typeof arg === 'object' ? JSON.stringify(arg) : String(arg)));
  console.log(`[MockOrblyAPI] ${fake}(${texts.join(', ')})`);
}

async function answerLater<T>(answer: T, fake: string, ...args: (string | number | object)[]): Promise<T> {
  // Comes before the wait, so the log keeps the order of the calls even when their answers
  // overlap.
  logCall(fake, ...args);
  await PromiseUtil.realTime(ANSWER_MS);
  return answer;
}

function pageSpeech(): SpeechSynthesis | undefined {
  // Tests for the property first, as a browser without speech lacks it; callers then do without.
  return 'speechSynthesis' in window ? window.speechSynthesis : undefined;
}

/** Voices may load late. */
async function newVoices(speech: SpeechSynthesis): Promise<void> {
  const voicesChanged = new Signal();
  // Kept in a constant because the listener can only be removed with the very same function.
  const tell = (): void => voicesChanged.dispatch();
  speech.addEventListener('voiceschanged', tell);
  // Whichever comes first ends the wait, and the caller isn't told which it was. The listener is
  // already in place, so no event is missed between the empty list and this line.
  await Promise.race([PromiseUtil.commonSignal(voicesChanged), PromiseUtil.realTime(VOICES_TIMEOUT_MS)]);
  // Reached after either outcome, so repeated calls don't pile up listeners.
  speech.removeEventListener('voiceschanged', tell);
}
