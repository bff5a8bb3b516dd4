/*
 * Lays out one row of scores: the icon at the right edge, the points to its left, and the name,
 * with a star for the best, in the space that remains. Each part is placed from the one before it,
 * icon, points, name, star, so the order of the steps matters.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';
import { Game } from 'games/brackwell_mania/Game';

const SCORE_SIZE = 90;

/** What one player has stuffed into the volcano. The best have a star. */
export class ScoreBar extends MessageBar {
  constructor(game: EngineGame, playerName: string, score: number, isBest: boolean, height = game.height * 0.1) {
    super(game, playerName);
    const { tilingBackground, instructionText: name } = this;
    tilingBackground.height = height;
    const scale = height / tilingBackground.tileHeight;
    tilingBackground.tileScale.set(scale, scale);
    name.y = height * 0.48;

    const icon = this.add(new Sprite(game, 0, 0, 'score-icon'));
    scaleToBounds(icon, height * 0.85, height * 0.85);
    icon.right = game.width;
    icon.centerY = name.y;

    const points = this.add(new Text(game, icon.left - game.width * 0.005, name.y, String(score), {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: SCORE_SIZE,
      fill: Game.TEXT_COLOR_WHITE,
      stroke: Game.TEXT_COLOR_BLUE,
      strokeThickness: Game.TEXT_STROKE_THICKNESS_HUMONGOUS,
    }));
    points.anchor.set(1, 0.5);
    TextUtil.scaleDownTextToHeight(points, height * 0.88);

    // Beside a name there is always room for the star, so that equal names look equal.
    const starSize = height * 0.4;
    name.wrapWidth = 0;
    name.x = points.left * 0.53;
    TextUtil.scaleDownTextToHeight(name, height * 0.88);
    // Twice the room on the tighter side of name.x. With points.left 1000 and height 200, name.x
    // is 530 and starSize 80, so the sides are 530 - 112 = 418 and 470, and the limit is 836. The
    // star and its gap take at most 1.3 of starSize, which the 1.4 covers.
    TextUtil.scaleDownSingleLineTextToWidth(name, 2 * Math.min(name.x - starSize * 1.4, points.left - name.x));
    if (!isBest) return;
    const star = this.add(new Sprite(game, 0, 0, 'rank-star'));
    scaleToBounds(star, starSize, starSize);
    star.right = name.left - star.width * 0.3;
    star.centerY = height / 2;
  }
}
