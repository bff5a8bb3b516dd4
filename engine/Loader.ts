import type { ImageSource, TextureSource } from 'pixi.js';
import { fontArrived } from 'engine/display/fontArrivals';
import { EngineSignal } from 'engine/EngineSignal';
import { atlasPicture } from 'engine/files/atlasPicture';
import { FileRequests } from 'engine/files/FileRequests';
import { Picture, sheetPicture, wholePicture } from 'engine/files/Picture';
import { playableFiles } from 'engine/files/playableFiles';
import { closePicture, readPicture } from 'engine/files/readPicture';
import { SharedFiles } from 'engine/files/SharedFiles';
import { SoundData, type SoundMarkers } from 'engine/files/SoundData';
import { soundLength } from 'engine/files/soundLength';
import type { PolygonData } from 'engine/Cache';
import type { Game } from 'engine/Game';

/** How long a font may hold up a screen. */
const FONT_PATIENCE_MS = 2000;

/** A hub's pictures outlast a briefing, a game and its debriefing. */
const SCREENS_REMEMBERED = 4;

/** One queue for the page, since the browser's connections are shared, too. */
const requests = new FileRequests();

interface FileTask {
  readonly key: string;
  readonly urls: readonly string[];
  /** The file and how it is read: the same again costs nothing. */
  readonly origin: string;
  /** Reads the file and gives what puts it into the cache. */
  read(): Promise<() => void>;
  /** What the cache shall hold when that failed. */
  fail(): void;
}

interface Wait {
  readonly left: Set<FileTask>;
  onEnd(): void;
}

/**
 * Brings files into the cache while frames go on. The game's own loader leaves out what is there already; one made by
 * itself always fetches.
 */
export class Loader {
  /** After each file; `progress` is in per cent, and `loaded` counts those that failed, too. */
  readonly onFile = new EngineSignal<[progress: number, key: string, ok: boolean, loaded: number, total: number]>();
  /** When nothing is under way any more, whatever failed and even if nothing was queued. */
  readonly onComplete = new EngineSignal<[]>();
  private readonly queue = new Map<string, FileTask>();
  /** The latest task for each place in the cache: an earlier one that arrives after it comes too late. */
  private readonly latest = new Map<string, FileTask>();
  /** What was asked for since the last start, by its place in the cache: queued now, or under way since before. */
  private named = new Map<string, FileTask>();
  private readonly waits = new Set<Wait>();
  private readonly sources = new SharedFiles<ImageSource>();
  /** Files of pictures and sounds as they came: small, and enough to bring a screen back without the network. */
  private readonly files = new Map<string, Promise<Blob>>();
  /** The number of the last screen for which each picture was asked for, but 0 for good if the first one did. */
  private readonly lastAsked = new Map<string, number>();
  private screen = 0;
  private loaded = 0;
  private total = 0;

  constructor(private readonly game: Game) {}

  image(key: string, url: string): void {
    this.picture(key, [url], 'image', async () => wholePicture(await this.source(url)));
  }

  /** Frames of one size, numbered row by row. */
  sheet(key: string, url: string, frameWidth: number, frameHeight: number, count?: number): void {
    this.picture(key, [url], `sheet ${frameWidth} ${frameHeight} ${count}`, async () =>
      sheetPicture(await this.source(url), frameWidth, frameHeight, count));
  }

  /** Frames with names, numbered as they stand in the data file. */
  atlas(key: string, imageUrl: string, dataUrl: string): void {
    this.picture(key, [dataUrl, imageUrl], 'atlas', () => this.readAtlas(imageUrl, dataUrl));
  }

  /** One frame of an atlas as a picture of its own: what comes from one file is drawn in one go. */
  frame(key: string, imageUrl: string, dataUrl: string, name: string): void {
    this.picture(key, [dataUrl, imageUrl], `frame ${name}`, async () => {
      const atlas = await this.readAtlas(imageUrl, dataUrl);
      return new Picture(atlas.source, [{ name, texture: atlas.texture(name) }]);
    });
  }

  json(key: string, url: string): void {
    const { data } = this.game.cache;
    this.enqueue('json', data.holds(key, url), {
      key,
      urls: [url],
      origin: url,
      read: async () => {
        const value: unknown = JSON.parse(await (await this.fetch(url)).text());
        return () => data.set(key, value, url);
      },
      fail: () => data.remove(key),
    });
  }

  /** The same sound in several encodings, of which the first playable one is fetched. */
  sound(key: string, urls: readonly string[]): void {
    this.audioSprite(key, urls, {});
  }

  audioSprite(key: string, urls: readonly string[], markers: SoundMarkers): void {
    const { sounds } = this.game.cache;
    const origin = `${urls.join(' ')} ${JSON.stringify(markers)}`;
    this.enqueue('sound', sounds.holds(key, origin), {
      key,
      urls,
      origin,
      read: async () => {
        const playable = playableFiles(urls);
        const length = soundLength(await this.soundFile(playable[0]));
        return () => sounds.set(key, new SoundData(length, this.samples(key, playable), markers), origin);
      },
      fail: () => sounds.remove(key),
    });
  }

  /** Shapes that are at hand already: in the cache at once. */
  polygons(key: string, data: PolygonData): void {
    this.game.cache.setPolygons(key, data);
  }

  /**
   * A font that takes long comes later, and texts change to it then. One that a style sheet names is only fetched when the
   * page has lost it.
   */
  font(family: string, url: string): void {
    if (typeof FontFace === 'undefined') return;
    const known = [...document.fonts].filter((font) => font.family.replace(/["']/g, '') === family);
    const fetchFont = async () => {
      const file = await this.fetch(url);
      document.fonts.add(await new FontFace(family, await file.arrayBuffer()).load());
      fontArrived();
    };
    this.enqueue('font', known.some(({ status }) => status === 'loaded'), {
      key: family,
      urls: [url],
      origin: url,
      read: async () => {
        const arrival = known.length > 0 ? known[0].load().catch(fetchFont) : fetchFont();
        await Promise.race([arrival, new Promise((resolve) => setTimeout(resolve, FONT_PATIENCE_MS))]);
        return () => {};
      },
      fail: () => {},
    });
  }

  /**
   * Fetches what was queued. `onEnd` is called when all that was asked for since the last start is there or has failed,
   * what was under way before included; at once if there is nothing to wait for. Without it nobody waits for these
   * files, and they come after all others.
   */
  start(onEnd?: () => void): void {
    const tasks = [...this.queue];
    const left = new Set(this.named.values());
    this.queue.clear();
    this.named.clear();
    this.total += tasks.length;
    if (onEnd && left.size > 0) this.waits.add({ left, onEnd });
    for (const [place, task] of tasks) void this.run(place, task);
    requests.goOn();
    if (left.size === 0) onEnd?.();
    if (this.total === 0) this.onComplete.dispatch();
  }

  /**
   * Between two screens, once the new one has asked for its files: pictures that none of the last few asked for leave
   * memory. Those of the first screen stay.
   */
  clearOut(): void {
    const { cache } = this.game;
    this.screen++;
    for (const [key, screen] of this.lastAsked) if (screen > 0 && screen < this.screen - SCREENS_REMEMBERED) cache.removeImage(key);
    const used = new Set(cache.pictures.values().map(({ source }) => source));
    const underWay = new Set([...this.latest.values()].flatMap(({ urls }) => urls));
    this.sources.release((source, url) => used.has(source) || underWay.has(url)).forEach(closePicture);
  }

  private picture(key: string, urls: readonly string[], kind: string, read: () => Promise<Picture>): void {
    const { cache } = this.game;
    if (this.isOfGame && this.lastAsked.get(key) !== 0) this.lastAsked.set(key, this.screen);
    const origin = `${kind} ${urls.join(' ')}`;
    this.enqueue('picture', cache.pictures.holds(key, origin), {
      key,
      urls,
      origin,
      read: async () => {
        const picture = await read();
        return () => cache.setPicture(key, picture, this.isOfGame ? origin : '');
      },
      fail: () => cache.removeImage(key),
    });
  }

  private async readAtlas(imageUrl: string, dataUrl: string): Promise<Picture> {
    const [source, data] = await Promise.all([this.source(imageUrl), this.keptFile(dataUrl)]);
    return atlasPicture(source, await data.text());
  }

  private source(url: string): Promise<TextureSource> {
    const read = async () => readPicture(await this.keptFile(url));
    return this.isOfGame ? this.sources.get(url, read) : read();
  }

  private keptFile(url: string): Promise<Blob> {
    if (!this.isOfGame) return this.fetch(url);
    const file = this.files.get(url) ?? this.fetch(url);
    this.files.set(url, file);
    return file;
  }

  private async soundFile(url: string): Promise<ArrayBuffer> {
    return (await this.keptFile(url)).arrayBuffer();
  }

  /** Some browsers claim to play an encoding that they can't decode. The next one is fetched then. */
  private async samples(key: string, urls: readonly string[]): Promise<AudioBuffer | null> {
    let failure: unknown;
    for (const url of urls) {
      try {
        return await this.game.sound.decode(await this.soundFile(url));
      } catch (error) {
        failure = error;
        this.files.delete(url);
      }
    }
    console.error(`The sound "${key}" could not be decoded.`, failure);
    return null;
  }

  private fetch(url: string): Promise<Blob> {
    const isAwaited = () => [...this.waits].some(({ left }) => [...left].some(({ urls }) => urls.includes(url)));
    // What isn't the game's own, such as a photo, is no matter of the network.
    return requests.fetch(url, isAwaited, this.isOfGame);
  }

  private get isOfGame(): boolean {
    return this.game.load === this;
  }

  private enqueue(kind: string, isThere: boolean, task: FileTask): void {
    const place = `${kind} ${task.key}`;
    const underWay = this.latest.get(place);
    const isUnderWay = this.isOfGame && underWay?.origin === task.origin;
    if (this.isOfGame && !underWay && isThere) return;
    this.named.set(place, isUnderWay ? underWay : task);
    if (isUnderWay) return;
    this.queue.set(place, task);
    this.latest.set(place, task);
  }

  private async run(place: string, task: FileTask): Promise<void> {
    const isLatest = () => this.latest.get(place) === task;
    let ok = true;
    try {
      const keep = await task.read();
      if (isLatest()) keep();
    } catch (error) {
      ok = false;
      // What came may have been another network's page.
      for (const url of task.urls) this.files.delete(url);
      if (!this.game.isDestroyed) console.error(`The file "${task.key}" could not be loaded.`, error);
      if (isLatest()) task.fail();
    }
    if (isLatest()) this.latest.delete(place);
    if (this.named.get(place) === task) this.named.delete(place);
    this.loaded++;
    const { loaded, total } = this;
    try {
      this.onFile.dispatch(Math.round((100 * loaded) / total), task.key, ok, loaded, total);
    } finally {
      if (loaded === this.total) this.loaded = this.total = 0;
      this.endWaits(task);
      if (this.total === 0) this.onComplete.dispatch();
    }
  }

  private endWaits(task: FileTask): void {
    for (const wait of this.waits) {
      if (!wait.left.delete(task) || wait.left.size > 0) continue;
      this.waits.delete(wait);
      wait.onEnd();
    }
  }
}
