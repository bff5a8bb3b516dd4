import { readSettings } from 'games/brackwell_mania/model/readSettings';

export class TavviDifficultyConfig {
  /** How fast balloons of each type rise. */
  balloonGravity = [500, 500, 500];
  /** Milliseconds between two balloons when a turn begins. */
  spawnRate = 800;
  hasRed = false;

  parse(data: object): void {
    readSettings(this, data);
  }
}
