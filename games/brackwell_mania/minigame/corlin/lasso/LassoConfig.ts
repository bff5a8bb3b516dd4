import { readSettings } from 'games/brackwell_mania/model/readSettings';

export class LassoConfig {
  minItemsBetweenCrates = 3;
  minItemsBetweenCrackers = 2;
  throwsPerPlayer = 4;
  /** Accelerations, as the phone tells them. */
  throwThreshold = 0.6;
  pullThreshold = 0.3;
  /** How many items below a cracker explode with it. */
  crackerBlowDistance = 3;
  /** How many pulls a cracker in sight bears. */
  crackerMaxThrows = 2;
  timeBetweenThrowsToShowPromptMs = 5000;
  stackDropTimeMs = 300;
  pullDurationMs = 700;
  /** So long after a throw nothing can be pulled. */
  timeDelayBeforePullMs = 250;

  parse(data: object): void {
    readSettings(this, data);
  }
}
