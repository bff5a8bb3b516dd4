import 'pixi.js/graphics';
import 'pixi.js/sprite-tiling';
import 'pixi.js/text';
import { isWebGLSupported, Ticker, WebGLRenderer, type Renderer, type RendererOptions } from 'pixi.js';

/** Draws by WebGL, and where there is none on the plain canvas, whose code is only loaded then. Null where nothing can be drawn. */
export async function createRenderer(options: Partial<RendererOptions>): Promise<Renderer | null> {
  // The game's own loop draws; PixiJS would ask for frames of its own.
  Ticker.system.autoStart = false;
  Ticker.system.stop();
  const renderer = isWebGLSupported() ? new WebGLRenderer() : await createCanvasRenderer();
  await renderer?.init({ ...options, skipExtensionImports: true });
  return renderer;
}

async function createCanvasRenderer(): Promise<Renderer | null> {
  if (!document.createElement('canvas').getContext('2d')) return null;
  const { CanvasRenderer } = await import('engine/canvasRenderer');
  return new CanvasRenderer();
}
