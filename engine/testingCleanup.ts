import { afterEach, vi } from 'vitest';

// A test that fails before it gives them back would stop all that follow it in the same process.
afterEach(() => void vi.useRealTimers());
