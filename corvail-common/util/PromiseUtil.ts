import type { AudioSprite } from 'engine/AudioSprite';
import type { Animation } from 'engine/display/Animation';
import type { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { Loader } from 'engine/Loader';
import type { Sound } from 'engine/Sound';
import type { Tween } from 'engine/Tween';
import type { Signal } from 'corvail-common/component/Signal';
import { cancellable, listenOnce, quiet, type CancelSignal } from 'corvail-common/util/cancellable';

export type { CancelSignal };

/**
 * What a screen waits for, as promises. A wait that is given a cancel signal lets go of its timer, listener or tween
 * and rejects, without a reason, when that signal fires; the caller catches this and leaves the screen alone.
 */
export class PromiseUtil {
  /** Time on the game's clock, which stands still while the game is paused. */
  static time(game: Game, ms: number, cancel?: CancelSignal): Promise<void> {
    return cancellable<void>(cancel, (end) => {
      const event = game.time.once(ms, end);
      return () => game.time.remove(event);
    });
  }

  /** Time on the wall clock, paused or not. */
  static realTime(ms: number, cancel?: CancelSignal): Promise<void> {
    return cancellable<void>(cancel, (end) => {
      const timer = setTimeout(end, ms);
      return () => clearTimeout(timer);
    });
  }

  /** The end of a tween that the caller started. Cancelled, the tween stops where it stands. */
  static tween2(tween: Tween, cancel?: CancelSignal): Promise<void> {
    return cancellable<void>(cancel, (end) => {
      const forget = listenOnce(tween.onComplete, () => end());
      return () => {
        forget();
        tween.stop();
      };
    });
  }

  static tween(_game: Game, tween: Tween, cancel?: CancelSignal): Promise<void> {
    return PromiseUtil.tween2(tween, cancel);
  }

  /** The end of a sprite's animation, which plays on when the wait is cancelled. */
  static animation(animation: Animation, cancel?: CancelSignal): Promise<void> {
    return cancellable<void>(cancel, (end) => listenOnce(animation.onComplete, () => end()));
  }

  /** The next dispatch; gives its first value. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- a signal without declared values carries anything
  static signal<A extends any[]>(signal: EngineSignal<A>, cancel?: CancelSignal): Promise<A[0]> {
    return cancellable<A[0]>(cancel, (end) => listenOnce(signal, (...values) => end(values[0])));
  }

  static commonSignal<A extends unknown[]>(signal: Signal<A>, cancel?: CancelSignal): Promise<A[0]> {
    return cancellable<A[0]>(cancel, (end) => listenOnce(signal, (...values) => end(values[0])));
  }

  /** Starts the loader and waits until everything asked for has arrived or failed. */
  static load(loader: Loader): Promise<void> {
    return new Promise((resolve) => loader.start(resolve));
  }

  /** The end of every marker of the audio sprite that plays right now. */
  static async audioSpriteMarkers(audioSprite: AudioSprite): Promise<void> {
    const playing = audioSprite.sounds.filter((sound) => sound.isPlaying);
    await Promise.all(playing.map((sound) => PromiseUtil.signal(sound.onStop)));
  }

  /**
   * The end of a sound that plays, at the latest when its own length has passed. `offset`: how long it has been
   * playing already, in ms.
   */
  static sound(sound: Sound | null | undefined, offset = 0, cancel?: CancelSignal): Promise<void> {
    if (!sound?.game || !sound.isPlaying) {
      return cancellable<void>(cancel, (end) => {
        end();
        return () => {};
      });
    }
    return quiet(Promise.race([
      PromiseUtil.signal(sound.onStop, cancel),
      PromiseUtil.time(sound.game, sound.duration - offset, cancel),
    ]).then(() => {}));
  }
}
