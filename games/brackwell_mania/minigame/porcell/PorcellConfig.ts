import { readSettings } from 'games/brackwell_mania/model/readSettings';

export class PorcellConfig {
  /** Of each player's turn, in ms. */
  gameDuration = 30_000;
  /** How far the phone leans for an answer, in radians from upright: below the first one is PASS, above the second GUESSED. */
  downThreshold = -0.75;
  upThreshold = 0.75;
  /** Within it the phone counts as level again. */
  resetThreshold = 0.4;

  parse(data: object): void {
    readSettings(this, data);
  }
}

export class PorcellDifficultyConfig {
  /** Each names its picture. */
  animals = ['bird'];

  parse(data: object): void {
    readSettings(this, data);
    if (this.animals.length === 0) this.animals = ['bird'];
  }
}
