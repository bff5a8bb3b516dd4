import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';

/** Tells how many parts a play has earned. Its place is the middle of its upper edge. */
export class RewardPanel extends Group {
  private readonly bgPanel: Sprite;
  private readonly rewardText: Text;
  private readonly rewardIcon: Sprite;

  constructor(game: EngineGame, upgrades: number) {
    super(game);
    const phrases = LocalizationManager.Instance;
    this.bgPanel = this.add(new Sprite(game, 0, 0, 'mission-reward-window'));
    this.bgPanel.anchor.set(0.5, 0);
    scaleToBounds(this.bgPanel, game.width * 0.8, game.height * 0.15);
    const { width, height } = this.bgPanel;

    const header = this.add(new Text(game, 0, height * 0.075, phrases.text('mission.reward'), {
      fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_SMALL, fill: '#1992C9',
    }));
    header.anchor.set(0.5);
    TextUtil.scaleDownSingleLineTextToWidth(header, width * 0.9);

    this.rewardText = this.add(new Text(game, -width * 0.2, height * 0.475, `${upgrades}${phrases.text('race.ship_upgrade')}`, {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM, wrapWidth: width * 0.45, align: 'center', lineSpacing: -game.height * 0.02,
    }));
    this.rewardText.anchor.set(0.5);
    TextUtil.scaleDownTextToHeight(this.rewardText, height * 0.8);

    this.rewardIcon = this.add(new Sprite(game, width * 0.25, height * 0.525, 'ship-part-icon'));
    this.rewardIcon.anchor.set(0.5);
    scaleToBounds(this.rewardIcon, width * 0.5, height * 0.7);
  }
}
