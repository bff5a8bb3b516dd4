import { readSettings } from 'games/brackwell_mania/model/readSettings';

/** Times in ms, angles in degrees. */
export class BalanceConfig {
  /** How far the pile leans at most, to either side. */
  maxAngle = 25;
  /** The share of the lean by which the hands turn, with all that stands on them. */
  baseAngleModifier = 0.2;
  timePerPlayerMs = 7500;
  passDurationMs = 5000;
  /** So long the pile may lean too far, all in all, before a hint comes. */
  gameplayHintBufferTime = 1800;
  passingHintBufferTime = 900;
  minHintDuration = 1500;
  minItemsBetweenCrates = 3;

  parse(data: object): void {
    readSettings(this, data);
  }
}
