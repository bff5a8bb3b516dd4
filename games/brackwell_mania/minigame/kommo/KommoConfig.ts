import type { Settings } from 'games/brackwell_mania/state/GameBaseState';

/** The supply drop's settings that are the same at every stage. */
export class KommoConfig implements Settings {
  /** The countdown of each drop in the tutorial, in seconds. */
  tutorialDropDurationS = 2.5;
  /** One turn, in ms. */
  gameDuration = 25_000;

  parse(data: Partial<KommoConfig>): void {
    this.tutorialDropDurationS = data.tutorialDropDurationS || 2.5;
    this.gameDuration = data.gameDuration || 25_000;
  }
}
