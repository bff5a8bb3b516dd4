import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';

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

    const outline = { stroke: Game.DEFAULT_FONT_STROKE, strokeThickness: Game.FONT_STROKE_LARGE };
    this.headerText = this.addLine(0.075, { fontSize: Game.FONT_SIZE_SMALL, fill: '#335f90' });
    this.headerText.anchor.set(0.5);
    this.fit(this.headerText, phrases.text('scores.high_score'), Game.FONT_SIZE_SMALL);
    this.highscoreText = this.addLine(0.375, { ...outline, fontSize: Game.FONT_SIZE_LARGE, fill: Game.FONT_COLOUR_BLUE });
    this.highscoreText.anchor.set(0.5);
    this.descriptionText = this.addLine(0, { ...outline, fontSize: Game.FONT_SIZE_SMALL, fill: Game.FONT_COLOUR_PURPLE });
    this.fit(this.descriptionText, phrases.text('scores.beat_prompt'), Game.FONT_SIZE_SMALL);
  }

  populatePanelWithHighscore(): void {
    const { activeGameState, state } = GameController.Instance;
    this.showScore(this.highscoreText, 'scores.best', state.getMinigameScore(activeGameState).highScore);
    this.descriptionText.top = this.highscoreText.bottom;
  }

  /** As a number or a time, whichever the minigame counts. */
  protected showScore(line: Text, phrase: string, score: number): void {
    const isTime = GameController.Instance.isTimeBasedGame(GameController.Instance.activeGameState);
    const rounded = Math.round(score);
    const text = LocalizationManager.Instance.textWithReplacements(`${phrase}_${isTime ? 'time' : 'score'}`, {
      score_number: isTime ? TextUtil.formattedTime(rounded) : rounded,
    });
    this.fit(line, text, Game.FONT_SIZE_LARGE);
  }

  /** The height is a share of the panel's. */
  protected addLine(height: number, style: TextStyle): Text {
    const line = this.add(new Text(this.game, 0, this.bgPanel.height * height, '', { fontFamily: Game.DEFAULT_FONT, align: 'center', ...style }));
    line.anchor.set(0.5, 0);
    return line;
  }

  private fit(line: Text, text: string, fontSize: number): void {
    line.text = text;
    line.fontSize = fontSize;
    TextUtil.scaleDownSingleLineTextToWidth(line, this.bgPanel.width * 0.9);
  }
}
