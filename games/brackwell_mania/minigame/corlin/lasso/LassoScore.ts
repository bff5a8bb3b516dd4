/*
 * Shows a player's catch and remaining throws. The constructor lays out one lasso per throw and
 * the counter beside its icon; afterwards the owner reports changes through the two methods, which
 * keep no count themselves.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

const LEFT = 0xffffff;
const USED = 0x333333;

/** Along the lower edge: what was caught on the left, the throws that are left on the right. */
export class LassoScore extends Group {
  private readonly lassos: readonly Sprite[];
  private readonly icon: Sprite;
  private readonly iconScale: number;
  private readonly counter: Text;

  constructor(game: EngineGame, throwsPerPlayer: number) {
    super(game);
    const { width, height } = game;
    this.lassos = Array.from({ length: throwsPerPlayer }, (_, place) => {
      const lasso = this.add(new Sprite(game, 0, height, 'lasso-icon'));
      lasso.anchor.set(1);
      scaleToBounds(lasso, width * 0.175, height * 0.1);
      // From the right edge leftwards, each overlapping its neighbour by a fifth: at a width of
      // 1080 and lassos of 150 they end at 1080, 960 and 840.
      lasso.x = width - place * lasso.width * 0.8;
      return lasso;
    });
    this.icon = this.add(new Sprite(game, 0, 0, 'target-whole-icon'));
    this.icon.anchor.set(0.5);
    scaleToBounds(this.icon, width * 0.2, height * 0.2);
    this.icon.left = 0;
    this.icon.bottom = height;
    // The size after fitting, to which each pulse returns.
    this.iconScale = this.icon.scale.x;
    this.counter = this.add(new Text(game, this.icon.width * 0.7, this.icon.top + this.icon.height * 0.6, 'x0', {
      fontFamily: Game.DEFAULT_FONT, fontSize: TextUtil.getFontSize(width, 30), fill: '#F8F1D5', stroke: '#194DA1', strokeThickness: 4,
    }));
    this.counter.anchor.set(0, 0.5);
  }

  showThrowsLeft(count: number): void {
    // Throws are used up from the left: with 3 of 4 left, place 3, the leftmost, goes dark.
    this.lassos.forEach((lasso, place) => (lasso.tint = place < count ? LEFT : USED));
  }

  showScore(score: number): void {
    const { icon, iconScale, game: { tweens } } = this;
    this.counter.text = `x${score}`;
    // A catch may come during the last pulse. Without the stop and the reset, the new one would
    // start from an enlarged icon.
    tweens.stopAllOf(icon);
    icon.scale.set(iconScale);
    tweens.to(icon, { scale: iconScale * 1.2 }, { duration: 75, easing: Easing.Sine.InOut, yoyo: true });
  }
}
