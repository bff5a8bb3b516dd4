/*
 * Fills a reward window with the mission's description of its reward and an icon: the ship part
 * for PARTS, the race for any other type.
 */
import type { Game as EngineGame } from 'engine/Game';
import { RewardWindow } from 'games/kovarra/component/RewardWindow';
import { MissionRewardType, type Mission } from 'games/kovarra/logic/mission/Mission';

/** What a mission pays. */
export class MissionRewardPanel extends RewardWindow {
  constructor(game: EngineGame, mission: Mission) {
    super(game, mission.rewardDescription, mission.rewardType === MissionRewardType.PARTS ? 'ship-part-icon' : 'race-icon');
  }
}
