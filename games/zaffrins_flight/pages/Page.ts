/*
 * Gives the pages of the book their common frame and life cycle. The constructor stacks the
 * content group, the corner and the shade, then adds title and text to the content group. Once
 * shown, `readyToTurn` starts the activity report and the timer, `turnable` brings up the corner,
 * and a press on it only dispatches `onPageClicked`; whoever listens has to call `turn`. That
 * plays the animation, then reports the time on the page and ends the activity's timing. Only the
 * first page of an activity starts that timing, and the others skip the end as well.
 */
import { blackSheet } from 'corvail-common/component/blackSheet';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import { Rectangle } from 'engine/geometry';
import { TURN_ANIMATION_DURATION_MS } from 'games/zaffrins_flight/enum/PageTurn';
import { TurnDirection } from 'games/zaffrins_flight/enum/TurnDirection';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import type { ReportFields } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { PageBend } from 'games/zaffrins_flight/pages/PageBend';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { HeaderText } from 'games/zaffrins_flight/pages/component/HeaderText';
import type { ITurnable } from 'games/zaffrins_flight/pages/ITurnable';

export enum PageType {
  COVER = 0,
  CORNER = 1,
  NO_CORNER = 2,
}

/** What a page reports while it is shown. */
export class PageResult {}

const TURN_SOUNDS = ['pageturn1', 'pageturn2', 'pageturn3'];
const CORNER_SHRINK_MS = 150;
const CORNER_PULSE_MS = 500;
/**
 * Part of the full size to which the corner shrinks in each beat: a full scale of 0.5 swings
 * between 0.5 and 0.4.
 */
const CORNER_PULSE_SCALE = 0.8;

/**
 * One screen of the book: paper, title, main text and the corner that turns it. Page types replace `addText`,
 * `readyToTurn` and `turnable`; the constructor already calls `addText`, so their fields have no initialisers.
 */
export class Page extends Group implements ITurnable {
  readonly onPageClicked = new EngineSignal<[]>();
  /**
   * Carries interim results while the page is open, possibly many times; a page without input
   * never dispatches it.
   */
  readonly pageResultSignal = new EngineSignal<[PageResult]>();
  activityType: string;
  /** A `LayoutType` value, for pages that count for the achievements. */
  layoutType?: string;
  readonly showQuit: boolean;
  readonly isFinalActivityPage: boolean;
  /**
   * Position within the activity. At the default of 0 a page counts as the first and reports the
   * activity.
   */
  pageIndexWithinActivity = 0;
  isTimerRunning = false;
  /**
   * Grows in `update` once the timer runs, and includes the time that the turn itself takes.
   */
  timeOnPageMs = 0;
  titleText?: HeaderText;
  text?: Text;
  /**
   * Full size of the corner, kept because the sprite itself waits at scale 0.
   */
  pageCornerScale = 0;
  analyticsKey?: string;
  /**
   * Set only when timing has started, so its absence tells `doEndAnalytics` that there is nothing
   * to end.
   */
  analyticsTimingKey?: string;
  analyticsData?: ReportFields;

  protected readonly backgroundImg: Sprite;
  protected readonly pageCorner?: Sprite;
  protected readonly shade: Graphics;
  private readonly pageBend: PageBend;
  /** Holds all that a page type adds, so that corner and shade stay on top. */
  protected readonly pageGroup: Group;
  /**
   * Switches `add` from the page itself to `pageGroup` once the frame is complete.
   */
  private isBuilt = false;

  /** `titleString` and `text` are phrase keys. */
  constructor(
    game: Game,
    activityType: string,
    pageType: PageType,
    titleString: string | undefined,
    text: string | undefined,
    isFinalPageOfActivity: boolean,
    showQuit = true,
  ) {
    super(game, null);
    const { width, height } = game;
    this.activityType = activityType;
    this.isFinalActivityPage = isFinalPageOfActivity;
    this.showQuit = showQuit;

    this.backgroundImg = new Sprite(game, 0, 0, 'page-with-border');
    this.backgroundImg.width = width;
    this.backgroundImg.height = height;
    // Added to the game and not to this page, so the fold has to narrow it separately and
    // `destroy` has to remove it.
    this.pageBend = game.add.existing(new PageBend(game));
    this.pageGroup = new Group(game, null);
    this.pageGroup.add(this.backgroundImg);
    this.add(this.pageGroup);
    if (pageType === PageType.CORNER) this.pageCorner = this.add(this.buildCorner());
    this.shade = this.add(blackSheet(game, 0.75));
    this.shade.alpha = 0;
    // From here on additions go to the content group. Set any earlier, it would send corner and
    // shade there too, and later content would cover them.
    this.isBuilt = true;

    if (titleString) {
      this.titleText = this.add(new HeaderText(game, LocalizationManager.Instance.text(titleString)));
      this.titleText.centerX = width / 2;
      this.titleText.top = height * 0.005;
    }
    // An empty key adds no text and leaves `this.text` undefined, so page types have to allow for
    // that.
    if (text) this.addText(game, LocalizationManager.Instance.text(text));
  }

  override add<T extends DisplayObject>(child: T): T {
    return this.isBuilt ? this.pageGroup.add(child) : super.add(child);
  }

  /** For pictures that lie behind what the page got before them, all but the title. */
  protected addBehind<T extends DisplayObject>(picture: T, below: DisplayObject = this.titleText ?? this.backgroundImg): T {
    // With paper, title and text as children, the picture goes in at index 2, between title and
    // text. Without a title it lies directly on the paper, at index 1.
    return this.pageGroup.addAt(picture, this.pageGroup.children.indexOf(below) + 1);
  }

  /** Shows it beneath the page that still covers it, and is done with drawing before that one has folded back far. */
  uncover(): void {
    // A page already visible is left alone, so a repeated call does not start the drawing again.
    if (this.visible) return;
    this.visible = true;
    this.pageGroup.drawInTurn(TURN_ANIMATION_DURATION_MS / 5);
  }

  /** Clicking this page away completes the activity. */
  get isFinalPageOfActivity(): boolean {
    return this.isFinalActivityPage;
  }

  /** Makes the main text; `fontSize` is a design size. */
  addText(game: Game, text: string, textWidthPercent = 0.85, textHeightPercent = 0.3, fontSize = 40): void {
    this.text = this.add(bookText(game, text, { size: fontSize }));
    TextUtil.fitLines(this.text, game.width * textWidthPercent, game.height * textHeightPercent);
    // Position follows fitting, since fitting can change the size. Page types that call this
    // method often move the text afterwards.
    this.text.centerX = game.width / 2;
    this.text.centerY = game.height * 0.45;
  }

  /** Completes when the page may be turned. */
  async readyToTurn(): Promise<void> {
    // The base version waits for nothing, so a page that does not replace it may be turned at
    // once.
    this.doStartAnalytics();
    this.isTimerRunning = true;
  }

  doStartAnalytics(): void {
    // Pages without an activity type and later pages of an activity stop here, before any play is
    // counted.
    if (!this.activityType || this.pageIndexWithinActivity !== 0) return;
    const { state, bookSequenceController } = GameController.Instance;
    const theme = bookSequenceController?.getThemeForSetId(state.currentSetID) ?? '';
    // Counts plays by theme as well as by activity. Both counters go up on each call, so a second
    // call for the same showing would count it twice.
    const themePlays = state.incrementActivityPlays(theme);
    this.analyticsKey = this.activityType;
    this.analyticsTimingKey = `OffToOddmere:Mini:${this.activityType}`;
    this.analyticsData = {
      [FKAnalyticsManager.GAME_NAME]: this.activityType,
      [FKAnalyticsManager.GAME_PLAYS]: state.incrementActivityPlays(this.activityType),
      ...FKAnalyticsManager.bookPlace(),
      [FKAnalyticsManager.ACTIVITY_SET_THEME]: theme,
      [FKAnalyticsManager.ACTIVITY_SET_THEME_COMPLETED]: themePlays,
    };
    FKAnalyticsManager.Instance.trackState('content/game/inqueue/minigame', this.activityType, this.analyticsData);
    FKAnalyticsManager.Instance.startTiming(this.analyticsTimingKey, this.analyticsData);
  }

  doEndAnalytics(): void {
    if (!this.analyticsTimingKey) return;
    // Sends the fields gathered at the start, so the counts match those of the opening report even
    // if the state has changed since.
    void FKAnalyticsManager.Instance.endTiming(this.analyticsTimingKey, this.activityType, 'Activity', 'AllPlay', this.analyticsData);
  }

  async turn(direction: TurnDirection): Promise<void> {
    this.game.sound.playRandom(TURN_SOUNDS);
    // The shade is the topmost child, and it takes input only while the turn runs, although its
    // alpha is 0.
    this.shade.inputEnabled = true;
    await (direction === TurnDirection.LEFT ? this.doTurnLeft() : this.doTurnRight());
    this.shade.inputEnabled = false;
    // Called after the animation for every page, even one without a `layoutType`, and not awaited.
    void GameController.Instance.achievementManager.onActivityCompleted(this.layoutType, this.timeOnPageMs);
    this.doEndAnalytics();
  }

  async doTurnLeft(): Promise<void> {
    const { pageCorner, game } = this;
    if (pageCorner) {
      game.tweens.stopAllOf(pageCorner);
      const shrinking = game.tweens.to(pageCorner.scale, { x: 0, y: 0 }, { duration: CORNER_SHRINK_MS, easing: Easing.Sine.Out });
      // The corner goes once it has shrunk, while the longer fold may still be running.
      shrinking.onComplete.addOnce(() => pageCorner.destroy());
    }
    // Decides when the turn is over; the shrinking of the corner is not awaited.
    await this.pageBend.fold(this, TURN_ANIMATION_DURATION_MS);
  }

  async doTurnRight(): Promise<void> {
    const { game } = this;
    game.tweens.to(this.pageBend, { bottom: game.height }, { duration: CORNER_SHRINK_MS });
    // Only widens the page to scale 1, so an unfolding is seen only if the page starts out
    // narrower.
    const unfolding = game.tweens.to(this.scale, { x: 1 }, { duration: TURN_ANIMATION_DURATION_MS, easing: Easing.Sine.Out });
    await PromiseUtil.tween(game, unfolding);
  }

  set turnable(value: boolean) {
    this.backgroundImg.inputEnabled = value;
    if (!this.pageCorner) return;
    this.game.tweens.stopAllOf(this.pageCorner);
    if (value) this.showCorner(this.pageCorner);
    else this.pageCorner.top = this.game.height;
  }

  override update(): void {
    super.update();
    if (this.isTimerRunning) this.timeOnPageMs += this.game.time.elapsed;
  }

  override destroy(): void {
    this.onPageClicked.dispose();
    this.pageResultSignal.dispose();
    // The curl is no child of this page, so destroying the group would leave it in the game.
    this.pageBend.destroy();
    super.destroy();
  }

  private buildCorner(): Sprite {
    const { game } = this;
    const corner = new Sprite(game, game.width, game.height, 'page-corner');
    // Anchored at its lower right, the corner grows out of the corner of the screen.
    corner.anchor.set(1, 1);
    scaleToBounds(corner, game.width / 2, game.height / 2);
    // Has to be read before the next line sets the scale to 0. The one value later serves both
    // axes.
    this.pageCornerScale = corner.scale.x;
    corner.scale.set(0);
    corner.inputEnabled = true;
    // Only the right half of the picture is paper, and not quite up to its top; what lies behind the rest stays in reach.
    const { naturalWidth, naturalHeight } = corner;
    // Measured from the anchor in unscaled pixels, so left and up are negative: a picture of 200
    // by 100 is hit from -100 to 0 across and from -90 to 0 down.
    corner.hitArea = new Rectangle(-naturalWidth / 2, -naturalHeight * 0.9, naturalWidth / 2, naturalHeight * 0.9);
    corner.events.onPress.add(() => this.onPageClicked.dispatch());
    return corner;
  }

  /** Grows the corner in its place, then lets it beckon. */
  private showCorner(corner: Sprite): void {
    const { tweens, width, height } = this.game;
    const full = this.pageCornerScale;
    const small = full * CORNER_PULSE_SCALE;
    const pace = { duration: CORNER_PULSE_MS, easing: Easing.Sine.InOut };
    corner.x = width;
    corner.y = height;
    // The pulse waits for the growth to end because it does not start by itself; then it swings
    // back and forth without end.
    tweens
      .to(corner.scale, { x: full, y: full }, pace)
      .chain(tweens.to(corner.scale, { x: small, y: small }, { ...pace, yoyo: true, repeat: Infinity, autoStart: false }));
  }
}
