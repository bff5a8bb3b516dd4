/*
 * Joins the count directly to a localized phrase, so a space between them has to come with the
 * phrase, and limits the window to 15% of the game's height.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Game as EngineGame } from 'engine/Game';
import { RewardWindow } from 'games/kovarra/component/RewardWindow';

/** Tells how many parts a play has earned. */
export class RewardPanel extends RewardWindow {
  constructor(game: EngineGame, upgrades: number) {
    super(game, `${upgrades}${LocalizationManager.Instance.text('race.ship_upgrade')}`, 'ship-part-icon', game.height * 0.15);
  }
}
