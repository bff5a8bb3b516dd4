/*
 * Turns events of the game into achievements. Callers report a turned page, a change in the
 * trinkets, or one of three single events, and the methods compare the party's state with fixed
 * limits and pass the matching names to the inherited grantAchievement. Progress is kept in the
 * controller's state, not here, so it can build up over many calls.
 */
import { AchievementManager } from 'corvail-common/orbly/AchievementManager';
import type { GameController } from 'games/zaffrins_flight/logic/GameController';
import { LayoutType } from 'games/zaffrins_flight/model/LayoutType';

/**
 * The values are the names handed to grantAchievement, so changing one changes which achievement
 * is asked for.
 */
export class FKAchievement {
  static readonly ALL_ACTIVITY_TYPES = 'zaffrinHappyThoughts';
  static readonly SPEND_TIME_ON_ACTIVITY = 'zaffrinDeepDiscussion';
  static readonly HAPPY_THOUGHTS_SMALL = 'zaffrinMagicalMusings';
  static readonly HAPPY_THOUGHTS_LARGE = 'zaffrinMemoriesMade';
  static readonly COLLECT_TRINKETS_SMALL = 'zaffrinSprellerAway';
  static readonly COLLECT_TRINKETS_MEDIUM = 'zaffrinDaydreamer';
  static readonly COLLECT_TRINKETS_LARGE = 'zaffrinVividImagination';
  static readonly COLLECT_TRINKETS_HUGE = 'zaffrinFantastical';
  static readonly TRIGGER_LANTERN_INSTALLATION = 'zaffrinPixieDust';
  static readonly UNANIMOUS_DECISION = 'zaffrinHarmony';
  static readonly REACH_MERGE = 'zaffrinReadyToFly';
}

/** Knows when the party has earned what. A rule that is met again grants again; the host sorts that out. */
export class FKAchievementManager extends AchievementManager {
  /**
   * The order has no meaning, as each type is looked up in the list of completed ones. A type
   * added here becomes a further condition for the achievement.
   */
  static readonly TYPES_REQUIRED_FOR_ALL_ACTIVITY_TYPES_ACHIEVEMENT: readonly string[] = [
    LayoutType.JOKE_PAGE,
    LayoutType.OPEN_QUESTION,
    LayoutType.CHARADES,
    LayoutType.PICK_ONE_OF_TWO,
    LayoutType.COUNTER,
    LayoutType.MULTI_OPTIONS,
  ];
  /**
   * Five minutes on a single page; times are not added up over several.
   */
  static readonly TIME_FOR_ACHIEVEMENT_MS = 300000;
  static readonly TRINKETS_FOR_SMALL = 5;
  static readonly TRINKETS_FOR_MEDIUM = 10;
  static readonly TRINKETS_FOR_LARGE = 15;
  static readonly TRINKETS_FOR_HUGE = 20;
  /**
   * The count has to go above these two, so the eleventh and the thirty-first page are the first
   * to earn them, whereas the trinket limits count as soon as they are reached.
   */
  static readonly HAPPY_THOUGHTS_FOR_SMALL = 10;
  static readonly HAPPY_THOUGHTS_FOR_LARGE = 30;

  constructor(private readonly controller: GameController) {
    super();
  }

  /** A page was turned, whatever was on it. */
  async onActivityCompleted(layoutType: string | undefined, timeSpentMs: number): Promise<void> {
    const { state } = this.controller;
    // Recorded before the test below, so the page that completes the set earns the achievement at
    // once. A page without a layout type is left out here but still counts as a happy thought.
    if (layoutType) state.addLayoutTypeCompleted(layoutType);
    const required = FKAchievementManager.TYPES_REQUIRED_FOR_ALL_ACTIVITY_TYPES_ACHIEVEMENT;
    if (required.every((type) => state.layoutTypesCompleted.includes(type))) {
      await this.grantAchievement(FKAchievement.ALL_ACTIVITY_TYPES);
    }
    if (timeSpentMs > FKAchievementManager.TIME_FOR_ACHIEVEMENT_MS) {
      await this.grantAchievement(FKAchievement.SPEND_TIME_ON_ACTIVITY);
    }
    // Counted before the comparisons, which therefore include the page just turned: with 10 saved,
    // this call makes it 11 and grants the small one.
    state.numberOfHappyThoughtsCreated += 1;
    if (state.numberOfHappyThoughtsCreated > FKAchievementManager.HAPPY_THOUGHTS_FOR_SMALL) {
      await this.grantAchievement(FKAchievement.HAPPY_THOUGHTS_SMALL);
    }
    if (state.numberOfHappyThoughtsCreated > FKAchievementManager.HAPPY_THOUGHTS_FOR_LARGE) {
      await this.grantAchievement(FKAchievement.HAPPY_THOUGHTS_LARGE);
    }
  }

  /** A trinket was marked or unmarked. */
  async onTrinketFound(): Promise<void> {
    // The current number of marked trinkets, so unmarking one lowers it.
    const found = this.controller.state.selectedTrinkets.length;
    const steps: readonly (readonly [number, string])[] = [
      [FKAchievementManager.TRINKETS_FOR_SMALL, FKAchievement.COLLECT_TRINKETS_SMALL],
      [FKAchievementManager.TRINKETS_FOR_MEDIUM, FKAchievement.COLLECT_TRINKETS_MEDIUM],
      [FKAchievementManager.TRINKETS_FOR_LARGE, FKAchievement.COLLECT_TRINKETS_LARGE],
      [FKAchievementManager.TRINKETS_FOR_HUGE, FKAchievement.COLLECT_TRINKETS_HUGE],
    ];
    // Goes through all steps without stopping at the first match: 12 trinkets grant small and
    // medium. The grants are awaited one by one and so are asked for in rising order.
    for (const [needed, achievement] of steps) if (found >= needed) await this.grantAchievement(achievement);
  }

  /**
   * This and the next two methods keep no condition of their own; the caller decides that the
   * event has happened.
   */
  async onLanternTrigger(): Promise<void> {
    await this.grantAchievement(FKAchievement.TRIGGER_LANTERN_INSTALLATION);
  }

  async onUnanimousDecision(): Promise<void> {
    await this.grantAchievement(FKAchievement.UNANIMOUS_DECISION);
  }

  async onMergeReached(): Promise<void> {
    await this.grantAchievement(FKAchievement.REACH_MERGE);
  }
}
