/*
 * Tests how long `beginAgain` waits, with a fake clock and stubbed page globals. Each round of the
 * loop plays one page whose script fails at once, and counts the seconds until it reloads. The
 * rounds share one history object, which hands the wait on from page to page.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { beginAgain } from './beginAgain';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

it('begins a page that lost its script again when the page can be had, and waits longer each time', async () => {
  vi.useFakeTimers();
  class Script { readonly type = 'module'; }
  const history = { state: null as unknown, replaceState: (state: unknown) => (history.state = state) };
  const reload = vi.fn();
  const backAt = Date.now() + 2500;
  const globals = { HTMLScriptElement: Script, history, location: { reload }, fetch: async () => ({ status: Date.now() < backAt ? 503 : 200 }) };
  for (const [name, value] of Object.entries(globals)) vi.stubGlobal(name, value);

  const waits: number[] = [];
  while (waits.length < 7) {
    reload.mockClear();
    vi.stubGlobal('addEventListener', (_: string, hear: (event: object) => void) => hear({ target: new Script() }));
    beginAgain();
    let seconds = 0;
    for (; !reload.mock.calls.length; seconds++) await vi.advanceTimersByTimeAsync(1000);
    waits.push(seconds);
  }
  // The network is back after 2.5 s, so the first page asks at 1, 2 and 3 s. The later ones
  // succeed at their first try, after waits that double up to 16 s.
  expect(waits).toEqual([3, 2, 4, 8, 16, 16, 16]);
});
