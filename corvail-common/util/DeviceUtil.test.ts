// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { DeviceUtil } from './DeviceUtil';

/**
 * Replaces `getContext` for every canvas; `configurable` lets the next case replace it again. Null
 * plays a browser without WebGL.
 */
function stubGraphics(context: object | null): void {
  Object.defineProperty(HTMLCanvasElement.prototype, 'getContext', { value: () => context, configurable: true });
}

// The match is by case and by model number. A null name also withholds the extension, so the
// answer is false before any name is asked for.
it.each([
  ['Mali-400 MP', true], ['ARM Mali-400', true], ['Mali-450 MP', false], ['mali-400', false], [null, false],
])('a graphics processor called %s: %s', (renderer, expected) => {
  stubGraphics({ getExtension: () => renderer && { UNMASKED_RENDERER_WEBGL: 7 }, getParameter: () => renderer });
  expect(DeviceUtil.isMaliGPU()).toBe(expected);
  // The canvas used for asking must be gone, whichever way the method returned.
  expect(document.body.children).toHaveLength(0);
});

it('takes a device without WebGL for another one', () => {
  stubGraphics(null);
  expect(DeviceUtil.isMaliGPU()).toBe(false);
});

it.each([['Mozilla (iPhone; CPU)', true], ['Mozilla (iPad)', true], ['Mozilla (Linux; Android)', false], ['iphone', false]])(
  '%s: %s', (userAgent, expected) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);
    expect(DeviceUtil.isIos()).toBe(expected);
  });
