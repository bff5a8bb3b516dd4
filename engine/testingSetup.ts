// PixiJS asks which browser it runs in as soon as it is imported, and Node 20 doesn't say.
if (!('navigator' in globalThis)) {
  Object.defineProperty(globalThis, 'navigator', { value: { userAgent: 'node', platform: '' }, configurable: true, writable: true });
}
