/*
 * Plays one pipe level in simulated time. A press turns a tile at once and 100 ms later asks for a
 * refresh, which cuts short the walk in progress and starts another from the current angles. A
 * walk traces the path from both taps, drains what is cut off, fills the rest tile by tile and
 * launches a flight for a tap that has reached the sink. Time passes only while somebody runs the
 * clock.
 */
import type { Random } from 'engine/Random';
import type { QuickClock } from 'games/kovarra/tools/pipes/QuickClock';
import { type Cell, DOWN, neighbour, openSides, SINK_AT, TAPS, TileType, turned, UP } from 'games/kovarra/tools/pipes/routes';

export interface Level {
  planets: readonly number[];
  difficulty: number;
  tiles: { type: TileType; angle: number }[][];
}

export interface TrialTile {
  at: Cell;
  type: TileType;
  angle: number;
  canTurn: boolean;
  /** The tap whose water is in it. */
  filledBy?: number;
  isSeen: boolean;
}

const FILL_MS = 200;

/** A level as the game plays it, without pictures: walks, fills and flights take their real times. */
export class TrialBoard {
  isComplete = false;
  private readonly grid: TrialTile[][];
  private walking: Promise<void> | null = null;
  private hasChanged = false;
  private readonly hasLaunched = [false, false];
  private landed = 0;

  constructor(level: Level, private readonly clock: QuickClock, random: Random) {
    this.grid = level.tiles.map((row, r) => row.map(({ type, angle }, c) => {
      // Straights and corners start at a random quarter turn, whatever angle the level gives; the
      // other tiles keep theirs.
      const canTurn = type > TileType.TAP;
      return { at: [r, c], type, angle: canTurn ? 90 * Math.floor(random.real() * 4) : angle, canTurn, isSeen: false };
    }));
    this.unhook(TAPS[0].at, DOWN);
    for (const side of [0, 90, 180, 270]) this.unhook(SINK_AT, side);
    this.unhook(TAPS[1].at, UP);
  }

  tile([row, column]: Cell): TrialTile | undefined {
    return this.grid[row]?.[column];
  }

  isDone(tap: number): boolean {
    return this.path(tap).at(-1)?.type === TileType.SINK;
  }

  /** The tile turns at once; the water follows by itself. */
  press(tile: TrialTile | undefined): void {
    if (!tile?.canTurn || (this.isDone(0) && this.isDone(1))) return;
    tile.angle = turned(tile.angle, 90);
    void this.clock.sleep(100).then(() => this.refresh());
  }

  async refresh(): Promise<void> {
    // A loop, not a single check: of several waiting refreshes the first to resume starts a new
    // walk, and the next must interrupt that one too.
    while (this.walking) {
      this.hasChanged = true;
      await this.walking;
    }
    this.walking = this.walk();
    await this.walking;
    this.walking = null;
  }

  private towards(cell: Cell, side: number): TrialTile | undefined {
    const tile = this.tile(neighbour(cell, side));
    const isOpen = tile && (!tile.isSeen || tile.type === TileType.SINK) && openSides(tile.type, tile.angle).includes(turned(side, 180));
    return isOpen ? tile : undefined;
  }

  /** No tile is joined to a tap or to the sink at the beginning. */
  private unhook(cell: Cell, side: number): void {
    // A corner may need both turns. Below the upper tap, one at 270 is open to 270 and 0; at 0 it
    // still opens upwards, at 90 no longer.
    for (let turn = 0; turn < 2; turn++) {
      const tile = this.towards(cell, side);
      if (tile) tile.angle = turned(tile.angle, 90);
    }
  }

  private next({ at, type, angle }: TrialTile): TrialTile | undefined {
    for (const side of openSides(type, angle)) {
      const tile = this.towards(at, side);
      if (tile) return tile;
    }
    return undefined;
  }

  private path(tap: number): TrialTile[] {
    for (const tile of this.grid.flat()) tile.isSeen = false;
    const path: TrialTile[] = [];
    for (let tile = this.tile(TAPS[tap].at); tile; tile = this.next(tile)) {
      path.push(tile);
      if (tile.type === TileType.SINK) break;
      tile.isSeen = true;
    }
    return path;
  }

  private async walk(): Promise<void> {
    this.hasChanged = false;
    const paths = [this.path(0), this.path(1)];
    const areDone = paths.map((path) => path.at(-1)?.type === TileType.SINK);
    // The taps are joined to each other, so both paths are the same tiles in opposite order. Each
    // gets half: of 8 tiles, 4 and 4.
    if (paths[0].at(-1) === paths[1][0]) {
      const half = paths[0].length >> 1;
      for (const path of paths) path.length = half;
    }
    // A finished route is locked before its water flows, so no later press can break it.
    paths.forEach((path, tap) => areDone[tap] && path.forEach((tile) => (tile.canTurn = false)));
    const drained = this.grid.flat().filter((tile) => tile.filledBy !== undefined && !paths.some((path) => path.includes(tile)));
    for (const tile of drained) tile.filledBy = undefined;
    if (drained.length) await this.clock.sleep(FILL_MS);
    // The taps take turns and share the time: two dry paths of 3 tiles take 6 fills, 1200 ms.
    // Tiles that already hold the right water cost nothing.
    for (let index = 0; paths.some((path) => index < path.length); index++) {
      for (const [tap, path] of paths.entries()) {
        if (this.hasChanged) return;
        const tile = path[index];
        if (!tile || tile.filledBy === tap) continue;
        tile.filledBy = tap;
        await this.clock.sleep(FILL_MS);
      }
    }
    areDone.forEach((isDone, tap) => {
      if (!isDone || this.hasLaunched[tap]) return;
      this.hasLaunched[tap] = true;
      void this.fly(paths[tap].length);
    });
  }

  private async fly(tiles: number): Promise<void> {
    // The count includes tap and sink: a route of 6 tiles makes 8, so 300 + 2100 + 1650 = 4050 ms.
    await this.clock.sleep(300 + 300 * (tiles - 1) + 1650);
    this.isComplete = ++this.landed === 2;
  }
}
