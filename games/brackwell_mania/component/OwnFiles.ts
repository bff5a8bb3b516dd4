import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Loader } from 'engine/Loader';

interface Files {
  /** By key, below `assets/`. */
  images?: Readonly<Record<string, string>>;
  /** With the size of a frame. */
  sheets?: Readonly<Record<string, readonly [file: string, frameWidth: number, frameHeight: number]>>;
  /** Without their ending, which they share with the data of their frames. */
  atlases?: Readonly<Record<string, string>>;
  /** Below `assets/sound/`, without their ending. */
  sounds?: Readonly<Record<string, string>>;
}

/** What only one minigame shows and plays. */
export class OwnFiles {
  constructor(private readonly files: Files) {}

  load(load: Loader): void {
    const { images = {}, sheets = {}, atlases = {}, sounds = {} } = this.files;
    for (const [key, file] of Object.entries(images)) load.image(key, `assets/${file}`);
    for (const [key, [file, width, height]] of Object.entries(sheets)) load.sheet(key, `assets/${file}`, width, height);
    for (const [key, file] of Object.entries(atlases)) load.atlas(key, `assets/${file}.png`, `assets/${file}.json`);
    for (const [key, file] of Object.entries(sounds)) SoundUtil.loadSound(load, key, `assets/sound/${file}`);
  }

  /** While another screen is on, which doesn't wait for them. */
  fetchAhead(load: Loader): void {
    this.load(load);
    load.start();
  }
}
