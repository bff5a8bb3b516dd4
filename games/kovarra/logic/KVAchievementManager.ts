/*
 * Decides which achievements the party has earned and passes their ids to `grantAchievement` of
 * the base class. Callers report an event, mostly with a figure they have already worked out, and
 * the handler compares it with a target held in a field. Only the rule for redeemed codes looks
 * into the party's record. The handlers complete after the grant they wait for, and a grant that
 * fails fails the handler too.
 */
import { AchievementManager } from 'corvail-common/orbly/AchievementManager';
import type { GameController } from 'games/kovarra/logic/GameController';

export class KVAchievement {
  static readonly PLAY_ALL = 'kovarraAstronaut';
  static readonly LAUNCH_SHIP = 'kovarraMaidenVoyage';
  static readonly SHIP_PARTS_1 = 'kovarraInterstellar';
  static readonly SHIP_PARTS_2 = 'kovarraIntergalactic';
  static readonly REDEEM_CODES = 'kovarraSalvager';
  static readonly MEMORY = 'kovarraCommander';
  static readonly ENERGY_BALLS = 'kovarraEngineer';
  static readonly ASTEROIDS = 'kovarraPilot';
  static readonly RELAY = 'kovarraMaintenance';
  static readonly PIPES = 'kovarraNavigator';
  static readonly DOCKING = 'kovarraSpecialist';
  static readonly WIN_SPACE_RACE = 'kovarraLightspeed';
}

/**
 * Turns what the party does into achievements. Nothing remembers a grant: each event that meets its rule sends it again.
 * The averages are per round, for the relay per player; times are in seconds.
 */
export class KVAchievementManager extends AchievementManager {
  /**
   * Compared with fitted base and bonus parts together. The 49 base parts can reach 40 alone, but
   * 60 takes at least 11 bonus parts.
   */
  readonly shipPartTarget1 = 40;
  readonly shipPartTarget2 = 60;
  readonly queueCodeTarget = 10;
  readonly memoryRoundTarget = 4;
  readonly energyBallsTargetTimePerRound = 10;
  readonly asteroidsTargetScore = 20;
  readonly relayRepairTargetPerPerson = 3;
  readonly pipesTargetTimePerRound = 12;
  readonly dockingTargetTimePerRound = 10;

  /**
   * Runs while the controller is still being constructed, so it may only keep the reference. The
   * record is read when an event comes, since `init` of the controller replaces it.
   */
  constructor(private readonly controller: GameController) {
    super();
  }

  /**
   * One grant at most for each call: 40 to 59 parts send the first, 60 and more only the second.
   */
  async onShipPartAwarded(numParts: number): Promise<void> {
    if (numParts >= this.shipPartTarget2) await this.grantAchievement(KVAchievement.SHIP_PARTS_2);
    else await this.grantIf(numParts >= this.shipPartTarget1, KVAchievement.SHIP_PARTS_1);
  }

  async onQueueCodeRedeemed(): Promise<void> {
    await this.grantIf(this.controller.state.redeemedCodes.length >= this.queueCodeTarget, KVAchievement.REDEEM_CODES);
  }

  async onAllMinigamesPlayed(): Promise<void> {
    await this.grantAchievement(KVAchievement.PLAY_ALL);
  }

  async onShipLaunch(): Promise<void> {
    await this.grantAchievement(KVAchievement.LAUNCH_SHIP);
  }

  async onSpaceRaceWin(): Promise<void> {
    await this.grantAchievement(KVAchievement.WIN_SPACE_RACE);
  }

  async onEnergyBallsEndGame(average: number): Promise<void> {
    // Less is better for times, and the target itself still earns: an average of 10 does, 10.1
    // doesn't.
    await this.grantIf(average <= this.energyBallsTargetTimePerRound, KVAchievement.ENERGY_BALLS);
  }

  async onAsteroidsEndGame(average: number): Promise<void> {
    await this.grantIf(average >= this.asteroidsTargetScore, KVAchievement.ASTEROIDS);
  }

  async onRelayEndGame(average: number): Promise<void> {
    await this.grantIf(average >= this.relayRepairTargetPerPerson, KVAchievement.RELAY);
  }

  async onPipesEndGame(average: number): Promise<void> {
    await this.grantIf(average <= this.pipesTargetTimePerRound, KVAchievement.PIPES);
  }

  async onDockingEndGame(average: number): Promise<void> {
    await this.grantIf(average <= this.dockingTargetTimePerRound, KVAchievement.DOCKING);
  }

  /** Takes the round that was reached. */
  async onMemoryEndGame(round: number): Promise<void> {
    // Strictly more than the target, unlike the other rules: reaching round 4 isn't enough, round
    // 5 is.
    await this.grantIf(round > this.memoryRoundTarget, KVAchievement.MEMORY);
  }

  private async grantIf(isEarned: boolean, achievementId: string): Promise<void> {
    if (isEarned) await this.grantAchievement(achievementId);
  }
}
