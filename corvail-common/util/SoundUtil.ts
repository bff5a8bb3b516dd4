import type { Cache } from 'engine/Cache';
import type { Game } from 'engine/Game';
import type { Loader } from 'engine/Loader';
import type { Sound } from 'engine/Sound';

export class SoundUtil {
  /** Stands in front of the names of all files queued here. */
  static _rootSoundPath = '';

  static setRootSoundPath(path: string): void {
    SoundUtil._rootSoundPath = path;
  }

  /** In two encodings, of which a device plays at least one. */
  static loadSound(loader: Loader, tag: string, fileName: string): void {
    const file = SoundUtil._rootSoundPath + fileName;
    loader.sound(tag, [`${file}.m4a`, `${file}.ogg`]);
  }

  /** A numbered set: tag0, tag1 and so on. */
  static loadSoundAll(loader: Loader, tag: string, fileName: string, count: number): void {
    for (let i = 0; i < count; i++) SoundUtil.loadSound(loader, tag + i, fileName + i);
  }

  static unloadSoundAll(cache: Cache, tag: string, count: number): void {
    for (let i = 0; i < count; i++) cache.removeSound(tag + i);
  }

  static playRandom(game: Game, tag: string, count: number): Sound {
    return game.sound.play(tag + game.random.integer(0, count - 1));
  }

  /** On the wall clock, paused or not, until `stopSoundOnInterval` gets the id that this returns. */
  static playSoundOnInterval(game: Game, tag: string, interval: number, volume: number): ReturnType<typeof setInterval> {
    return setInterval(() => game.sound.play(tag, { volume }), interval);
  }

  static stopSoundOnInterval(id: ReturnType<typeof setInterval>): void {
    clearInterval(id);
  }

  /** Phones silence a page that went to the background, and let it sound again only from within a touch. */
  static resumeAudio(game: Game): void {
    const resume = (): void => {
      game.input.onPress.remove(resume);
      try {
        const context = game.sound.context;
        if (!context) throw new Error('There is no audio context.');
        if (context.state !== 'running') context.resume().catch(logError);
      } catch {
        logError();
      }
    };
    // The touch may come in a later screen.
    game.input.onPress.addLasting(resume);
  }
}

function logError(): void {
  console.log('[SoundUtil.resumeAudio] Error attempting to resume sounds.');
}
