/*
 * Gives a Vite plugin that swaps chosen PixiJS modules for tiny ones while a bundle is built. The
 * table maps a module's path inside the library to the source that is loaded instead, and the
 * `load` hook looks each module up there. The plugin also notes which entries were met, and
 * `buildEnd` fails the build if some were not, so that a renamed module can't slip back in at full
 * size.
 */
import type { Plugin } from 'vite';

/**
 * Folders that several keys of the table share. They are relative to PixiJS's `lib` folder and
 * have no slash at either end, as the keys add their own.
 */
const UPLOADERS = 'rendering/renderers/gl/texture/uploaders';
const SHARED = 'rendering/renderers/shared';
const GPU_SHADER = 'rendering/renderers/gpu/shader/utils';

/** A part of the renderer that is there by name and does nothing. */
const idleSystem = (kind: string, name: string): string =>
  `export class ${kind} {} ${kind}.extension = { type: ['webgl-system', 'canvas-system'], name: '${name}' };`;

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
  // Fills are always of one colour.
  'scene/graphics/shared/fill/FillGradient': 'export class FillGradient {}',
  'scene/graphics/shared/fill/FillPattern': 'export class FillPattern {}',
  'scene/text/canvas/utils/getCanvasFillStyle': `
    import { Color } from '../../../../color/Color.mjs';
    export const getCanvasFillStyle = ({ color, alpha = 1 }) => Color.shared.setValue(color).setAlpha(alpha).toHexa();`,
  'scene/graphics/shared/buildCommands/buildArcToSvg': 'export function buildArcToSvg() {}',
  'scene/graphics/shared/path/roundShape': 'export function roundedShapeArc() {} export function roundedShapeQuadraticCurve() {}',
  // What is drawn is never read back, and WebGPU isn't used.
  [`${SHARED}/extract/ExtractSystem`]: idleSystem('ExtractSystem', 'extract'),
  [`${SHARED}/extract/GenerateTextureSystem`]: idleSystem('GenerateTextureSystem', 'textureGenerator'),
  [`${SHARED}/texture/RenderableGCSystem`]: idleSystem('RenderableGCSystem', 'renderableGC'),
  [`${SHARED}/texture/TextureGCSystem`]: idleSystem('TextureGCSystem', 'textureGC'),
  'rendering/renderers/gl/GlBackBufferSystem': idleSystem('GlBackBufferSystem', 'backBuffer'),
  'rendering/renderers/gl/GlUboSystem': idleSystem('GlUboSystem', 'ubo'),
  'rendering/renderers/gpu/GpuUboSystem': 'export class GpuUboSystem {}',
  'scene/particle-container/shared/ParticleBuffer': 'export class ParticleBuffer {}',
  [`${GPU_SHADER}/generateGpuLayoutGroups`]: 'export function generateGpuLayoutGroups() {}',
  [`${GPU_SHADER}/extractAttributesFromGpuProgram`]: 'export function extractAttributesFromGpuProgram() {}',
  [`${GPU_SHADER}/extractFragmentOutputMaskFromGpuProgram`]: 'export function extractFragmentOutputMaskFromGpuProgram() {}',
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
  // Both belong to one call of `leanPixi`, so each build that makes its own plugin starts with the
  // full list.
  const missing = new Set(Object.keys(REPLACED));
  let hasPixi = false;
  return {
    name: 'lean-pixi',
    load(id) {
      // Cuts the table's key out of the file's path:
      // `/node_modules/pixi.js/lib/spritesheet/init.mjs` gives `spritesheet/init`. The keys must
      // therefore keep the library's folders and leave out the ending.
      const module = /\/pixi\.js\/lib\/(.*)\.mjs$/.exec(id)?.[1];
      // Null hands the module on to Vite's usual loading, as it does below for PixiJS modules that
      // the table doesn't name.
      if (module === undefined) return null;
      hasPixi = true;
      // Done for modules outside the table too, where it changes nothing.
      missing.delete(module);
      return REPLACED[module] ?? null;
    },
    buildEnd(error) {
      // A build that has failed already keeps its own error, and one that never loads PixiJS has
      // nothing to check. Otherwise every key must have been loaded at least once, so a new entry
      // has to name a module that is really reached from each bundle built with this plugin.
      if (!error && hasPixi && missing.size > 0) throw new Error(`PixiJS has no modules ${[...missing].join(', ')} any more.`);
    },
  };
}
