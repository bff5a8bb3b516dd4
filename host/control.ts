import type { Signal } from '@preact/signals';
import type { DeviceMotionResult } from 'corvail-common/orbly/OrblyAPI';
import type { WantedState } from 'engine/startAt';
import { beaconEvents, gameEvents, GameStatus } from './bridge/names';
import { raceMessage } from './devices/race';
import { reports } from './reports';
import { session } from './session/current';
import { grants, openGame, restartGame } from './session/phone';
import { Saves } from './session/Saves';
import { settings } from './settings';
import { gameStore } from './Store';

type Settings = { [Name in keyof typeof settings]: (typeof settings)[Name]['value'] };

export interface OpenOptions extends Partial<Settings> {
  /** What the game finds as its last save. */
  saved?: object;
  /** The screen after the loading screen, in place of the game's own choice: its key, or a list of its key and what it is started with. */
  state?: WantedState;
  /** The same seed gives the same visit. */
  seed?: number;
}

/** The host in the hands of a script: from the browser's console, or from a test. */
export const control = {
  open(bundle: string, { saved, state, seed, ...chosen }: OpenOptions = {}): void {
    control.set(chosen);
    if (saved) new Saves(gameStore(bundle)).saveState(GameStatus.GAME_STATUS_IN_PROGRESS, saved);
    openGame(bundle, typeof state === 'object' ? JSON.stringify(state) : state, seed?.toString());
  },
  set(chosen: Partial<Settings>): void {
    for (const [name, value] of Object.entries(chosen)) (settings as Record<string, Signal<unknown>>)[name].value = value;
  },
  reopen: restartGame,
  endQueue: () => session.value?.raise(gameEvents.GAME_EJECT),
  /** Race 1 to 8 starts in so many seconds. */
  announceRace: (race: number, secondsToStart: number) =>
    session.value?.raise(beaconEvents.SHOW_CONTROL_DATA_RECEIVED, raceMessage(race, 60 - secondsToStart)),
  /** One reading of the phone's sensors, beside those that `motion` brings. */
  hold: (motion: DeviceMotionResult) => session.value?.raise(gameEvents.DEVICE_ON_MOTION_CHANGED, motion),
  saved: (bundle: string) => new Saves(gameStore(bundle)).state.state,
  reports: () => reports.value,
  grants: () => grants.value,
};

declare global {
  var host: typeof control;
}
