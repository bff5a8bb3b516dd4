/** The operations of the launch panel. */
export enum MemoryInputButton {
  THRUSTERS_1 = 1,
  THRUSTERS_2,
  THRUSTERS_3,
  THRUSTERS_4,
  AIRLOCK,
  VENT_ARM,
  INTERNAL_POWER_INCREASE,
  INTERNAL_POWER_DECREASE,
  THROTTLE_INCREASE,
  THROTTLE_DECREASE,
}

/**
 * A numeric enum also maps its values back to their names, so the filter drops the name strings
 * and keeps the numbers 1 to 10.
 */
export const ALL_OPERATIONS: readonly MemoryInputButton[] = Object.values(MemoryInputButton).filter((value) => typeof value === 'number');
