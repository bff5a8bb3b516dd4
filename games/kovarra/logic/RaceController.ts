import type { ShowControlMessage } from 'corvail-common/orbly/OrblyAPI';
import { startHostCall } from 'corvail-common/orbly/callHost';
import { Park } from 'corvail-common/enum/Park';
import { getRandomInt } from 'corvail-common/util/MathUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { RaceIdMessage } from 'games/kovarra/logic/comms/MessageTypes';
import { readShowControlPacket } from 'games/kovarra/logic/comms/ShowControlPacket';
import type { GameController } from 'games/kovarra/logic/GameController';
import type { RaceConfig, RaceShipMovement, RaceShipVisualInfo } from 'games/kovarra/logic/RaceConfig';
import { Queue } from 'games/kovarra/model/SpaceSaveState';

export enum RaceState {
  NOT_QUEUED,
  QUEUED_NOT_STARTED,
  STARTABLE_NOT_STARTED,
  RACE_FLOW_STARTED,
}

export enum RaceType {
  /** Planned by the phone itself. */
  BSHOW,
  /** Announced by the installation. */
  BEACON,
}

/** The race that comes next; its time in ms since the epoch. */
export interface RaceDetails {
  id: number;
  time: number;
  type: RaceType;
}

export interface RaceResult {
  /** From 1. */
  placement: number;
  numShipParts: number;
}

const MINUTE_MS = 60_000;
const STATUS_INTERVAL_MS = 1000;
const DEFAULT_RACE_DURATION_MS = 60_000;
/** 25 seconds before its race. */
const DEBUG_SAMPLE = 35;

/**
 * Decides when the party races, and in which of the scripted races. The installation in the queue announces races to
 * every phone there; a phone that hears none keeps a timetable of its own.
 */
export class RaceController {
  static readonly NUM_SHIPS_PER_RACE = 8;
  static readonly TRANSITION_TO_PRE_RACE_THRESHOLD_MS = 60_000;
  static NUM_RACES = 8;
  static RACE_DURATION_MS = DEFAULT_RACE_DURATION_MS;
  /** What a phone hears of the first race, a second apart. */
  static readonly SAMPLE_RACE_DATA: readonly ShowControlMessage[] = Array.from({ length: 41 }, (_, second) => ({
    experienceName: 'tvq-qh-kovarra-race',
    data: btoa(String.fromCharCode(0, 2, 0, 1, second)),
  }));

  /** A race at the installation is about to begin: the current screen leads there. */
  readonly transitionToRaceSignal = new EngineSignal<[]>();
  raceConfig!: RaceConfig;
  raceState = RaceState.NOT_QUEUED;
  scheduledRace?: RaceDetails;
  /** The installation has been heard in this run. */
  hasReceivedInstallationRaceMessage = false;
  /** The next race comes from the phone's own timetable. */
  isFixedIntervalRaceScheduled = false;
  /** The end of the party's last race, or of a later one at the installation, which it heard of while it raced. */
  timeOfLastRaceComplete?: Date;
  /** The party waits for its race near the installation, whose own race takes that one's place. */
  isOpenToInstallation = false;
  /** The script that the phone's next race takes. */
  backupRaceIndex = 0;
  /** The party's place in the current race, from 0. */
  shipPlacement?: number;
  /** By ship. */
  raceResults: RaceResult[] = [];
  private statusTimer?: ReturnType<typeof setInterval>;

  constructor(private readonly controller: GameController) {}

  init(raceConfig: unknown): void {
    this.raceConfig = raceConfig as RaceConfig;
    RaceController.RACE_DURATION_MS = this.raceConfig.raceDurationMs || DEFAULT_RACE_DURATION_MS;
    RaceController.NUM_RACES = this.raceConfig.races.length;
    console.log('[RaceController] init', this.raceConfig);
    this.isFixedIntervalRaceScheduled = false;
    this.timeOfLastRaceComplete = undefined;
    // On the wall clock: the installation doesn't wait for a phone that is put away.
    clearInterval(this.statusTimer);
    this.statusTimer = setInterval(() => this.refreshRaceStatus(), STATUS_INTERVAL_MS);
    this.backupRaceIndex = 0;
    this.subscribe('SHOW_CONTROL_EFFECT_IN_RANGE', () => this.onShowControlInRange());
    this.subscribe('SHOW_CONTROL_SHOW_RUNNING', () => this.onShowControlShowRunning());
    this.subscribe('SHOW_CONTROL_DATA_RECEIVED', (message) => this.onShowControlDataReceived(message));
  }

  /** Without a script, each ship stays at the place where it finishes. */
  addRaceMovementData(raceId: number, movements: unknown): void {
    const race = this.raceConfig.races[raceId];
    if (!race) return;
    race.movements = Array.isArray(movements) && movements.length ? movements as RaceShipMovement[]
      : race.placings.map((ship, index) => ({ ship, startTime: 0, duration: 0, lane: ship + 1, place: index + 1 }));
    console.log(`[RaceController] addRaceMovementData(${raceId})`, race.movements);
  }

  /** From now on the scheduled race stays as it is, but for `isOpenToInstallation`. */
  beginRaceFlow(): void {
    this.raceState = RaceState.RACE_FLOW_STARTED;
  }

  /** The place is owed a reward until the review, and the app may be closed before that. */
  raceCompleted(): void {
    this.countNextRaceFrom(Date.now());
    this.controller.state.unpaidRacePlacement = this.shipPlacement;
  }

  /** The game was closed between a race's end and its review. */
  resumeCompletedRace(): void {
    this.shipPlacement = this.controller.state.unpaidRacePlacement;
    this.beginRaceFlow();
    this.raceCompleted();
  }

  /** The party has left the race's last screen. */
  postRaceComplete(): void {
    this.scheduledRace = undefined;
    this.raceState = RaceState.NOT_QUEUED;
  }

  canShipParticipateInRace(): boolean {
    return this.controller.state.isSpaceRaceUnlocked === true || KovarraConfig.Instance.canRaceBeforeUnlock;
  }

  getShipList(): RaceShipVisualInfo[] {
    return this.raceConfig.ships;
  }

  getColors(): string[] {
    return [...this.raceConfig.colors];
  }

  getRaceState(): RaceState {
    return this.raceState;
  }

  getRaceMovementsByShipAndRaceId(shipId: number, raceId: number): RaceShipMovement[] {
    logQuery('getRaceMovementsByShipAndRaceId', shipId, raceId);
    return (this.raceConfig.races[raceId].movements ?? []).filter(({ ship }) => ship === shipId);
  }

  /** Infinite when no race is scheduled. */
  getEpochTimeOfScheduledRace(): number {
    return this.scheduledRace?.time ?? Infinity;
  }

  /** Infinite when no race is scheduled, negative once its time has passed. */
  getTimeUntilScheduledRaceMS(): number {
    return this.getEpochTimeOfScheduledRace() - Date.now();
  }

  getIdOfScheduledRace(): number {
    return this.scheduledRace?.id ?? 0;
  }

  /** The room with the installation lies in one queue of one resort. */
  inInRangeOfInstallationBeacon(): boolean {
    return KovarraConfig.Instance.park === Park.TVQ && this.controller.state.queueType === Queue.PRIMARY
      && this.hasReceivedInstallationRaceMessage;
  }

  isRoofRaceScheduled(): boolean {
    return this.inInRangeOfInstallationBeacon() && this.scheduledRace?.type === RaceType.BEACON;
  }

  /** From 0. The party's parts decide, but it never places worse than in its race before. */
  getPartyPlacing(numParts: number): number {
    const place = this.getShipPlacingForNumParts(numParts);
    return Math.max(Math.min(place, this.controller.state.lastRacePlacement ?? place), 0);
  }

  /** The party's ship. Sets its place for this race. */
  getShipIdForRace(raceId: number, numParts: number): number {
    logQuery('getShipIdForRace', raceId, numParts);
    this.shipPlacement = this.getPartyPlacing(numParts);
    return this.raceConfig.races[raceId].placings[this.shipPlacement];
  }

  getShipVisualsForRace(raceId: number, numParts: number): RaceShipVisualInfo {
    logQuery('getShipVisualsForRace', raceId, numParts);
    return this.raceConfig.ships[this.getShipIdForRace(raceId, numParts)];
  }

  /** From 0. Whoever has reached the end of the queue wins. */
  getShipPlacingForNumParts(numParts: number): number {
    logQuery('getShipPlacingForNumParts', numParts);
    if (this.controller.state.hasMerged) return 0;
    const { placingThresholds } = this.raceConfig;
    const place = placingThresholds.findIndex((threshold) => numParts >= threshold);
    return place < 0 ? placingThresholds.length - 1 : place;
  }

  /** Never as many as the least for a place, so that no rival ties with a party that has just reached it. */
  getRandomPartsForPlacing(placing: number): number {
    logQuery('getRandomPartsForPlacing', placing);
    const { placingThresholds } = this.raceConfig;
    const parts = placing === 0 ? placingThresholds[0] : getRandomInt(placingThresholds[placing] + 1, placingThresholds[placing - 1] - 1);
    return this.keepBehindParty(parts, placing);
  }

  /** From 0. */
  getShipPlacingForId(shipId: number, raceId: number): number {
    logQuery('getShipPlacingForId', shipId, raceId);
    return this.raceConfig.races[raceId].placings.indexOf(shipId);
  }

  /** How the race ends by its script, with parts that fit the places. */
  getScriptedResults(raceId: number): RaceResult[] {
    return this.raceConfig.ships.map((_, ship) => {
      const placement = this.getRaceMovementsByShipAndRaceId(ship, raceId).at(-1)?.place ?? this.getShipPlacingForId(ship, raceId) + 1;
      return { placement, numShipParts: this.getRandomPartsForPlacing(placement - 1) };
    });
  }

  getRaceResults(): RaceResult[] {
    return this.raceResults;
  }

  setRaceResult(results: RaceResult[]): void {
    this.raceResults = results.map(({ placement, numShipParts }) => ({
      placement, numShipParts: this.keepBehindParty(numShipParts, placement - 1),
    }));
  }

  /** At the next full quarter of an hour, when the interval is 15 minutes. */
  scheduleOnDeviceRaceFixedInterval(interval: number): void {
    this.isFixedIntervalRaceScheduled = true;
    const target = new Date();
    const minutesAhead = interval - (target.getMinutes() % interval);
    // Not by the clock's own minutes: one hour of the year comes twice.
    const sinceMinuteBegan = target.getSeconds() * 1000 + target.getMilliseconds();
    target.setTime(target.getTime() - sinceMinuteBegan + minutesAhead * MINUTE_MS);
    this.scheduleOnDeviceRace(target);
  }

  /** Minutes from the end of the last race, or from now. */
  scheduleOnDeviceRaceFromLast(interval: number): void {
    this.isFixedIntervalRaceScheduled = false;
    const from = this.timeOfLastRaceComplete?.getTime() ?? Date.now();
    this.scheduleOnDeviceRace(new Date(from + interval * MINUTE_MS));
  }

  scheduleOnDeviceRace(targetTime: Date): void {
    this.scheduleRace({ id: this.backupRaceIndex, time: targetTime.getTime(), type: RaceType.BSHOW });
    this.backupRaceIndex = (this.backupRaceIndex + 1) % RaceController.NUM_RACES;
  }

  scheduleRace(details: RaceDetails): void {
    this.scheduledRace = details;
    this.raceState = RaceState.QUEUED_NOT_STARTED;
  }

  triggerDebugBeaconRace(): void {
    this.onShowControlDataReceived(RaceController.SAMPLE_RACE_DATA[DEBUG_SAMPLE]);
  }

  refreshRaceStatus(): void {
    if (this.raceState === RaceState.NOT_QUEUED && this.canShipParticipateInRace()) {
      const { roofRaceScheduleInterval, deviceRaceScheduleMinutesPastHour } = this.raceConfig;
      if (this.hasReceivedInstallationRaceMessage) this.scheduleOnDeviceRaceFromLast(roofRaceScheduleInterval);
      else this.scheduleOnDeviceRaceFixedInterval(deviceRaceScheduleMinutesPastHour);
      return;
    }
    if (this.raceState === RaceState.RACE_FLOW_STARTED) return;
    const timeLeft = this.getTimeUntilScheduledRaceMS();
    if (timeLeft <= 0 || timeLeft > RaceController.TRANSITION_TO_PRE_RACE_THRESHOLD_MS) return;
    this.raceState = RaceState.STARTABLE_NOT_STARTED;
    if (!this.inInRangeOfInstallationBeacon() || !this.canShipParticipateInRace()) return;
    console.log('[RaceController] Dispatching transition to race signal.');
    this.transitionToRaceSignal.dispatch();
  }

  onShowControlInRange(): void {}

  onShowControlShowRunning(): void {}

  /** Gives the race that the installation announces, if it does. */
  onShowControlDataReceived(message?: ShowControlMessage): RaceIdMessage | undefined {
    const { raceExperienceName, raceBeaconWindow, raceFilterXPID } = KovarraConfig.Instance;
    if (!message?.data || message.experienceName !== raceExperienceName) {
      logBeacon('onShowControlDataReceived', 'ERROR Erroneous packet received. Discarding.\n', message);
      return undefined;
    }
    try {
      const { data, experienceName } = message;
      const { bytes, packet } = readShowControlPacket(data);
      const { interID, seqID, seqTime = NaN } = packet;
      const raceTime = Date.now() + (raceBeaconWindow - seqTime) * 1000;
      logBeacon('onShowControlDataReceived', 'Packet:\n', { data, xpName: experienceName, binData: bytes, ...packet, raceTime });
      if (seqID === 0) {
        this.onInstallationIdle();
        return undefined;
      }
      if (seqTime > raceBeaconWindow) {
        logBeacon('onShowControlDataReceived', 'Race already started, discarding.');
        return undefined;
      }
      if (typeof raceFilterXPID === 'number' && raceFilterXPID !== interID) {
        logBeacon('onShowControlDataReceived', `Incorrect experience id, discarding. ${raceFilterXPID}!=${interID}`);
        return undefined;
      }
      const raceMessage = new RaceIdMessage(seqID - 1, raceTime);
      this.onRaceMessageReceived(raceMessage);
      return raceMessage;
    } catch (error) {
      logBeacon('onShowControlDataReceived', 'Error decoding packet:\n', error instanceof Error ? error.message : error);
      return undefined;
    }
  }

  onRaceMessageReceived({ details: { raceId, raceTime } }: RaceIdMessage): void {
    const last = this.raceConfig.races.length - 1;
    if (raceId < 0 || raceId > last) {
      console.log(`[RaceController.onRaceMessageReceived] Invalid race id, got ${raceId}, max is ${last}`);
      return;
    }
    this.hasReceivedInstallationRaceMessage = true;
    if (!(raceTime > Date.now())) return;
    const isInFlow = this.raceState === RaceState.RACE_FLOW_STARTED;
    if (isInFlow && !this.isOpenToInstallation) {
      // Counted from its own race, the phone's next one would begin just before the installation announces the next.
      this.countNextRaceFrom(raceTime + RaceController.RACE_DURATION_MS);
      return;
    }
    if (isInFlow && this.isRoofRaceScheduled() && this.getTimeUntilScheduledRaceMS() > 0) return;
    this.isFixedIntervalRaceScheduled = false;
    this.scheduleRace({ id: raceId, time: raceTime, type: RaceType.BEACON });
    if (isInFlow) this.beginRaceFlow();
    logBeacon('onRaceMessageReceived', 'New race scheduled:', this.scheduledRace);
  }

  /** The party may finish better than its parts say: whoever comes behind it still has fewer than the one ahead. */
  private keepBehindParty(parts: number, placing: number): number {
    const lag = placing - (this.shipPlacement ?? placing);
    return lag > 0 ? Math.max(Math.min(parts, this.controller.getTotalShipParts() - lag), 0) : parts;
  }

  private countNextRaceFrom(time: number): void {
    this.timeOfLastRaceComplete = new Date(Math.max(time, this.timeOfLastRaceComplete?.getTime() ?? 0));
  }

  /** The phone's timetable gives way, so that the installation has the time to announce its next race. */
  private onInstallationIdle(): void {
    const { raceState } = this;
    const isTimetabled = this.isFixedIntervalRaceScheduled && raceState !== RaceState.RACE_FLOW_STARTED;
    if (raceState !== RaceState.NOT_QUEUED && !isTimetabled) return;
    this.scheduleOnDeviceRaceFromLast(this.raceConfig.roofRaceScheduleInterval);
  }

  private subscribe(
    event: 'SHOW_CONTROL_EFFECT_IN_RANGE' | 'SHOW_CONTROL_SHOW_RUNNING' | 'SHOW_CONTROL_DATA_RECEIVED',
    handler: (message?: ShowControlMessage) => void,
  ): void {
    const text = `Subscribing to OrblyAPI.KBeacon.events.${event}`;
    console.log(text);
    startHostCall(() => OrblyAPI.subscribeToEvent(OrblyAPI.KBeacon.events[event], handler)).then(
      (answer) => {
        console.log(`${text} success`);
        console.log(JSON.stringify(answer));
      },
      (error) => {
        console.log(`${text} error`);
        console.log(JSON.stringify(error));
      },
    );
  }
}

function logQuery(name: string, ...values: number[]): void {
  console.log(`[RaceController] ${name}(${values.join(', ')})`);
}

function logBeacon(operation: string, text: string, details?: unknown): void {
  if (!KovarraConfig.Instance.raceDebugBeacons) return;
  console.log(`[RaceController.${operation}] ${text}${details === undefined ? '' : JSON.stringify(details)}`);
}
