/*
 * Finds the moves and places of four races by simulated annealing. `run` makes one random change
 * at a time, works out the costs it touches, then keeps it or undoes it by the new total. The four
 * races share their moves, so a changed lane or time means tracing the lanes and costing all four
 * again, while a changed place concerns one race. `raceCost` also writes that race's `leaders`,
 * which `likenessCost` compares between races, so it has to run first. Moves and places are
 * altered where they stand, and the best plan so far is therefore kept as text.
 */
import { Random } from 'engine/Random';
import { END_S, PLACINGS, RACE_S, SETTLED_S } from 'games/kovarra/tools/races/course';

/** A ship's way to a lane; the races that share it differ in the places. Times in 200ths of the race. */
export interface Move {
  /**
   * The full 200 are the 60 seconds of a race, so a start of 171 lies at 51.3 s.
   */
  start: number;
  span: number;
  lane: number;
}

/**
 * `moves[ship][i]` and `places[race][ship][i]` belong together by their index, so both lists need
 * the same length.
 */
export interface Plan {
  /** By ship. */
  moves: Move[][];
  /** By race, ship and move. */
  places: number[][][];
}

const SHIPS = 8;
const TICKS = 200;
/** How many records each ship has, in the races with even numbers and in the others. */
const RECORDS = [[7, 6, 8, 6, 7, 5, 7, 9], [6, 9, 6, 7, 5, 8, 7, 6]];
const STEP_S = 0.25;
/**
 * 60.35 s in quarter seconds gives 241 whole steps, and one more for step 0: 242 values, the last
 * at 60.25 s.
 */
const STEPS = Math.floor(END_S / STEP_S) + 1;
/** Before, the ships are still coming onto the screen. */
const FIRST_STEP = Math.round(3 / STEP_S);

/**
 * The soft limit in the costs: nothing up to the limit, then the square of what exceeds it, so one
 * gross breach costs more than several slight ones.
 */
const beyond = (excess: number): number => (excess > 0 ? excess * excess : 0);
const sum = (numbers: readonly number[]): number => numbers.reduce((total, value) => total + value);
const perShip = <T>(make: (ship: number) => T): T[] => Array.from({ length: SHIPS }, (_, ship) => make(ship));

/**
 * Looks for the four races of a pattern that are worth flying, all at once: it changes one thing after the other, and
 * keeps what costs less, at first also some of what costs more. The costs say what a good race is.
 */
export class RaceSearch {
  private readonly random: Random;
  private readonly races: readonly (readonly number[])[];
  /** By race and ship. */
  private readonly finalPlaces: number[][];
  private readonly moves: Move[][];
  /**
   * The last entry of each ship is its final place, which no change touches.
   */
  private readonly places: number[][][];
  // Where each ship is at each step, and how large.
  private readonly lanes = perShip(() => new Float64Array(STEPS));
  /**
   * Scratch space: `raceCost` fills it anew for its race, so it needs no restoring after an undo.
   */
  private readonly heights = perShip(() => new Float64Array(STEPS));
  private readonly sizes = perShip(() => new Float64Array(STEPS));
  /** By race. */
  private readonly leaders: Int8Array[];

  constructor(parity: number) {
    this.random = new Random(60 + parity);
    this.races = [0, 2, 4, 6].map((race) => PLACINGS[race + parity]);
    // Turns the finishing order around: in '02137564' ship 7 stands at index 4 and so gets place
    // 5.
    this.finalPlaces = this.races.map((ships) => perShip((ship) => ships.indexOf(ship) + 1));
    this.leaders = this.races.map(() => new Int8Array(STEPS));
    this.moves = RECORDS[parity].map((records, ship) => this.firstMoves(records - 1, ship));
    this.places = this.finalPlaces.map((final) => this.moves.map((moves, ship) => moves.map((_, index) => {
      if (index === moves.length - 1) return final[ship];
      // The ships begin in the order of their numbers, all on different places.
      return index ? this.anyPlace() : 1 + ship;
    })));
  }

  run(rounds: number): Plan {
    this.traceLanes();
    let shape = this.patternCost();
    let costs = this.races.map((_, race) => this.raceCost(race));
    let total = shape + sum(costs) + this.likenessCost();
    let least = total;
    let best = JSON.stringify({ moves: this.moves, places: this.places });
    for (let round = 0; round < rounds; round++) {
      // Falls from about 12 to 0.02. A change that costs 5 more passes with a chance of 66% at
      // first, 19% at half time and practically none at the end.
      const heat = 12 * (1 - round / rounds) ** 2 + 0.02;
      const change = this.change();
      // A forbidden change has already been taken back, but still uses up its round.
      if (!change) continue;
      const { race, undo } = change;
      // `raceCost` overwrites the leaders while it tries the change, so a refusal needs this copy.
      const leadersBefore = this.leaders.map((leaders) => leaders.slice());
      let newShape = shape;
      let newCosts = costs;
      if (race === undefined) {
        this.traceLanes();
        newShape = this.patternCost();
        newCosts = costs.map((_, index) => this.raceCost(index));
      } else {
        newCosts = [...costs];
        newCosts[race] = this.raceCost(race);
      }
      const newTotal = newShape + sum(newCosts) + this.likenessCost();
      if (newTotal <= total || this.random.real() < Math.exp((total - newTotal) / heat)) {
        total = newTotal;
        costs = newCosts;
        shape = newShape;
        if (total < least) {
          least = total;
          best = JSON.stringify({ moves: this.moves, places: this.places });
        }
      } else {
        undo();
        leadersBefore.forEach((leaders, index) => this.leaders[index].set(leaders));
        // Only after `undo`, since the lanes are traced from the moves.
        if (race === undefined) this.traceLanes();
      }
    }
    return JSON.parse(best) as Plan;
  }

  /** All start on even lanes: the party's rocket keeps the size of its first one. The last move begins shortly before the places settle. */
  private firstMoves(count: number, ship: number): Move[] {
    const moves = [{ start: 0, span: 0, lane: 2 + 2 * (ship % 4) }];
    // With seven records, five moves start at 12, 42, 72, 103 and 133, each with a span of 22. The
    // last of them ends at 155, well before the final move at 171.
    for (let index = 0; index < count - 1; index++) {
      moves.push({ start: 12 + Math.floor((152 * index) / (count - 1)), span: Math.floor(110 / (count - 1)), lane: this.anyPlace() });
    }
    return [...moves, { start: 171, span: 14, lane: this.anyPlace() }];
  }

  /** A place or a lane. */
  private anyPlace(): number {
    return this.random.integer(1, 8);
  }

  /** Names the race, unless all four have changed. Nothing if the change isn't allowed. */
  private change(): { race?: number; undo: () => void } | undefined {
    const ship = this.random.integer(0, 7);
    const moves = this.moves[ship];
    // Never the first move: it stays at start 0 with span 0, and only the trade of lanes below
    // alters it.
    const index = this.random.integer(1, moves.length - 1);
    const kind = this.random.real();
    // Of 100 changes about 62 concern a place, 23 a time, 12 a lane and 3 the first lanes of two
    // ships.
    if (kind < 0.62) return this.changePlace(ship, kind);
    if (kind < 0.85) return this.changeTime(moves, index);
    const move = moves[index];
    const { lane } = move;
    if (kind < 0.97) {
      move.lane = this.anyPlace();
      return { undo: () => (move.lane = lane) };
    }
    // First lanes are traded, not drawn, so they stay even and two ships remain on each. If the
    // ship meets itself, nothing changes.
    const other = this.moves[this.random.integer(0, 7)][0];
    const first = moves[0];
    const firstLane = first.lane;
    first.lane = other.lane;
    other.lane = firstLane;
    return {
      undo: () => {
        other.lane = first.lane;
        first.lane = firstLane;
      },
    };
  }

  private changePlace(ship: number, kind: number): { race: number; undo: () => void } {
    const race = this.random.integer(0, 3);
    const places = this.places[race][ship];
    // Leaves out the last move, whose place is the result of the race.
    const index = this.random.integer(0, this.moves[ship].length - 2);
    const old = places[index];
    if (kind >= 0.25) {
      places[index] = kind < 0.45 ? Math.min(8, Math.max(1, old + (this.random.real() < 0.5 ? -1 : 1))) : this.anyPlace();
      return { race, undo: () => (places[index] = old) };
    }
    // Trades places with another ship at about that time.
    const other = this.random.integer(0, 7);
    const { start } = this.moves[ship][index];
    const distance = (move: Move): number => Math.abs(move.start - start);
    const others = this.moves[other];
    // The other ship's last move is left out here too, or the trade would alter its final place.
    const near = others.slice(0, -1).reduce((nearest, move, at) => (distance(move) < distance(others[nearest]) ? at : nearest), 0);
    const otherPlaces = this.places[race][other];
    const otherOld = otherPlaces[near];
    places[index] = otherOld;
    otherPlaces[near] = old;
    return {
      race,
      undo: () => {
        otherPlaces[near] = otherOld;
        places[index] = old;
      },
    };
  }

  /**
   * Expects an index of at least 1, as it looks at the move before. A forbidden time is put back
   * at once.
   */
  private changeTime(moves: readonly Move[], index: number): { undo: () => void } | undefined {
    const move = moves[index];
    const before = moves[index - 1];
    const { start, span } = move;
    move.start += this.random.integer(-4, 4);
    move.span += this.random.integer(-3, 3);
    const undo = (): void => void Object.assign(move, { start, span });
    const isLast = index === moves.length - 1;
    const next = moves[index + 1]?.start ?? 190;
    // A move may not begin before the one ahead of it has ended, nor run into the next. `trace`
    // relies on this: it starts from the full value of the move before, and an overlap would make
    // the ship jump.
    const isAllowed = move.span >= 6 && move.span <= 40 && move.start >= 12 && move.start >= before.start + before.span
      && move.start + move.span <= next && (!isLast || (move.start >= 168 && move.start <= 176));
    if (isAllowed) return { undo };
    undo();
    return undefined;
  }

  /** Writes down a value at each step; each move eases it over to the next. */
  private trace(out: Float64Array, moves: readonly Move[], valueAt: (index: number) => number): void {
    let index = 0;
    let from = valueAt(0);
    let to = from;
    for (let step = 0; step < STEPS; step++) {
      const time = (step * STEP_S * TICKS) / RACE_S;
      // At the start of a move the old target becomes the origin.
      while (index + 1 < moves.length && time >= moves[index + 1].start) {
        index++;
        from = to;
        to = valueAt(index);
      }
      // The first move has no span to divide by; it counts as finished.
      const way = index ? Math.min(1, (time - moves[index].start) / moves[index].span) : 1;
      // Half a cosine wave, slow at both ends: from lane 2 to 6 it gives 2.59 after a quarter of
      // the span and 4 at half.
      out[step] = way === 1 ? to : from + ((to - from) * (1 - Math.cos(Math.PI * way))) / 2;
    }
  }

  private traceLanes(): void {
    this.moves.forEach((moves, ship) => {
      this.trace(this.lanes[ship], moves, (index) => moves[index].lane);
      this.trace(this.sizes[ship], moves, (index) => (moves[index].lane % 2 ? 0.85 : 1));
    });
  }

  /** Moves to the side that are too fast, too far, or none. */
  private patternCost(): number {
    let cost = 0;
    for (const moves of this.moves) {
      for (let index = 1; index < moves.length; index++) {
        const width = Math.abs(moves[index].lane - moves[index - 1].lane);
        const seconds = (moves[index].span * RACE_S) / TICKS;
        // The easing is at its fastest π/2 times the mean speed, hence 1.57. Six lanes in a span
        // of 10, which is 3 s, reach 3.14 lanes per second: 3 * 1.14² is 3.9, and 3 more for the
        // width.
        cost += 3 * beyond((1.57 * width) / seconds - 2) + (width ? 0 : 1.5) + (width > 4 ? 3 : 0);
      }
    }
    return cost;
  }

  /** The same ship ahead at the same moment of two races. */
  private likenessCost(): number {
    let cost = 0;
    for (let a = 0; a < 4; a++) {
      for (let b = 0; b < a; b++) {
        for (let step = FIRST_STEP; step < STEPS; step++) if (this.leaders[a][step] === this.leaders[b][step]) cost += 0.12;
      }
    }
    return cost;
  }

  private raceCost(race: number): number {
    const { heights, leaders, lanes, sizes } = this;
    const places = this.places[race];
    const [winner] = this.races[race];
    const last = this.races[race][7];
    // 12 for each ship too many on a first place.
    let cost = 12 * (8 - new Set(places.map((list) => list[0])).size);
    this.moves.forEach((moves, ship) => {
      this.trace(heights[ship], moves, (index) => places[ship][index]);
      let way = 0;
      for (let index = 1; index < moves.length; index++) {
        const distance = Math.abs(places[ship][index] - places[ship][index - 1]);
        // The same peak speed as for lanes, now in places. Leaps of more than three places cost
        // extra, as does a move that keeps the place, though less for the last one.
        cost += 3 * beyond((1.57 * distance * TICKS) / (moves[index].span * RACE_S) - 1.8) + 0.8 * beyond(distance - 3)
          + (distance ? 0 : index < moves.length - 1 ? 4 : 1);
        way += distance;
      }
      cost += 0.15 * beyond(way - 2.2 * moves.length);
    });

    const covers = new Float64Array(SHIPS * SHIPS);
    const longestLead = new Float64Array(SHIPS);
    const lead = new Float64Array(SHIPS);
    const gained = new Float64Array(SHIPS);
    const stay = new Float64Array(SHIPS);
    const bestLate = new Float64Array(SHIPS).fill(8);
    // -1 means that the ship has no rank yet, so its first one doesn't count as a swap.
    const ranks = new Int8Array(SHIPS).fill(-1);
    const order = Int8Array.from({ length: SHIPS }, (_, ship) => ship);
    let leader = -1;
    let leaderSince = 0;
    let lastChange = 0;
    let leads = 0;
    let lateSwaps = 0;
    let firstSwap = 0;
    for (let step = 0; step < STEPS; step++) {
      const time = step * STEP_S;
      // It is nearly in order from the step before.
      for (let index = 1; index < SHIPS; index++) {
        const ship = order[index];
        const height = heights[ship][step];
        let at = index - 1;
        // The smaller height is ahead. The tolerance leaves ships that are level in their former
        // order, so rounding doesn't make swaps.
        while (at >= 0 && heights[order[at]][step] > height + 1e-6) {
          order[at + 1] = order[at];
          at--;
        }
        order[at + 1] = ship;
      }
      for (let index = 0; index < SHIPS - 1; index++) {
        const gap = heights[order[index + 1]][step] - heights[order[index]][step];
        if (gap < 0.6) cost += 0.05 * (0.6 - gap);
      }
      for (let rank = 0; rank < SHIPS && step >= FIRST_STEP; rank++) {
        const ship = order[rank];
        if (ranks[ship] < 0 || ranks[ship] === rank) {
          stay[ship] += STEP_S;
          if (stay[ship] > 10) cost += 0.3;
        } else {
          stay[ship] = 0;
          // The time is at least 3 here, so the first swap's time stays.
          firstSwap ||= time;
          if (rank < ranks[ship]) gained[ship] += ranks[ship] - rank;
          // Counts ships, not pairs: two neighbours that swap add 2.
          if (time > SETTLED_S) lateSwaps++;
        }
        ranks[ship] = rank;
        if (time > 38 && time < SETTLED_S) bestLate[ship] = Math.min(bestLate[ship], rank + 1);
      }
      if (step >= FIRST_STEP && order[0] !== leader) {
        if (leader >= 0) {
          const duration = time - leaderSince;
          // The one that comes last leads when it counts.
          if (leader !== last || leaderSince > 15) longestLead[leader] = Math.max(longestLead[leader], duration);
          // A lead of one second costs 10, one of two seconds or more nothing.
          cost += 10 * beyond(2 - duration);
        }
        leader = order[0];
        leaderSince = lastChange = time;
        leads++;
      }
      lead[order[0]] += STEP_S;
      leaders[race][step] = order[0];
      // Pictures that cover each other, with room for the lanes' jitter and the bobbing.
      for (let a = 0; a < SHIPS; a++) {
        for (let b = a + 1; b < SHIPS; b++) {
          const size = (sizes[a][step] + sizes[b][step]) / 2;
          const width = 1.35 * size + 0.2 - Math.abs(lanes[a][step] - lanes[b][step]);
          const height = 1.36 * size + 0.4 - Math.abs(heights[a][step] - heights[b][step]);
          const pair = a * SHIPS + b;
          // Two full-size ships on one lane overlap 1.55 wide. One place apart the height is 0.76,
          // the area 1.18, above the limit of 0.6; at 1.4 places it is 0.56 and doesn't count.
          if (width > 0 && height > 0 && width * height > 0.6 * Math.min(sizes[a][step], sizes[b][step]) ** 2) {
            covers[pair] += STEP_S;
            // Up to 0.75 s in a row is passing by and costs 0.1 a step; the fourth step costs 4,
            // and later ones more.
            cost += covers[pair] > 0.75 ? 1 + 3 * covers[pair] : 0.1;
          } else {
            covers[pair] = 0;
          }
        }
      }
    }
    // The loop books a lead when it ends, so the final one is still open.
    longestLead[leader] = Math.max(longestLead[leader], END_S - leaderSince);
    for (let ship = 0; ship < SHIPS; ship++) {
      // Every ship should lead for 3 s in a row, the last one for 6, yet no more than 12 s in all.
      // It should also gain five places and be among the first four at some time between 38 s and
      // the settling. One that never leads pays 36 + 15.
      cost += 4 * beyond((ship === last ? 6 : 3) - longestLead[ship]) + (longestLead[ship] ? 0 : 15) + beyond(lead[ship] - 12)
        + 2 * beyond(5 - gained[ship]) + 2 * beyond(bestLate[ship] - 4);
    }
    cost += (leader === winner ? 0 : 50) + 3 * beyond(firstSwap - 6);
    // The last change of the lead is free from 54.9 to 55.7 s. Six late changes of rank are
    // wanted, such as three swaps of neighbours.
    cost += 6 * beyond(Math.abs(lastChange - 55.3) - 0.4) + beyond(leads - 13) + 3 * beyond(6 - lateSwaps);
    return cost;
  }
}
