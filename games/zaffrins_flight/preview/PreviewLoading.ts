import { Park } from 'corvail-common/enum/Park';
import { augmentedRealityEvents, beaconEvents, CameraAccessStatus, CameraType, gameEvents, GameStatus } from 'host/bridge/names';
import { LoadingState } from 'games/zaffrins_flight/state/LoadingState';

/** Loads the book as ever, but at the resort that the address names, and with the desktop's stand-in for the host. */
export class PreviewLoading extends LoadingState {
  override async create(): Promise<void> {
    const OrblyAPI = { gameEvents, KBeacon: { events: beaconEvents }, AugmentedReality: { events: augmentedRealityEvents }, LocalStorage: {} };
    Object.assign(globalThis, { OrblyAPI, GameStatus, CameraAccessStatus, CameraType });
    const isSecond = new URLSearchParams(location.search).get('park') === 'tvq';
    this.cache.setJson('config', { useOrblyAPI: false, park: isSecond ? Park.TVQ : Park.EMX });
    await super.create();
  }
}
