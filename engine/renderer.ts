import 'pixi.js/graphics';
import 'pixi.js/sprite-tiling';
import 'pixi.js/text';
import { Ticker, WebGLRenderer, type Renderer, type RendererOptions } from 'pixi.js';

/** Draws by WebGL, and where there is none on the plain canvas, whose code is only loaded then. Null where nothing can be drawn. */
export async function createRenderer(given: Partial<RendererOptions>): Promise<Renderer | null> {
  const options = { ...given, skipExtensionImports: true };
  // The game's own loop draws; PixiJS would ask for frames of its own.
  Ticker.system.autoStart = false;
  Ticker.system.stop();
  try {
    const renderer = new WebGLRenderer();
    await renderer.init(options);
    return renderer;
  } catch {
    if (!document.createElement('canvas').getContext('2d')) return null;
    const { CanvasRenderer } = await import('engine/canvasRenderer');
    const renderer = new CanvasRenderer();
    await renderer.init(options);
    return renderer;
  }
}
