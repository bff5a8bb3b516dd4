import type { Input } from 'engine/Input';

/** Passes on what fingers and the mouse do on the canvas, in the game's units, and keeps the browser's own gestures off it. */
export class PageFingers {
  private readonly stop = new AbortController();

  constructor(private readonly canvas: HTMLCanvasElement, private readonly width: number, private readonly input: Input) {
    const { signal } = this.stop;
    canvas.style.touchAction = 'none';
    canvas.style.userSelect = 'none';
    canvas.style.setProperty('-webkit-user-select', 'none');
    canvas.style.setProperty('-webkit-touch-callout', 'none');
    canvas.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
    // Two quick touches would otherwise open the magnifier on some phones, whatever the styles say.
    canvas.addEventListener('touchstart', (event) => event.preventDefault(), { signal, passive: false });
    canvas.addEventListener('pointerdown', (event) => this.press(event), { signal });
    // On the window, because a finger may leave the canvas and lift anywhere.
    addEventListener('pointermove', (event) => this.move(event), { signal });
    addEventListener('pointerup', (event) => input.release(event.pointerId, ...this.place(event)), { signal });
    addEventListener('pointercancel', (event) => input.cancel(event.pointerId), { signal });
    // The page hears nothing of fingers that lift while it is away.
    addEventListener('blur', () => input.cancelAll(), { signal });
    document.addEventListener('visibilitychange', () => document.hidden && input.cancelAll(), { signal });
  }

  destroy(): void {
    this.stop.abort();
  }

  private press(event: PointerEvent): void {
    if (event.pointerType === 'mouse' && event.button !== 0) return;
    // The first finger on the screen: any other that seems to be there has lifted unheard.
    if (event.isPrimary) this.input.cancelAll();
    this.input.press(event.pointerId, ...this.place(event));
  }

  private move(event: PointerEvent): void {
    if (event.pointerType === 'mouse' && event.buttons === 0) {
      this.input.cancel(event.pointerId);
      this.input.hover(...this.place(event));
    } else this.input.move(event.pointerId, ...this.place(event));
  }

  private place(event: PointerEvent): [x: number, y: number] {
    const { left, top, width } = this.canvas.getBoundingClientRect();
    const unit = this.width / width;
    return [(event.clientX - left) * unit, (event.clientY - top) * unit];
  }
}
