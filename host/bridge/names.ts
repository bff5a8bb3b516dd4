/*
 * Gives the constants that games read by name their actual string values. Only types are imported,
 * so the compiler checks the objects against what games expect while nothing of that module is
 * loaded at run time.
 */
import type {
  BeaconEvents, CameraAccessStatusEnum, CameraTypeEnum, GameEvents, GameStatusEnum,
} from 'corvail-common/orbly/OrblyAPI';

/** The host's own values behind the names that games use. */
export const gameEvents: GameEvents = {
  GAME_INIT_EVENT: 'orbly.game.init',
  GAME_EJECT: 'orbly.game.eject',
  DEVICE_ON_LOCATION_CHANGED: 'orbly.device.location',
  DEVICE_ON_MOTION_CHANGED: 'orbly.device.motion',
};

export const beaconEvents: BeaconEvents = {
  SHOW_CONTROL_EFFECT_TRIGGER_SUCCESS: 'orbly.show.success',
  SHOW_CONTROL_EFFECT_TRIGGER_FAILURE: 'orbly.show.failure',
  SHOW_CONTROL_SHOW_RUNNING: 'orbly.show.running',
  SHOW_CONTROL_SHOW_RESETTING: 'orbly.show.resetting',
  SHOW_CONTROL_EFFECT_IN_RANGE: 'orbly.show.inRange',
  SHOW_CONTROL_DATA_RECEIVED: 'orbly.show.data',
};

/**
 * Has no imported type to check it, so `as const` keeps the exact string as its type.
 */
export const augmentedRealityEvents = { AR_SESSION_DID_RECOGNIZE_IMAGE: 'orbly.ar.image' } as const;

export const GameStatus: GameStatusEnum = { GAME_STATUS_IN_PROGRESS: 'IN_PROGRESS' };

export const CameraAccessStatus: CameraAccessStatusEnum = {
  NOT_DETERMINED: 'NOT_DETERMINED',
  AUTHORIZED: 'AUTHORIZED',
  DENIED: 'DENIED',
  RESTRICTED: 'RESTRICTED',
};

/**
 * The values are shorter than the names here: `BACK_CAMERA` is 'BACK', so compare with the
 * constant and not with its name.
 */
export const CameraType: CameraTypeEnum = { BACK_CAMERA: 'BACK', FRONT_CAMERA: 'FRONT' };
