import { type BoundsData, Texture } from 'pixi.js';
import { Animations, type PlayOptions } from 'engine/display/Animations';
import type { Animation } from 'engine/display/Animation';
import { Bitmap } from 'engine/display/Bitmap';
import { DisplayObject } from 'engine/display/DisplayObject';
import { PictureView } from 'engine/display/ownTint';
import type { Picture } from 'engine/files/Picture';
import type { Point2 } from 'engine/geometry';
import type { Game } from 'engine/Game';

/**
 * One picture, or one frame of it. What it carries has no part in its size and tint. Without a picture it is a plain
 * frame: its size is set freely and doesn't stretch what it carries.
 */
export class Sprite extends DisplayObject {
  declare readonly pixi: PictureView;
  private shown: Picture | null = null;
  private shownKey: string | null = null;
  private frameNumber = 0;
  private blankWidth = 0;
  private blankHeight = 0;
  private moves: Animations | undefined;

  constructor(game: Game, x = 0, y = 0, key?: string | Bitmap | null, frame?: number | string) {
    super(game, new PictureView(Texture.EMPTY));
    this.pixi.allowChildren = true;
    this.pixi.position.set(x, y);
    if (key) this.setPicture(key, frame);
  }

  override get anchor(): Point2 {
    return this.pixi.anchor;
  }

  /** Null without a picture, or with one that was drawn without a key. */
  get key(): string | null {
    return this.shownKey;
  }

  /** The number of the frame. A name may be written too; one that the picture doesn't have shows the first frame. */
  get frame(): number {
    return this.frameNumber;
  }

  set frame(value: number | string) {
    if (!this.shown) return;
    this.frameNumber = this.shown.numberOf(value);
    this.pixi.texture = this.shown.texture(this.frameNumber);
  }

  get frameCount(): number {
    return this.shown?.frameCount ?? 0;
  }

  /** Scale and anchor stay as they are. */
  setPicture(key: string | Bitmap | null, frame: number | string = 0): void {
    if (!this.exists) return;
    this.shownKey = key instanceof Bitmap ? key.key : key;
    this.shown = key instanceof Bitmap ? key.picture : key === null ? null : this.game.cache.picture(key);
    this.frameNumber = 0;
    if (this.shown) this.frame = frame;
    else this.pixi.texture = Texture.EMPTY;
  }

  /** Sequences of frames, by name. */
  get animations(): Animations {
    return (this.moves ??= new Animations(this));
  }

  play(name: string, options?: PlayOptions): Animation {
    return this.animations.play(name, options);
  }

  override get width(): number {
    return super.width;
  }

  override set width(value: number) {
    if (this.shown) super.width = value;
    else {
      if (this.pixi.scale.x === 0) this.pixi.scale.x = 1;
      this.blankWidth = value / Math.abs(this.pixi.scale.x);
    }
  }

  override get height(): number {
    return super.height;
  }

  override set height(value: number) {
    if (this.shown) super.height = value;
    else {
      if (this.pixi.scale.y === 0) this.pixi.scale.y = 1;
      this.blankHeight = value / Math.abs(this.pixi.scale.y);
    }
  }

  override ownBox(): BoundsData | null {
    if (this.shown) return this.pixi.bounds;
    if (this.blankWidth === 0 && this.blankHeight === 0) return null;
    const { anchor } = this.pixi;
    const minX = -anchor.x * this.blankWidth;
    const minY = -anchor.y * this.blankHeight;
    return { minX, minY, maxX: minX + this.blankWidth, maxY: minY + this.blankHeight };
  }

  override destroy(): void {
    if (this.exists) this.moves?.current?.finishUnseen();
    super.destroy();
  }

  override advance(ms: number): void {
    this.moves?.current?.advance(ms);
    this.runsItself = this.moves?.current?.isPlaying ?? false;
  }
}
