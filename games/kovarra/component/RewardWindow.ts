import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';

/** Shares of the window's height, and degrees. */
const STAMP = { rise: 0.09, lean: -13, restMs: 1600 };

/** A reward in words and as a picture. Its place is the middle of its upper edge. */
export class RewardWindow extends Group {
  constructor(game: EngineGame, reward: string, icon: string, maxHeight = Infinity) {
    super(game);
    const background = this.add(new Sprite(game, 0, 0, 'mission-reward-window'));
    background.anchor.set(0.5, 0);
    scaleToBounds(background, game.width * 0.8, maxHeight);
    const { width, height } = background;

    // At least below the rim.
    const header = this.add(new Text(game, 0, Math.max(height * 0.075, Game.FONT_SIZE_SMALL * 0.75), LocalizationManager.Instance.text('mission.reward'), {
      fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_SMALL, fill: '#1992C9',
    }));
    header.anchor.set(0.5);
    TextUtil.scaleDownSingleLineTextToWidth(header, width * 0.9);

    // Closer, the outline of the second line would cut off the first one's descenders.
    const lineSpacing = -Math.min(game.height * 0.02, Game.FONT_SIZE_MEDIUM * 0.1);
    const text = this.add(new Text(game, -width * 0.2, height * 0.475, reward, {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM, wrapWidth: width * 0.45, align: 'center', lineSpacing,
    }));
    text.anchor.set(0.5);
    TextUtil.scaleDownTextToHeight(text, height * 0.8);

    const picture = this.add(new Sprite(game, width * 0.25, height * 0.525, icon));
    picture.anchor.set(0.5);
    scaleToBounds(picture, width * 0.5, height * 0.7);
    this.stamp(picture, height * STAMP.rise);
  }

  /** A boot stamps, a flag waves: twice, time and again. */
  private stamp(picture: Sprite, rise: number): void {
    const { y } = picture;
    const up = { values: { y: y - rise, angle: STAMP.lean }, duration: 190, easing: Easing.Quad.Out };
    const down = { values: { y, angle: 0 }, duration: 110, easing: Easing.Quad.In };
    this.game.tweens.sequence(picture, [{ ...up, delay: STAMP.restMs }, down, up, down], { repeat: Infinity });
  }
}
