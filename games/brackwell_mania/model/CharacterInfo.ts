/*
 * Turns a character's id into the keys of its name, portrait and dialog picture, or into an empty
 * object when the id is unknown.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { Character } from 'games/brackwell_mania/Character';

/** How a character is called and shown. */
export interface CharacterDisplayInfo {
  characterName?: string;
  portraitKey?: string;
  dialogKey?: string;
}

export class CharacterInfo {
  static getInfo(character: string): CharacterDisplayInfo {
    if (!(Object.values(Character) as string[]).includes(character)) {
      console.log(`Character not found: ${character}`);
      return {};
    }
    const id = character.toLowerCase();
    // Only the phrase key swaps its first hyphen: 'grubbet-found' reads
    // `common.character_grubbet_found`, but its portrait is `portrait-grubbet-found-idle`.
    return {
      characterName: LocalizationManager.Instance.text(`common.character_${id.replace('-', '_')}`),
      portraitKey: `portrait-${id}-idle`,
      dialogKey: `character-dialog-${id}`,
    };
  }
}
