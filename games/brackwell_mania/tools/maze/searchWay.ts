import type { Flight, MazeTrial } from 'games/brackwell_mania/tools/maze/MazeTrial';
import { STEP_S } from 'games/brackwell_mania/tools/maze/playLevel';
import type { Ways } from 'games/brackwell_mania/tools/maze/Ways';

/** All that hands can hold to some effect. */
export const HOLDS: readonly (readonly boolean[])[] = [[], [0], [1], [2], [3], [0, 1], [2, 3], [0, 3], [1, 2]].map((ids) => [0, 1, 2, 3].map((id) => ids.includes(id)));
const HOLD_STEPS = 10;
const MOST_HOLDS = 90;

/** Seconds that perfect hands need, which keep the most promising flights after each change; null when they find no way. */
export function searchWay(trial: MazeTrial, ways: Ways, { kept = 60, untouched = false } = {}): number | null {
  let front: Flight[] = [trial.start];
  for (let round = 0; round < MOST_HOLDS; round++) {
    const next = new Map<string, { flight: Flight; worth: number }>();
    for (const from of front) {
      for (const held of HOLDS) {
        trial.flight = from;
        let hits = false;
        for (let step = 1; step <= HOLD_STEPS && !hits; step++) {
          const isThere = trial.step(held);
          hits = untouched && trial.touches;
          if (isThere && !hits) return (round * HOLD_STEPS + step) * STEP_S;
        }
        if (hits) continue;
        const { flight, middle: { x, y } } = trial;
        const far = ways.farFrom({ x, y });
        const ahead = Math.min(far === Infinity ? Infinity : far + 1e4, ways.farFrom({ x: x + flight.speedX * 0.15, y: y + flight.speedY * 0.15 }));
        const worth = Math.min(far, ahead + 60) + ahead;
        const key = [flight.x / 30, flight.y / 30, flight.speedX / 200, flight.speedY / 200].map(Math.round).join();
        const known = next.get(key);
        if (!known || worth < known.worth) next.set(key, { flight, worth });
      }
    }
    front = [...next.values()].sort((one, other) => one.worth - other.worth).slice(0, kept).map(({ flight }) => flight);
  }
  return null;
}
