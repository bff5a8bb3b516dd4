/*
 * Runs the book from the closed cover on the table until the party leaves it. create() builds the
 * layers and the first pages, starts the remaining loads and hands over to play(), which runs the
 * page loop and the zoom onto the cover side by side. The loop takes pages from currentPageViews,
 * waits for a tap on each and refills the queue from BookLogic before the last one turns. The hunt
 * and the quit ribbon act beside that loop and reach it through exitConfirmed and onPageClicked,
 * while listenToTouches() shuts out taps during a turn.
 */
import { blackSheet } from 'corvail-common/component/blackSheet';
import { Park } from 'corvail-common/enum/Park';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { tellHost } from 'corvail-common/orbly/callHost';
import { BaseState } from 'corvail-common/state/BaseState';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import type { Graphics } from 'engine/display/Graphics';
import type { Group } from 'engine/display/Group';
import type { Sprite } from 'engine/display/Sprite';
import { TURN_ANIMATION_DURATION_MS } from 'games/zaffrins_flight/enum/PageTurn';
import { TurnDirection } from 'games/zaffrins_flight/enum/TurnDirection';
import { BookLogic } from 'games/zaffrins_flight/logic/BookLogic';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { BookSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/BookSequenceController';
import { MinigamePromptStatus, MinigameSequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/MinigameSequenceController';
import type { Activity, JSONSequenceData } from 'games/zaffrins_flight/model/BookData';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { Cover } from 'games/zaffrins_flight/pages/Cover';
import type { Page } from 'games/zaffrins_flight/pages/Page';
import { SprellsTrinketsPage } from 'games/zaffrins_flight/pages/SprellsTrinketsPage';
import { queueFirstPageFiles, queueHuntFiles, queueOpeningFiles, queuePageFiles } from 'games/zaffrins_flight/state/bookFiles';
import { ConfirmDialog } from 'games/zaffrins_flight/view/ConfirmDialog';
import { DebugPanel } from 'games/zaffrins_flight/view/DebugPanel';
import { QuitButton } from 'games/zaffrins_flight/view/PageTopButton';
import { ReminderDialog } from 'games/zaffrins_flight/view/ReminderDialog';
import { RibbonArrow } from 'games/zaffrins_flight/view/RibbonArrow';

const ZOOM_MS = 500;
/**
 * A share of the screen's width and height: on a screen 1000 wide the closed book is 350 wide.
 */
const CLOSED_BOOK_SIZE = 0.35;
const RIBBON_FADE_MS = 250;
const BLOCKER_OPACITY = 0.75;
const BLOCKER_FADE_MS = 200;
const VISIT_TIMING = 'OffToOddmere';

/**
 * The book, open on the table for as long as the party plays: its pages one after the other, the ribbons at their
 * top edge, and the trinket hunt that comes down over them.
 */
export class BookState extends BaseState {
  static readonly TURN_ANIMATION_DURATION_MS = TURN_ANIMATION_DURATION_MS;

  private logic!: BookLogic;
  /** Built and not yet shown, in showing order. */
  private currentPageViews: Page[] = [];
  private currentPageView?: Page;
  /**
   * False until the cover has turned, so that a page that is ready earlier does not become
   * turnable beneath it.
   */
  private canInteractWithPages = false;
  private hasPageFiles = false;

  private pageGroup!: Group;
  private uiGroup!: Group;
  private dialogGroup!: Group;
  private quitButton!: QuitButton;
  private quitConfirmDialog!: ConfirmDialog;
  private clickBlocker!: Graphics;
  private spPage!: SprellsTrinketsPage;
  private room!: Sprite;
  private introCover!: Sprite;
  private cover!: Cover;

  override init(...args: unknown[]): void {
    super.init(...args);
    // Field initialisers run once per object, so a second start of the same state needs its queue
    // and flags reset here.
    this.currentPageViews = [];
    this.currentPageView = undefined;
    this.canInteractWithPages = false;
  }

  override preload(): void {
    super.preload();
    // LoadingState queues these too; pictures that are in the cache by now are left out, so only
    // the missing ones are asked for again.
    queueOpeningFiles(this.game);
    queueFirstPageFiles(this.game);
  }

  override async create(): Promise<void> {
    super.create();
    const { width, height } = this.game;
    const rearCorner = this.addToGameLayer(this.make.sprite(0, 0, 'page-fake-corner'));
    rearCorner.width = width;
    rearCorner.height = height;
    // The groups lie in the order in which they are added: pages, then ribbons and hunt, then the
    // quit dialog, with the room and covers of createOpening() above them.
    this.pageGroup = this.addToGameLayer(this.make.group());
    this.uiGroup = this.addToGameLayer(this.make.group());
    this.dialogGroup = this.addToGameLayer(this.make.group());
    this.listenToTouches(false);
    this.createQuitRibbon();
    this.createOpening();

    this.logic = new BookLogic(this.cache.json<JSONSequenceData[]>('pages') ?? []);
    this.createNextPageSequence(this.logic.getNextSequence());
    if (ZaffrinConfig.Instance.park === Park.TVQ) GameController.Instance.createOutroSubscription();
    // The controller is static and outlives this state, so shutdown() has to remove the listener
    // with the same function and context.
    BookLogic.bookSequenceController.onSetFinished.add(this.onSetChanged, this);

    // Lies over the quit ribbon but under the hunt page, which is added after it. The hunt's show
    // and hide switch its input, while only the reminder darkens it.
    this.clickBlocker = this.uiGroup.add(blackSheet(this.game));
    this.clickBlocker.alpha = 0;
    this.createTrinketHunt();
    if (ZaffrinConfig.Instance.showDebugMenu) this.uiGroup.add(new DebugPanel(this.game));

    // Behind the opening and the first page, the hunt's last.
    queuePageFiles(this.game);
    queueHuntFiles(this.game);
    this.load.start();
    // Needs all children in place, since it goes through the game layer, and must run before the
    // overlay fades, since its timers count from this call.
    this.drawRoomFirst();
    await this.dismissOverlay();
    await this.play();
  }

  override shutdown(): void {
    this.listenToHunt(false);
    this.quitButton.clickedSignal.removeAll();
    BookLogic.bookSequenceController.onSetFinished.remove(this.onSetChanged, this);
    super.shutdown();
  }

  // The opening

  private createOpening(): void {
    const { width, height } = this.game;
    this.room = this.addToGameLayer(this.make.sprite(width / 2, height / 2, 'room-background'));
    this.room.anchor.set(0.5);
    this.room.width = width;
    this.room.height = height;
    this.room.inputEnabled = true;

    this.introCover = this.addToGameLayer(this.make.sprite(0, 0, 'cover'));
    this.introCover.width = width * CLOSED_BOOK_SIZE;
    this.introCover.height = height * CLOSED_BOOK_SIZE;
    // Centred after sizing: the sprite hangs by its upper left corner, so a later change of size
    // would move its centre.
    this.introCover.centerX = width / 2;
    this.introCover.centerY = height / 2;
    this.introCover.inputEnabled = true;

    this.cover = this.addToGameLayer(new Cover(this.game));
    // Stays hidden until the zoom ends, when playIntro() puts it in the place of the flat picture.
    this.cover.visible = false;
  }

  /** The book begins to show sooner: what the room hides is drawn while it fades in, a part at a time. */
  private drawRoomFirst(): void {
    // Children that are hidden already are passed over; otherwise the timers below would show the
    // turning cover before the zoom.
    const hidden = this.gameGroup!.children.filter((child) => child.visible && child !== this.room && child !== this.introCover);
    hidden.forEach((child, index) => {
      child.visible = false;
      // The steps divide the fade evenly and leave out its start and end: four children and a fade
      // of 500 ms would give 100, 200, 300 and 400 ms.
      this.time.once((this.FADE_DURATION_MS * (index + 1)) / (hidden.length + 1), () => (child.visible = true));
    });
  }

  /** The first page lies under the cover already. */
  private async play(): Promise<void> {
    FKAnalyticsManager.Instance.trackState('content/game/inqueue/cutscene/animation', 'BookOpen', { [FKAnalyticsManager.CUTSCENE]: 'BookOpen' });
    // Not awaited, because the loop lasts as long as there are pages. It sets currentPageView
    // before its first wait, so the page is known by the time the cover has turned.
    void this.showPages();
    await this.playIntro();
    this.canInteractWithPages = true;
    this.listenToTouches(true);
    // If this page became ready during the intro, showPage() set turnable to false, and nothing
    // else would switch it on.
    if (this.currentPageView) this.currentPageView.turnable = true;
  }

  /** Goes up to the book on the table and opens it. */
  private async playIntro(): Promise<void> {
    const { game, room, introCover, cover } = this;
    const { width, height } = game;
    const zoom = { duration: ZOOM_MS, easing: Easing.Sine.InOut };
    // The room grows by the same factor as the book. On a screen 1000 wide the book goes from 350
    // to 1000, so the room goes from 1000 to about 2857.
    const nearer = { width: (room.width * width) / introCover.width, height: (room.height * height) / introCover.height };
    this.tweens.to(room, nearer, zoom);
    // Both tweens share one duration, so it is enough to wait for the book's.
    await PromiseUtil.tween(game, this.tweens.to(introCover, { x: 0, y: 0, width, height }, zoom));
    cover.visible = true;
    cover.turnable = true;
    introCover.destroy();
    room.destroy();
    await cover.turn(TurnDirection.LEFT);
    cover.destroy();
  }

  // The pages

  /** Puts the pages beneath those that lie there already. */
  private createNextPageSequence(sequence: Activity): void {
    // One flat list of views, so the index below counts views and not data entries: entries that
    // build two views and one view give 0, 1, 2.
    const views = sequence.flatMap((page) => page.build(this.game));
    views.forEach((view, index) => {
      view.pageIndexWithinActivity = index;
      view.visible = false;
      // Each view goes to the very bottom, so the first ends up on top: A, B, C lie as C, B, A
      // from below, all beneath the page still shown.
      this.pageGroup.addAt(view, 0);
    });
    this.currentPageViews.push(...views);
    this.uncoverNextPage();
  }

  /** Only the page beneath the shown one is drawn along, so that it is ready when that one turns. */
  private uncoverNextPage(): void {
    this.currentPageViews[0]?.uncover();
  }

  private async showPages(): Promise<void> {
    // The queue is read afresh in each round, because showPage() adds to it and goToEndPage()
    // empties it. The loop ends only when a new sequence brings no views.
    for (let page = this.currentPageViews.shift(); page; page = this.currentPageViews.shift()) {
      this.currentPageView = page;
      await this.showPage(page);
    }
  }

  private async showPage(page: Page): Promise<void> {
    const controller = GameController.Instance;
    this.uncoverNextPage();
    // Each turn hides both ribbons, so a page that allows them has to bring them back.
    if (page.showQuit) {
      void this.quitButton.show();
      if (!controller.exitConfirmed) {
        // This ride met the hunt before the app was closed.
        if (controller.state.getActivityPlays(SprellsTrinketsPage.GAME_NAME) > 0) this.revealHuntRibbon();
        this.spPage.showRibbon();
      }
    }
    await page.readyToTurn();
    page.turnable = this.canInteractWithPages;
    // Once the exit is confirmed the page turns as soon as it is ready. This also covers an exit
    // confirmed before the wait began, when the dispatch in goToEndPage() finds nobody listening
    // here.
    if (!controller.exitConfirmed) await PromiseUtil.signal(page.onPageClicked);
    // Told before the next sequence is asked for below, so that the logic chooses with this
    // activity counted as done.
    if (page.isFinalPageOfActivity) this.logic.completedActivity();
    // The queue is refilled before the turn, not after it, so that the next page already lies
    // beneath the one that lifts.
    if (!this.currentPageViews.length) {
      await this.waitForPageFiles();
      this.createNextPageSequence(this.logic.getNextSequence());
    }
    await this.doTurnPage(page);
    page.destroy();
  }

  /** The first time only: what failed is fetched again, but holds up no further page. */
  private async waitForPageFiles(): Promise<void> {
    queuePageFiles(this.game);
    if (this.hasPageFiles) this.load.start();
    else await PromiseUtil.load(this.load);
    this.hasPageFiles = true;
  }

  private async doTurnPage(page: Page): Promise<void> {
    // Stays off until the turn is over, so a second tap cannot reach the next page or a ribbon
    // halfway. The ribbons slide away meanwhile without being waited for.
    this.listenToTouches(false);
    void this.quitButton.hide();
    void this.spPage.trinketsButton.hide();
    await page.turn(TurnDirection.LEFT);
    this.listenToTouches(true);
  }

  /** Neither the pages nor the ribbons feel a finger while the book itself moves. */
  private listenToTouches(isListening: boolean): void {
    // The quit dialog is in dialogGroup and keeps its input; the hunt page and the click blocker
    // are in uiGroup and lose theirs.
    this.pageGroup.ignoresInput = this.uiGroup.ignoresInput = !isListening;
  }

  /** A set ends while its last page is still up. */
  private onSetChanged(_setID: number, theme: string): void {
    const hunt = GameController.Instance.sprellsTrinketsSequenceController;
    // The delay lasts as long as a page turn, so the ribbon does not fade in at once.
    this.revealHuntRibbon(TURN_ANIMATION_DURATION_MS);
    if (hunt.canInterrupt()) void this.spPage.show();
    // The intro set neither counts towards the next minigame prompt nor resets the answer to the
    // last one.
    if (theme === BookSequenceController.THEME_INTRO) return;
    this.logic.minigameSequenceController.setsSinceLastPrompt += 1;
    MinigameSequenceController.confirmedMinigamePrompt = MinigamePromptStatus.NOT_ASKED;
  }

  // The trinket hunt

  private createTrinketHunt(): void {
    this.spPage = this.uiGroup.add(new SprellsTrinketsPage(this.game));
    const { trinketsButton } = this.spPage;
    void trinketsButton.hide();
    trinketsButton.alpha = 0;
    // Doubles as the mark that the ribbon has not been revealed yet, which revealHuntRibbon()
    // checks.
    trinketsButton.visible = false;
    this.listenToHunt(true);
    void this.spPage.hide(true);
  }

  private revealHuntRibbon(delay = 0): void {
    const { trinketsButton } = this.spPage;
    // A ribbon that is visible already is left alone, so calls from later pages and sets do not
    // start the fade again.
    if (GameController.Instance.sprellsTrinketsSequenceController.hasOptedOutOfSP || trinketsButton.visible) return;
    trinketsButton.visible = true;
    this.tweens.to(trinketsButton, { alpha: 1 }, { duration: RIBBON_FADE_MS, delay });
  }

  private listenToHunt(isListening: boolean): void {
    const { onShowPage, onHidePage } = this.spPage;
    // Both listeners come off first, so calling this twice with true still leaves one of each.
    onShowPage.remove(this.onSprellsTrinketsShow, this);
    onHidePage.remove(this.onSprellsTrinketsHide, this);
    if (!isListening) return;
    onShowPage.add(this.onSprellsTrinketsShow, this);
    onHidePage.add(this.onSprellsTrinketsHide, this);
  }

  private onSprellsTrinketsShow(): void {
    this.clickBlocker.inputEnabled = true;
  }

  private async onSprellsTrinketsHide(): Promise<void> {
    const { exitConfirmed, reachedTrinketRoom } = GameController.Instance;
    // A confirmed exit moves the book on; otherwise the reminder comes up each time the hunt
    // closes until the trinket room has been reached. Its end is awaited, so the blocker holds
    // until the dialog is gone.
    if (exitConfirmed) this.goToEndPage();
    else if (!reachedTrinketRoom) await this.showReminderDialog();
    this.clickBlocker.inputEnabled = false;
  }

  /** Turns the shown page as soon as it may be turned, and drops those that lie beneath it. */
  private goToEndPage(): void {
    // splice(0) empties the queue in place, so showPage() finds no page left and asks the logic
    // for the next sequence.
    for (const page of this.currentPageViews.splice(0)) page.destroy();
    this.currentPageView?.onPageClicked.dispatch();
  }

  /** Points out the ribbon that brings the hunt back. */
  private async showReminderDialog(): Promise<void> {
    const { game, clickBlocker } = this;
    const { trinketsButton } = this.spPage;
    clickBlocker.inputEnabled = true;
    this.tweens.to(clickBlocker, { alpha: BLOCKER_OPACITY }, { duration: BLOCKER_FADE_MS });
    // With the listeners off, a hunt page that opens or closes meanwhile can neither release the
    // blocker nor call up a second reminder.
    this.listenToHunt(false);
    trinketsButton.ignoresInput = true;

    // The arrow comes first because the dialog is placed by its lower edge, with a gap of 2% of
    // the height: 20 on a screen 1000 high.
    const arrow = this.addToGameLayer(new RibbonArrow(game, trinketsButton.worldBounds));
    const dialog = this.addToGameLayer(new ReminderDialog(game));
    await dialog.show(arrow.bottom + game.height * 0.02);
    await PromiseUtil.signal(dialog.confirmButton.events.onPress);
    this.sound.play('fk-sfx-ui-click');
    arrow.visible = false;
    await dialog.hide();
    dialog.destroy();
    arrow.destroy();

    this.tweens.to(clickBlocker, { alpha: 0 }, { duration: BLOCKER_FADE_MS });
    this.listenToHunt(true);
    trinketsButton.ignoresInput = false;
  }

  // Leaving the book

  private createQuitRibbon(): void {
    const { width } = this.game;
    const phrase = (key: string): string => LocalizationManager.Instance.text(`quit.${key}`);
    this.quitButton = this.uiGroup.add(new QuitButton(this.game));
    // Scaled before it is placed, since the right edge depends on the size. On a screen 1000 wide
    // the bound is 175 and the right edge lies at 975.
    scaleToSingleBound(this.quitButton, width * 0.175);
    this.quitButton.top = 0;
    this.quitButton.right = width * 0.975;
    this.quitButton.clickedSignal.add(() => void this.onQuitClicked());
    void this.quitButton.hide();
    this.quitConfirmDialog = this.dialogGroup.add(
      new ConfirmDialog(this.game, phrase('title'), phrase('text'), phrase('yes'), phrase('no'), false),
    );
  }

  private async onQuitClicked(): Promise<void> {
    const { quitButton, quitConfirmDialog: dialog } = this;
    // After a confirmed exit the ribbon closes the game without asking; before that the dialog has
    // to be answered first.
    if (GameController.Instance.exitConfirmed) {
      // Keeps a second tap from ending the visit twice while the timing is being sent.
      quitButton.ignoresInput = true;
      await this.endVisit();
      quitButton.ignoresInput = false;
      reportExit('Exit', 'Outro', 'Exit');
      this.closeGame();
      return;
    }
    reportExit('Exit', 'Book', 'Exit');
    const isQuitting = await dialog.ask();
    reportExit(isQuitting ? 'Exit_Confirm' : 'Exit_Cancel', 'Book', isQuitting ? 'ExitConfirm' : 'ExitCancel');
    if (isQuitting) {
      // Awaited before closing, so that the timing is dealt with while the game still runs. The
      // dialog stays up until then.
      await this.endVisit();
      this.closeGame();
    }
    await dialog.hide();
  }

  private async endVisit(): Promise<void> {
    await FKAnalyticsManager.Instance.endTiming(VISIT_TIMING, VISIT_TIMING, '', '', FKAnalyticsManager.bookPlace());
  }

  private closeGame(): void {
    GameController.Instance.showEffectController.shutdown();
    // The call is passed as a function, so OrblyAPI is not touched until tellHost() runs it.
    tellHost(() => OrblyAPI.closeGame());
  }
}

/**
 * Adds the current place in the book to each report, read at the moment of the call.
 */
function reportExit(action: string, category: string, trackerAction: string): void {
  FKAnalyticsManager.Instance.trackAction(action, category, trackerAction, '', FKAnalyticsManager.bookPlace());
}
