/** Degrees, clockwise from up. */
export const UP = 0;
export const DOWN = 180;
const STEPS: Readonly<Record<number, readonly [rows: number, columns: number]>> = { 0: [-1, 0], 90: [0, 1], 180: [1, 0], 270: [0, -1] };

/** As the level file has them. */
export enum TileType {
  NULL = -1,
  SINK,
  TAP,
  STRAIGHT,
  CORNER,
}

/** Row and column. */
export type Cell = readonly [row: number, column: number];

export interface RouteStep {
  cell: Cell;
  heading: number;
}

export interface RouteTile {
  cell: Cell;
  type: TileType;
  angle: number;
}

export const ROWS = 7;
export const COLUMNS = 5;
export const SINK_AT: Cell = [3, 2];
export const TAPS: readonly { at: Cell; angle: number }[] = [{ at: [0, 4], angle: DOWN }, { at: [6, 0], angle: UP }];

export const neighbour = ([row, column]: Cell, side: number): Cell => [row + STEPS[side][0], column + STEPS[side][1]];
export const turned = (side: number, by: number): number => (side + by + 360) % 360;
export const numberOf = ([row, column]: Cell): number => row * COLUMNS + column;
export const isTile = (cell: Cell): boolean => {
  const [row, column] = cell;
  return row > 0 && row < ROWS - 1 && column >= 0 && column < COLUMNS && numberOf(cell) !== numberOf(SINK_AT);
};

/** The open sides of a tile, in the order in which water tries them. */
export function openSides(type: TileType, angle: number): readonly number[] {
  if (type === TileType.SINK) return [0, 180, 270, 90];
  if (type === TileType.TAP) return [angle];
  if (type === TileType.STRAIGHT) return angle % 180 ? [90, 270] : [0, 180];
  return type === TileType.CORNER ? [angle, turned(angle, 90)] : [];
}

/** Every way from a tap to the sink that the tiles allow, however they are turned; without tiles, every way at all. */
export function findRoutes(tap: number, typeOf?: (cell: Cell) => TileType | undefined, longest = 24): RouteStep[][] {
  const found: RouteStep[][] = [];
  const path: RouteStep[] = [];
  const seen = new Set<number>();
  const walk = (cell: Cell, heading: number): void => {
    if (numberOf(cell) === numberOf(SINK_AT)) {
      found.push([...path, { cell, heading }]);
      return;
    }
    if (!isTile(cell) || seen.has(numberOf(cell)) || path.length === longest) return;
    seen.add(numberOf(cell));
    path.push({ cell, heading });
    const type = typeOf?.(cell);
    if (type !== TileType.CORNER) walk(neighbour(cell, heading), heading);
    if (type !== TileType.STRAIGHT) {
      for (const by of [-90, 90]) walk(neighbour(cell, turned(heading, by)), turned(heading, by));
    }
    seen.delete(numberOf(cell));
    path.pop();
  };
  const { at, angle } = TAPS[tap];
  walk(neighbour(at, angle), angle);
  return found;
}

/** The tiles of a route, turned as they make it. */
export function tilesOf(route: readonly RouteStep[]): RouteTile[] {
  return route.slice(0, -1).map(({ cell, heading }, index) => {
    const out = route[index + 1].heading;
    const back = turned(heading, 180);
    if (out === heading) return { cell, type: TileType.STRAIGHT, angle: heading % 180 };
    return { cell, type: TileType.CORNER, angle: turned(back, 90) === out ? back : out };
  });
}
