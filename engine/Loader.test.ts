/*
 * Runs the loader of a test game against a network and a picture decoder that the tests control.
 * Before each test the `files` table, the log of requests and the game are made anew, and `fetch`
 * is replaced by a function that logs the address and answers from the table. A test queues files,
 * starts the loader through `load`, and then compares the cache with the log, which shows what was
 * asked for, how often and in what order. Tests of retries run on fake timers, while others hold
 * an answer back and let it arrive at a chosen moment.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { missingPicture } from 'engine/files/missingPicture';
import { Loader } from 'engine/Loader';
import { State } from 'engine/State';
import { testGame } from 'engine/testing';
import type { Game } from 'engine/Game';

/** Files that the server has; a function answers when and what it likes. */
let files: Record<string, string | (() => Promise<string | Response>)>;
/**
 * Grows when a request is made, not when it is answered. Some tests empty it halfway to count only
 * what follows.
 */
let fetched: string[];
let game: Game;

/**
 * The listener has to be there before `start`, because with nothing left to wait for the loader
 * may report its end within that very call.
 */
async function load(loader = game.load): Promise<void> {
  const complete = new Promise<void>((resolve) => loader.onComplete.addOnce(resolve));
  loader.start();
  await complete;
}

beforeEach(() => {
  files = { 'a.png': '', 'b.png': '', 'a.json': '{"a":1}', 'bad.json': '{' };
  fetched = [];
  // An address that isn't in the table gets a 404, and a string comes back at once as a whole
  // file.
  vi.stubGlobal('fetch', async (url: string, { signal }: { signal: AbortSignal }) => {
    fetched.push(url);
    const file = files[url];
    if (file === undefined) return new Response('', { status: 404 });
    if (typeof file === 'string') return new Response(file);
    // The promise of a function may never settle, so it races against the signal. An abort then
    // rejects with the signal's reason, as the real `fetch` does.
    const aborted = new Promise<never>((_, reject) => (signal.onabort = () => reject(signal.reason as Error)));
    const answer = await Promise.race([file(), aborted]);
    return typeof answer === 'string' ? new Response(answer) : answer;
  });
  // Whatever the bytes are, the picture is 40 by 20. That is why an empty string will do for a
  // PNG, and where the frame counts below come from.
  vi.stubGlobal('createImageBitmap', async () => ({ width: 40, height: 20 }));
  vi.spyOn(console, 'error').mockImplementation(() => {});
  game = testGame();
});

describe('Loader', () => {
  it('reports each file and then the end, whatever fails', async () => {
    const reports: unknown[][] = [];
    game.load.onFile.add((...values) => reports.push(values));
    game.load.image('here', 'a.png');
    game.load.image('gone', 'gone.png');
    game.load.json('broken', 'bad.json');
    game.load.json('data', 'a.json');
    await load();
    // A failed file counts as done like the others, so four files give 25, 50, 75 and 100 percent.
    expect(reports.map(([progress, , , loaded, total]) => [progress, loaded, total])).toEqual([[25, 1, 4], [50, 2, 4], [75, 3, 4], [100, 4, 4]]);
    // Compared by key, since the order in which the four files finish isn't part of the promise.
    expect(Object.fromEntries(reports.map(([, key, ok]) => [key, ok]))).toEqual({ here: true, gone: false, broken: false, data: true });
    expect(game.cache.json('data')).toEqual({ a: 1 });
    expect(game.cache.json('broken')).toBeNull();
    expect(console.error).toHaveBeenCalledTimes(2);
    // Asking for a failed key doesn't throw: the cache answers with the missing picture, while
    // `hasImage` still says no.
    expect([game.cache.hasImage('gone'), game.cache.picture('gone')]).toEqual([false, missingPicture()]);
  });

  describe('on a patchy network', () => {
    beforeEach(() => void vi.useFakeTimers());
    // Other tests wait with real timeouts and would hang on a clock that nobody moves.
    afterEach(() => void vi.useRealTimers());

    const failures = () => vi.mocked(console.error).mock.calls.map(([text]) => String(text));
    // A response that begins well and breaks off. With a `highWaterMark` of 0, `pull` runs only
    // when the reader wants more than the first piece. An earlier error would throw that piece
    // away while it is still queued.
    const cutShort = (start: string) => new Response(new ReadableStream({
      start: (stream) => stream.enqueue(new TextEncoder().encode(start)),
      pull: (stream) => stream.error(new TypeError('network error')),
    }, { highWaterMark: 0 }));

    it.each<[string, () => Promise<Response>]>([
      ['there is no network', () => Promise.reject(new TypeError('Failed to fetch'))],
      ['the server is overrun', async () => new Response('', { status: 503 })],
      ['the file is cut short', async () => cutShort('[1')],
    ])('asks again every second while %s', async (trouble, fail) => {
      const name = `${trouble}.json`;
      // The request is logged before this function runs, so the length includes the current one:
      // requests 1 to 3 fail and the fourth succeeds.
      files[name] = () => (fetched.length <= 3 ? fail() : Promise.resolve('[1,2]'));
      game.load.json('data', name);
      const end = load();
      // Requests go out at 0, 1000 and 2000 ms. One millisecond short of the fourth there must be
      // three of them and no data.
      await vi.advanceTimersByTimeAsync(2999);
      expect([fetched.length, game.cache.json('data')]).toEqual([3, null]);
      await vi.advanceTimersByTimeAsync(1);
      await end;
      expect([fetched.length, game.cache.json('data')]).toEqual([4, [1, 2]]);
    });

    it('asks only once for what the server hasn\'t got, for what an app gives without a status, and for a photo', async () => {
      files['photo.png'] = () => Promise.reject(new TypeError('Failed to fetch'));
      const photos = new Loader(game);
      photos.image('photo', 'photo.png');
      // Nobody moves the fake clock here, so this ends only if the loader made for photos doesn't
      // wait for another try.
      await load(photos);
      // The constructor of `Response` refuses a status of 0, so the two properties are laid over a
      // normal response. Its body has to be accepted although `ok` is false.
      files['app.json'] = async () => Object.defineProperties(new Response('1'), { status: { value: 0 }, ok: { value: false } });
      for (const name of ['app', 'gone']) game.load.json(name, `${name}.json`);
      await load();
      expect([game.cache.json('app'), game.cache.json('gone'), fetched]).toEqual([1, null, ['photo.png', 'app.json', 'gone.json']]);
    });

    it('gives up a file that brings nothing new for 15 seconds, but none that waits behind others, and tries it only once from then on', async () => {
      const slow = Array.from({ length: 15 }, (_, index) => `slow${index}.json`);
      // Each try brings the same two characters again, which doesn't count as progress.
      files['cut.json'] = async () => cutShort('[1');
      game.load.json('cut', 'cut.json');
      for (const name of slow) {
        files[name] = () => new Promise((resolve) => setTimeout(() => resolve('1'), 3000));
        game.load.json(name, name);
      }
      const end = load();
      await vi.advanceTimersByTimeAsync(16_000);
      expect(failures()).toEqual(['The file "cut" could not be loaded.']);
      // `end` resolves only when all the slow files are through, too, which has to happen within
      // these 32 seconds in total.
      await vi.advanceTimersByTimeAsync(16_000);
      await end;
      expect(slow.filter((name) => game.cache.json(name) === null)).toEqual([]);
      fetched = [];
      // The clock stands still from here on, so a second try would never come and `load` would
      // hang.
      game.load.json('cut', 'cut.json');
      await load();
      expect(fetched).toEqual(['cut.json']);
    });

    it('gives a silent network up after 15 seconds, however many files wait', async () => {
      const names = Array.from({ length: 20 }, (_, index) => `silent${index}.json`);
      for (const name of names) {
        // Never settles, so only the loader's own time limit can end it.
        files[name] = () => new Promise(() => {});
        game.load.json(name, name);
      }
      const end = load();
      // The 15 seconds hold for all twenty files together. If those in the queue began their own
      // wait after the first ones, `end` would still be open.
      await vi.advanceTimersByTimeAsync(15_000);
      await end;
      expect(failures()).toHaveLength(names.length);
      fetched = [];
      files['silent19.json'] = () => Promise.reject(new TypeError('Failed to fetch'));
      // Another key for the same address: it is still tried only once after the network was given
      // up.
      game.load.json('last', 'silent19.json');
      await load();
      expect(fetched).toEqual(['silent19.json']);
    });
  });

  it('ends at once when nothing is queued', async () => {
    // There is nothing to compare: if the loader never reported its end, the test would time out.
    await load();
  });

  it('fetches a file again only for another file, another kind or a removed key', async () => {
    game.load.image('key', 'a.png');
    game.load.image('key', 'a.png');
    await load();
    game.load.image('key', 'a.png');
    await load();
    expect(fetched).toEqual(['a.png']);

    // The same picture is cut into frames without another request: 40 by 20 in pieces of 10 by 10
    // makes 4 × 2 = 8. As a plain image, the key goes back to one frame.
    game.load.sheet('key', 'a.png', 10, 10);
    await load();
    expect(game.cache.frameCount('key')).toBe(8);
    game.load.image('key', 'b.png');
    await load();
    expect([game.cache.frameCount('key'), fetched]).toEqual([1, ['a.png', 'b.png']]);

    game.load.json('data', 'a.json');
    await load();
    game.cache.remove('data');
    game.load.json('data', 'a.json');
    await load();
    expect(fetched.filter((url) => url === 'a.json')).toHaveLength(2);
  });

  it('takes single frames out of an atlas that is fetched once', async () => {
    // The heights differ, 5 for the rock and 6 for the ship, so that a mix-up of the two frames
    // would show.
    const frames = ['rock', 'ship'].map((filename, x) => ({ filename, frame: { x, y: 0, w: 10, h: 5 + x } }));
    files['a.json'] = JSON.stringify({ frames });
    game.load.frame('my-rock', 'a.png', 'a.json', 'rock');
    game.load.frame('my-ship', 'a.png', 'a.json', 'ship');
    await load();
    // Sorted, because either of the two files may be asked for first.
    expect(fetched.sort()).toEqual(['a.json', 'a.png']);
    const [rock, ship] = ['my-rock', 'my-ship'].map((key) => game.cache.picture(key));
    expect([rock.frameCount, ship.texture().height, rock.source === ship.source]).toEqual([1, 6, true]);
  });

  it('waits only for what was asked for since the last start, whoever began to fetch it', async () => {
    const arrive = new Map<string, () => void>();
    const ends: string[] = [];
    const ask = (...names: string[]) => {
      for (const name of names) {
        // The first answer stays when a name is asked for again. Its resolver is in `arrive` only
        // once the request has been made, so the test waits for `fetched` before it uses one.
        files[name] ??= () => new Promise((resolve) => arrive.set(name, () => resolve('1')));
        game.load.json(name, name);
      }
    };
    ask('behind', 'shared');
    game.load.start();
    ask('shared', 'own');
    // Waits for `shared`, which the start before has already begun to fetch, and for `own`, but
    // not for `behind`.
    game.load.start(() => ends.push('screen'));
    // Nothing was asked for since the last start, so this one is called at once.
    game.load.start(() => ends.push('nothing'));
    ask('own');
    await vi.waitFor(() => expect(fetched).toEqual(['behind', 'shared', 'own']));
    arrive.get('own')!();
    await vi.waitFor(() => expect(game.cache.json('own')).toBe(1));
    // It has arrived since it was asked for.
    game.load.start(() => ends.push('late'));
    expect(ends).toEqual(['nothing', 'late']);
    arrive.get('shared')!();
    await vi.waitFor(() => expect(ends).toEqual(['nothing', 'late', 'screen']));
    expect(game.cache.json('behind')).toBeNull();
    arrive.get('behind')!();
  });

  it('fetches what somebody waits for before all else, and leaves connections free for it', async () => {
    const arrive: (() => void)[] = [];
    const ask = (names: string[], onEnd?: () => void) => {
      for (const name of names) {
        files[name] ??= () => new Promise((resolve) => arrive.push(() => resolve('1')));
        game.load.json(name, name);
      }
      game.load.start(onEnd);
    };
    ask(['a', 'b', 'c', 'd', 'e']);
    // Without a callback nobody waits, and only three of the five files are fetched at a time.
    await vi.waitFor(() => expect(arrive).toHaveLength(3));
    ask(['new', 'e'], () => {});
    // None of the first three has arrived, yet two more requests go out. `e` moves ahead of `d`
    // because it was asked for again, this time with a callback.
    await vi.waitFor(() => expect(fetched).toEqual(['a', 'b', 'c', 'e', 'new']));
    while (arrive.length) {
      arrive.shift()!();
      // Gives the loader time to send its next request, which adds a resolver to `arrive` and
      // keeps the loop going until `d` is through.
      await new Promise((resolve) => setTimeout(resolve, 1));
    }
    expect(fetched).toEqual(['a', 'b', 'c', 'e', 'new', 'd']);
  });

  it('keeps what was queued last when an earlier file arrives later', async () => {
    let arrive = (_: string) => {};
    files['slow.json'] = () => new Promise((resolve) => (arrive = resolve));
    game.load.json('key', 'slow.json');
    game.load.start();
    game.load.json('key', 'a.json');
    const end = load();
    await vi.waitFor(() => expect(game.cache.json('key')).toEqual({ a: 1 }));
    // Valid JSON, so that it is kept out for being late and not for being broken.
    arrive('"late"');
    await end;
    expect(game.cache.json('key')).toEqual({ a: 1 });
  });

  it('fetches a picture anew when what came was none', async () => {
    vi.stubGlobal('createImageBitmap', async (file: Blob) => {
      // Only the empty file counts as a picture here; any other text fails to decode although it
      // was fetched without trouble.
      if ((await file.text()) !== '') throw new Error('no picture');
      return { width: 40, height: 20 };
    });
    files['a.png'] = 'Log in to the park network';
    game.load.image('key', 'a.png');
    await load();
    files['a.png'] = '';
    game.load.image('key', 'a.png');
    await load();
    expect([game.cache.hasImage('key'), fetched]).toEqual([true, ['a.png', 'a.png']]);
  });

  it('lets go of pictures that none of the last four screens asked for, and needs no network to bring them back', async () => {
    const closed: number[] = [];
    let decoded = 0;
    vi.stubGlobal('createImageBitmap', async () => {
      const number = ++decoded;
      return { width: 40, height: 20, close: () => closed.push(number) };
    });
    game.state.add('screen', class extends State {
      override init(...keys: string[]): void {
        // The first letter of the key picks the file, so `b-first` and `b-hub` share `b.png`.
        for (const key of keys) this.load.image(key, `${key[0]}.png`);
      }
    });
    const open = (...keys: string[]) => {
      game.state.start('screen', ...keys);
      return game.run(100);
    };
    await open('b-first');
    await open('a-hub', 'b-hub', 'b-first');
    // With these three, the last four screens still include the one that asked for `a-hub`. The
    // next `open` pushes it out.
    for (let screen = 0; screen < 3; screen++) await open();
    expect([game.cache.hasImage('a-hub'), closed]).toEqual([true, []]);
    // Only the second bitmap, from `a.png`, is closed. `b-hub` is forgotten as well, but `b-first`
    // still needs the first bitmap.
    await open();
    // The first screen shows the other file, too.
    expect([game.cache.hasImage('a-hub'), game.cache.hasImage('b-hub'), game.cache.hasImage('b-first'), closed]).toEqual([false, false, true, [2]]);
    // `a.png` is decoded again as the third bitmap, from a file that was kept: the log still has
    // two requests.
    await open('a-hub', 'b-hub');
    expect([game.cache.hasImage('a-hub'), decoded, fetched]).toEqual([true, 3, ['b.png', 'a.png']]);
  });

  it('lets go of a picture, too, that arrives after its screen has long gone', async () => {
    let arrive!: (file: string) => void;
    files['a.png'] = () => new Promise((resolve) => (arrive = resolve));
    game.state.add('screen', class extends State {});
    const open = () => {
      game.state.start('screen');
      return game.run(100);
    };
    await open();
    game.load.image('late', 'a.png');
    game.load.start();
    for (let screen = 0; screen < 6; screen++) await open();
    arrive('');
    await game.run(100);
    // The picture came when its screen was long out of reach, so it has to go in the changes of
    // screen that follow its arrival.
    for (let screen = 0; screen < 6; screen++) await open();
    expect(game.cache.hasImage('late')).toBe(false);
  });

  it('leaves an atlas whole that comes in two parts, one before and one after a change of screen', async () => {
    const close = vi.fn();
    vi.stubGlobal('createImageBitmap', async () => ({ width: 40, height: 20, close }));
    let arrive!: (file: string) => void;
    files['a.json'] = () => new Promise((resolve) => (arrive = resolve));
    game.state.add('screen', class extends State {});
    game.load.atlas('ship', 'a.png', 'a.json');
    game.load.start();
    // The picture can arrive now while the frames are held back. The change of screen must not
    // close the half that is already there.
    await game.run(100);
    game.state.start('screen');
    await game.run(100);
    arrive('{"frames":{"one":{"frame":{"x":0,"y":0,"w":4,"h":4}}}}');
    await game.run(100);
    expect([game.cache.hasImage('ship'), close.mock.calls.length]).toEqual([true, 0]);
  });

  it('plays a sound in its next encoding when the first one can\'t be decoded, and keeps that file', async () => {
    files = { 'a.ogg': 'ogg', 'a.m4a': 'm4a' };
    const samples = { duration: 2 } as AudioBuffer;
    vi.spyOn(game.sound, 'decode').mockImplementation(async (file) => {
      if (new TextDecoder().decode(file) === 'ogg') throw new Error('not this one');
      return samples;
    });
    game.load.sound('turn', ['a.ogg', 'a.m4a']);
    await load();
    // The decoding may end after the loader has reported its end, so the sound is waited for. Two
    // seconds in the buffer are 2000 in the cache.
    const plays = () => vi.waitFor(() => expect(game.cache.sounds.get('turn')?.duration).toBe(2000));
    await plays();
    game.cache.removeSound('turn');
    game.load.sound('turn', ['a.ogg', 'a.m4a']);
    await load();
    await plays();
    // The second time, `a.ogg` is asked for and fails again, while `a.m4a` comes from what was
    // kept. A failure that the next encoding makes up for isn't reported as an error.
    expect(fetched).toEqual(['a.ogg', 'a.m4a', 'a.ogg']);
    expect(console.error).not.toHaveBeenCalled();
  });

  it('always fetches when made by itself, with signals of its own', async () => {
    game.load.image('photo', 'a.png');
    await load();
    const old = game.cache.picture('photo');
    const loader = new Loader(game);
    loader.image('photo', 'a.png');
    // `load` listens to this loader's own `onComplete`. Its picture replaces the one under the
    // same key in the game's cache, although key and file are unchanged.
    await load(loader);
    expect(fetched).toEqual(['a.png', 'a.png']);
    expect(game.cache.picture('photo')).not.toBe(old);
  });
});
