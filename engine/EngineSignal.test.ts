/*
 * Lets listeners leave marks in a list or a string, so that one comparison shows who was called,
 * in what order and how often. The main cases change a signal in the middle of a dispatch and then
 * dispatch again to see what is left. The last two try the core and the signal for screens where
 * they go beyond EngineSignal.
 */
import { describe, expect, it, vi } from 'vitest';
import { EngineSignal } from 'engine/EngineSignal';
import { ScreenSignal } from 'engine/ScreenSignal';
import { SignalCore } from 'engine/SignalCore';

describe('EngineSignal', () => {
  it('calls in order of adding, on the owner, the same function and owner only once', () => {
    const signal = new EngineSignal<[number]>();
    const heard: string[] = [];
    class Ear {
      constructor(readonly name: string) {}
      hear(value: number): void {
        heard.push(`${this.name}${value}`);
      }
    }
    const a = new Ear('a');
    const b = new Ear('b');
    signal.add(a.hear, a);
    signal.addOnce(b.hear, b);
    // Both owners share one function, so the owner tells the entries apart. This call changes
    // nothing: `a` stays a lasting listener and is heard again in the second dispatch.
    signal.addOnce(a.hear, a);
    expect(signal.count).toBe(2);
    signal.dispatch(1);
    signal.dispatch(2);
    expect(heard).toEqual(['a1', 'b1', 'a2']);
    signal.remove(b.hear, b);
    signal.removeAll(b);
    expect(signal.has(a.hear, a)).toBe(true);
    signal.removeAll(a);
    expect(signal.count).toBe(0);
  });

  it.each<[string, (signal: EngineSignal, names: Record<string, () => void>) => void, string]>([
    ['removes itself', (s, n) => s.remove(n.b), 'abc ac'],
    ['removes an earlier one', (s, n) => s.remove(n.a), 'abc bc'],
    ['removes a later one', (s, n) => s.remove(n.c), 'ab ab'],
    ['removes itself and adds itself again', (s, n) => { s.remove(n.b); s.add(n.b); }, 'abc acb'],
    ['adds one', (s, n) => s.add(n.d), 'abc abcd'],
    ['removes all', (s) => s.removeAll(), 'ab '],
    ['disposes', (s) => s.dispose(), 'ab '],
  ])('is safe when a listener %s', (_, act, expected) => {
    const signal = new EngineSignal();
    let heard = '';
    let acted = false;
    const names: Record<string, () => void> = {};
    for (const name of 'abcd') {
      names[name] = () => {
        heard += name;
        if (name !== 'b' || acted) return;
        acted = true;
        act(signal, names);
      };
    }
    for (const name of 'abc') signal.add(names[name]);
    signal.dispatch();
    // The space parts the two dispatches: `abc acb` means that the entry added again waited for
    // the second one and then came last.
    heard += ' ';
    signal.dispatch();
    expect(heard).toBe(expected);
  });

  it('keeps its place in an outer dispatch when an inner one uses up a single listener', () => {
    const signal = new EngineSignal();
    const heard: string[] = [];
    // The single entry is gone before its listener runs, or the inner dispatch would call it again
    // without end. The inner one calls b and c; the outer one then skips b and goes on to c.
    signal.addOnce(() => { heard.push('a'); signal.dispatch(); });
    signal.addOnce(() => heard.push('b'));
    signal.add(() => heard.push('c'));
    signal.dispatch();
    expect(heard).toEqual(['a', 'b', 'c', 'c']);
  });

  it('calls the others when one throws, and lets the page know', () => {
    // The error is thrown again in a microtask, which is held back here so that it can be called
    // and checked below.
    const later = vi.spyOn(globalThis, 'queueMicrotask').mockImplementation(() => {});
    const signal = new EngineSignal();
    const heard: string[] = [];
    signal.addOnce(() => { throw new Error('broken'); });
    signal.add(() => heard.push('b'));
    signal.dispatch();
    signal.dispatch();
    expect(heard).toEqual(['b', 'b']);
    expect(later.mock.calls).toHaveLength(1);
    expect(later.mock.calls[0][0]).toThrow('broken');
    later.mockRestore();
  });

  it('does nothing once disposed', () => {
    const signal = new EngineSignal();
    signal.dispose();
    signal.add(() => { throw new Error('called'); });
    signal.dispatch();
    signal.removeAll();
    expect([signal.count, signal.disposed]).toEqual([0, true]);
  });
});

it('SignalCore can call what a dispatch adds in that same dispatch', () => {
  const core = new SignalCore<[]>();
  const heard: string[] = [];
  core.append({ once: true, listener: () => { heard.push('a'); core.append({ once: false, listener: () => heard.push('b') }); } });
  // With `false`, which EngineSignal passes, b would wait for the next dispatch.
  core.dispatch([], true);
  expect(heard).toEqual(['a', 'b']);
});

it('ScreenSignal keeps only lasting listeners when a state ends', () => {
  const signal = new ScreenSignal();
  const heard: string[] = [];
  signal.add(() => heard.push('state'));
  signal.addLasting(() => heard.push('lasting'));
  signal.endState();
  signal.dispatch();
  expect(heard).toEqual(['lasting']);
});
