/*
 * Holds the number of lanes on the ground, five by default.
 */
import { readSettings } from 'games/brackwell_mania/model/readSettings';

export class ThrowDifficultyConfig {
  /** At least 2. */
  numberOfLanes = 5;

  parse(data: object): void {
    readSettings(this, data);
  }
}
