/*
 * Adds a line for the latest result to the panel that it extends and moves the others to make room
 * for it. The base constructor calls both overridden methods, first the one that creates the lines
 * and then the one that fills them, so neither may rely on anything set up later in this class.
 */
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
    // Created empty, and it stays so when the panel falls back to the layout of its base class.
    this.currentScoreText = this.addLine({ ...this.outline, fill: Game.FONT_COLOUR_YELLOW });
  }

  override populatePanelWithHighscore(): void {
    const controller = GameController.Instance;
    const { activeGameState, state } = controller;
    // In a game counted in time, 30 seconds against a best of 50 give the plain panel; 50 against
    // 50 is a finished play and is shown.
    const { currentScore, highScore, wasHighScoreInLastPlay } = state.getMinigameScore(activeGameState);
    // Only a play that wasn't finished is quicker than the best one: its time would look like a record.
    if (controller.isTimeBasedGame(activeGameState) && currentScore < highScore) {
      super.populatePanelWithHighscore();
      return;
    }
    this.write(this.currentScoreText, this.describe('scores.current', currentScore), 0.31, 0.22);
    this.write(this.highscoreText, this.bestResult, 0.58, 0.17);
    const verdict = wasHighScoreInLastPlay ? 'scores.new_highscore' : 'scores.beat_prompt';
    this.write(this.descriptionText, LocalizationManager.Instance.text(verdict), 0.82, 0.15);
  }
}
