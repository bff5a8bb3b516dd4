import type { EventName } from 'corvail-common/orbly/OrblyAPI';

/** Raises an event as the host does. The bridge passes it on to whoever subscribed to it. */
export function raiseHostEvent<Payload>(event: EventName<Payload>, detail?: Payload): void {
  window.dispatchEvent(new CustomEvent(event, { detail }));
}
