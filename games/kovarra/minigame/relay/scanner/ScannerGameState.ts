import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';

/** A repair of the relay: find the planets with the scanner. */
export class ScannerGameState extends RelayGameState {}
