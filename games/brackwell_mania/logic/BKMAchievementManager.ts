/*
 * Decides which events of the game earn an achievement. The game reports an event through one of
 * the on-methods, which weighs it against the saved state, the number of players or a fixed limit,
 * and passes the id on to the inherited grantAchievement. Rules that read the saved state see it
 * as it is at the call, so the change has to be recorded before the event is reported.
 */
import { AchievementManager } from 'corvail-common/orbly/AchievementManager';
import type { GameController } from 'games/brackwell_mania/logic/GameController';
import { NODE_LEVELS } from 'games/brackwell_mania/logic/nodeLevels';
import { StateNames, type ByMinigame } from 'games/brackwell_mania/StateNames';

/**
 * The strings are what gets granted, so a constant can be renamed freely, but a changed string is
 * a different achievement.
 */
export class BKMAchievement {
  static readonly UNBOX_ALL = 'brackwellUnboxed';
  static readonly ZORBO_EXTRA = 'brackwellSkywarden';
  static readonly PORCELL_EXTRA = 'brackwellSnoutedOut';
  static readonly CORLIN_EXTRA = 'brackwellSteadyAsARock';
  static readonly TAVVI_EXTRA = 'brackwellOverstuffed';
  static readonly EXTRAVAGANZA = 'brackwellExtravaganza';
  static readonly KOMMO_EXTRA = 'brackwellInCharge';
  static readonly COMPLETE_CORLIN = 'brackwellYeeHaw';
  static readonly COMPLETE_ZORBO = 'brackwellYondermost';
  static readonly COMPLETE_KOMMO = 'brackwellShippingOut';
  static readonly COMPLETE_TAVVI = 'brackwellJurassicDart';
  static readonly COMPLETE_PORCELL = 'brackwellGruntWork';
  static readonly COMPLETE_GRUMBO = 'brackwellDressToImpress';
  static readonly MARIBET_EXTRA = 'brackwellQuickDraw';
}

/**
 * Null means that the quota alone earns nothing: dressing up is rewarded by the number of plays
 * and drawing by the speed of a turn, each in its own method.
 */
const QUOTA_ACHIEVEMENTS: ByMinigame<string | null> = {
  [StateNames.GAME_TAVVI]: BKMAchievement.COMPLETE_TAVVI,
  [StateNames.GAME_CORLIN_LASSO]: BKMAchievement.COMPLETE_CORLIN,
  [StateNames.GAME_HURLWINGS]: BKMAchievement.COMPLETE_ZORBO,
  [StateNames.GAME_KOMMO]: BKMAchievement.COMPLETE_KOMMO,
  [StateNames.GAME_PORCELL]: BKMAchievement.COMPLETE_PORCELL,
  [StateNames.GAME_DRAWING]: null,
  [StateNames.GAME_DRESS_UP]: null,
};

/** Turns what the party does into achievements. Nothing remembers a grant: each event that meets its rule sends it again. */
export class BKMAchievementManager extends AchievementManager {
  readonly porcellScoreMultiplier = 5;
  readonly tavviBalloonMultiplier = 15;
  readonly minCorlinTargetsDropped = 0;
  readonly kommoPlatesMultiplier = 8;
  readonly grumboGamePlays = 5;
  /** Milliseconds. */
  readonly drawingDuration = 5000;

  /**
   * The core games are the keys whose levels must all be complete for EXTRAVAGANZA.
   */
  constructor(private readonly controller: GameController, private readonly coreGames: readonly string[]) {
    super();
  }

  async onGameUnlocked(): Promise<void> {
    await this.grantIf(this.controller.getAreAllGamesUnlocked(), BKMAchievement.UNBOX_ALL);
  }

  async onVisualLevelUpgrade(): Promise<void> {
    const { state } = this.controller;
    // One game below its full level is enough to hold this back. An empty list of core games would
    // pass, since every() is true for it.
    await this.grantIf(this.coreGames.every((key) => state.getGameVisualLevel(key) >= NODE_LEVELS[key]), BKMAchievement.EXTRAVAGANZA);
  }

  async onQuotaReached(key: string): Promise<void> {
    // A key that isn't in the table gives undefined, which grants nothing, just like null.
    const achievement = QUOTA_ACHIEVEMENTS[key];
    if (achievement) await this.grantAchievement(achievement);
  }

  async onGrumboEndGame(): Promise<void> {
    const { numPlays } = this.controller.state.getMinigameSaveData(StateNames.GAME_DRESS_UP);
    // The play that has just ended must already be counted, or the achievement comes one game
    // late: it takes numPlays of 5.
    await this.grantIf(numPlays >= this.grumboGamePlays, BKMAchievement.COMPLETE_GRUMBO);
  }

  /** A level without a touch of a wall, which the game tests. */
  async onZorboExtraAchieved(): Promise<void> {
    await this.grantAchievement(BKMAchievement.ZORBO_EXTRA);
  }

  async onPorcellEndGame(guessed: number): Promise<void> {
    await this.grantPerPlayer(guessed, this.porcellScoreMultiplier, BKMAchievement.PORCELL_EXTRA);
  }

  async onCorlinBalancingEndGame(dropped: number): Promise<void> {
    // The limit is the highest number allowed, whatever its name says; at 0 a single dropped
    // target is too many.
    await this.grantIf(dropped <= this.minCorlinTargetsDropped, BKMAchievement.CORLIN_EXTRA);
  }

  async onTavviEndGame(teamScore: number): Promise<void> {
    await this.grantPerPlayer(teamScore, this.tavviBalloonMultiplier, BKMAchievement.TAVVI_EXTRA);
  }

  async onKommoEndGame(crates: number): Promise<void> {
    await this.grantPerPlayer(crates, this.kommoPlatesMultiplier, BKMAchievement.KOMMO_EXTRA);
  }

  async onDrawingEndTurn(durationMs: number): Promise<void> {
    // A turn of exactly 5000 ms still counts.
    await this.grantIf(durationMs <= this.drawingDuration, BKMAchievement.MARIBET_EXTRA);
  }

  /**
   * The whole team's score is measured against a share for each player: with four players and 5
   * each the target is 20, so 19 earns nothing.
   */
  private async grantPerPlayer(score: number, perPlayer: number, achievementId: string): Promise<void> {
    const target = this.playerIds.length * perPlayer;
    // Without players the target would be 0 and any score would reach it, hence the first test.
    await this.grantIf(target > 0 && score >= target, achievementId);
  }

  private async grantIf(isEarned: boolean, achievementId: string): Promise<void> {
    if (isEarned) await this.grantAchievement(achievementId);
  }
}
