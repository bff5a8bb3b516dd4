import {
  CanvasTextPipe, CanvasTextSystem, type Container, extensions, GraphicsContextSystem, GraphicsPipe, Ticker, TilingSpritePipe,
  WebGLRenderer, type Renderer, type RendererOptions,
} from 'pixi.js';

extensions.add(GraphicsContextSystem, GraphicsPipe, TilingSpritePipe, CanvasTextSystem, CanvasTextPipe);

const PICTURES_BETWEEN_CLEANUPS = 60;
let drawn = 0;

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

/** What a game can switch on its picture. */
export interface Stage {
  /** Without a colour the page shows through. */
  backgroundColor: number | null;
  /** What is drawn from then on begins on whole pixels. */
  roundPixels: boolean;
}

export function draw(renderer: Renderer, view: Container, { backgroundColor, roundPixels }: Stage): void {
  renderer._roundPixels = roundPixels ? 1 : 0;
  renderer.render({ container: view, clearColor: backgroundColor ?? [0, 0, 0, 0] });
  // This frees the video memory of pictures that are no longer shown, and needn't look for them each time.
  if (++drawn % PICTURES_BETWEEN_CLEANUPS === 0) Ticker.system.update();
}
