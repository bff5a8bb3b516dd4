/*
 * Runs the gallery: a row of cards that is paged by dragging or by arrows, and a play button that
 * opens the card in the middle. Paging ends in animateToPoster, which locks input, updates the
 * current poster and moves the row. Play goes through onPosterSelected, which either lets a jigsaw
 * grow out of its card and shrink back, or asks about the finale and leaves for it. The flags
 * canMove and canStartPoster keep these flows from overlapping. The poster shown last and the
 * scores live in the shared game state.
 */
import { blackSheet } from 'corvail-common/component/blackSheet';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { Rectangle } from 'engine/geometry';
import type { Pointer } from 'engine/Pointer';
import type { Tween } from 'engine/Tween';
import type { Targets, Tweenable, TweenOptions } from 'engine/Tweens';
import { BigButton } from 'games/brackwell_mania/component/BigButton';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';
import { TopPanel } from 'games/brackwell_mania/component/TopPanel';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { DragPosterGame } from 'games/brackwell_mania/minigame/poster/DragPosterGame';
import { GalleryArrow } from 'games/brackwell_mania/minigame/poster/GalleryArrow';
import { GalleryGlow } from 'games/brackwell_mania/minigame/poster/GalleryGlow';
import { loadGallery, unloadGallery } from 'games/brackwell_mania/minigame/poster/galleryFiles';
import { Poster } from 'games/brackwell_mania/minigame/poster/Poster';
import { FINALE_ID, type PosterData } from 'games/brackwell_mania/minigame/poster/posterFile';
import { PosterInstallationConfirmation } from 'games/brackwell_mania/minigame/poster/PosterInstallationConfirmation';
import { PosterPreview } from 'games/brackwell_mania/minigame/poster/PosterPreview';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';
import { StateNames } from 'games/brackwell_mania/StateNames';

const SIDEWAYS = { along: 'horizontal' } as const;
const PAGING = { duration: 350, easing: Easing.Back.Out };
const PLAY_BUTTON_SLIDE = { duration: 300, easing: Easing.Back.Out };
const BAR_SLIDE = { duration: 350, easing: Easing.Sine.InOut };
/** From the card to the whole screen, and back. */
const IN_MS = 750;
const OUT_MS = 1000;

/** The posters of the queue hang side by side. Each is a jigsaw, but for the last, which leads to the finale. */
export class PosterGameState extends GameBaseState {
  static readonly INSTALLATION_POSTER_ID = FINALE_ID;
  /** Of the screen's width. */
  static readonly X_DRAG_THRESHOLD_FOR_NEXT_PAGE = 0.2;

  /**
   * Read from the cache in init; empty if the file isn't there, which sends create back to the
   * hub.
   */
  posterDataArray: readonly PosterData[] = [];
  posterPreviews: PosterPreview[] = [];
  /** The row of posters. */
  posterScroller!: Group;
  /** From one poster to the next. */
  posterWidth = 0;
  /** Where the row stands when its first poster is in the middle. */
  origPosterScrollerOffset = 0;
  /** The one in the middle. */
  currentPosterNum = 0;
  /**
   * Changes together with currentPosterNum, in setCurrentPoster.
   */
  isCurrentPosterInstallation = false;
  /**
   * Both flags are false until start, and again while the row moves or a poster is open. Whoever
   * clears them has to set them again, unless the state is being left.
   */
  canMove = false;
  canStartPoster = false;
  currentPoster?: DragPosterGame;

  private glowMask!: GalleryGlow;
  private activePosterGroup!: Group;
  private topUIGroup!: Group;
  private bottomUIGroup!: Group;
  private header!: TopPanel;
  private buttonPlay!: BigButton;
  /**
   * The y at which the play button rests, to which slidePlayButton brings it back.
   */
  private initialPlayButtonY = 0;
  private backButton!: Sprite;
  private leftArrow!: GalleryArrow;
  private rightArrow!: GalleryArrow;
  private messageBar!: MessageBar;
  private installationConfirmation!: PosterInstallationConfirmation;
  /** The party goes back to the hub. */
  private isQuitting = false;

  override init(): void {
    super.init();
    // Two fingers would drag two things.
    const { input } = this;
    // The old limit is kept, and put back at shutdown.
    const { maxPointers } = input;
    input.maxPointers = 1;
    this.shutdownSignal.addOnce(() => (input.maxPointers = maxPointers));
    this.posterDataArray = this.cache.json<PosterData[]>('poster-data') ?? [];
    this.posterPreviews = [];
    this.currentPosterNum = 0;
    this.isCurrentPosterInstallation = this.canMove = this.canStartPoster = this.isQuitting = false;
    this.currentPoster = undefined;
  }

  override preload(): void {
    super.preload();
    if (this.numPosters > 0) loadGallery(this.load, this.posterDataArray);
  }

  override create(): void {
    void super.create();
    // The rest relies on at least one poster: createPosters reads the first card, and clamped
    // would yield 0 for an empty list.
    if (this.numPosters === 0) {
      console.error('[Poster] create(): there are no posters');
      this.startState(StateNames.HUB);
      return;
    }
    // The order matters: what is added later is drawn on top, so an open jigsaw covers the cards,
    // and the arrows take their place from the row that createPosters has laid out.
    this.createBackground();
    this.createPosters();
    this.activePosterGroup = this.add.existing(new Group(this.game));
    this.createHeader();
    this.createFooter();
    this.backButton = this.add.existing(this.createBackButton());
    this.backButton.visible = false;
    this.createArrows();
    this.messageBar = this.add.existing(new MessageBar(this.game, LocalizationManager.Instance.text('poster.instructions'), 30));
    // Just below the screen, from where playPoster slides it up.
    this.messageBar.top = this.game.height;
    this.installationConfirmation = this.add.existing(new PosterInstallationConfirmation(this.game));
    // Until the overlay is gone, play has no handler and canMove is false, so taps on the arrows
    // do nothing.
    playThrough(whileOpen(this, this.dismissOverlay()).then(() => this.start()));
  }

  override shutdown(): void {
    unloadGallery(this.game, this.posterDataArray);
    super.shutdown();
  }

  get numPosters(): number {
    return this.posterDataArray.length;
  }

  /** Goes from the first poster to the one that the party saw last. */
  async start(): Promise<void> {
    // Has to come before animateToPoster, which returns at once while canMove is false.
    this.canMove = this.canStartPoster = true;
    this.buttonPlay.events.onChildPress.add(() => playThrough(this.onPosterSelected()));
    BKMAnalyticsManager.Instance.onGameTime(StateNames.POSTER);
    // Read first, because the forced call below overwrites it with 0.
    const { lastPosterShown } = GameController.Instance.state;
    this.setCurrentPoster(0, true);
    await this.animateToPoster(lastPosterShown);
  }

  onQuitButton(): void {
    this.isQuitting = true;
    this.sound.play('snd_ui_click');
    const { totalScore } = GameController.Instance.state.getMinigameSaveData(StateNames.POSTER);
    const analytics = BKMAnalyticsManager.Instance;
    analytics.onGameTime(StateNames.POSTER, totalScore, true);
    analytics.onPosterHubExit();
    void this.transitionTo(StateNames.HUB);
  }

  /** Whether the party stands before the poster. */
  async onInstallationPosterSelected(): Promise<boolean> {
    const analytics = BKMAnalyticsManager.Instance;
    analytics.onInstallationWayfindState();
    this.slidePlayButton(false);
    const isThere = await whileOpen(this, this.installationConfirmation.show());
    analytics.onInstallationWayfind(isThere);
    await whileOpen(this, this.installationConfirmation.hide());
    // After a yes the button stays away, since the finale follows.
    if (!isThere) this.slidePlayButton(true);
    return isThere;
  }

  async onPosterSelected(): Promise<void> {
    console.log(`[PosterGameState] onPosterSelected() ${this.currentPosterNum}`);
    if (!this.canStartPoster) return;
    this.sound.play('snd_ui_click');
    // Locks paging and a second start until the jigsaw is back on its card or the question was
    // answered with no.
    this.canMove = this.canStartPoster = false;
    this.posterScroller.draggable = false;
    if (!this.isCurrentPosterInstallation) await this.playCurrentPoster();
    else if (await this.onInstallationPosterSelected()) {
      // Returns without unlocking, because the state is being left.
      await this.startFinale();
      return;
    }
    this.canStartPoster = this.canMove = true;
    this.posterScroller.draggable = SIDEWAYS;
  }

  /** Lies on its card, transparent yet. */
  createPoster(posterNum: number): DragPosterGame {
    const poster = this.activePosterGroup.add(new DragPosterGame(this.game, this.posterDataArray[posterNum]));
    const { scale, x, y } = this.placeOfCard(posterNum, poster);
    poster.scale.set(scale);
    poster.x = x;
    poster.y = y;
    poster.alpha = 0;
    return poster;
  }

  /** Until the jigsaw is solved, or the party leaves it. */
  async playPoster(poster: DragPosterGame): Promise<void> {
    const { height } = this.game;
    const hideBar = (): void => {
      // A quick first drag may come while the bar is still sliding in; without this, two tweens
      // would move it in opposite directions.
      this.tweens.stopAllOf(this.messageBar);
      this.tweens.to(this.messageBar, { top: height }, BAR_SLIDE);
    };
    poster.enabled = true;
    // The poster stands at scale 1 and y 0 by now, so the panel's top within it is also its place
    // on the screen.
    this.tweens.to(this.messageBar, { bottom: poster.footerPanel.top }, BAR_SLIDE);
    poster.dragStartSignal.addOnce(hideBar);
    // Whichever comes first ends the play. The completion signal carries no value, so the click is
    // heard for the back button and not for a solved jigsaw.
    const tapped = await Promise.race([
      PromiseUtil.signal(poster.completeSignal, this.shutdownSignal),
      PromiseUtil.signal(this.backButton.events.onPress, this.shutdownSignal),
    ]);
    if (tapped) this.sound.play('snd_ui_click');
    hideBar();
    poster.enabled = false;
    this.updateScore();
  }

  async animatePlayablePosterIn(poster: DragPosterGame): Promise<void> {
    // Runs beside the awaited steps, which take 150, 225 and 375 ms and so fill the 750 of IN_MS.
    this.hideUI(IN_MS * 0.35);
    for (const arrow of [this.leftArrow, this.rightArrow]) {
      this.tweens.to(arrow, { alpha: 0 }, { duration: IN_MS * 0.2 }).onComplete.addOnce(() => (arrow.visible = false));
    }
    // The jigsaw appears over its card before the row fades, so the picture doesn't vanish in
    // between.
    await this.move(poster, { alpha: 1 }, { duration: IN_MS * 0.2 });
    await this.move(this.posterScroller, { alpha: 0 }, { duration: IN_MS * 0.3 });
    // A finger that rested on it may have left it askew.
    this.posterScroller.x = this.placeOfRow(this.currentPosterNum);
    // Centres the picture, and with it the tray, which is centred on the picture.
    const x = (this.game.width - poster.posterBackground.width) / 2;
    await this.move(poster, { scale: 1, x, y: 0 }, { duration: IN_MS * 0.5, easing: Easing.Sine.InOut });
    // Not awaited: the jigsaw can be played while the tray is still coming in.
    void poster.show(IN_MS * 0.5);
    // An earlier way out has left the button at scale 0. Its proper size has to be back before the
    // tween, which grows from 0 to the scale it finds.
    fitBackButton(this.backButton);
    this.backButton.visible = true;
    this.tweens.from(this.backButton, { scale: 0 }, { duration: IN_MS * 0.35, easing: Easing.Back.Out });
  }

  async animatePlayablePosterOut(poster: DragPosterGame): Promise<void> {
    const { backButton } = this;
    // The steps of the way out take 200, 500, 350 and 200 ms, thus 1250 together and more than
    // OUT_MS.
    await Promise.all([
      whileOpen(this, poster.hide(OUT_MS * 0.2)),
      this.move(backButton, { scale: 0 }, { duration: OUT_MS * 0.2, easing: Easing.Back.In }),
    ]);
    backButton.visible = false;
    // The card's place is measured afresh. That works although the row is transparent, because the
    // way in has put it back to its exact position.
    await this.move(poster, this.placeOfCard(this.currentPosterNum, poster), { duration: OUT_MS * 0.5, easing: Easing.Sine.InOut });
    this.showUI(OUT_MS * 0.5);
    // The way in made them invisible; which of them gets its alpha back is up to animateArrows.
    this.leftArrow.visible = this.rightArrow.visible = true;
    await Promise.all([
      this.move(this.posterScroller, { alpha: 1 }, { duration: OUT_MS * 0.35 }),
      this.animateArrows(this.currentPosterNum),
    ]);
    // Last, when the card beneath is fully visible again, so the change from one to the other
    // isn't seen.
    await this.move(poster, { alpha: 0 }, { duration: OUT_MS * 0.2 });
  }

  showUI(durationMs: number): void {
    for (const part of [this.topUIGroup, this.bottomUIGroup]) {
      this.tweens.to(part, { y: 0 }, { duration: durationMs, easing: Easing.Sine.Out });
    }
  }

  hideUI(durationMs: number): void {
    const { bottomUIGroup, topUIGroup } = this;
    const slide = { duration: durationMs, easing: Easing.Sine.In };
    // Moves the group up until its lower edge is at 0: from y 0 with its bottom at 120, it goes to
    // -120.
    this.tweens.to(topUIGroup, { y: topUIGroup.y - topUIGroup.bottom }, slide);
    // Moves the group down until its upper edge leaves the screen: with a height of 1000 and its
    // top at 760, by 240.
    this.tweens.to(bottomUIGroup, { y: bottomUIGroup.y + this.game.height - bottomUIGroup.top }, slide);
  }

  /** Far beyond either end, the row doesn't wait for the finger to lift. */
  onDragUpdate(): void {
    const { hitArea, x } = this.posterScroller;
    const middle = this.game.width / 2;
    // May be called on several updates in a row; the first one clears canMove, and the others end
    // at once in animateToPoster.
    if (x > middle || x + (hitArea?.width ?? 0) < middle) playThrough(this.snapToCurrentPoster());
  }

  async onDragStop(_object: DisplayObject, pointer: Pointer): Promise<void> {
    // Positive when the finger went left, which means onwards. On a screen 1000 wide, going from
    // 700 to 450 gives 250, more than the 200 needed, so one page on; 150 would bring the same
    // poster back.
    const movement = pointer.pressX - pointer.x;
    const threshold = PosterGameState.X_DRAG_THRESHOLD_FOR_NEXT_PAGE * this.game.width;
    const pages = Math.abs(movement) > threshold ? Math.sign(movement) : 0;
    await this.animateToPoster(this.currentPosterNum + pages);
  }

  async prevPage(): Promise<void> {
    await this.turnPage(this.leftArrow, -1);
  }

  async nextPage(): Promise<void> {
    await this.turnPage(this.rightArrow, 1);
  }

  async snapToCurrentPoster(): Promise<void> {
    // A fraction, and below 0 beyond the left end: x 600 with cards of 500 gives -1.2, which
    // becomes poster 0.
    await this.animateToPoster(-this.posterScroller.x / this.posterWidth);
  }

  async animateToPoster(posterNum: number): Promise<void> {
    // Lets one movement run at a time; a call during another is dropped, not queued.
    if (!this.canMove) return;
    const { buttonPlay, leftArrow, posterScroller, rightArrow } = this;
    leftArrow.inputEnabled = rightArrow.inputEnabled = false;
    // Has to be read before setCurrentPoster changes it, or leaving the finale couldn't be told
    // from ordinary paging.
    const wasInstallation = this.isCurrentPosterInstallation;
    this.canMove = this.canStartPoster = false;
    posterScroller.draggable = false;

    const num = this.clamped(posterNum);
    // False when the row merely springs back, so caption, button and glow stay as they are.
    const isNewPage = this.setCurrentPoster(num, false);
    playThrough(this.animateArrows(num));
    const { id } = this.posterDataArray[num];
    // A completed finale can't be started again, whereas a solved jigsaw can be replayed.
    if (this.isCurrentPosterInstallation && GameController.Instance.state.getHasCompletedPoster(id)) buttonPlay.disable();
    else buttonPlay.enable();

    const xDest = this.placeOfRow(num);
    // The finale needs the longer way both on arrival and on departure, because the button's text
    // and the glow change with it.
    if (this.isCurrentPosterInstallation) await this.transitionInstallationPoster(xDest, 'poster.finale', isNewPage);
    else if (wasInstallation) await this.transitionInstallationPoster(xDest, 'common.play', isNewPage);
    else await this.move(posterScroller, { x: xDest }, PAGING);

    if (isNewPage) {
      const caption = this.isCurrentPosterInstallation ? 'poster.installation_caption' : 'poster.poster_caption';
      this.header.text = LocalizationManager.Instance.text(caption);
    }
    this.canStartPoster = this.canMove = true;
    posterScroller.draggable = SIDEWAYS;
    // Tapping is allowed again just where there is a neighbour: with 4 posters, the right arrow is
    // off at number 3.
    rightArrow.inputEnabled = num < this.numPosters - 1;
    leftArrow.inputEnabled = num > 0;
  }

  /** To the poster of the finale, or away from it: PLAY comes back with its other name. */
  async transitionInstallationPoster(xDest: number, buttonTextTag: string, isNewPage: boolean): Promise<void> {
    if (isNewPage) {
      // The button needs 300 ms to leave and the row 350 to move, so its text is changed out of
      // sight.
      this.slidePlayButton(false);
      if (this.isCurrentPosterInstallation) this.glowMask.stop();
      else this.glowMask.hide();
    }
    await this.move(this.posterScroller, { x: xDest }, PAGING);
    if (!isNewPage) return;
    this.buttonPlay.text = LocalizationManager.Instance.text(buttonTextTag);
    await PromiseUtil.tween2(this.slidePlayButton(true), this.shutdownSignal);
    // Paging stays locked until the glow has faded in; its pulse goes on afterwards.
    if (this.isCurrentPosterInstallation) await whileOpen(this, this.glowMask.show());
  }

  /** Whether it is another one than before. */
  setCurrentPoster(posterNum: number, isForced: boolean): boolean {
    const num = this.clamped(posterNum);
    const { state } = GameController.Instance;
    this.posterPreviews.forEach((preview, index) => (preview.highlighted = index === num));
    // Compares with the saved number. start forces poster 0 first, so that this number and
    // currentPosterNum agree from then on.
    if (!isForced && num === state.lastPosterShown) return false;
    state.lastPosterShown = this.currentPosterNum = num;
    this.isCurrentPosterInstallation = this.posterDataArray[num].id === PosterGameState.INSTALLATION_POSTER_ID;
    // The forced first call isn't reported, as the row may move on to another poster straight
    // away.
    if (!isForced) this.trackPosterShown();
    return true;
  }

  /** None points beyond the row's ends. */
  async animateArrows(posterNum: number): Promise<void> {
    const targets = [[this.leftArrow, posterNum > 0], [this.rightArrow, posterNum < this.numPosters - 1]] as const;
    await Promise.all(targets.map(async ([arrow, isShown]) => {
      const alpha = isShown ? 1 : 0;
      // An arrow that already has the right alpha gets no tween, so it doesn't hold up the wait.
      if (arrow.alpha !== alpha) await this.move(arrow, { alpha }, { duration: 200 });
    }));
  }

  /** After every play, solved or not. Rides along with the next save. */
  updateScore(): void {
    const { state } = GameController.Instance;
    const entry = state.getMinigameSaveData(StateNames.POSTER);
    // Never sinks: with a highscore of 5 and 3 completed posters in the present list, it stays 5.
    entry.totalScore = entry.highscore = Math.max(entry.highscore, this.getTrackedTotalScore());
    entry.numPlays++;
    state.allPlays++;
  }

  getTrackedTotalScore(): number {
    const { state } = GameController.Instance;
    // Counts the posters of the present list, so a completed one that is no longer in it adds
    // nothing.
    return this.posterDataArray.filter(({ id }) => state.getHasCompletedPoster(id)).length;
  }

  trackPosterShown(): void {
    const { id } = this.posterDataArray[this.currentPosterNum];
    // The finale has a fixed name here; another poster without a name in the table isn't reported.
    const microName = this.isCurrentPosterInstallation ? 'Volcano' : Poster.MICRO_NAMES_FOR_ID[id];
    if (microName) BKMAnalyticsManager.Instance.onPosterTitleState(microName, this.currentPosterNum + 1, this.numPosters);
  }

  private createBackground(): void {
    const { width, height } = this.game;
    const background = this.add.existing(new Sprite(this.game, 0, 0, 'map-bg'));
    background.width = width;
    background.height = height;
    this.add.existing(blackSheet(this.game, 0.75));
    this.glowMask = this.add.existing(new GalleryGlow(this.game));
  }

  private createPosters(): void {
    const { game } = this;
    const { state } = GameController.Instance;
    const scroller = (this.posterScroller = this.add.existing(new Group(game)));
    this.posterPreviews = this.posterDataArray.map((poster, index) => {
      const preview = scroller.add(new PosterPreview(game, poster));
      preview.completed = state.getHasCompletedPoster(poster.id);
      // On squarer screens the panels would cover more of it.
      scaleToBounds(preview, game.width * 0.75, game.height * 0.55);
      // Overwritten for each card, and the last value becomes the step of paging. The row
      // therefore relies on cards of equal width: with 500 they stand at 0, 500 and 1000.
      this.posterWidth = preview.width;
      preview.x = index * this.posterWidth;
      return preview;
    });
    // Measured before the row is moved, so it fits the row's own coordinates. onDragUpdate takes
    // the row's length from it.
    scroller.hitArea = new Rectangle(scroller.left, scroller.top, scroller.width, scroller.height);
    // Uses the picture's width, not the step between cards: a picture of 600 on a screen of 1000
    // starts at 200.
    this.origPosterScrollerOffset = (game.width - this.posterPreviews[0].posterWidth) / 2;
    scroller.x = this.origPosterScrollerOffset;
    scroller.centerY = game.height / 2;
    scroller.inputEnabled = true;
    scroller.draggable = SIDEWAYS;
    scroller.events.onDragUpdate.add(() => this.onDragUpdate());
    scroller.events.onDragStop.add((object, pointer) => playThrough(this.onDragStop(object, pointer)));
  }

  private createHeader(): void {
    this.topUIGroup = this.add.existing(new Group(this.game));
    this.header = this.topUIGroup.add(new TopPanel(this.game, LocalizationManager.Instance.text('poster.poster_caption')));
    const quitButton = this.topUIGroup.add(this.createBackButton());
    // Once, so that a second tap can't leave twice.
    quitButton.events.onPress.addOnce(() => this.onQuitButton());
  }

  private createFooter(): void {
    const { game } = this;
    this.bottomUIGroup = this.add.existing(new Group(game));
    const panel = this.bottomUIGroup.add(new Sprite(game, 0, 0, 'ui-bottom-panel'));
    panel.width = game.width;
    panel.height = game.height * 0.2;
    panel.bottom = game.height;
    const play = LocalizationManager.Instance.text('common.play');
    const button = (this.buttonPlay = this.bottomUIGroup.add(new BigButton(game, play, 'button-green-next', 'button-green-next-disabled')));
    // The height alone limits the button, however wide its text makes it.
    scaleToBounds(button, Infinity, game.height * 0.23);
    button.centerX = game.width / 2;
    button.bottom = game.height * 0.99;
    this.initialPlayButtonY = button.y;
  }

  private createArrows(): void {
    // The arrows start at the side edges of the middle picture and bob outwards from there.
    const { game, origPosterScrollerOffset: x } = this;
    const y = this.posterScroller.centerY;
    this.leftArrow = this.add.existing(new GalleryArrow(game, 'left', x, y));
    // The row starts at its first poster, which has nothing to its left; animateArrows shows the
    // arrow later.
    this.leftArrow.alpha = 0;
    this.leftArrow.events.onPress.add(() => playThrough(this.prevPage()));
    this.rightArrow = this.add.existing(new GalleryArrow(game, 'right', game.width - x, y));
    this.rightArrow.events.onPress.add(() => playThrough(this.nextPage()));
  }

  /** The way out of the gallery; later, at the same place, that out of a jigsaw. */
  private createBackButton(): Sprite {
    const { width, height } = this.game;
    const button = new Sprite(this.game, 0, 0, 'button-back');
    fitBackButton(button);
    button.top = height * 0.01;
    button.left = width * 0.02;
    button.inputEnabled = true;
    return button;
  }

  private async playCurrentPoster(): Promise<void> {
    const { currentPosterNum } = this;
    const poster = (this.currentPoster = this.createPoster(currentPosterNum));
    await this.animatePlayablePosterIn(poster);
    await this.playPoster(poster);
    // Before the way out, so the card is already marked when the row fades in again.
    if (GameController.Instance.state.getHasCompletedPoster(poster.posterData.id)) this.posterPreviews[currentPosterNum].completed = true;
    await this.animatePlayablePosterOut(poster);
    poster.destroy();
    this.currentPoster = undefined;
  }

  /** There is no way back from it, so whoever has tapped the way out meanwhile doesn't get there. */
  private async startFinale(): Promise<void> {
    if (this.isQuitting) return;
    const analytics = BKMAnalyticsManager.Instance;
    analytics.onPosterInstallationTime(true, true);
    analytics.onPosterInstallationTime(true, false);
    await this.transitionTo(StateNames.POSTER_INSTALLATION);
  }

  private async turnPage(arrow: GalleryArrow, pages: number): Promise<void> {
    // During the squeeze canMove is still true, so isSqueezed is what stops a second tap from
    // turning two pages.
    if (!this.canMove || arrow.isSqueezed) return;
    this.sound.play('snd_ui_click');
    await whileOpen(this, arrow.squeeze());
    await this.animateToPoster(this.currentPosterNum + pages);
  }

  /** With that poster in the middle. */
  private placeOfRow(posterNum: number): number {
    // With an offset of 125 and a step of 750, poster 2 needs the row at -1375.
    return this.origPosterScrollerOffset - posterNum * this.posterWidth;
  }

  /** Where a jigsaw's picture lies exactly over its card's. */
  private placeOfCard(posterNum: number, poster: DragPosterGame): { scale: number; x: number; y: number } {
    const card = this.posterPreviews[posterNum];
    const { x, y } = card.img.worldPosition;
    // A card picture 300 wide and a jigsaw picture of 600 give scale 0.5.
    return { scale: card.posterWidth / poster.posterBackground.width, x, y };
  }

  private slidePlayButton(isShown: boolean): Tween {
    const { buttonPlay, game } = this;
    // Hidden means a whole button height below the screen's edge, so nothing of it peeks out.
    return this.tweens.to(buttonPlay, { y: isShown ? this.initialPlayButtonY : game.height + buttonPlay.height }, PLAY_BUTTON_SLIDE);
  }

  /** The nearest poster that there is. */
  private clamped(posterNum: number): number {
    // With 4 posters, 2.4 becomes 2, -1.2 becomes 0 and 7 becomes 3.
    return Math.max(0, Math.min(Math.round(posterNum), this.numPosters - 1));
  }

  /**
   * K is inferred from the values alone, so the compiler checks that the target has those
   * properties. The shutdown signal is passed along so that the wait is bound to this state.
   */
  private async move<K extends string>(target: Tweenable<NoInfer<K>>, values: Targets<K>, options: TweenOptions): Promise<void> {
    await PromiseUtil.tween2(this.tweens.to(target, values, options), this.shutdownSignal);
  }
}

/**
 * Shared by the creation of the button and the way into a jigsaw, so both arrive at the same size.
 */
function fitBackButton(button: Sprite): void {
  scaleToBounds(button, button.game.width * 0.15, button.game.height * 0.1);
}
