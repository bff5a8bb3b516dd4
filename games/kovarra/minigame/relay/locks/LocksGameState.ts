import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';

/** A repair of the relay: stop the bars at the right moment. */
export class LocksGameState extends RelayGameState {}
