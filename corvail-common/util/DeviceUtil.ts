import type { Game } from 'engine/Game';

const TEST_CANVAS_ID = 'MaliTestCanvas';

export class DeviceUtil {
  /** The canvas flickers on these graphics processors unless its picture is kept. */
  static applyMaliGPUFix(game: Game): void {
    if (DeviceUtil.isMaliGPU()) game.preserveDrawingBuffer = true;
  }

  /** Asks a canvas of its own, which leaves the page again. */
  static isMaliGPU(): boolean {
    const canvas = document.createElement('canvas');
    canvas.id = TEST_CANVAS_ID;
    canvas.width = 1;
    canvas.height = 1;
    document.body.appendChild(canvas);
    try {
      const context = canvas.getContext('webgl', { stencil: true });
      const info = context?.getExtension('WEBGL_debug_renderer_info');
      if (!context || !info) return false;
      return String(context.getParameter(info.UNMASKED_RENDERER_WEBGL)).includes('Mali-400');
    } finally {
      canvas.remove();
    }
  }

  static isIos(): boolean {
    return /iPad|iPhone|iPod/.test(navigator.userAgent);
  }
}
