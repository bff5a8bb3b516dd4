/*
 * Holds default difficulty values, and passes itself with the data to `readSettings`.
 */
import { readSettings } from 'games/brackwell_mania/model/readSettings';

export class LassoDifficultyConfig {
  lassoDropDuration = 2500;
  isCrackerEnabled = true;

  parse(data: object): void {
    readSettings(this, data);
  }
}
