import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';

/** A repair of the relay: find the tool in the toolbox. */
export class WrenchGameState extends RelayGameState {}
