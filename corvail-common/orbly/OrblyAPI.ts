/**
 * The contract with the host app: what its page script puts in place, as globals, before a game's own scripts run.
 * Only the member names are fixed; the values of event names and enums are the host's.
 */
export interface HostBridge {
  gameInit(): Promise<GameInitResult>;
  gameStateRead(): Promise<GameStateRecord>;
  gameStateSave(status: string, state: object): Promise<unknown>;
  gameStatsRead(): Promise<GameStatsResult>;
  gameStatsSave(stats: object): Promise<unknown>;
  closeGame(): Promise<unknown>;

  openPlayerManagement(): Promise<PlayerManagementResult>;
  locationRead(): Promise<LocationRecord>;
  locationWaitTimeRead(location: LocationRecord): Promise<WaitTimeRecord>;
  /**
   * Called again each time the achievement's rule is met, always with `showNotification`: who has it already needs no
   * notice.
   */
  grantAchievementToPlayers(achievementId: string, playerIds: string[], showNotification: boolean): Promise<unknown>;

  analyticsStateLog(state: string, data: object): Promise<unknown>;
  analyticsActionLog(action: string, category: string): Promise<unknown>;
  analyticsActionObjectLog(action: string, data: object): Promise<unknown>;
  analyticsTimedActionStart(key: string, data: object): Promise<unknown>;
  analyticsTimedActionEnd(key: string): Promise<unknown>;

  vibrateDevice(): Promise<unknown>;
  cameraAccessStatus(): Promise<CameraAccessResult>;
  /** Resolves when the feed shows behind the page, rejects when the camera is refused. */
  startCamera(cameraType: string): Promise<unknown>;
  captureImage(): Promise<CaptureImageResult | null>;
  /** May never settle. */
  endCamera(): Promise<unknown>;
  saveToPhotos(imageData?: string): Promise<unknown>;
  shareImage(imageData?: string): Promise<unknown>;

  speak(text: string, voiceId?: string): Promise<unknown>;
  cancelSpeech(): Promise<unknown>;
  listAvailableVoices(): Promise<VoiceListResult>;

  /** Resolves once the handler is registered. */
  subscribeToEvent<Payload>(event: EventName<Payload>, handler: (payload: Payload) => void): Promise<unknown>;
  /** A handler that is absent or was never added is ignored. */
  unsubscribeToEvent<Payload>(event: EventName<Payload>, handler?: (payload: Payload) => void): Promise<unknown>;

  readonly gameEvents: GameEvents;
  readonly KBeacon: BeaconBridge;
  readonly AugmentedReality: AugmentedRealityBridge;
  readonly LocalStorage: LocalStorageBridge;
}

/** Show control: the installations in the queue. */
export interface BeaconBridge {
  sessionInit(): Promise<unknown>;
  sessionEnd(): Promise<unknown>;
  /** The outcome arrives as an event that names the effect. */
  triggerEffect(effectName: string, data: object, timeoutS: number): Promise<unknown>;
  readonly events: BeaconEvents;
}

export interface AugmentedRealityBridge {
  /** Leaves a 3D renderer on the canvas in `renderer`, `scene` and `camera`. */
  sessionStart(canvas: HTMLCanvasElement): Promise<unknown>;
  sessionEnd(): Promise<unknown>;
  registerImage(name: string, pathInBundle: string, realWorldWidthM: number): Promise<unknown>;
  isAvailable(): Promise<boolean>;
  renderer?: { clear(): void };
  scene?: object;
  camera?: object;
  readonly events: { readonly AR_SESSION_DID_RECOGNIZE_IMAGE: EventName<unknown> };
}

export interface LocalStorageBridge {
  list(): Promise<LocalStorageListResult>;
  read(fileName: string): Promise<unknown>;
  write(fileName: string, data: unknown): Promise<unknown>;
  unlink(fileName: string): Promise<unknown>;
}

/** An event's name, which knows what its handlers get. Any text will do. */
export type EventName<Payload> = string & { readonly payload?: Payload };

export interface GameEvents {
  readonly GAME_INIT_EVENT: EventName<unknown>;
  /** The party reached the end of the queue. */
  readonly GAME_EJECT: EventName<unknown>;
  readonly DEVICE_ON_LOCATION_CHANGED: EventName<LocationRecord>;
  readonly DEVICE_ON_MOTION_CHANGED: EventName<DeviceMotionResult>;
}

export interface BeaconEvents {
  readonly SHOW_CONTROL_EFFECT_TRIGGER_SUCCESS: EventName<ShowControlMessage>;
  readonly SHOW_CONTROL_EFFECT_TRIGGER_FAILURE: EventName<ShowControlMessage>;
  readonly SHOW_CONTROL_SHOW_RUNNING: EventName<ShowControlMessage>;
  readonly SHOW_CONTROL_SHOW_RESETTING: EventName<ShowControlMessage>;
  readonly SHOW_CONTROL_EFFECT_IN_RANGE: EventName<ShowControlMessage>;
  readonly SHOW_CONTROL_DATA_RECEIVED: EventName<ShowControlMessage>;
}

export interface GameInitResult {
  gameStateRead?: GameStateRecord;
  /** The resort, a value of `Park`. */
  playerLocation?: string;
  gameLocation?: string;
  gameLocationId?: string;
  playerInfoRead?: PlayerInfoRecord;
  gameDefinitionRead?: GameDefinition;
  isGuestOnSite?: boolean;
}

export interface GameDefinition {
  stateSchema: object;
  statsSchema: object;
  title: string;
}

export interface GameStateRecord {
  created: string;
  /** The record last saved, as its own fields; anything else means a fresh save. */
  state?: unknown;
  status: string;
  updated: string;
}

export interface PlayerInfoRecord {
  /** `avatar`: a PNG picture as base64 text without prefix. */
  playerInfo?: { avatar?: string | null };
  avatar?: string;
  email?: string;
  name?: string;
}

export interface PlayerManagementResult {
  /** In turn order. */
  players: PartyPlayer[];
}

export interface PartyPlayer {
  name: string;
  /** "TYPE_PRIMARY" or "TYPE_SECONDARY"; empty for a placeholder player. */
  type: string;
  identifier: string;
}

export interface LocationRecord {
  attractionName: string;
  landName: string;
  parkName: string;
  latitude: number;
  longitude: number;
  locationID: string;
}

export interface WaitTimeRecord {
  /** Minutes. */
  waitTime: number;
}

export interface GameStatsResult {
  /** The record last saved; absent means empty statistics. */
  stats?: unknown;
  score?: number;
}

export interface CameraAccessResult {
  /** A value of `CameraAccessStatus`. */
  status: string;
}

export interface CaptureImageResult {
  /** The photo's address, the picture turned by a quarter to the left. */
  imageData?: string;
}

export interface ShowControlMessage {
  experienceName: string;
  /** The installation's packet as base64 text. */
  data?: string;
}

/** As iOS tells it, whatever the phone. */
export interface DeviceMotionResult {
  /**
   * Radians, both 0 while the phone lies on its back. `roll` grows as the right edge sinks: π/2 while the phone stands on
   * that edge, as at a forehead, and on up to π. `pitch` grows as the top edge rises; Android's `getOrientation` counts it
   * the other way round.
   */
  attitude: { roll: number; pitch: number };
  /**
   * Without gravity, in multiples of it, and against the movement: `x` is negative while the phone speeds up to its right,
   * `y` to its top, `z` out of its screen. Android's own is positive then, and in m/s².
   */
  userAcceleration: { x: number; y: number; z: number };
}

export interface VoiceListResult {
  voices: { identifier: string }[];
}

export interface LocalStorageListResult {
  contents: unknown[];
}

/** The channel for commands that only one game has. */
export interface CommandChannel {
  /** Gives the handle that stands for a promise waiting for the host's answer. */
  _createPromise(resolve: (answer: never) => void, reject: (error: unknown) => void): CommandHandle;
  /** Sends the command; the host's answer settles the promise behind the handle. */
  _checkCommand(requestType: string, params: object, handle: CommandHandle): void;
}

export type CommandHandle = string | number;

export interface GameStatusEnum {
  readonly GAME_STATUS_IN_PROGRESS: string;
}

export interface CameraAccessStatusEnum {
  readonly NOT_DETERMINED: string;
  readonly AUTHORIZED: string;
  readonly DENIED: string;
  readonly RESTRICTED: string;
}

export interface CameraTypeEnum {
  readonly BACK_CAMERA: string;
  readonly FRONT_CAMERA: string;
}

declare global {
  var OrblyAPI: HostBridge;
  var _OrblyAPI: CommandChannel;
  var GameStatus: GameStatusEnum;
  var CameraAccessStatus: CameraAccessStatusEnum;
  var CameraType: CameraTypeEnum;
}
