import { readSettings } from 'games/brackwell_mania/model/readSettings';

/** Times in ms, angles in degrees. */
export class BalanceDifficultyConfig {
  minTimeBetweenItemsDroppingMs = 250;
  /** Beyond this lean targets drop. */
  dropItemAngleThreshold = 20;
  naturalWobbleMax = 20;

  parse(data: object): void {
    readSettings(this, data);
  }
}
