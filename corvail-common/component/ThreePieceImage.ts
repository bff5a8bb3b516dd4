import type { Game } from 'engine/Game';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { TileSprite } from 'engine/display/TileSprite';

export enum JoinMethod {
  STRETCHED_VERTICALLY,
  STRETCHED_HORIZONTALLY,
  TILED_VERTICALLY,
  TILED_HORIZONTALLY,
}

type Length = 'width' | 'height';

/** A part of a tile that is no more than rounding. */
const ROUNDING = 1e-6;

/** A backplate of any length: two ends that keep their size, and a middle that is stretched or tiled between them. */
export class ThreePieceImage extends Group {
  readonly firstPiece: Sprite;
  readonly middlePiece: Sprite | TileSprite;
  readonly lastPiece: Sprite;
  /** The middle picture's own length along the join: one tile. */
  readonly middlePieceOrigWidthOrHeight: number;

  constructor(game: Game, assetKeys: readonly [first: string, middle: string, last: string], readonly joinMethod: JoinMethod) {
    super(game);
    const [first, middle, last] = assetKeys;
    const isTiled = joinMethod === JoinMethod.TILED_VERTICALLY || joinMethod === JoinMethod.TILED_HORIZONTALLY;
    const isVertical = joinMethod === JoinMethod.TILED_VERTICALLY || joinMethod === JoinMethod.STRETCHED_VERTICALLY;
    const length: Length = isVertical ? 'height' : 'width';

    const picture = new Sprite(game, 0, 0, middle);
    this.firstPiece = this.add(new Sprite(game, 0, 0, first));
    this.middlePiece = this.add(isTiled ? new TileSprite(game, 0, 0, picture.width, picture.height, middle) : picture);
    this.lastPiece = this.add(new Sprite(game, 0, 0, last));
    this.middlePieceOrigWidthOrHeight = picture[length];
    if (isTiled) picture.destroy();
    this.placePieces(length);
  }

  /**
   * Makes the backplate long enough for content of that length, with the padding at both ends, in the units of the
   * group's parent. Destroys whatever else was added to it.
   */
  resize(widthOrHeight: number, padding = 0): void {
    for (const child of this.children.slice(3)) child.destroy();
    switch (this.joinMethod) {
      case JoinMethod.STRETCHED_VERTICALLY: return this.stretchVertically(widthOrHeight, padding);
      case JoinMethod.STRETCHED_HORIZONTALLY: return this.stretchHorizontally(widthOrHeight, padding);
      case JoinMethod.TILED_VERTICALLY: return this.tileVertically(widthOrHeight, padding);
      case JoinMethod.TILED_HORIZONTALLY: return this.tileHorizontally(widthOrHeight, padding);
    }
  }

  stretchHorizontally(width: number, padding = 0): void {
    this.setMiddle('width', this.missing('width', width, padding));
  }

  stretchVertically(height: number, padding = 0): void {
    this.setMiddle('height', this.missing('height', height, padding));
  }

  tileHorizontally(width: number, padding = 0): void {
    this.setMiddle('width', this.wholeTiles(this.missing('width', width, padding)));
  }

  tileVertically(height: number, padding = 0): void {
    this.setMiddle('height', this.wholeTiles(this.missing('height', height, padding)));
  }

  /** What the ends leave to the middle, in the group's own units. */
  private missing(length: Length, wanted: number, padding: number): number {
    const scale = Math.abs(length === 'width' ? this.scale.x : this.scale.y) || 1;
    const ends = (this.firstPiece[length] + this.lastPiece[length]) * scale;
    return Math.max(0, wanted - ends + 2 * padding) / scale;
  }

  private wholeTiles(length: number): number {
    const tile = this.middlePieceOrigWidthOrHeight;
    return Math.ceil(length / tile - ROUNDING) * tile;
  }

  private setMiddle(length: Length, value: number): void {
    this.middlePiece[length] = value;
    this.placePieces(length);
  }

  private placePieces(length: Length): void {
    const along = length === 'width' ? 'x' : 'y';
    this.middlePiece[along] = this.firstPiece[length];
    this.lastPiece[along] = this.firstPiece[length] + this.middlePiece[length];
  }
}
