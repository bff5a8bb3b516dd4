import { readSettings } from 'games/brackwell_mania/model/readSettings';

export class DrawingConfig {
  /** Seconds that each player adds to the time that all share. */
  gameplay_duration_per_player = 20;

  parse(data: object): void {
    readSettings(this, data);
  }
}
