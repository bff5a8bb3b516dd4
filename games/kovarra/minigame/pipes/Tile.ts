/** In degrees, clockwise from up: also how far a tile has turned. */
export enum Direction {
  UP = 0,
  RIGHT = 90,
  DOWN = 180,
  LEFT = 270,
}

const CLOCKWISE: readonly Direction[] = [Direction.UP, Direction.RIGHT, Direction.DOWN, Direction.LEFT];

/** The open sides that a picture has at angle 0, as the tile stands. Between two quarter turns there are none. */
function turned(sides: readonly Direction[], angle: number): readonly Direction[] {
  return angle % 90 === 0 ? sides.map((side) => CLOCKWISE[((side + angle) / 90) % 4]) : [];
}

/** A place of the board. */
export abstract class Tile {
  isSinkTile = false;
  angle = 0;
  /** Where it belongs, as the level has it. */
  correctAngle = 0;
  canRotate = true;
  /** The walk under way has been here. */
  isOccupied = false;
  abstract readonly assetTag: string;

  abstract atCorrectAngle(): boolean;

  /** The open sides, in the order in which a walk tries them. */
  abstract get conduits(): readonly Direction[];
}

export class NullTile extends Tile {
  override canRotate = false;
  readonly assetTag = 'pipes-tile-null';

  override atCorrectAngle(): boolean {
    return true;
  }

  override get conduits(): readonly Direction[] {
    return [];
  }
}

/** Where both pipes lead. */
export class SinkTile extends Tile {
  override isSinkTile = true;
  override canRotate = false;
  readonly assetTag = 'pipes-tile-sink';

  override atCorrectAngle(): boolean {
    return true;
  }

  override get conduits(): readonly Direction[] {
    return [Direction.UP, Direction.DOWN, Direction.LEFT, Direction.RIGHT];
  }
}

/** Where a player's pipe begins. */
export class TapTile extends Tile {
  override canRotate = false;
  readonly assetTag = 'pipes-tile-tap';

  override atCorrectAngle(): boolean {
    return Math.round(this.angle) === Math.round(this.correctAngle);
  }

  override get conduits(): readonly Direction[] {
    return turned([Direction.UP], this.angle);
  }
}

export class StraightTile extends Tile {
  readonly assetTag = 'pipes-tile-straight';

  /** Turned right round, it is the same. */
  override atCorrectAngle(): boolean {
    return Math.round(this.angle) % 180 === Math.round(this.correctAngle);
  }

  override get conduits(): readonly Direction[] {
    return turned([Direction.UP, Direction.DOWN], this.angle % 180);
  }
}

export class CornerTile extends Tile {
  readonly assetTag = 'pipes-tile-corner';

  override atCorrectAngle(): boolean {
    return Math.round(this.angle) === Math.round(this.correctAngle);
  }

  override get conduits(): readonly Direction[] {
    return turned([Direction.UP, Direction.RIGHT], this.angle);
  }
}
