/** Tells when the page is left and when someone is back at it: by its focus, by showing it, or by a press on it. */
export class PageWatch {
  private readonly stop = new AbortController();

  constructor(onLeave: () => void, onReturn: () => void) {
    const { signal } = this.stop;
    addEventListener('blur', onLeave, { signal });
    addEventListener('focus', onReturn, { signal });
    // First of all listeners, so that the press finds a running game.
    addEventListener('pointerdown', onReturn, { signal, capture: true });
    document.addEventListener('visibilitychange', () => (document.hidden ? onLeave() : onReturn()), { signal });
  }

  destroy(): void {
    this.stop.abort();
  }
}
