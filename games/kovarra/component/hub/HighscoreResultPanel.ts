import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Text } from 'engine/display/Text';
import { HighscorePanel } from 'games/kovarra/component/hub/HighscorePanel';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';

/** The last result above the best one. */
export class HighscoreResultPanel extends HighscorePanel {
  declare currentScoreText: Text;

  override createContent(): void {
    super.createContent();
    this.currentScoreText = this.addLine(0.3, { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE, fill: Game.FONT_COLOUR_YELLOW });
    this.currentScoreText.anchor.set(0.5);
  }

  override populatePanelWithHighscore(): void {
    super.populatePanelWithHighscore();
    const { activeGameState, state } = GameController.Instance;
    const { currentScore, wasHighScoreInLastPlay } = state.getMinigameScore(activeGameState);
    this.showScore(this.currentScoreText, 'scores.current', currentScore);
    if (wasHighScoreInLastPlay) this.descriptionText.text = LocalizationManager.Instance.text('scores.new_highscore');
    const overlap = this.bgPanel.height * 0.065;
    this.highscoreText.top = this.currentScoreText.bottom - overlap;
    this.descriptionText.top = this.highscoreText.bottom - overlap;
  }
}
