/*
 * Runs a sheet that slides down over the book, holding first a yes/no question and then a strip of
 * pages on which trinkets are marked by tapping. The first show() loads the pictures and builds
 * the content; later calls only move the sheet. Yes swaps the question for the strip, while no
 * sends the sheet back up through hide(). A drag on the strip is sorted into page turn, snap back
 * or tap by the travel of the finger. Both show() and hide() return at once while the sheet moves,
 * and the page position lives in currentPage and currentContentLoc, which must change together.
 */
import { Park } from 'corvail-common/enum/Park';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing, type EasingFunction } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { type PointLike, Rectangle } from 'engine/geometry';
import type { Tween } from 'engine/Tween';
import { Queue } from 'games/zaffrins_flight/enum/Queue';
import { Game } from 'games/zaffrins_flight/Game';
import { FKAnalyticsManager, type ReportFields } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { LANTERN_TRINKET } from 'games/zaffrins_flight/model/ZaffrinSaveState';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { HeaderText } from 'games/zaffrins_flight/pages/component/HeaderText';
import { LanternOverlayPage } from 'games/zaffrins_flight/pages/lantern-overlay/LanternOverlayPage';
import { introPage, outroPage, trinketGrid, trinketImage, TRINKETS_PER_PAGE } from 'games/zaffrins_flight/pages/trinketPages';
import { queueHuntFiles } from 'games/zaffrins_flight/state/bookFiles';
import { TrinketsButton } from 'games/zaffrins_flight/view/PageTopButton';
import { pop } from 'games/zaffrins_flight/view/pop';
import { softShadow } from 'games/zaffrins_flight/view/softShadow';
import { SprellWayfindConfirmation } from 'games/zaffrins_flight/view/SprellWayfindConfirmation';

/**
 * What a finished drag amounts to. calcDragDirection() picks the value from the horizontal travel
 * alone, and onDragStop() acts on it.
 */
export enum DragDirection {
  /** To the next page. */
  LEFT = 0,
  /** To the previous page. */
  RIGHT = 1,
  /** Back to where it was. */
  SNAP = 2,
  /** It was a tap. */
  NONE = 3,
}

const DROP_MS = 800;
const FADE_MS = 200;
const SNAP_MS = 300;
/**
 * In milliseconds, counted between one tap on a trinket and the next on the same one.
 */
const DOUBLE_TAP_MS = 300;
/**
 * This timing starts at a showing and is ended when the hunt is finished, whereas the session
 * timing below ends each time hide() completes. The names must match between start and end.
 */
const ITEMS_TIMING = 'OffToOddmere:Mini:Items';
const SESSION_TIMING = 'OffToOddmere:Mini:ItemsSession';

/**
 * The trinket hunt. It hangs above the book, where only its ribbon shows, and comes down when the ribbon is tapped or
 * the book calls for it. It first asks for the room in which the hunt begins, then shows what there is to spot.
 */
export class SprellsTrinketsPage extends Group {
  static readonly LANTERN_TRINKET_KEY = LANTERN_TRINKET;
  static readonly GAME_NAME = 'Trinkets';
  /**
   * In milliseconds, so the ribbon draws attention to itself every 30 seconds while the page is up
   * and the hunt is unfinished.
   */
  static readonly RIBBON_PULSE_INTERVAL = 30000;
  static readonly ARROW_FADE_DURATION = 100;

  /** It is about to come down. */
  readonly onShowPage = new EngineSignal<[]>();
  /** It has gone back up. */
  readonly onHidePage = new EngineSignal<[]>();
  readonly trinketsButton: TrinketsButton;

  private readonly backgroundImg: Sprite;
  /** Falls on the book below while the page moves over it. */
  private readonly edgeShadow: Graphics;
  private readonly pageHeader: HeaderText;
  private readonly bannerGraphic: Sprite;
  private readonly bannerText: Text;
  /** Built with the content. */
  private areYouThereYetPage!: SprellWayfindConfirmation;
  /** All content pages side by side, each as wide as the screen. */
  private readonly draggableContentSprite: Group;
  private readonly leftArrow: Sprite;
  private readonly rightArrow: Sprite;
  /** Built with its trinket, which only the first resort has. */
  private lanternPage!: LanternOverlayPage;

  /**
   * Turns true just before the page slides down and false only after it is up again.
   * isDisplayingTrinkets is separate: it tells whether the strip has replaced the question, and it
   * stays true once set.
   */
  private isBeingShown = false;
  private isDisplayingTrinkets = false;
  private trinketsContentGenerated = false;
  private trinketImages: Sprite[] = [];
  /** The middle of each content page. */
  private contentPageCoords: number[] = [];
  private currentPage = 0;
  /**
   * The x at which the strip shows the current page. It is 0 for the first page and drops by one
   * screen width per page, so page 2 on a screen 1000 wide lies at -2000. Every settling of the
   * strip aims for it.
   */
  private currentContentLoc = 0;
  /**
   * Both thresholds are shares of the screen width, so gestures feel alike on any screen. On a
   * width of 1000 they come to 100 here and 30 for clickThreshold.
   */
  private readonly dragThreshold: number;
  private readonly clickThreshold: number;
  private initDragXPos = 0;
  private initDragYPos = 0;
  private lastTapped?: Sprite;
  private lastTapTime = 0;
  /**
   * Stays undefined unless createLantern() runs, so it must be tested before lanternPage is
   * touched.
   */
  private lanternTrinket?: Sprite;
  private buttonPulseIntervalRef?: ReturnType<typeof setInterval>;
  private buttonPulse?: Tween;
  private readonly ribbonScale: number;
  private readonly arrowScale: number;
  private leftArrowTween?: Tween;
  private rightArrowTween?: Tween;

  constructor(game: EngineGame) {
    super(game, null);
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    this.dragThreshold = width * 0.1;
    this.clickThreshold = width * 0.03;

    this.backgroundImg = this.add(new Sprite(game));
    this.backgroundImg.width = width;
    this.backgroundImg.height = height * 0.9;
    // The formula gives 0.45 at part 0, about 0.11 at 0.5 and 0 at 1, so the darkness falls off
    // quickly at first and then gently.
    this.edgeShadow = this.add(softShadow(game, new Rectangle(0, this.backgroundImg.bottom, width, height * 0.03), 'top', (part) => 0.45 * (1 - part) ** 2));
    this.edgeShadow.alpha = 0;
    this.pageHeader = this.add(new HeaderText(game, phrases.text('sprells_trinkets.title')));
    this.pageHeader.centerX = width / 2;
    this.pageHeader.top = 0;
    this.pageHeader.alpha = 0;

    this.bannerGraphic = this.add(new Sprite(game, 0, this.backgroundImg.bottom, 'sprells_trinkets_bottom_banner'));
    this.bannerGraphic.width = width;
    this.bannerGraphic.height = height - this.backgroundImg.bottom;
    this.bannerGraphic.alpha = 0;
    this.bannerGraphic.inputEnabled = true;
    this.bannerGraphic.events.onReleaseOver.add(this.onSprellButtonClicked, this);

    const ribbon = (this.trinketsButton = this.add(new TrinketsButton(game)));
    scaleToBounds(ribbon, width * 0.175, this.bannerGraphic.height);
    ribbon.left = width * 0.025;
    ribbon.top = this.backgroundImg.bottom;
    ribbon.clickedSignal.add(this.onSprellButtonClicked, this);
    void ribbon.animate();
    // Read after the ribbon has been fitted to its bounds, because each pulse starts from this
    // scale.
    this.ribbonScale = ribbon.scale.x;

    this.bannerText = this.add(bookText(game, phrases.text('sprells_trinkets.search_again_later'), { size: 30, color: Game.TEXT_COLOR_WHITE }));
    this.bannerText.lineSpacing = height * -0.01;
    this.bannerText.setShadow(Game.TEXT_SHADOW_OFFSET_SMALL_X, Game.TEXT_SHADOW_OFFSET_SMALL_Y, Game.TEXT_SHADOW_HARD);
    TextUtil.scaleDownTextToHeight(this.bannerText, this.bannerGraphic.height);
    this.bannerText.left = ribbon.right + width * 0.015;
    this.bannerText.centerY = this.bannerGraphic.centerY;
    this.bannerText.alpha = 0;

    this.draggableContentSprite = this.add(new Group(game, null));
    // The strip waits one screen to the right, from where transitionToTrinketContent() slides it
    // to 0.
    this.draggableContentSprite.x = width;
    this.draggableContentSprite.y = this.pageHeader.bottom;
    this.draggableContentSprite.visible = false;
    this.draggableContentSprite.inputEnabled = true;
    this.draggableContentSprite.draggable = { along: 'horizontal' };
    const { events } = this.draggableContentSprite;
    events.onDragStart.add((_, pointer) => this.onDragStart(pointer));
    events.onDragUpdate.add(() => this.onDragUpdate());
    events.onDragStop.add((_, pointer) => this.onDragStop(pointer));

    this.leftArrow = this.addArrow(0, () => void this.goToPrevPage());
    this.rightArrow = this.addArrow(width, () => void this.goToNextPage());
    // Taken before the left arrow is mirrored, so it is positive and serves both arrows. The left
    // one gets it negated, which turns its tip to the left edge.
    this.arrowScale = this.rightArrow.scale.x;
    this.leftArrow.scale.x = -this.arrowScale;
  }

  /** Drops the page over the book. */
  async show(): Promise<void> {
    if (this.isAnimatingInOut) return;
    this.isAnimatingInOut = true;
    const { state, sprellsTrinketsSequenceController: hunt } = GameController.Instance;
    // Counted before anything is reported, so the number of plays sent by reportShowing() includes
    // this showing.
    state.incrementActivityPlays(SprellsTrinketsPage.GAME_NAME);
    if (!this.trinketsContentGenerated) {
      queueHuntFiles(this.game);
      await PromiseUtil.load(this.game.load);
      this.generateMainContent();
      // For this queue the question is skipped. It must happen before isBeingShown is set: the
      // transition then leaves the ribbon and the banner's text alone, and the page comes down
      // with the strip already in place.
      if (state.selectedQueueType === Queue.SECONDARY) await this.transitionToTrinketContent();
    }
    if (!this.isDisplayingTrinkets) {
      this.areYouThereYetPage.beginShow();
      // It leads nowhere until the question is answered.
      void this.trinketsButton.hide();
    }
    // Started anew at each showing, since hide() stops both pulses.
    this.startArrowPulses();
    this.isBeingShown = true;
    this.onShowPage.dispatch();
    this.edgeShadow.alpha = 1;
    await this.slide(0, Easing.Sine.In);

    this.bannerGraphic.inputEnabled = true;
    void this.fade(this.bannerGraphic, 1);
    // The text belongs to the hunt. While the question is open it stays unseen, and the transition
    // brings it in after a yes.
    if (this.isDisplayingTrinkets) void this.fade(this.bannerText, 1);
    else this.askForRoom();
    hunt.lastDisplayTime = Date.now();
    // A ribbon in use needs no reminder; hide() sets the interval again if the hunt is still open.
    clearInterval(this.buttonPulseIntervalRef);
    this.trinketsButton.flipArrow(false);
    this.reportShowing();
    this.isAnimatingInOut = false;
  }

  /** Pulls the page up. `forced`: without a word to anybody. */
  async hide(forced = false): Promise<void> {
    if (this.isAnimatingInOut) return;
    this.isAnimatingInOut = true;
    this.trinketsButton.flipArrow(true);
    this.leftArrowTween?.stop();
    this.rightArrowTween?.stop();
    // It may still be coming in, and would outlast the fade.
    this.game.tweens.stopAllOf(this.bannerText);
    void this.fade(this.bannerText, 0);
    void this.fade(this.bannerGraphic, 0);
    // Leaves just the banner's strip on the screen. With a height of 1000 the banner is 100 high,
    // so the page goes to y = -900.
    await this.slide(this.bannerGraphic.height - this.game.height, Easing.Sine.Out);

    // A finger that dragged the pages lost them when the page went up.
    if (this.isDisplayingTrinkets) this.draggableContentSprite.x = this.currentContentLoc;
    void this.fade(this.edgeShadow, 0);
    this.bannerGraphic.inputEnabled = false;
    // Cleared before it may be set, so that there is at most one interval however often the page
    // is hidden.
    clearInterval(this.buttonPulseIntervalRef);
    if (!GameController.Instance.sprellsTrinketsSequenceController.hasFinishedSP) {
      this.buttonPulseIntervalRef = setInterval(() => this.sprellButtonPulse(), SprellsTrinketsPage.RIBBON_PULSE_INTERVAL);
    }
    // A forced hide skips this signal and the 'Back' report below, but the session timing is ended
    // in both cases.
    if (!forced) this.onHidePage.dispatch();
    this.isBeingShown = false;
    void FKAnalyticsManager.Instance.endTiming(SESSION_TIMING, 'Session', 'Items', '', gameName());
    if (!forced) FKAnalyticsManager.Instance.trackAction('Back', 'Items', 'Back', '', gameNameAndPlays());
    this.isAnimatingInOut = false;
  }

  override destroy(): void {
    this.leftArrowTween?.stop();
    this.rightArrowTween?.stop();
    // A browser timer knows nothing of the page's life and would go on pulsing a ribbon that is
    // gone.
    clearInterval(this.buttonPulseIntervalRef);
    this.onShowPage.dispose();
    this.onHidePage.dispose();
    super.destroy();
  }

  /** Lets the ribbon hang down, unless it has nothing to offer just now. */
  showRibbon(): void {
    if (!this.isBeingShown || this.isDisplayingTrinkets) void this.trinketsButton.show();
  }

  /** While the page moves, it can be neither called nor touched. */
  private get isAnimatingInOut(): boolean {
    // The engine's own flag doubles as the lock for show() and hide(). Whatever sets ignoresInput
    // on this page therefore blocks both of them, too.
    return this.ignoresInput;
  }
  private set isAnimatingInOut(value: boolean) {
    this.ignoresInput = value;
  }

  // The ribbon and the room question

  private onSprellButtonClicked(): void {
    // A second finger may still lift from the banner beneath the lantern, which would go up along with the hunt, half open.
    if (this.lanternTrinket && this.lanternPage.visible) return;
    // While the question is open, a tap on the ribbon or the banner does nothing; the way on is
    // through yes or no.
    if (!this.isBeingShown) void this.show();
    else if (this.isDisplayingTrinkets) void this.hide();
  }

  private sprellButtonPulse(): void {
    const { trinketsButton, ribbonScale, game } = this;
    this.buttonPulse?.stop();
    // A pulse stopped halfway leaves the ribbon enlarged. Without the reset, the next one would
    // take that size as its start and return to it.
    trinketsButton.scale.set(ribbonScale);
    const full = ribbonScale * 1.15;
    const options = { duration: 200, easing: Easing.Sine.InOut, yoyo: true, repeat: 2 };
    this.buttonPulse = game.tweens.to(trinketsButton.scale, { x: full, y: full }, options);
  }

  private askForRoom(): void {
    const { yesButton, noButton } = this.areYouThereYetPage;
    void this.areYouThereYetPage.endShow();
    yesButton.events.onReleaseOver.addOnce(this.transitionToTrinketContent, this);
    noButton.events.onReleaseOver.addOnce(this.onRoomNotReached, this);
  }

  private onRoomNotReached(): void {
    // show() took the ribbon away for the question, so it has to be back before the page is up, or
    // nothing would be left to tap.
    void this.trinketsButton.show();
    void this.hide();
  }

  /** The hunt takes the place of the question. */
  private async transitionToTrinketContent(): Promise<void> {
    const { game, areYouThereYetPage: question, draggableContentSprite: strip } = this;
    question.beginHide();
    GameController.Instance.reachedTrinketRoom = true;
    // The question leaves to the left until its right edge is at 0, and the strip follows from the
    // right. The wait matters, as the question is destroyed right after.
    await PromiseUtil.tween(game, game.tweens.to(question, { right: 0 }, { duration: 200, easing: Easing.Sine.Out }));
    question.destroy();
    if (this.isBeingShown) void this.trinketsButton.show();
    strip.visible = true;
    game.tweens.to(strip, { x: 0 }, { duration: 250, easing: Easing.Sine.In });
    // Only the right arrow appears, because the strip begins at its first page. turnTo() looks
    // after both from then on.
    this.rightArrow.visible = true;
    // A page that has yet to come down brings the banner's text last, with the banner.
    const arriving = this.isBeingShown ? [this.rightArrow, this.pageHeader, this.bannerText] : [this.rightArrow, this.pageHeader];
    for (const object of arriving) game.tweens.to(object, { alpha: 1 }, { duration: 400, delay: 100 });
    // Set last, so a tap on the ribbon cannot hide the page while the question is still leaving.
    this.isDisplayingTrinkets = true;
  }

  // The content

  private generateMainContent(): void {
    const { game, draggableContentSprite: strip, backgroundImg } = this;
    const { width } = game;
    const size = { width: backgroundImg.width, height: backgroundImg.height };
    backgroundImg.setPicture('page-sprells-trinkets');
    // Puts back the width and height measured before the picture was set, since the layout below
    // and the banner's place rest on them.
    Object.assign(backgroundImg, size);
    // Inserted at the strip's index and thus beneath it, so the strip passes over it.
    this.areYouThereYetPage = this.addAt(new SprellWayfindConfirmation(game, backgroundImg), this.children.indexOf(strip));
    this.areYouThereYetPage.centerX = backgroundImg.centerX;
    this.areYouThereYetPage.centerY = backgroundImg.centerY;

    // The strip starts under the header and ends at 95% of the background. With a background 900
    // high and a header ending at 100, that leaves 855 - 100 = 755 for the pages.
    const height = backgroundImg.height * 0.95 - this.pageHeader.bottom;
    const { trinkets } = GameController.Instance.sprellsTrinketsSequenceController.sprellsTrinketsRawData;

    this.addContentPage(introPage(game, height)).centerY = height / 2;
    // The last grid takes what remains. If TRINKETS_PER_PAGE were 4, ten trinkets would give grids
    // of 4, 4 and 2, and with the intro and outro a strip of five pages.
    for (let first = 0; first < trinkets.length; first += TRINKETS_PER_PAGE) {
      const images = trinkets.slice(first, first + TRINKETS_PER_PAGE).map((key) => trinketImage(game, key));
      this.trinketImages.push(...images);
      const page = trinketGrid(game, images, height / 4);
      const isLast = first + TRINKETS_PER_PAGE >= trinkets.length;
      if (isLast && ZaffrinConfig.Instance.park === Park.EMX) this.createLantern(page, height / 2);
      this.addContentPage(page);
    }
    this.addContentPage(outroPage(game, height, () => void this.onFinishedClicked())).centerY = height / 2;
    strip.hitArea = new Rectangle(0, 0, width * this.contentPageCoords.length, height);
    this.leftArrow.y = this.rightArrow.y = strip.y + height / 2;
    this.drawPagesWithinReach();
    this.trinketsContentGenerated = true;
  }

  /** Puts it one screen to the right of the page before. */
  private addContentPage(page: Group): Group {
    const { width } = this.game;
    // On a screen 1000 wide the middles are 500, 1500, 2500 and so on. The count is read before
    // the push, so pages must be added in reading order.
    const middle = (this.contentPageCoords.length + 0.5) * width;
    this.contentPageCoords.push(middle);
    this.draggableContentSprite.add(page).x = middle;
    return page;
  }

  /** The others would only fill the video memory. */
  private drawPagesWithinReach(): void {
    this.draggableContentSprite.children.forEach((page, index) => {
      // The neighbours stay visible because a drag uncovers them before the turn is decided. On
      // page 2, pages 1 to 3 are drawn.
      page.visible = Math.abs(index - this.currentPage) <= 1;
    });
  }

  private createLantern(page: Group, height: number): void {
    const { game } = this;
    // Read before the lantern joins the page, whose bounds grow with what is added.
    const { bottom } = page;
    const lantern = (this.lanternTrinket = page.add(trinketImage(game, SprellsTrinketsPage.LANTERN_TRINKET_KEY)));
    scaleToBounds(lantern, game.width * 0.9, height);
    lantern.top = bottom;
    // The page's x will be the middle of its screen, so 0 centres the lantern on it.
    lantern.centerX = 0;
    // Being in this list is what makes the lantern tappable, as onDragStop() looks for its target
    // here.
    this.trinketImages.push(lantern);
    this.lanternPage = this.add(new LanternOverlayPage(game));
    this.lanternPage.triggerGroup.completeSignal.add(() => void this.onLanternTriggered());
  }

  private onTrinketMouseUp(trinket: Sprite): void {
    const key = trinket.key ?? '';
    // Frame 0 is the unmarked picture, so this tells whether the tap is about to mark the trinket.
    // A tap on a marked one, at frame 1, takes the mark away again.
    const isFound = trinket.frame === 0;
    if (trinket === this.lanternTrinket) {
      // The lantern is not toggled by a tap. It opens its overlay, and only completing that sets
      // its frame to 1, after which taps on it do nothing.
      if (isFound) void this.lanternPage.show();
      return;
    }
    const controller = GameController.Instance;
    trinket.frame = isFound ? 1 : 0;
    controller.state.setTrinketValue(key, isFound);
    void controller.achievementManager.onTrinketFound();
    if (isFound) {
      pop(trinket);
      FKAnalyticsManager.Instance.trackAction('FoundItem', 'Items', 'FoundItem', '', { ...gameNameAndPlays(), [FKAnalyticsManager.ITEM_ID]: key });
    }
    // Asked after the new value is stored, so the tap that completes the hunt counts. Its sound
    // then replaces the one for a single find.
    if (controller.allTrinketsSelected()) this.game.sound.play('fk-sfx-all-trinkets');
    else if (isFound) this.game.sound.play('fk-sfx-find-trinket');
  }

  private async onLanternTriggered(): Promise<void> {
    if (this.lanternTrinket) this.lanternTrinket.frame = 1;
    GameController.Instance.exitConfirmed = true;
    await this.onFinishedClicked();
  }

  private async onFinishedClicked(): Promise<void> {
    // Set before hide(), which asks the same controller for hasFinishedSP when deciding whether
    // the ribbon should go on pulsing.
    GameController.Instance.sprellsTrinketsSequenceController.hasOptedOutOfSP = true;
    await this.hide();
    void FKAnalyticsManager.Instance.endTiming(ITEMS_TIMING, 'Game', 'Items', '', gameNameAndPlays());
    FKAnalyticsManager.Instance.trackAction('Finished', 'Items', 'Finished', '', gameNameAndPlays());
  }

  // Paging

  private onDragStart(finger: PointLike): void {
    this.initDragXPos = finger.x;
    this.initDragYPos = finger.y;
    // After a tap the strip may still be on its way back.
    this.game.tweens.stopAllOf(this.draggableContentSprite);
  }

  /** Dragged too far, the strip gets away from the finger. */
  private onDragUpdate(): void {
    const { draggableContentSprite: strip, game } = this;
    const middle = game.width / 2;
    const stripWidth = game.width * this.contentPageCoords.length;
    // The middle of the screen must stay over the strip. With a width of 1000 and five pages, x
    // may run from 500 down to -4500; beyond that the drag is broken off and the strip returns.
    if (strip.x <= middle && strip.x + stripWidth >= middle) return;
    strip.draggable = false;
    strip.draggable = { along: 'horizontal' };
    void this.snapToCurrentPage();
  }

  private onDragStop(finger: PointLike): void {
    const direction = this.calcDragDirection(finger.x - this.initDragXPos);
    if (direction === DragDirection.LEFT) void this.goToNextPage();
    else if (direction === DragDirection.RIGHT) void this.goToPrevPage();
    else if (direction === DragDirection.NONE) {
      // The strip takes the input for all trinkets, so the one under the finger is found by its
      // bounds on the screen. Where bounds overlap, the image added first wins.
      const trinket = this.trinketImages.find((image) => image.worldBounds.contains(finger.x, finger.y));
      // The order matters: isDoubleTap() also records the tap, and a swipe must not be recorded as
      // one.
      if (trinket && !this.isSwipeOnto(trinket, finger) && !this.isDoubleTap(trinket)) this.onTrinketMouseUp(trinket);
      // With the input on: the next tap may come at once.
      void this.moveStrip(SNAP_MS, Easing.Elastic.Out);
    } else void this.snapToCurrentPage();
  }

  /** It came from elsewhere, up or down, and means neither. A tap may slip as far as it likes on the thing itself. */
  private isSwipeOnto(trinket: Sprite, { x, y }: PointLike): boolean {
    // On a width of 1000 the limit is 30. A finger going from y 400 to 460 counts as a swipe onto
    // a trinket spanning 430 to 500, but as a tap on one spanning 390 to 500.
    return Math.abs(y - this.initDragYPos) >= this.clickThreshold && !trinket.worldBounds.contains(x, this.initDragYPos);
  }

  /** Whoever taps twice means the thing, not its mark's coming and going. */
  private isDoubleTap(trinket: Sprite): boolean {
    const { now } = this.game.time;
    const isSame = trinket === this.lastTapped && now - this.lastTapTime < DOUBLE_TAP_MS;
    this.lastTapped = trinket;
    // Renewed by ignored taps as well, so in a quick run at 0, 200 and 400 ms only the first one
    // counts.
    this.lastTapTime = now;
    return isSame;
  }

  private calcDragDirection(travel: number): DragDirection {
    // With a width of 1000, a travel of 29 is a tap, 30 to 100 snaps back, and 101 turns the page.
    // A negative travel, the finger moving left, leads to the next page.
    if (Math.abs(travel) < this.clickThreshold) return DragDirection.NONE;
    if (Math.abs(travel) <= this.dragThreshold) return DragDirection.SNAP;
    return travel < 0 ? DragDirection.LEFT : DragDirection.RIGHT;
  }

  private async snapToCurrentPage(): Promise<void> {
    this.disableInput();
    await this.moveStrip(SNAP_MS, Easing.Elastic.Out);
    this.enableInput();
  }

  private async goToNextPage(): Promise<void> {
    await this.turnTo(this.currentPage + 1);
  }

  private async goToPrevPage(): Promise<void> {
    await this.turnTo(this.currentPage - 1);
  }

  private async turnTo(page: number): Promise<void> {
    const { contentPageCoords: middles, currentPage } = this;
    // Covers a drag beyond the first or last page: the strip just springs back.
    if (page < 0 || page >= middles.length) {
      await this.snapToCurrentPage();
      return;
    }
    this.disableInput();
    // Changed before the move, because moveStrip() reads it as its target. Going from page 1 to
    // page 2 on a width of 1000 takes it from -1000 to -2000.
    this.currentContentLoc -= middles[page] - middles[currentPage];
    await this.moveStrip(200, Easing.Back.Out);
    this.currentPage = page;
    // Redrawn only after the move, so the page being left does not vanish while it is still in
    // sight.
    this.drawPagesWithinReach();
    const place = `${page}_${middles.length}`;
    FKAnalyticsManager.Instance.trackState(`content/game/inqueue/trinkets/${place}`, `Items${place}`, gameNameAndPlays());
    void this.showArrow(this.leftArrow, page > 0);
    void this.showArrow(this.rightArrow, page < middles.length - 1);
    this.enableInput();
  }

  private async moveStrip(duration: number, easing: EasingFunction): Promise<void> {
    const { game, draggableContentSprite: strip } = this;
    // Two tweens on the same x would pull the strip both ways, so the older one goes first.
    game.tweens.stopAllOf(strip);
    await PromiseUtil.tween(game, game.tweens.to(strip, { x: this.currentContentLoc }, { duration, easing }));
  }

  private disableInput(): void {
    for (const object of [this.draggableContentSprite, this.leftArrow, this.rightArrow]) object.inputEnabled = false;
    // The pulses rest while the strip moves and carry on from where they were. Before the first
    // showing there are none, hence the optional calls.
    this.leftArrowTween?.pause();
    this.rightArrowTween?.pause();
  }

  private enableInput(): void {
    for (const object of [this.draggableContentSprite, this.leftArrow, this.rightArrow]) object.inputEnabled = true;
    this.leftArrowTween?.resume();
    this.rightArrowTween?.resume();
  }

  // The arrows

  /** Its tip points to the edge of the screen at `edge`. */
  private addArrow(edge: number, onPress: () => void): Sprite {
    const arrow = this.add(new Sprite(this.game, edge, this.draggableContentSprite.y, 'button-pagination-arrow'));
    // The anchor sits at the tip, so the arrow reaches inward from the edge, on the left as well
    // once it is mirrored.
    arrow.anchor.set(1, 0.5);
    arrow.height = this.game.height * 0.08;
    arrow.scale.x = arrow.scale.y;
    arrow.inputEnabled = true;
    arrow.events.onPress.add(onPress);
    arrow.visible = false;
    arrow.alpha = 0;
    return arrow;
  }

  private async showArrow(arrow: Sprite, isShown: boolean): Promise<void> {
    // Made visible before fading in and hidden only after fading out, as otherwise neither fade
    // would be seen.
    if (isShown) arrow.visible = true;
    await this.fade(arrow, isShown ? 1 : 0, SprellsTrinketsPage.ARROW_FADE_DURATION);
    if (!isShown) arrow.visible = false;
  }

  private startArrowPulses(): void {
    this.leftArrowTween = this.pulse(this.leftArrow, -this.arrowScale);
    this.rightArrowTween = this.pulse(this.rightArrow, this.arrowScale);
  }

  private pulse(arrow: Sprite, scaleX: number): Tween {
    // Restores the full size first, since hide() may have stopped the last pulse midway. The sign
    // of scaleX is kept throughout, so the left arrow stays mirrored.
    arrow.scale.set(scaleX, this.arrowScale);
    const options = { duration: 200, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity, delay: 5000, repeatDelay: 1000 };
    return this.game.tweens.to(arrow.scale, { x: scaleX * 0.75, y: this.arrowScale * 0.75 }, options);
  }

  private async slide(y: number, easing: EasingFunction): Promise<void> {
    // Moves the whole page, with 0 as its lowered place, so everything on it travels along.
    await PromiseUtil.tween(this.game, this.game.tweens.to(this, { y }, { duration: DROP_MS, easing }));
  }

  private async fade(object: DisplayObject, alpha: number, duration = FADE_MS): Promise<void> {
    await PromiseUtil.tween(this.game, this.game.tweens.to(object, { alpha }, { duration }));
  }

  private reportShowing(): void {
    const analytics = FKAnalyticsManager.Instance;
    analytics.startTiming(ITEMS_TIMING);
    analytics.startTiming(SESSION_TIMING);
    // The label tells which of the two faces came down: the trinkets or the question about the
    // room.
    analytics.trackAction('ShowItems', 'Book', 'ShowItems', this.isDisplayingTrinkets ? 'Items' : 'Location', gameNameAndPlays());
    if (!this.isDisplayingTrinkets) analytics.trackState('content/game/inqueue/declare', 'ItemsAreYouHere', gameName());
  }
}

function gameName(): ReportFields {
  return { [FKAnalyticsManager.GAME_NAME]: SprellsTrinketsPage.GAME_NAME };
}

function gameNameAndPlays(): ReportFields {
  return { ...gameName(), [FKAnalyticsManager.GAME_PLAYS]: GameController.Instance.state.getActivityPlays(SprellsTrinketsPage.GAME_NAME) };
}
