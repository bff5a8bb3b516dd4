import { afterEach, vi } from 'vitest';

// PixiJS asks which browser it runs in as soon as it is imported, and Node 20 doesn't say.
if (!('navigator' in globalThis)) {
  Object.defineProperty(globalThis, 'navigator', { value: { userAgent: 'node', platform: '' }, configurable: true, writable: true });
}

// A test that fails before it gives them back would stop all that follow it in the same process.
afterEach(() => void vi.useRealTimers());
