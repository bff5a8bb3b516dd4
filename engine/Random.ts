/** The one source of chance: the same seed gives the same game. */
export class Random {
  private state = 0;

  constructor(seed = Math.floor(Math.random() * 2 ** 32)) {
    this.seed(seed);
  }

  seed(value: number): void {
    this.state = value | 0;
  }

  /** From 0 to 1, without 1. */
  real(): number {
    this.state = (this.state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(this.state ^ (this.state >>> 15), this.state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  between(min: number, max: number): number {
    return min + (max - min) * this.real();
  }

  /** A whole number, both ends included. */
  integer(min: number, max: number): number {
    return Math.floor(this.between(Math.ceil(min), Math.floor(max) + 1));
  }

  pick<T>(list: readonly T[]): T {
    return list[Math.floor(this.real() * list.length)];
  }

  /** Puts the list itself into a new order, each one equally likely, and returns it. */
  shuffle<T>(list: T[]): T[] {
    for (let end = list.length - 1; end > 0; end--) {
      const other = this.integer(0, end);
      [list[end], list[other]] = [list[other], list[end]];
    }
    return list;
  }
}
