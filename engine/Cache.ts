import { CanvasSource, ImageSource, Texture, TextureSource } from 'pixi.js';
import { missingPicture } from 'engine/files/missingPicture';
import { wholePicture, Picture } from 'engine/files/Picture';
import { Shelf } from 'engine/files/Shelf';
import { Rectangle } from 'engine/geometry';
import type { Game } from 'engine/Game';
import type { SoundData } from 'engine/files/SoundData';

/** One shape of a list: its corners as x0, y0, x1, y1 and so on. */
export interface Polygon {
  readonly shape: readonly number[];
}

/** Each shape name with its polygons. */
export type PolygonData = Readonly<Record<string, readonly Polygon[]>>;

/** What `addImage` takes: a canvas, a decoded picture, or a texture that the engine drew itself. */
export type ImageGiven = HTMLCanvasElement | HTMLImageElement | ImageBitmap | Texture;

/**
 * What was loaded or made, under its keys, for the whole launch. A key can be removed or given away at any moment:
 * what shows its picture or plays its sound isn't touched.
 */
export class Cache {
  // What the loader fills; screens use the methods.
  readonly pictures = new Shelf<Picture>();
  readonly sounds = new Shelf<SoundData>();
  readonly data = new Shelf<unknown>();
  private readonly shapes = new Shelf<PolygonData>();
  private readonly reported = new Set<string>();

  constructor(readonly game: Game) {}

  /** The picture under a key. An unknown key is logged, once, and gives the mark of a missing picture. */
  picture(key: string): Picture {
    const picture = this.pictures.get(key);
    if (picture) return picture;
    if (!this.reported.has(key)) console.error(`No picture is loaded under the key "${key}".`);
    this.reported.add(key);
    return missingPicture();
  }

  hasImage(key: string): boolean {
    return this.pictures.has(key);
  }

  frameCount(key: string): number {
    return this.pictures.get(key)?.frameCount ?? 0;
  }

  /** The place of a frame in its file; null for an unknown key or frame. */
  frame(key: string, frame: number | string = 0): Rectangle | null {
    const picture = this.pictures.get(key);
    if (!picture?.hasFrame(frame)) return null;
    const { x, y, width, height } = picture.texture(frame).frame;
    return new Rectangle(x, y, width, height);
  }

  /** Keeps a picture made at run time; what the key held before makes way. */
  addImage(key: string, source: ImageGiven): void {
    this.setPicture(key, source instanceof Texture ? new Picture(source.source, [{ name: '0', texture: source }]) : wholePicture(sourceOf(source)));
  }

  setPicture(key: string, picture: Picture, origin?: string): void {
    const old = this.pictures.get(key);
    this.pictures.set(key, picture, origin);
    this.reported.delete(key);
    if (old) this.freeVideoMemory(old);
  }

  /** The value itself, not a copy; null when there is none. */
  json<T = unknown>(key: string): T | null {
    return this.data.get(key) as T | null;
  }

  setJson(key: string, value: unknown): void {
    this.data.set(key, value);
  }

  hasSound(key: string): boolean {
    return this.sounds.has(key);
  }

  polygons(key: string): PolygonData | null {
    return this.shapes.get(key);
  }

  setPolygons(key: string, data: PolygonData): void {
    this.shapes.set(key, data);
  }

  /** Forgets everything under the key, of whatever kind. */
  remove(key: string): void {
    this.removeImage(key);
    this.removeSound(key);
    this.removeJson(key);
    this.shapes.remove(key);
  }

  removeImage(key: string): void {
    const picture = this.pictures.remove(key);
    if (picture) this.freeVideoMemory(picture);
  }

  /** Plays of this sound that are under way go on to their end; a loop stops. */
  removeSound(key: string): void {
    if (this.sounds.remove(key)) this.game.sound.stopLoops(key);
  }

  removeJson(key: string): void {
    this.data.remove(key);
  }

  /**
   * The decoded picture goes by itself with its last user. Video memory is given back at once; should something still
   * show the picture, the next frame brings it back there.
   */
  private freeVideoMemory(picture: Picture): void {
    const { source } = picture;
    const isUsed = source === missingPicture().source || this.pictures.values().some((other) => other.source === source);
    if (!isUsed && source.autoGarbageCollect) source.unload();
  }
}

function sourceOf(image: Exclude<ImageGiven, Texture>): TextureSource {
  return image instanceof HTMLCanvasElement ? new CanvasSource({ resource: image, autoGarbageCollect: true }) : new ImageSource({ resource: image });
}
