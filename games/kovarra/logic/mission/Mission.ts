import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { GameController } from 'games/kovarra/logic/GameController';

/** What earns progress. */
export class MissionType {
  static readonly PARTS_GATHERED = 'PARTS_GATHERED';
  static readonly RACE_WIN = 'RACE_WIN';
  static readonly RACE_PARTICIPATION = 'RACE_PARTICIPATION';
  static readonly GAME_PLAYED = 'GAME_PLAYED';
}

/** What completion pays. */
export class MissionRewardType {
  static readonly RACE = 'RACE';
  static readonly PARTS = 'PARTS';
}

/** An entry of `assets/json/mission-config.json`. */
export interface MissionDefinition {
  id: number;
  /** The missions that must be completed before this one is offered. */
  prerequisites: number[];
  type: string;
  target: number;
  rewardType: string;
  /** Rocket parts, for a reward in parts. */
  rewardValue: number;
}

/** A goal beyond the next minigame. How far the party has come with it stands in the party's record. */
export class Mission implements MissionDefinition {
  readonly id: number;
  readonly prerequisites: number[];
  readonly type: string;
  readonly target: number;
  readonly rewardType: string;
  readonly rewardValue: number;

  constructor(definition: MissionDefinition, private readonly controller: GameController) {
    this.id = definition.id;
    this.prerequisites = definition.prerequisites;
    this.type = definition.type;
    this.target = definition.target;
    this.rewardType = definition.rewardType;
    this.rewardValue = definition.rewardValue;
  }

  get isActive(): boolean {
    return this.controller.state.getIsMissionActive(this.id);
  }
  /** Parts that were gathered before the mission is offered count for it. */
  set isActive(value: boolean) {
    this.controller.state.setIsMissionActive(this.id, value);
    if (value && this.type === MissionType.PARTS_GATHERED) this.progress = this.controller.getTotalShipParts();
  }

  get progress(): number {
    return this.controller.state.getProgressForMission(this.id);
  }
  set progress(value: number) {
    this.controller.state.setProgressForMission(this.id, value);
  }

  /** Earned, and not shown to the party yet. */
  get pendingProgress(): number {
    return this.controller.state.getPendingProgressForMission(this.id);
  }
  set pendingProgress(value: number) {
    this.controller.state.setPendingProgressForMission(this.id, value);
  }

  get hasBeenCompleted(): boolean {
    return this.controller.state.getHasBeenCompletedForMission(this.id);
  }
  set hasBeenCompleted(value: boolean) {
    this.controller.state.setHasBeenCompletedForMission(this.id, value);
  }

  get progressProportion(): number {
    return this.progress / this.target;
  }

  get pendingProgressProportion(): number {
    return this.pendingProgress / this.target;
  }

  get title(): string {
    return LocalizationManager.Instance.text(`mission.name_${this.id}`);
  }

  get description(): string {
    const phrases = LocalizationManager.Instance;
    switch (this.type) {
      case MissionType.PARTS_GATHERED: return phrases.textWithCount('mission.description_parts', this.target);
      case MissionType.RACE_WIN: return phrases.text('mission.description_race_win');
      case MissionType.RACE_PARTICIPATION: return phrases.textWithCount('mission.description_race_participation', this.target);
      case MissionType.GAME_PLAYED: return phrases.textWithCount('mission.description_games', this.target);
      default: return '';
    }
  }

  get rewardDescription(): string {
    const phrases = LocalizationManager.Instance;
    switch (this.rewardType) {
      case MissionRewardType.PARTS: return phrases.textWithCount('mission.reward_parts', this.rewardValue);
      case MissionRewardType.RACE: return phrases.text('mission.reward_race');
      default: return '';
    }
  }

  /** Credits what is pending, and completes the mission when that is enough. */
  awardPendingProgress(): void {
    this.progress += this.pendingProgress;
    this.pendingProgress = 0;
    if (this.progress >= this.target) this.hasBeenCompleted = true;
  }
}
