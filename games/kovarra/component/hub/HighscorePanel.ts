import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';

const DARK_BLUE = '#335f90';

/** The party's best result in the minigame that it has chosen. Its place is the middle of its upper edge. */
export class HighscorePanel extends Group {
  // Filled while the class below is still being built, which must not empty them again.
  declare bgPanel: Sprite;
  declare headerText: Text;
  declare highscoreText: Text;
  declare descriptionText: Text;

  constructor(game: EngineGame) {
    super(game);
    this.createContent();
    this.populatePanelWithHighscore();
  }

  createContent(): void {
    const { game } = this;
    const phrases = LocalizationManager.Instance;
    this.bgPanel = this.add(new Sprite(game, 0, 0, 'mission-window-tall'));
    this.bgPanel.anchor.set(0.5, 0);
    scaleToBounds(this.bgPanel, game.width * 0.8, game.height * 0.15);

    this.headerText = this.addLine({ fill: DARK_BLUE });
    this.write(this.headerText, phrases.text('scores.high_score'), 0.07, 0.11);
    this.highscoreText = this.addLine({ ...this.outline, fill: Game.FONT_COLOUR_BLUE });
    this.descriptionText = this.addLine({ fill: DARK_BLUE });
  }

  populatePanelWithHighscore(): void {
    this.write(this.highscoreText, this.bestResult, 0.42, 0.22);
    this.write(this.descriptionText, LocalizationManager.Instance.text('scores.beat_prompt'), 0.73, 0.16);
  }

  protected get outline(): TextStyle {
    return { stroke: Game.DEFAULT_FONT_STROKE, strokeThickness: this.game.width * 0.01 };
  }

  protected get bestResult(): string {
    const { activeGameState, state } = GameController.Instance;
    return this.describe('scores.best', state.getMinigameScore(activeGameState).highScore);
  }

  /** As a number or a time, whichever the minigame counts. */
  protected describe(phrase: string, score: number): string {
    const isTime = GameController.Instance.isTimeBasedGame(GameController.Instance.activeGameState);
    const rounded = Math.round(score);
    return LocalizationManager.Instance.textWithReplacements(`${phrase}_${isTime ? 'time' : 'score'}`, {
      score_number: isTime ? TextUtil.formattedTime(rounded) : rounded,
    });
  }

  protected addLine(style: TextStyle): Text {
    const line = this.add(new Text(this.game, 0, 0, '', { fontFamily: Game.DEFAULT_FONT, align: 'center', ...style }));
    line.anchor.set(0.5);
    return line;
  }

  /** The place of its middle and the size of its letters are shares of the panel's height. */
  protected write(line: Text, text: string, y: number, fontSize: number): void {
    const { width, height } = this.bgPanel;
    line.text = text;
    line.y = height * y;
    line.fontSize = height * fontSize;
    TextUtil.scaleDownSingleLineTextToWidth(line, width * 0.9);
  }
}
