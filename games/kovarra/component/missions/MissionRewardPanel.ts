import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';
import { MissionRewardType, type Mission } from 'games/kovarra/logic/mission/Mission';

/** What a mission pays. Its place is the middle of its upper edge. */
export class MissionRewardPanel extends Group {
  constructor(game: EngineGame, mission: Mission) {
    super(game);
    const background = this.add(new Sprite(game, 0, 0, 'mission-reward-window'));
    background.anchor.set(0.5, 0);
    scaleToSingleBound(background, game.width * 0.8);
    const { width, height } = background;

    const header = this.add(new Text(game, 0, height * 0.075, LocalizationManager.Instance.text('mission.reward'), {
      fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_SMALL, fill: '#1992C9',
    }));
    header.anchor.set(0.5);
    TextUtil.scaleDownSingleLineTextToWidth(header, width * 0.9);

    const rewardText = this.add(new Text(game, -width * 0.2, height * 0.475, mission.rewardDescription, {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM, wrapWidth: width * 0.45, align: 'center', lineSpacing: -game.height * 0.02,
    }));
    rewardText.anchor.set(0.5);
    TextUtil.scaleDownTextToHeight(rewardText, height * 0.8);

    const icon = mission.rewardType === MissionRewardType.PARTS ? 'ship-part-icon' : 'race-icon';
    const rewardIcon = this.add(new Sprite(game, width * 0.25, height * 0.525, icon));
    rewardIcon.anchor.set(0.5);
    scaleToBounds(rewardIcon, width * 0.5, height * 0.7);
  }
}
