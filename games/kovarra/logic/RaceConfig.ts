/** A step of a race's script. Times are parts of the race's length. */
export interface RaceShipMovement {
  ship: number;
  startTime: number;
  duration: number;
  /** From 1 to 8, left to right. */
  lane: number;
  /** From 1, which leads, to 8. */
  place: number;
}

/** A scripted race. */
export interface RaceInfo {
  id: number;
  /** The ships from first to last. */
  placings: number[];
  movements?: RaceShipMovement[];
}

/** Places in `colors`, and the numbers of the phrases that name them. */
export interface RaceShipVisualInfo {
  bodyColor: number;
  trailColor: number;
}

/** `assets/json/race-config.json`. */
export interface RaceConfig {
  /** Six hexadecimal digits each. */
  colors: string[];
  ships: RaceShipVisualInfo[];
  races: RaceInfo[];
  /** The parts that each place takes, first place first. */
  placingThresholds: number[];
  deviceRaceScheduleMinutesPastHour: number;
  /** Minutes from the end of a race to the next, near the installation. */
  roofRaceScheduleInterval: number;
  raceDurationMs?: number;
}
