/*
 * Lays out a score plate from the inside out. The score becomes a string, each character gets a
 * card, and the plate is then stretched around the cards and the icon. Only after that are the
 * label, the icon and the cards placed, because their positions depend on the plate's final size.
 */
import { JoinMethod, ThreePieceImage } from 'corvail-common/component/ThreePieceImage';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

export enum ScoreFormat {
  NUMBER,
  /** Of seconds. */
  TIME,
}

/**
 * The caps keep the row of cards short: five digits for a number, and 3599 seconds, one below a
 * full hour, for a time.
 */
const HIGHEST_SCORE = 99_999;
const LONGEST_TIME_S = 59 * 60 + 59;

/** A plate with a score on cards, beside its icon and under its label. */
export class ScorePanel extends Group {
  readonly scoreBackplate: ThreePieceImage;
  readonly scoreboardLabel: Text;
  readonly scoreIcon: Sprite;
  readonly topScore: Group;

  constructor(game: EngineGame, score: number, icon: string, labelString: string, format: ScoreFormat) {
    super(game, null);
    const { width, height } = game;
    const plate = (this.scoreBackplate = this.add(new ThreePieceImage(
      game, ['topscore-leftplate', 'topscore-midplate', 'topscore-rightplate'], JoinMethod.TILED_HORIZONTALLY,
    )));
    // Only the height limits the plate here; its width follows from the content below.
    scaleToBounds(plate, Infinity, height * 0.2);
    this.scoreboardLabel = this.add(new Text(game, 0, 0, labelString, {
      fontFamily: Game.CARNIVAL_FONT,
      fontSize: Game.FONT_SIZE_LARGE,
      fill: Game.TEXT_COLOR_WHITE,
      stroke: 'black',
      strokeThickness: Game.TEXT_STROKE_THICKNESS_HUMONGOUS,
    }));
    this.scoreIcon = this.add(new Sprite(game, 0, 0, icon));
    scaleToBounds(this.scoreIcon, Infinity, height * 0.08);
    this.topScore = this.add(new Group(game, null));
    [...digitsOf(score, format)].forEach((character, place) => this.addCard(character, place));

    const { scoreIcon, scoreboardLabel, topScore } = this;
    const content = topScore.width + width * 0.01 + scoreIcon.width;
    plate.resize(content, width * 0.015);
    scoreboardLabel.centerX = plate.centerX;
    scoreboardLabel.top = plate.height * 0.008;
    // Half of what the content leaves free: a plate of 300 around a content of 240 has 30 on
    // either side. With the icon at the left and the cards at the right, the 1% gap remains
    // between them.
    const padding = (plate.width - content) / 2;
    scoreIcon.left = padding;
    topScore.right = plate.width - padding;
    topScore.top = plate.height * 0.4;
    scoreIcon.centerY = topScore.centerY;
  }

  private addCard(character: string, place: number): void {
    const height = this.game.height * 0.1;
    const card = this.topScore.add(new Sprite(this.game, 0, 0, 'score-card-white'));
    // The digit itself is the frame's number in the sheet. A colon has no number and comes from a
    // picture of its own.
    const digit = this.topScore.add(character === ':'
      ? new Sprite(this.game, 0, 0, 'sancreek-colon')
      : new Sprite(this.game, 0, 0, 'sancreek-digits', Number(character)));
    for (const part of [card, digit]) scaleToBounds(part, Infinity, height);
    // Needs the scaled width, so it follows the scaling. The first card's middle is at half a
    // card, the fourth's at 3.5 cards.
    card.centerX = digit.centerX = (place + 0.5) * card.width;
    card.y = digit.height * 0.05;
  }
}

/**
 * Cuts off fractions and keeps the score in range: 12.9 gives 12, -3 gives 0, 120,000 gives
 * 99,999, and a time of 4000 seconds is shown as 3599.
 */
function digitsOf(score: number, format: ScoreFormat): string {
  const whole = Math.max(0, Math.floor(score));
  return format === ScoreFormat.TIME ? TextUtil.formattedTime(Math.min(LONGEST_TIME_S, whole)) : String(Math.min(HIGHEST_SCORE, whole));
}
