import {
  CanvasGraphicsContextSystem, CanvasGraphicsPipe, CanvasRenderer, CanvasRendererTextSystem, CanvasTextPipe, CanvasTextSystem,
  CanvasTilingSpritePipe, type Container, extensions, getMaxFragmentPrecision, GlLimitsSystem, GraphicsContextSystem, GraphicsPipe, Ticker,
  TilingSpritePipe, unsafeEvalSupported, WebGLRenderer, type Renderer, type RendererOptions,
} from 'pixi.js';
import { ParticlePipe } from 'engine/display/Particles';

extensions.add(
  GraphicsContextSystem, GraphicsPipe, TilingSpritePipe, CanvasTextSystem, CanvasTextPipe, ParticlePipe,
  CanvasGraphicsContextSystem, CanvasGraphicsPipe, CanvasTilingSpritePipe, CanvasRendererTextSystem,
);

// The plain canvas has no use for `eval`, but PixiJS asks whether it may.
CanvasRenderer.prototype._unsafeEvalCheck = () => {};

const PICTURES_BETWEEN_CLEANUPS = 60;
let drawn = 0;

/**
 * Pictures that are drawn in one go. The shader chooses among them for every single pixel, which takes long without a
 * graphics card, or with a weak one.
 */
const MOST_TEXTURES_AT_ONCE = 4;
// PixiJS writes what the device offers, at the start and again when a lost context is back.
Object.defineProperty(GlLimitsSystem.prototype, 'maxBatchableTextures', { configurable: true, get: () => MOST_TEXTURES_AT_ONCE, set: () => {} });

/** Draws by WebGL, and where there is none on the plain canvas. Null where nothing can be drawn. */
export async function createRenderer(given: Partial<RendererOptions>): Promise<Renderer | null> {
  // At two device pixels to a CSS pixel, steps on edges are too small to see.
  const options = { ...given, antialias: devicePixelRatio < 2, skipExtensionImports: true };
  // The game's own loop draws; PixiJS would ask for frames of its own.
  Ticker.system.autoStart = false;
  Ticker.system.stop();
  try {
    // Some phones give WebGL and take it back at once. This fails there, on a canvas of its own: where there was WebGL,
    // nothing else can draw.
    getMaxFragmentPrecision();
    // An app's security policy may forbid `eval`. This changes PixiJS as soon as it runs, so nobody else loads it.
    if (!unsafeEvalSupported()) await import('pixi.js/unsafe-eval');
    const renderer = new WebGLRenderer();
    await renderer.init(options);
    return renderer;
  } catch {
    if (!document.createElement('canvas').getContext('2d')) return null;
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
