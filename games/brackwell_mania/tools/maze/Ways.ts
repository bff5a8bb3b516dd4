import type { PointLike } from 'engine/geometry';
import type { MazeTrial } from 'games/brackwell_mania/tools/maze/MazeTrial';

const GRAIN = 12;
/** Who has that much room beside a wall needn't take care. */
const ROOM = 14;

enum Space {
  BLOCKED = 0,
  TIGHT = 1,
  FREE = 2,
}

/** Where the alien fits in a level, and the shortest way from there to the hatch. Places are its body's middle. */
export class Ways {
  /** From the start to the hatch; infinite when there is no way. */
  readonly length: number;
  private readonly columns: number;
  private readonly rows: number;
  private readonly space: Uint8Array;
  private readonly far: Float64Array;
  private readonly onward: Int32Array;

  /** With a gap, only ways count that leave so much free on both sides. */
  constructor(trial: MazeTrial, gap = 0) {
    const { game, player, goal } = trial;
    const { body: { box }, hatchCollision: { box: sensor } } = player;
    this.columns = Math.floor(game.width / GRAIN) + 1;
    this.rows = Math.floor(game.height / GRAIN) + 1;
    const count = this.columns * this.rows;
    const solid = [...trial.blocks, ...trial.edges];
    const [halfWidth, halfHeight] = [box.width / 2, box.height / 2];
    const fits = ({ x, y }: PointLike, room: number): boolean => x >= halfWidth && x + halfWidth <= game.width && !solid.some((block) => {
      return x + halfWidth + room > block.left && x - halfWidth - room < block.right && y + halfHeight + room > block.top && y - halfHeight - room < block.bottom;
    });
    this.space = new Uint8Array(count);
    this.far = new Float64Array(count).fill(Infinity);
    let front: number[] = [];
    const reach = { x: (goal.width + sensor.width) / 2 - 6, y: (goal.height + sensor.height) / 2 - 6 };
    const sensorY = sensor.centerY - box.centerY;
    for (let place = 0; place < count; place++) {
      const point = this.point(place);
      if (!fits(point, gap)) continue;
      this.space[place] = fits(point, gap + ROOM) ? Space.FREE : Space.TIGHT;
      if (Math.abs(point.x - goal.centerX) >= reach.x || Math.abs(point.y + sensorY - goal.centerY) >= reach.y) continue;
      this.far[place] = 0;
      front.push(place);
    }
    // Wave after wave, until no place gets any closer.
    while (front.length > 0) {
      const next = new Set<number>();
      for (const place of front) {
        for (const [neighbour, length] of this.around(place)) {
          if (this.far[place] + length >= this.far[neighbour]) continue;
          this.far[neighbour] = this.far[place] + length;
          next.add(neighbour);
        }
      }
      front = [...next];
    }
    this.onward = Int32Array.from(this.far, (far, place) => {
      if (far === 0 || far === Infinity) return place;
      let [best, least] = [place, Infinity];
      for (const [neighbour, length] of this.around(place)) {
        if (this.far[neighbour] + length < least) [best, least] = [neighbour, this.far[neighbour] + length];
      }
      return best;
    });
    this.length = this.farFrom(trial.middle);
  }

  farFrom(point: PointLike): number {
    return this.far[this.near(point)] ?? Infinity;
  }

  /** Nothing stands between the two. */
  sees(from: PointLike, to: PointLike): boolean {
    const length = Math.hypot(to.x - from.x, to.y - from.y);
    for (let way = GRAIN; way < length; way += GRAIN) {
      const x = Math.round((from.x + ((to.x - from.x) * way) / length) / GRAIN);
      const y = Math.round((from.y + ((to.y - from.y) * way) / length) / GRAIN);
      if (this.space[y * this.columns + x] < (way < 40 || length - way < 20 ? Space.TIGHT : Space.FREE)) return false;
    }
    return true;
  }

  /** The furthest point of the way that can be steered at in a straight line, and where it goes on from there. */
  aim(from: PointLike): { point: PointLike; next: PointLike; isHatch: boolean } | null {
    const path = this.path(from);
    if (path.length === 0) return null;
    const end = path.length - 1;
    let last = Math.min(end, 1);
    for (let index = last; index <= end; index += 3) {
      if (this.sees(from, this.point(path[index]))) last = index;
      else if (index - last > 15) break;
    }
    if (end - last < 3) last = end;
    return { point: this.point(path[last]), next: this.point(path[Math.min(end, last + 12)]), isHatch: last === end };
  }

  private path(from: PointLike): number[] {
    const path: number[] = [];
    for (let place = this.near(from); place >= 0 && path.at(-1) !== place; place = this.onward[place]) path.push(place);
    return path;
  }

  private point(place: number): PointLike {
    return { x: (place % this.columns) * GRAIN, y: Math.floor(place / this.columns) * GRAIN };
  }

  /** The closest place that leads to the hatch; below 0 for none. */
  private near({ x, y }: PointLike): number {
    const [column, row] = [Math.round(x / GRAIN), Math.round(y / GRAIN)];
    for (let reach = 0; reach < 12; reach++) {
      let [best, least] = [-1, Infinity];
      for (let down = -reach; down <= reach; down++) {
        for (let right = -reach; right <= reach; right++) {
          if (Math.max(Math.abs(down), Math.abs(right)) !== reach || !this.isInside(column + right, row + down)) continue;
          const place = (row + down) * this.columns + column + right;
          if (this.far[place] < Infinity && Math.hypot(down, right) < least) [best, least] = [place, Math.hypot(down, right)];
        }
      }
      if (best >= 0) return best;
    }
    return -1;
  }

  private isInside(column: number, row: number): boolean {
    return column >= 0 && row >= 0 && column < this.columns && row < this.rows;
  }

  /** Each free neighbour with the way there, which counts double beside a wall. No way cuts a corner. */
  private *around(place: number): Generator<[neighbour: number, length: number]> {
    const { columns, space } = this;
    const [column, row] = [place % columns, Math.floor(place / columns)];
    for (let down = -1; down <= 1; down++) {
      for (let right = -1; right <= 1; right++) {
        if ((down === 0 && right === 0) || !this.isInside(column + right, row + down)) continue;
        const neighbour = place + down * columns + right;
        if (!space[neighbour] || !space[place + right] || !space[place + down * columns]) continue;
        yield [neighbour, GRAIN * Math.hypot(down, right) * (space[neighbour] === Space.TIGHT ? 2 : 1)];
      }
    }
  }
}
