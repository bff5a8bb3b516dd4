/*
 * Checks when sounds are let out and when they end, with a fake `AudioContext` in place of the
 * browser's audio. `beforeEach` resets the fake's static fields and builds a new page and game, so
 * a test begins suspended and with nothing heard. It loads sounds with `addSound`, unlocks the
 * audio with `touch` and moves time on with `game.run`. What reached the loudspeaker is read from
 * `FakeContext.heard`, in order of starting, while `isPlaying` and `onStop` show the time kept by
 * the game's steps.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { SoundData, type SoundMarkers } from 'engine/files/SoundData';
import { testGame } from 'engine/testing';
import type { Game } from 'engine/Game';

/** As much of the browser's audio as the game uses; it remembers what was let out. */
class FakeContext {
  /**
   * Static, because the game makes its own context: a test sets the state here, and whichever
   * instance the game holds reports it.
   */
  static state: AudioContextState;
  static heard: { loop: boolean; stopped: boolean }[];
  static faded: number;
  readonly currentTime = 0;
  readonly destination = {};

  get state(): AudioContextState {
    return FakeContext.state;
  }

  async resume(): Promise<void> {
    FakeContext.state = 'running';
  }

  async suspend(): Promise<void> {
    FakeContext.state = 'suspended';
  }

  createGain(): object {
    // Counts ramps towards 0, so a fade-out shows while setting another level does not.
    return { gain: { value: 1, setTargetAtTime: (value: number) => (FakeContext.faded += Number(value === 0)) }, connect() {}, disconnect() {} };
  }

  createBufferSource(): object {
    const source = {
      loop: false,
      stopped: false,
      connect() {},
      // The source itself is kept, so a `loop` or `stopped` that changes after the start still
      // shows in `heard`.
      start: () => FakeContext.heard.push(source),
      // `currentTime` stays 0, so a stop counts when it is set for a later moment, which leaves
      // time for a fade.
      stop: (time: number) => (source.stopped = time > 0),
    };
    return source;
  }
}

let game: Game;
let page: EventTarget;

function addSound(key: string, ms: number, markers?: SoundMarkers): void {
  const samples = { duration: ms / 1000 } as AudioBuffer;
  // Reading `context` opens the audio; where there is none, the samples resolve to null, as
  // `decode` does.
  game.cache.sounds.set(key, new SoundData(ms, Promise.resolve(game.sound.context && samples), markers));
}

async function touch(): Promise<void> {
  page.dispatchEvent(new Event('touchend'));
  await game.run(50);
}

function start(): void {
  page = new EventTarget();
  // Has to come before the game is made: `Sounds` puts its unlocking listeners on `window` in its
  // constructor.
  vi.stubGlobal('window', page);
  game = testGame();
}

beforeEach(() => {
  FakeContext.state = 'suspended';
  FakeContext.heard = [];
  FakeContext.faded = 0;
  vi.stubGlobal('AudioContext', FakeContext);
  start();
});

describe('Sounds', () => {
  it('plays a key over itself, and starts a kept sound anew', async () => {
    addSound('tick', 500);
    await touch();
    game.sound.play('tick');
    game.sound.play('tick');
    expect(FakeContext.heard).toHaveLength(2);
    const kept = game.sound.make('tick');
    const stopped = vi.fn();
    kept.onStop.add(stopped);
    expect(kept.isPlaying).toBe(false);
    kept.play();
    await game.run(400);
    kept.play();
    // Not cut off, which cracks.
    expect([FakeContext.heard[2].stopped, FakeContext.faded]).toEqual([true, 1]);
    // The restart put the position back to 0, so 400 of 500 ms leave it playing, where 800 in all
    // would have ended it. Another 150 make 550 and end it.
    await game.run(400);
    expect([kept.isPlaying, stopped.mock.calls.length]).toEqual([true, 0]);
    await game.run(150);
    expect([kept.isPlaying, stopped.mock.calls.length]).toEqual([false, 1]);
  });

  it('begins loops at the first touch, and what was just asked for, but no old single play', async () => {
    addSound('song', 1000);
    addSound('old', 9000);
    addSound('fresh', 1000);
    game.sound.play('song', { loop: true });
    game.sound.play('old');
    // After 2000 ms the old play is past the 400 within which it may still begin. It lasts 9000,
    // so it is silent for being late, not for having ended.
    await game.run(2000);
    game.sound.play('fresh');
    expect(FakeContext.heard).toHaveLength(0);
    await touch();
    expect(FakeContext.heard.map((sound) => sound.loop)).toEqual([true, false]);
    FakeContext.state = 'suspended';
    await touch();
    expect(FakeContext.state).toBe('running');
  });

  it('stands still with the game, and what the wall clock plays meanwhile stays unheard', async () => {
    addSound('talk', 300);
    await touch();
    const talk = game.sound.play('talk');
    const stopped = vi.fn();
    talk.onStop.add(stopped);
    game.pause();
    await touch();
    expect(FakeContext.state).toBe('suspended');
    // Begins at position 401, past the limit of 400, so it ends unheard at its first step after
    // `resume`; from 0 it would be a second entry in `heard`.
    game.sound.play('talk');
    await game.run(1000);
    expect([talk.isPlaying, stopped.mock.calls.length]).toEqual([true, 0]);
    game.resume();
    await game.run(400);
    expect([stopped.mock.calls.length, FakeContext.heard.length]).toEqual([1, 1]);
  });

  it.each([
    ['is missing', undefined],
    ['fails', function () { throw new Error('no hardware'); }],
  ])('keeps time in silence where the audio %s', async (_, context) => {
    vi.spyOn(console, 'warn').mockImplementation(() => {});
    vi.stubGlobal('AudioContext', context);
    start();
    addSound('talk', 300);
    const talk = game.sound.play('talk');
    // Without samples no voice is made, but `SoundData` still gives the 300 ms: 250 leave it
    // playing, 350 end it.
    await game.run(250);
    expect(talk.isPlaying).toBe(true);
    await game.run(100);
    expect(talk.isPlaying).toBe(false);
  });

  it('lets single plays ring out when their key or their screen is gone, but no loop', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    addSound('a', 300);
    await touch();
    const loop = game.sound.play('a', { loop: true });
    const single = game.sound.play('a');
    // Both sounds keep their own reference to the data, so the single one can go on without the
    // cache.
    game.cache.remove('a');
    expect([loop.isPlaying, single.isPlaying]).toEqual([false, true]);
    // A stopped sound has no voice, and a destroyed one no game: both calls must still be
    // harmless.
    loop.volume = 0.5;
    loop.destroy();
    expect(loop.play().isPlaying).toBe(false);

    const missing = game.sound.play('a');
    // Without data the duration is 0, so it counts as playing until its first step ends it.
    expect([missing.isPlaying, missing.duration]).toEqual([true, 0]);
    await game.run(20);
    expect(missing.isPlaying).toBe(false);

    addSound('b', 300);
    const next = game.sound.play('b');
    const endless = game.sound.play('b', { loop: true });
    const told = vi.fn();
    endless.onStop.add(told);
    // Listeners are removed first and `halt` dispatches nothing, so `told` isn't called although
    // the loop ends.
    game.sound.endState();
    expect([next.isPlaying, endless.isPlaying, told.mock.calls.length]).toEqual([true, false, 0]);
  });

  it('plays the parts of an audio sprite, each with its own end', async () => {
    addSound('voices', 1000, {
      hello: { start: 0, duration: 200 }, bye: { start: 200, duration: 400 }, hum: { start: 600, duration: 100, loop: true },
    });
    await touch();
    const voices = game.sound.audioSprite('voices');
    voices.play('hello');
    voices.play('bye');
    // No `loop` option is given, so the marker's own applies: after 300 ms this 100 ms part has
    // wrapped, not ended. The `hum` inside the sprite was not started.
    const hum = game.sound.make('voices').play('hum');
    expect(voices.sounds.map((sound) => sound.duration)).toEqual([200, 400, 100]);
    await game.run(300);
    expect(voices.sounds.map((sound) => sound.isPlaying)).toEqual([false, true, false]);
    expect([hum.isPlaying, FakeContext.heard[2].loop]).toEqual([true, true]);
    voices.stop();
    expect(voices.get('bye')?.isPlaying).toBe(false);
  });
});
