import type { LocationRecord } from 'corvail-common/orbly/OrblyAPI';
import { raiseHostEvent } from 'corvail-common/orbly/raiseHostEvent';

/** Plays the host's part on a desktop page: raises its events, and takes in silence what the page tells the native app. */
export class OrblyController {
  constructor() {
    const messageHandlers = { NativeInterop: { postMessage: (): void => {} } };
    Object.defineProperty(window, 'webkit', { value: { messageHandlers }, configurable: true, writable: true });
  }

  start(): void {
    console.log('[OrblyController] start()');
    raiseHostEvent(OrblyAPI.gameEvents.GAME_INIT_EVENT);
  }

  /** The party has reached the end of the queue. */
  eject(): void {
    console.log('[OrblyController] eject()');
    raiseHostEvent(OrblyAPI.gameEvents.GAME_EJECT);
  }

  movePlayer(location: LocationRecord): void {
    console.log(`[OrblyController] movePlayer(${location})`);
    raiseHostEvent(OrblyAPI.gameEvents.DEVICE_ON_LOCATION_CHANGED, location);
  }
}
