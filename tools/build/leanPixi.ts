import type { Plugin } from 'vite';

const UPLOADERS = 'rendering/renderers/gl/texture/uploaders';

/** Parts of PixiJS that the engine never reaches, and the least that the rest needs in their place. */
const REPLACED: Readonly<Record<string, string>> = {
  'environment-browser/browserAll': '',
  'environment-webworker/webworkerAll': '',
  'spritesheet/init': '',
  'scene/graphics/shared/svg/SVGParser': 'export function SVGParser() {}',
  'scene/graphics/shared/svg/parseSVGPath': 'export function parseSVGPath() {}',
  'scene/text/canvas/utils/parseTaggedText': `
    export const hasTagStyles = () => false, hasTagMarkup = () => false;
    export const getPlainText = (text) => text, parseTaggedText = (text) => [{ text }];`,
  'scene/text/canvas/utils/measureTaggedText': `
    export function measureTaggedText() {}
    export function tokenizeTaggedRuns() {}
    export function wordWrapTaggedLines() {}`,
  'rendering/renderers/shared/texture/sources/VideoSource': `
    export class VideoSource { static test() { return false; } }
    VideoSource.extension = { type: 'texture-source', name: 'video', priority: -9 };`,
  [`${UPLOADERS}/glUploadVideoResource`]: 'export const glUploadVideoResource = {};',
  [`${UPLOADERS}/glUploadCompressedTextureResource`]: 'export const glUploadCompressedTextureResource = {};',
  // Masks are always shapes, never pictures.
  'rendering/mask/alpha/AlphaMask': `
    export class AlphaMask { static test() { return false; } }
    AlphaMask.extension = 'mask-effect';`,
  'rendering/mask/alpha/AlphaMaskPipe': `
    export class AlphaMaskPipe { destroy() {} }
    AlphaMaskPipe.extension = { type: ['webgl-pipes', 'canvas-pipes'], name: 'alphaMask' };`,
};

/** Leaves out of a bundle what no game uses of PixiJS, about a tenth of all its code. */
export function leanPixi(): Plugin {
  const missing = new Set(Object.keys(REPLACED));
  let hasPixi = false;
  return {
    name: 'lean-pixi',
    load(id) {
      const module = /\/pixi\.js\/lib\/(.*)\.mjs$/.exec(id)?.[1];
      if (module === undefined) return null;
      hasPixi = true;
      missing.delete(module);
      return REPLACED[module] ?? null;
    },
    buildEnd(error) {
      if (!error && hasPixi && missing.size > 0) throw new Error(`PixiJS has no modules ${[...missing].join(', ')} any more.`);
    },
  };
}
