import { Park } from 'corvail-common/enum/Park';
import type { Loader } from 'engine/Loader';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';

/** They have one look for each resort: at the second one, the villain sits behind bars. */
const VILLAIN: readonly string[] = ['grubbet', 'grubbet-found'];

/** Queues the picture that fills half a screen; `CharacterInfo` has its key. */
export function loadPortrait(load: Loader, character: string): void {
  const id = character.toLowerCase();
  const resort = BrackwellConfig.Instance.park === Park.TVQ ? '-tvq' : '-emx';
  load.image(`portrait-${id}-idle`, `assets/character-portraits/${id}/idle${VILLAIN.includes(id) ? resort : ''}.png`);
}
