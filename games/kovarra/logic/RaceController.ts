import { EngineSignal } from 'engine/EngineSignal';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import type { GameController } from 'games/kovarra/logic/GameController';

export enum RaceState {
  NOT_QUEUED,
  QUEUED_NOT_STARTED,
  STARTABLE_NOT_STARTED,
  RACE_FLOW_STARTED,
}

/** `assets/json/race-config.json`. */
export interface RaceConfig {
  races?: readonly { id: number; placings: readonly number[]; movements?: unknown }[];
}

const MINUTE_MS = 60_000;

/** Decides when the party races. */
export class RaceController {
  static NUM_RACES = 8;

  /** A race at the installation is about to begin: the current screen leads there. */
  readonly transitionToRaceSignal = new EngineSignal<[]>();
  timeOfLastRaceComplete?: Date;

  private raceConfig: RaceConfig = {};
  private raceState = RaceState.NOT_QUEUED;
  private raceTime = Infinity;

  constructor(private readonly controller: GameController) {}

  init(raceConfig: unknown): void {
    this.raceConfig = raceConfig as RaceConfig;
    RaceController.NUM_RACES = this.raceConfig.races?.length ?? RaceController.NUM_RACES;
  }

  addRaceMovementData(raceId: number, movements: unknown): void {
    const race = this.raceConfig.races?.[raceId];
    if (race) race.movements = movements;
  }

  beginRaceFlow(): void {
    this.raceState = RaceState.RACE_FLOW_STARTED;
  }

  /** Minutes from the end of the last race, or from now. */
  scheduleOnDeviceRaceFromLast(interval: number): void {
    this.raceTime = (this.timeOfLastRaceComplete?.getTime() ?? Date.now()) + interval * MINUTE_MS;
    this.raceState = RaceState.QUEUED_NOT_STARTED;
  }

  triggerDebugBeaconRace(): void {
    this.raceTime = Date.now() + 25_000;
    this.raceState = RaceState.QUEUED_NOT_STARTED;
  }

  canShipParticipateInRace(): boolean {
    return this.controller.state.isSpaceRaceUnlocked === true || KovarraConfig.Instance.canRaceBeforeUnlock;
  }

  getRaceState(): RaceState {
    const isQueued = this.raceState === RaceState.QUEUED_NOT_STARTED;
    return isQueued && this.getTimeUntilScheduledRaceMS() <= MINUTE_MS ? RaceState.STARTABLE_NOT_STARTED : this.raceState;
  }

  /** Infinite when no race is scheduled, negative once its time has passed. */
  getTimeUntilScheduledRaceMS(): number {
    return this.raceTime - Date.now();
  }
}
