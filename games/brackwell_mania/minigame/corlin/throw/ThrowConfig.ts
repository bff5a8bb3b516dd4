/*
 * Holds the number of throws in a turn, six by default.
 */
import { readSettings } from 'games/brackwell_mania/model/readSettings';

export class ThrowConfig {
  throwsPerPlayer = 6;

  parse(data: object): void {
    readSettings(this, data);
  }
}
