import { Character } from 'games/brackwell_mania/Character';
import { CharacterDialog } from 'games/brackwell_mania/component/CharacterDialog';
import type { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';

/** In which Corlin tells how the part went: at the top, but not so high on low screens that his hat is cut off. */
export function addResultsDialog({ game, add }: BrackwellBaseState): CharacterDialog {
  const dialog = add.existing(new CharacterDialog(game, Character.CORLIN));
  dialog.centerY = Math.max(game.height * 0.15, dialog.height * 0.41);
  return dialog;
}
