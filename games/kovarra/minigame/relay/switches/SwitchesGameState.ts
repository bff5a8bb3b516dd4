import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';

/** A repair of the relay: press the switches that light up. */
export class SwitchesGameState extends RelayGameState {}
