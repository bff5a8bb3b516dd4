/*
 * Plays the finale as one chain of awaited steps: camera, press on the button, three darts
 * together with the effect, then the outcome. Whether the camera opened decides between the live
 * view and a painted poster; the answer to the effect decides between the ending and a return to
 * the gallery. Saving is switched off in init() and given back on both of these ways out. Waits
 * take the shutdown signal or go through whileOpen, because the state may close in the middle of
 * any animation.
 */
import { OrblyCamera } from 'corvail-common/component/camera/OrblyCamera';
import { ShowEffectResult } from 'corvail-common/orbly/ShowEffectController';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Emitter } from 'engine/display/Emitter';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { PointLike } from 'engine/geometry';
import { ArrowPrompt } from 'games/brackwell_mania/component/ArrowPrompt';
import { BigButton } from 'games/brackwell_mania/component/BigButton';
import { BrackwellCamera } from 'games/brackwell_mania/component/camera/BrackwellCamera';
import { DIALOG_KEYS, loadKit, SNATCH_KEYS } from 'games/brackwell_mania/component/kitFiles';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';
import { Snatch } from 'games/brackwell_mania/component/Snatch';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { loadPosterSound } from 'games/brackwell_mania/minigame/poster/posterFile';
import { PosterGameState } from 'games/brackwell_mania/minigame/poster/PosterGameState';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';
import { CutSceneState } from 'games/brackwell_mania/state/CutSceneState';
import { StateNames } from 'games/brackwell_mania/StateNames';

/** Forgotten when the finale ends. */
const OWN_IMAGES = {
  'map-bg': 'hub/map-cosmetics/floor.jpg',
  'poster-bg': 'poster/poster-7.jpg',
  outline: 'poster/outline.png',
  'button-green-fire': 'poster/installation/button-fire.png',
  'inst-cannon': 'poster/installation/cannon.png',
  'inst-dart': 'poster/installation/dart.png',
};
const LOOT_SIZE = 230;

const SLIDE_IN = { duration: 350, easing: Easing.Sine.Out };
const TURN = { duration: 250, easing: Easing.Sine.InOut };
const FLIGHT_MS = 450;
const HIT_MS = 350;
const IN_USE_READING_MS = 3000;
const LOOT_READING_MS = 2000;
/** Left, right, left, in shares of the screen's width. */
const TARGETS = [0.3, 0.7, 0.3];

/**
 * The end of the story: the party aims the phone at the last poster in the queue and fires, an effect goes off there,
 * and the villain is caught. While somebody else's effect runs, the party goes back to the gallery.
 */
export class PosterInstallationState extends BrackwellBaseState {
  /**
   * Three answers of IN_USE send the party back; from the fourth on, the ending plays in spite of
   * it.
   */
  static readonly MAX_IN_USE_ATTEMPTS = 3;
  /** In this run of the app. */
  static inUseAttemptCount = 0;

  targetYPosition = 0;
  private bg!: Sprite;
  private cameraSprite!: BrackwellCamera;
  private posterBg!: Sprite;
  private itemsEmitter!: Emitter;
  private dartLayer!: Group;
  private outline!: Sprite;
  private headerInstructions!: MessageBar;
  private footerGroup!: Group;
  private cannon!: Sprite;
  private fireButton!: BigButton;
  private snatch!: Snatch;
  /** Or may be any moment. */
  private isCameraOpen = false;
  /** Nothing is stored until the villain is caught: a party that closes the game before goes on from the gallery. */
  private restoreSave!: () => void;

  /**
   * The state can be started several times, so what belongs to one run is set here and not at the
   * fields.
   */
  override init(): void {
    super.init();
    this.targetYPosition = this.game.height * 0.35;
    this.isCameraOpen = false;
    // The returned function brings back the former setting and does not simply turn saving on:
    // where nothing could be saved before, nothing is saved afterwards.
    this.restoreSave = GameController.Instance.state.disableSave();
  }

  override preload(): void {
    super.preload();
    for (const [key, file] of Object.entries(OWN_IMAGES)) this.load.image(key, `assets/${file}`);
    this.load.sheet('inst-loot', 'assets/poster/installation/loot-sheet.png', LOOT_SIZE, LOOT_SIZE);
    loadKit(this.load, 'ui-bottom-panel', 'tiling-bar', 'prompt-arrow', 'button-big-backplate', 'button-big-frame', ...SNATCH_KEYS, ...DIALOG_KEYS);
    loadPosterSound(this.load, 'dart_fire');
  }

  override create(): void {
    void super.create();
    this.createScene();
    this.createHeaderAndFooter();
    this.snatch = this.add.existing(new Snatch(this.game));
    // The story starts only when the overlay has gone, so the header does not slide in unseen.
    playThrough(whileOpen(this, this.dismissOverlay()).then(() => this.playPoster()));
  }

  override shutdown(): void {
    // Also true while the camera is still starting, so a state that closes during the start ends
    // it too.
    if (this.isCameraOpen) this.cameraSprite.closeCamera();
    // The keys of the dialog, the panel, the arrow and the button's parts are left in the cache;
    // only the finale's pictures and those of the snatch go.
    for (const key of [...Object.keys(OWN_IMAGES), ...SNATCH_KEYS, 'inst-loot']) this.cache.removeImage(key);
    super.shutdown();
  }

  async playPoster(): Promise<void> {
    const analytics = BKMAnalyticsManager.Instance;
    analytics.onInstallationStarts();
    // A camera may take its time.
    this.tweens.to(this.headerInstructions, { top: 0 }, SLIDE_IN);
    this.cameraSprite.hideCaptureImage();
    // Set before the wait so that shutdown() closes a camera that is still opening. The next line
    // replaces it with the real result.
    this.isCameraOpen = true;
    this.isCameraOpen = await whileOpen(this, this.cameraSprite.openCamera());
    analytics.onPosterWatch();
    // By the time this resolves, a camera that was open has been closed by the photo step, and the
    // footer has started to leave or has come back for a new try.
    if (await this.doShowControlEffect(this.isCameraOpen)) {
      this.doBShow();
      await this.finish();
      return;
    }
    // Has to come before the gallery starts, or the posters solved there would not be stored.
    this.restoreSave();
    this.startState(StateNames.POSTER);
  }

  /** Over what the camera sees. */
  async doCameraFlow(): Promise<void> {
    // The map covers the screen until the camera runs; fading it out uncovers the live picture.
    // The fades are not awaited, so the button can be pressed while they run.
    this.tweens.to(this.bg, { alpha: 0 }, { duration: 350 });
    this.tweens.to(this.outline, { alpha: 1 }, { duration: 200 });
    this.slideFooterIn();
    await this.waitForClickFireButton();
  }

  /**
   * The outline stays transparent here, since the painted poster needs no help with aiming. Its
   * fade-out after the press then changes nothing.
   */
  async doFakeCameraFlow(): Promise<void> {
    this.tweens.to(this.posterBg, { alpha: 1 }, { duration: 350 });
    this.slideFooterIn();
    await this.waitForClickFireButton();
  }

  /** The photo stays on the screen; without one, the poster's picture takes its place. */
  async snapShotScreen(): Promise<void> {
    await whileOpen(this, this.cameraSprite.capture());
    // A missing texture is the sign that no photo was taken. The map comes back as well, because
    // the poster keeps its proportions and may not fill the screen.
    if (!this.cache.hasImage(OrblyCamera.CAPTURE_TEXTURE)) this.bg.alpha = this.posterBg.alpha = 1;
    this.cameraSprite.closeCamera(false);
    // Tells shutdown() that there is nothing left to close.
    this.isCameraOpen = false;
  }

  async waitForClickFireButton(): Promise<void> {
    this.fireButton.startPulse();
    await this.nextPress();
    this.sound.play('snd_ui_click');
    this.fireButton.stopPulse();
    this.tweens.to(this.outline, { alpha: 0 }, { duration: 150 });
  }

  /** False when the party has to try again later. */
  async doShowControlEffect(cameraEnabled: boolean): Promise<boolean> {
    await (cameraEnabled ? this.doCameraFlow() : this.doFakeCameraFlow());
    // The effect and the darts start together and both are awaited. A quick answer still lets the
    // three darts fly, about 3 x (250 + 450) = 2100 ms, and a slow one leaves the request to look
    // up on the screen.
    const [result] = await whileOpen(this, Promise.all([
      GameController.Instance.showEffectController.triggerDefaultEffect(5),
      this.doFireDart(cameraEnabled).then(() => this.showHold()),
    ]));
    BKMAnalyticsManager.Instance.onPosterTrigger(result);
    if (result === ShowEffectResult.SUCCESS) this.doAShow();
    // The count goes up only for IN_USE, as the first test ends the condition otherwise. It is
    // compared before it grows: 0, 1 and 2 lead to a new try, 3 gives true. A FAILURE also gives
    // true, so the story ends well even without the effect.
    if (result !== ShowEffectResult.IN_USE || PosterInstallationState.inUseAttemptCount++ >= PosterInstallationState.MAX_IN_USE_ATTEMPTS) return true;
    await this.showTryAgain();
    return false;
  }

  async doFireDart(cameraEnabled: boolean): Promise<void> {
    // On a screen of 1080 x 1920 the targets are (324, 672), (756, 672) and (324, 672) again.
    const [first, ...others] = TARGETS.map((x) => ({ x: x * this.game.width, y: this.targetYPosition }));
    // The press is answered at once, however long the photo takes.
    await Promise.all([this.turnCannon(first), cameraEnabled && this.snapShotScreen()]);
    // Waits for the turn and the photo both, so no dart gets into the picture that is taken.
    await this.fireDart(first);
    for (const target of others) {
      await this.turnCannon(target);
      await this.fireDart(target);
    }
    // Not awaited: the header can change while the footer is still leaving.
    this.tweens.to(this.footerGroup, { top: this.game.height }, { duration: 350, easing: Easing.Sine.In });
  }

  /**
   * Turns around the middle of the screen's lower edge, where the cannon's foot stands once the
   * footer is in. The quarter turn is added because the cannon is drawn pointing up, while atan2
   * counts from the right. For (324, 672) on 1080 x 1920, atan2(-1248, -216) is about -99.8
   * degrees, which gives -9.8, a slight lean to the left.
   */
  async turnCannon({ x, y }: PointLike): Promise<void> {
    const { width, height } = this.game;
    const rotation = Math.atan2(y - height, x - width / 2) + Math.PI / 2;
    await PromiseUtil.tween2(this.tweens.to(this.cannon, { rotation }, TURN), this.shutdownSignal);
  }

  /** The cannon points there. */
  async fireDart({ x, y }: PointLike): Promise<void> {
    const { cannon, game, shutdownSignal, tweens } = this;
    // Starts at the cannon's pivot. The layer lies below the footer, so the dart seems to come out
    // of the barrel.
    const dart = this.dartLayer.add(new Sprite(game, game.width / 2, game.height, 'inst-dart'));
    // The point of the dart is its top edge, so the tip and not the middle reaches the target.
    dart.anchor.set(0.5, 0);
    scaleToSingleBound(dart, cannon.width * 0.175);
    dart.rotation = cannon.rotation;
    this.sound.play('dart_fire');
    // Shrinking to half its size makes the dart fly away from the party into the picture.
    tweens.to(dart, { scale: dart.scale.x / 2 }, { duration: FLIGHT_MS, easing: Easing.Cubic.In });
    tweens.to(dart, { alpha: 0 }, { duration: FLIGHT_MS - HIT_MS, delay: HIT_MS, easing: Easing.Sine.Out });
    // The hit shows at 350 ms, just as the dart begins its fade of 100 ms, so one takes over from
    // the other.
    this.time.once(HIT_MS, () => void this.snatch.show(x, y));
    await PromiseUtil.tween2(tweens.to(dart, { x, y }, { duration: FLIGHT_MS, easing: Easing.Sine.Out }), shutdownSignal);
    dart.visible = false;
  }

  showHold(): void {
    this.setHeader('look_up', 40);
  }

  /**
   * Uses the fire button again under another text. The press is awaited directly, without the
   * pulse and the click of the first one. Both messages keep the size that showHold() has set.
   */
  async showTryAgain(): Promise<void> {
    this.setHeader('in_use1');
    await PromiseUtil.time(this.game, IN_USE_READING_MS, this.shutdownSignal);
    this.setHeader('in_use2');
    this.fireButton.text = phrase('try_again');
    this.slideFooterIn();
    BKMAnalyticsManager.Instance.onPosterInUse();
    await this.nextPress();
  }

  /** The effect itself is the show. */
  doAShow(): void {}

  /** It rains loot. */
  doBShow(): void {
    BKMAnalyticsManager.Instance.onPosterAnimation();
    this.setHeader('header_toys_found', 25);
    this.itemsEmitter.start(250);
  }

  async finish(): Promise<void> {
    const { state } = GameController.Instance;
    // Whoever closes the game from here on finds the farewell at the next launch.
    this.restoreSave();
    state.exitTriggered = true;
    await PromiseUtil.time(this.game, LOOT_READING_MS, this.shutdownSignal);
    this.showArrow();
    // Listening starts only now; a tap during the reading time is lost and cannot skip the
    // message.
    await PromiseUtil.signal(this.input.onPress, this.shutdownSignal);
    const analytics = BKMAnalyticsManager.Instance;
    analytics.onPosterInstallationTime(false, false);
    analytics.onPosterInstallationTime(false, true);
    // Stored only after the tap. Until then the record has the exit flag but not this poster.
    state.addCompletedPoster(PosterGameState.INSTALLATION_POSTER_ID);
    await whileOpen(this, this.showOverlay());
    CutSceneState.showCutScene(this.game, 'grubbet_caught', StateNames.HUB);
  }

  /**
   * The order of adding is the order of drawing: map, camera, painted poster, loot, darts,
   * outline. The header, the footer and the snatch are added later and lie above these.
   */
  private createScene(): void {
    const { game } = this;
    const { height, width } = game;
    this.bg = this.add.existing(new Sprite(game, 0, 0, 'map-bg'));
    this.bg.width = width;
    this.bg.height = height;
    this.cameraSprite = this.add.existing(new BrackwellCamera(game));
    this.posterBg = this.addPicture('poster-bg', 1, 1, 0.5);
    // Makes the largest piece of loot 40% of the screen's width: at 1080 the scale is 1080 / 575,
    // about 1.88, and 230 x 1.88 is 432. The smallest is half of that.
    const lootScale = width / (2.5 * LOOT_SIZE);
    this.itemsEmitter = this.add.existing(new Emitter(game, width / 2, height * 0.02, 'inst-loot', {
      most: 50,
      frames: null,
      life: 5000,
      width,
      speedX: [-0.1 * width, 0.1 * width],
      speedY: [0.24 * height, 0.4 * height],
      spin: [-20, 20],
      scale: [lootScale / 2, lootScale],
    }));
    this.dartLayer = this.add.existing(new Group(game));
    this.outline = this.addPicture('outline', 0.7, 0.55, 0.45);
  }

  private createHeaderAndFooter(): void {
    const { game } = this;
    const { height, width } = game;
    this.headerInstructions = this.add.existing(new MessageBar(game, phrase('header_instructions'), 32));
    this.headerInstructions.bottom = 0;
    // Inside the footer, y = 0 is the lower edge and its parts stand upwards from there. With the
    // footer's y at the screen's height, the panel and the cannon rest on the bottom.
    const footer = (this.footerGroup = this.add.existing(new Group(game)));
    const panel = footer.add(new Sprite(game, 0, 0, 'ui-bottom-panel'));
    panel.anchor.set(0, 1);
    panel.width = width;
    panel.height = height * 0.175;
    this.cannon = footer.add(new Sprite(game, width / 2, 0, 'inst-cannon'));
    this.cannon.anchor.set(0.5, 1);
    // On squarer screens it would hide what the party aims at.
    scaleToBounds(this.cannon, width / 2, height * 0.39);
    this.fireButton = footer.add(new BigButton(game, phrase('btn_fire').toUpperCase(), 'button-green-fire'));
    scaleToBounds(this.fireButton, panel.width * 0.35, panel.height * 0.85);
    this.fireButton.centerX = width / 2;
    this.fireButton.bottom = 0;
    // Sets the top and not y: the cannon rises above the panel and would otherwise still be seen.
    footer.top = height;
  }

  /** Transparent yet, in the middle; all in shares of the screen. */
  private addPicture(key: string, maxWidth: number, maxHeight: number, middle: number): Sprite {
    const { height, width } = this.game;
    const picture = this.add.existing(new Sprite(this.game, width / 2, height * middle, key));
    picture.anchor.set(0.5);
    scaleToBounds(picture, width * maxWidth, height * maxHeight);
    picture.alpha = 0;
    return picture;
  }

  private slideFooterIn(): void {
    // Moves y where hiding moves the top, so the resting place does not depend on how tall the
    // cannon is.
    this.tweens.to(this.footerGroup, { y: this.game.height }, SLIDE_IN);
  }

  /** A tap goes on. */
  private showArrow(): void {
    const { height, width } = this.game;
    const arrow = this.add.existing(new ArrowPrompt(this.game));
    scaleToSingleBound(arrow, width * 0.14);
    arrow.right = width * 0.98;
    // Measured by the width, like the right side, so that both margins are equal.
    arrow.bottom = height - width * 0.02;
    this.tweens.from(arrow, { alpha: 0 }, { duration: 200 });
  }

  /** The size, in points, stays until another is given. */
  private setHeader(key: string, fontSize?: number): void {
    // Without a size the last one holds: the 40 of the hold message also serves the two messages
    // of a busy effect.
    if (fontSize) this.headerInstructions.fontSize = TextUtil.getFontSize(this.game.width, fontSize);
    this.headerInstructions.text = phrase(key);
  }

  /**
   * Waits for a single press that comes after the call; earlier ones do not count.
   */
  private async nextPress(): Promise<void> {
    await PromiseUtil.signal(this.fireButton.events.onChildPress, this.shutdownSignal);
  }
}

/**
 * A constant below the class is enough, because it is read only when a method runs, after the
 * module has loaded. phrase('btn_fire') looks up poster_inst.btn_fire.
 */
const phrase = (key: string): string => LocalizationManager.Instance.text(`poster_inst.${key}`);
