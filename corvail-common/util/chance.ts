import { Random } from 'engine/Random';

let random = new Random();

/** Every draw of the framework comes from the running game's own source, so that one seed decides a whole visit. */
export function useGameRandom(gameRandom: Random): void {
  random = gameRandom;
}

export const chance = (): Random => random;
