import { Park } from 'corvail-common/enum/Park';

/**
 * Lets the config name the resort where the party is: the host's word counts, if it is one of the two, then the config's
 * own, and else the first resort. Gives the prefix by which the resort's files and keys begin.
 */
export function settleResort(config: { park: string }, playerLocation?: string): 'emx' | 'tvq' {
  const resorts: readonly string[] = [Park.EMX, Park.TVQ];
  config.park = [playerLocation, config.park].find((park) => park !== undefined && resorts.includes(park)) ?? Park.EMX;
  return config.park === Park.TVQ ? 'tvq' : 'emx';
}
