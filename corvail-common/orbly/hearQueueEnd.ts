import { tellHost } from 'corvail-common/orbly/callHost';

/** Hears the host say that the party reached the end of the queue, until the function that this gives is called. */
export function hearQueueEnd(onEnd: () => void): () => void {
  tellHost(() => OrblyAPI.subscribeToEvent(OrblyAPI.gameEvents.GAME_EJECT, onEnd));
  return () => tellHost(() => OrblyAPI.unsubscribeToEvent(OrblyAPI.gameEvents.GAME_EJECT, onEnd));
}
