/*
 * Builds the table in which a session looks up what its game asks by name. What an entry returns
 * or resolves to goes back as JSON, with `{}` for nothing, and what it throws becomes a rejected
 * promise in the game. Store, saves and commands are made once for a session, while settings are
 * read at each call, so a change in the panel counts from the next question on.
 */
import type {
  CameraAccessResult, CaptureImageResult, GameInitResult, GameStatsResult, LocationRecord, PartyPlayer, PlayerManagementResult,
  ShowControlMessage, WaitTimeRecord,
} from 'corvail-common/orbly/OrblyAPI';
import { beaconEvents, CameraAccessStatus } from '../bridge/names';
import { endCamera, startCamera, takePhoto } from '../devices/camera';
import { savePicture } from '../devices/savePicture';
import { listVoices, speak, stopSpeaking } from '../devices/speech';
import { landOf } from '../lands';
import { pictureData } from '../pictureData';
import { settings, type CameraPermission, type EffectOutcome } from '../settings';
import { gameStore } from '../Store';
import { triviaCommands } from '../trivia';
import { wait } from '../wait';
import { avatars } from './avatars';
import type { GameSession } from './GameSession';
import { ask, closeGame, grantAchievement, phone, playEffect, shakePhone } from './phone';
import { Saves } from './Saves';

/** What a game can ask of the host, by name. The arguments come from the game's page as JSON. */
export type Operations = Record<string, (...args: never[]) => unknown>;

const EFFECT_ANSWER_MS = 800;
const PARKS = { elmscarpResort: 'Elmscarp Castle Park', tollinWorld: 'Tollin Studio Park' };

/**
 * As a `Record` over the permissions, this doesn't compile when a new one has no status.
 */
const CAMERA_STATUS: Record<CameraPermission, string> = {
  allowed: CameraAccessStatus.AUTHORIZED,
  asks: CameraAccessStatus.NOT_DETERMINED,
  refused: CameraAccessStatus.DENIED,
};

/**
 * `none` is left out because `triggerEffect` returns before it looks here.
 */
const EFFECT_EVENTS: Record<Exclude<EffectOutcome, 'none'>, string> = {
  success: beaconEvents.SHOW_CONTROL_EFFECT_TRIGGER_SUCCESS,
  failure: beaconEvents.SHOW_CONTROL_EFFECT_TRIGGER_FAILURE,
  running: beaconEvents.SHOW_CONTROL_SHOW_RUNNING,
  resetting: beaconEvents.SHOW_CONTROL_SHOW_RESETTING,
};

/**
 * Called from the session's constructor, so it may use `bundle` at once, which is assigned before
 * the constructor's body runs. `session` is otherwise used only inside the operations.
 */
export function operationsFor(session: GameSession): Operations {
  const store = gameStore(session.bundle);
  const saves = new Saves(store);
  const commands = triviaCommands(store);
  // A function and not a value, so that it follows the setting.
  const land = () => landOf(settings.land.value);
  // Nothing is left to do here: the session has already put the call among the reports.
  const log = () => undefined;

  return {
    // The first name of the party is the app user, the same one that `partyPlayer` makes primary.
    // If the picture can't be fetched, the whole answer fails.
    gameInit: async (): Promise<GameInitResult> => ({
      gameStateRead: saves.state,
      playerLocation: settings.resort.value,
      gameLocation: land().name,
      gameLocationId: land().id,
      playerInfoRead: { playerInfo: { avatar: await pictureData(avatars(settings.party.value)[0]) } },
      gameDefinitionRead: { stateSchema: {}, statsSchema: {}, title: session.bundle },
      isGuestOnSite: true,
    }),
    gameStateRead: () => saves.state,
    gameStateSave: (status: string, state: unknown) => saves.saveState(status, state),
    // Without saved stats the value is undefined, which JSON leaves out: the game gets `{}`.
    gameStatsRead: (): GameStatsResult => ({ stats: saves.stats }),
    gameStatsSave: (stats: unknown) => saves.saveStats(stats),
    closeGame,

    openPlayerManagement: async (): Promise<PlayerManagementResult> => {
      // A screen that is opened by itself has its party.
      if (settings.asksForParty.value && !phone.state.value) await ask('party');
      // Read after the question is answered, so changes made to the party meanwhile are in it. A
      // question that is broken off with null gives the party as it stands.
      return { players: settings.party.value.map(partyPlayer) };
    },
    locationRead: (): LocationRecord => ({
      attractionName: 'The queue',
      landName: land().name,
      parkName: PARKS[settings.resort.value],
      latitude: 48.2,
      longitude: 16.37,
      locationID: land().id,
    }),
    locationWaitTimeRead: (): WaitTimeRecord => ({ waitTime: settings.waitMinutes.value }),
    grantAchievementToPlayers: grantAchievement,

    analyticsStateLog: log,
    analyticsActionLog: log,
    analyticsActionObjectLog: log,
    analyticsTimedActionStart: log,
    analyticsTimedActionEnd: log,

    vibrateDevice: shakePhone,
    cameraAccessStatus: (): CameraAccessResult => ({ status: CAMERA_STATUS[settings.cameraPermission.value] }),
    startCamera,
    // Without a feed the game gets an object without `imageData`, not an error.
    captureImage: (): CaptureImageResult => ({ imageData: takePhoto() }),
    endCamera,
    saveToPhotos: savePicture,
    shareImage: savePicture,

    speak,
    cancelSpeech: stopSpeaking,
    listAvailableVoices: listVoices,

    subscribeToEvent: (event: string) => session.subscribe(event),
    // The page counts its handlers after the removal; while any is left, the event must keep
    // coming.
    unsubscribeToEvent: (event: string, handlersLeft: number) => {
      if (handlersLeft === 0) session.unsubscribe(event);
    },

    beaconSessionInit: log,
    beaconSessionEnd: log,
    // The call itself is answered without the outcome, which follows as an event 800 ms later. The
    // setting is read now, so changing it during the wait has no effect on this call.
    triggerEffect: (experienceName: string) => {
      const outcome = settings.effect.value;
      if (outcome === 'none') return;
      // The installation reports success only to a game that listens for effects in range.
      if (outcome === 'success' && !session.hears(beaconEvents.SHOW_CONTROL_EFFECT_IN_RANGE)) return;
      const message: ShowControlMessage = { experienceName };
      void wait(EFFECT_ANSWER_MS).then(() => {
        if (outcome === 'success') playEffect(experienceName);
        // `raise` checks the subscription at this moment, so a game that has stopped listening to
        // the event hears nothing.
        session.raise(EFFECT_EVENTS[outcome], message);
      });
    },

    arSessionStart: startCamera,
    arSessionEnd: endCamera,
    arRegisterImage: log,
    arIsAvailable: () => true,

    // The prefix keeps the game's files apart from its saves in the same store: a file named
    // `state` goes to `files/state` and leaves the save alone.
    filesList: () => ({ contents: store.names('files/') }),
    filesRead: (name: string) => store.read(`files/${name}`),
    filesWrite: (name: string, data: unknown) => store.write(`files/${name}`, data),
    filesUnlink: (name: string) => store.remove(`files/${name}`),

    command: (type: string, params: never) => {
      // Only the table's own entries count, so a name that every object inherits, such as
      // `toString`, is refused too.
      if (!Object.hasOwn(commands, type)) throw new Error(`The host knows no command ${type}`);
      return commands[type](params);
    },
  };
}

/**
 * Identifiers go by place, not by name: the first player is `player-1`, and a party in another
 * order gives the same name another identifier.
 */
const partyPlayer = (name: string, index: number): PartyPlayer => ({
  name,
  type: index === 0 ? 'TYPE_PRIMARY' : 'TYPE_SECONDARY',
  identifier: `player-${index + 1}`,
});
