/*
 * Checks the order in which `Signal` calls its listeners, what happens when they come and go
 * during a dispatch, and its silence after disposal. The table cases build their signal in
 * `callsOf`, where named loggers write letters into one list that is compared as a string. What
 * stands before the bar comes from the first dispatch, the rest from the second: in `abc|b`, a and
 * c were one-shots.
 */
import { describe, expect, it } from 'vitest';
import { Signal } from './Signal';

/** Dispatches twice and tells who was called, in order. */
function callsOf(build: (signal: Signal, log: (name: string) => () => void) => void): string {
  const calls: string[] = [];
  const signal = new Signal();
  build(signal, (name) => () => void calls.push(name));
  signal.dispatch();
  calls.push('|');
  signal.dispatch();
  return calls.join('');
}

describe('Signal', () => {
  it.each<[string, string, Parameters<typeof callsOf>[0]]>([
    ['keeps order, one-shots for one dispatch', 'abc|b', (signal, log) => {
      signal.addOnce(log('a')); signal.add(log('b')); signal.addOnce(log('c'));
    }],
    ['keeps the same listener twice', 'aa|aa', (signal, log) => {
      const a = log('a');
      signal.add(a); signal.add(a);
    }],
    ['calls what is added on the way', 'ab|b', (signal, log) => {
      signal.addOnce(() => { log('a')(); signal.add(log('b')); });
    }],
    ['passes over what is removed on the way, and over nobody else', 'ac|ac', (signal, log) => {
      // `b` is assigned before the first dispatch, so the closure finds it. In the second dispatch
      // the binding is already gone, and removing it again must do no harm.
      signal.add(() => { log('a')(); b?.remove(); });
      const b = signal.add(log('b'));
      signal.add(log('c'));
    }],
    ['ends with the listener that disposes it', 'a|', (signal, log) => {
      signal.add(() => { log('a')(); signal.dispose(); });
      signal.add(log('b'));
    }],
    ['does not call a one-shot again from inside itself', 'ab|b', (signal, log) => {
      signal.addOnce(() => { log('a')(); signal.add(log('b')); });
    }],
  ])('%s', (_, expected, build) => {
    expect(callsOf(build)).toBe(expected);
  });

  it('calls the listener on its context with all values', () => {
    const signal = new Signal<[number, string]>();
    const owner = { heard: [] as unknown[], hear(...values: unknown[]) { this.heard.push(...values); } };
    signal.add(owner.hear, owner);
    signal.dispatch(7, 'x');
    expect(owner.heard).toEqual([7, 'x']);
  });

  it('is silent for good once disposed', () => {
    const signal = new Signal();
    // Fails the test if the dispatch at the end still reaches it.
    const binding = signal.add(() => expect.unreachable());
    signal.dispose();
    binding?.remove();
    expect([signal.active, signal.add(() => {}), signal.addOnce(() => {})]).toEqual([false, undefined, undefined]);
    signal.dispatch();
  });
});
