/*
 * Shows two lines of text, the second hung below the first, and a NEXT button. When shown, the
 * page first reports itself to the analytics and then leaves the rest to the base class. The
 * report is made again if the page is shown again.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Game as EngineGame } from 'engine/Game';
import { OutroPage } from 'games/kovarra/component/outro/OutroPage';
import { Game } from 'games/kovarra/Game';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';

/** Well done; the roles come next. */
export class Outro4 extends OutroPage {
  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    const upper = this.addLine(LocalizationManager.Instance.text('outro.well_done_team'), 0.3, { fill: Game.FONT_COLOUR_BLUE, fontSize: 100 });
    upper.top = height * 0.2;
    // Uses the first line's lower edge after scaling, so a long translation can't make the two
    // overlap.
    this.addLine(LocalizationManager.Instance.text('outro.you_will_be_assigned'), 0.3).top = upper.bottom + height * 0.01;
    this.addNext();
    this.left = width;
  }

  override async show(): Promise<void> {
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/minigame/instructions', 'RoleAssignmentInstructions', {
      [KVAnalyticsManager.GAME_NAME_MINI]: 'RoleAssignment',
    });
    await super.show();
  }
}
