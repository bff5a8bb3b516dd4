import { CanvasGraphicsContextSystem, CanvasGraphicsPipe, CanvasRendererTextSystem, CanvasTilingSpritePipe, extensions } from 'pixi.js';

extensions.add(CanvasGraphicsContextSystem, CanvasGraphicsPipe, CanvasRendererTextSystem, CanvasTilingSpritePipe);

// In a module of its own, so that only those load it who have no WebGL.
export { CanvasRenderer } from 'pixi.js';
