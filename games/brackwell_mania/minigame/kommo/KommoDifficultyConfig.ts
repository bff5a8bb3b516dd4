import type { Settings } from 'games/brackwell_mania/state/GameBaseState';

/** How the supply drop is at one stage. */
export class KommoDifficultyConfig implements Settings {
  // Between the starts of two drops, in ms: at first, at least, and how much each finished drop takes off.
  timeBetweenDropsMsMin = 2500;
  timeBetweenDropsMsMax = 4000;
  timeBetweenDropsMsDelta = 500;
  // A drop's countdown, in whole seconds.
  durationOfDropsSMin = 3;
  durationOfDropsSMax = 5;
  /** The buttons get new directions before each round. */
  areButtonsRandomized = false;
  /** So many zones are busy at a time at most. */
  maxActiveDrops = 2;

  parse(data: Partial<KommoDifficultyConfig>): void {
    for (const [key, fallback] of Object.entries(new KommoDifficultyConfig())) {
      Object.assign(this, { [key]: data[key as keyof KommoDifficultyConfig] || fallback });
    }
  }
}
