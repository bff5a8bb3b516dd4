import { chance } from 'corvail-common/util/chance';
import { getIndexIn2DArray } from 'corvail-common/util/CollectionUtil';
import { CornerTile, Direction, NullTile, SinkTile, StraightTile, TapTile, type Tile } from 'games/kovarra/minigame/pipes/Tile';

export enum PipeTileType {
  NULL = -1,
  SINK,
  TAP,
  STRAIGHT,
  CORNER,
}

export interface TileData {
  type: PipeTileType;
  /** Where it belongs; chance decides when it is absent. */
  angle?: number;
}

export interface PipeLevelData {
  /** The planets that the upper and the lower player look for. */
  planets?: number[];
  difficulty: number;
  tiles: TileData[][];
}

export class Coord {
  constructor(readonly row: number, readonly col: number) {}
}

const TILES: Readonly<Record<PipeTileType, new () => Tile>> = {
  [PipeTileType.NULL]: NullTile,
  [PipeTileType.SINK]: SinkTile,
  [PipeTileType.TAP]: TapTile,
  [PipeTileType.STRAIGHT]: StraightTile,
  [PipeTileType.CORNER]: CornerTile,
};

const STEPS: Readonly<Record<Direction, Coord>> = {
  [Direction.UP]: new Coord(-1, 0),
  [Direction.RIGHT]: new Coord(0, 1),
  [Direction.DOWN]: new Coord(1, 0),
  [Direction.LEFT]: new Coord(0, -1),
};

/** A board of pipes that can be turned, and where they lead. It knows neither pictures nor time. */
export class PipeLogic {
  grid: Tile[][] = [];
  /** The upper player's first. A tap's place in the list also names its pipe and its player's side. */
  taps: TapTile[] = [];
  /** The pipes whose probe is on its way. */
  pathLocked: boolean[] = [];
  planets: number[] = [];

  parse(data: PipeLevelData): void {
    this.planets = data.planets ?? [];
    this.grid = data.tiles.map((row) => row.map((tile) => this.buildTile(tile)));
    this.taps = this.grid.flat().filter((tile) => tile instanceof TapTile);
    this.pathLocked = this.taps.map(() => false);
  }

  getRandomAngle(): number {
    return Math.floor(chance().real() * 4) * 90;
  }

  resetTiles(): void {
    for (const tile of this.grid.flat()) tile.isOccupied = false;
  }

  /** The tap's pipe as far as it leads, the sink included. */
  getPath(tapIndex: number): Tile[] {
    this.resetTiles();
    const path: Tile[] = [];
    for (let tile: Tile | null = this.taps[tapIndex]; tile; tile = this.getConnectingTile(tile)) {
      path.push(tile);
      if (tile.isSinkTile) break;
      tile.isOccupied = true;
    }
    return path;
  }

  getPaths(): Tile[][] {
    return this.taps.map((_, index) => this.getPath(index));
  }

  isWinningPath(path: readonly Tile[]): boolean {
    return path.at(-1)?.isSinkTile ?? false;
  }

  /** A quarter turn; false for a tile that may not turn. */
  rotateTile(row: number, col: number): boolean {
    const tile = this.grid[row]?.[col];
    if (!tile?.canRotate) return false;
    tile.angle = (tile.angle + 90) % 360;
    return true;
  }

  /** Turns the neighbour until the two are not joined. */
  rotateTileAway(row: number, col: number, direction: Direction): void {
    if (!this.grid[row]?.[col]) return;
    for (let turns = 0; turns < 2; turns++) {
      const neighbour = this.getConnectingTileTowards(new Coord(row, col), direction);
      if (neighbour) neighbour.angle = (neighbour.angle + 90) % 360;
    }
  }

  /** Where a walk goes on from the tile. */
  getConnectingTile(tile: Tile, onlyMutual = true): Tile | null {
    const place = getIndexIn2DArray(this.grid, tile);
    if (!place) return null;
    for (const side of tile.conduits) {
      const next = this.getConnectingTileTowards(place, side, onlyMutual);
      if (next) return next;
    }
    return null;
  }

  /** The neighbour on that side, if a walk may enter it. The tile at the place itself doesn't matter. */
  getConnectingTileTowards({ row, col }: Coord, direction: Direction, onlyIfMutual = true): Tile | null {
    const step = STEPS[direction];
    const target = this.grid[row + step.row]?.[col + step.col];
    if (!target || (target.isOccupied && !target.isSinkTile)) return null;
    const facing = (direction + 180) % 360;
    return !onlyIfMutual || target.conduits.includes(facing) ? target : null;
  }

  /** The first tile along the tap's pipe, or just past its end, that is not where it belongs. */
  getHint(tapIndex: number): Tile | null {
    const path = this.getPath(tapIndex);
    const last = path.at(-1);
    const next = last && !last.isSinkTile ? this.getConnectingTile(last, false) : null;
    return [...path, ...(next ? [next] : [])].find((tile) => !tile.atCorrectAngle()) ?? null;
  }

  private buildTile({ type, angle }: TileData): Tile {
    const tile = new TILES[type]();
    if (tile.isSinkTile) return tile;
    tile.correctAngle = angle ?? this.getRandomAngle();
    tile.angle = tile.canRotate ? this.getRandomAngle() : tile.correctAngle;
    return tile;
  }
}
