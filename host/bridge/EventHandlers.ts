type Handler = (payload: never) => void;

/** The handlers that a game has registered. They hear every event of that name raised on the page, by the host or by anyone. */
export class EventHandlers {
  private readonly listeners = new Map<string, Map<Handler, (event: Event) => void>>();

  constructor(private readonly page: EventTarget) {}

  add<Payload>(event: string, handler: (payload: Payload) => void): void {
    const listeners = this.listeners.get(event) ?? new Map<Handler, (event: Event) => void>();
    if (listeners.has(handler)) return;
    const listener = (raised: Event) => handler((raised as CustomEvent<Payload>).detail);
    listeners.set(handler, listener);
    this.listeners.set(event, listeners);
    // While capturing, the page hears events raised on its document too.
    this.page.addEventListener(event, listener, true);
  }

  remove(event: string, handler: Handler | undefined): void {
    const listener = handler && this.listeners.get(event)?.get(handler);
    if (!listener) return;
    this.listeners.get(event)?.delete(handler);
    this.page.removeEventListener(event, listener, true);
  }

  count(event: string): number {
    return this.listeners.get(event)?.size ?? 0;
  }
}
