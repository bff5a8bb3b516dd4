import { Park } from 'corvail-common/enum/Park';
import { LoadingState } from 'games/zaffrins_flight/state/LoadingState';

/** Loads the book as ever, but at the resort that the address names and without a host. */
export class PreviewLoading extends LoadingState {
  override async create(): Promise<void> {
    const isSecond = new URLSearchParams(location.search).get('park') === 'tvq';
    this.cache.setJson('config', { useOrblyAPI: false, park: isSecond ? Park.TVQ : Park.EMX });
    await super.create();
  }
}
