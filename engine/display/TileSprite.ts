import type { BoundsData } from 'pixi.js';
import { DisplayObject } from 'engine/display/DisplayObject';
import { TilingView } from 'engine/display/ownTint';
import type { Point2 } from 'engine/geometry';
import type { Game } from 'engine/Game';

/** A box filled with one picture over and over. Its size is its own and never stretches the tiles. */
export class TileSprite extends DisplayObject {
  declare readonly pixi: TilingView;
  private scrollX = 0;
  private scrollY = 0;

  constructor(game: Game, x: number, y: number, width: number, height: number, key: string, frame?: number | string) {
    super(game, new TilingView({ texture: game.cache.picture(key).texture(frame), width, height }));
    this.pixi.allowChildren = true;
    this.pixi.position.set(x, y);
  }

  override get anchor(): Point2 {
    return this.pixi.anchor;
  }

  /** Size of one tile at tile scale 1. */
  get tileWidth(): number {
    return this.pixi.texture.width;
  }

  get tileHeight(): number {
    return this.pixi.texture.height;
  }

  get tileScale(): Point2 {
    return this.pixi.tileScale;
  }

  /** How far the tiles are moved, in the object's own units. */
  get tilePosition(): Point2 {
    return this.pixi.tilePosition;
  }

  /** Size and tile scale stay as they are. */
  setPicture(key: string, frame?: number | string): void {
    if (this.exists) this.pixi.texture = this.game.cache.picture(key).texture(frame);
  }

  override get width(): number {
    return super.width;
  }

  override set width(value: number) {
    if (this.pixi.scale.x === 0) this.pixi.scale.x = 1;
    this.pixi.width = Math.max(0, value) / Math.abs(this.pixi.scale.x);
  }

  override get height(): number {
    return super.height;
  }

  override set height(value: number) {
    if (this.pixi.scale.y === 0) this.pixi.scale.y = 1;
    this.pixi.height = Math.max(0, value) / Math.abs(this.pixi.scale.y);
  }

  /** Moves the tiles by itself from now on, in the object's own units a second. */
  autoScroll(xPerSecond: number, yPerSecond: number): void {
    this.scrollX = xPerSecond;
    this.scrollY = yPerSecond;
    this.runsItself = xPerSecond !== 0 || yPerSecond !== 0;
  }

  stopScroll(): void {
    this.autoScroll(0, 0);
  }

  override ownBox(): BoundsData {
    return this.pixi.bounds;
  }

  override advance(ms: number): void {
    const { tilePosition, tileScale, texture } = this.pixi;
    tilePosition.set(
      within(tilePosition.x + (this.scrollX * ms) / 1000, texture.width * tileScale.x),
      within(tilePosition.y + (this.scrollY * ms) / 1000, texture.height * tileScale.y),
    );
  }
}

/** The same place in a pattern that repeats. Phones calculate it with few digits, and would move far ones by leaps. */
function within(position: number, tile: number): number {
  return tile === 0 ? position : position % tile;
}
