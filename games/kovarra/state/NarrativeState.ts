/*
 * Runs the common course of the screens around a minigame, while subclasses supply the texts and
 * the middle part. create() starts open(), which builds everything under the overlay,
 * createContent() included, and then plays the entrance: ring and beam, band, the two lines, and
 * at last playContent(). Meanwhile update() turns the ring by spinSpeed, which open() slows down
 * with a tween. The helpers takeScale(), popUp() and showNextButton() are there for the
 * subclasses' part.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { tabletFit } from 'corvail-common/util/ScaleUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import type { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { TitleLight } from 'games/kovarra/component/TitleLight';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';

const FONT_SIZE = 100;
/** Of the band's width, for its lines. */
const LINE = 0.79;
/** Degrees a frame. */
const SPIN = { first: 6, last: 0.5 };

/** What stands before and after each minigame: its name over a turning ring, then what there is to say, then a button. */
export abstract class NarrativeState extends SpaceBaseState {
  spinSpeed = SPIN.first;
  spinCircle?: TitleLight;
  nextButton!: CTAButton;

  override init(): void {
    super.init();
    // The tween in open() leaves this at SPIN.last, so a second visit would start with a slow
    // ring.
    this.spinSpeed = SPIN.first;
    this.spinCircle = undefined;
  }

  override preload(): void {
    super.preload();
    TitleLight.preload(this.load);
    this.load.image('mission-window-tall', 'assets/hub/mission-window-tall.png');
    for (const key of ['mission-brief-anim', 'mission-brief-cta-appear']) SoundUtil.loadSound(this.load, key, `assets/sound/narrative/${key}`);
  }

  override create(): void {
    void super.create();
    // open() runs without a break up to its first await, so button, ring and the subclass's
    // content exist when create() returns.
    playThrough(this.open());
  }

  override update(): void {
    super.update();
    // Goes by frames, not by time: at 60 frames a second, 6 makes one full turn a second, and 0.5
    // makes a twelfth of one.
    if (this.spinCircle) this.spinCircle.angle += this.spinSpeed;
  }

  /** Asks for no score that isn't there: that would make one. */
  isHighscoreAvailable(): boolean {
    const controller = GameController.Instance;
    const key = controller.activeGameState;
    // The first check has to stand first, as it keeps getMinigameScore() from being called for a
    // game not completed. A highscore of 0 counts as none.
    return controller.hasCompletedMinigame(key) && controller.state.getMinigameScore(key).highScore !== 0;
  }

  getTitle(): string {
    const { activeGameState, games } = GameController.Instance;
    // For a key outside the list the title stays empty, and no phrase is looked up.
    return games.includes(activeGameState) ? LocalizationManager.Instance.text(`game_names.${activeGameState}`) : '';
  }

  abstract getNextButtonTextTag(): string;
  abstract getSubTitleTextTag(): string;
  /** Builds what the screen has to say, unseen. */
  abstract createContent(): void;
  /** Shows it, and makes the button live. */
  abstract playContent(): Promise<void>;

  /** What reports call the minigame. */
  protected get metricsName(): string {
    return KVAnalyticsManager.gameNameMap[GameController.Instance.activeGameState];
  }

  /** The scale to which a panel pops up; until then it has none. */
  protected takeScale(panel: Group): number {
    // One number stands for both axes, so a panel must be scaled evenly, and placed, before it
    // comes here.
    const scale = panel.scale.x;
    panel.scale.set(0);
    return scale;
  }

  protected async popUp(panel: Group, scale: number): Promise<void> {
    await PromiseUtil.tween2(this.tweens.to(panel, { scale }, { duration: 400, easing: Easing.Back.Out }), this.shutdownSignal);
  }

  protected async showNextButton(): Promise<void> {
    this.sound.play('mission-brief-cta-appear');
    await whileOpen(this, this.nextButton.show());
  }

  private async open(): Promise<void> {
    const { add, game, tweens, shutdownSignal } = this;
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    addFullScreen(this, 'background');
    const button = new CTAButton(game, phrases.text(this.getNextButtonTextTag()), undefined, false, shutdownSignal);
    this.nextButton = add.existing(button);
    button.x = width / 2;
    button.y = height * 0.85;

    // On low screens it leaves the results their place.
    const size = Math.min(width * 0.65, height * 0.6 - width * 0.33);
    const y = height * 0.25;
    // A screen of 1000 by 2000 gives a ring of 650, the share of the width; at 1000 by 1400 the
    // height decides, and it is 840 - 330 = 510.
    const circle = (this.spinCircle = add.existing(new TitleLight(game, y, 'circle-design', size, size)));
    const band = add.existing(new TitleLight(game, y, 'title-band', width * 0.94, height * 0.2));
    const beam = add.existing(new TitleLight(game, y, 'lightbeam', width, height * 0.05));
    const title = this.addTitle(this.getTitle(), Game.DEFAULT_FONT_COLOUR, band.width * LINE);
    // The title waits just beyond the right edge and the subtitle just beyond the left, so they
    // slide in towards each other.
    title.left = width;
    title.bottom = beam.top + height * 0.02;
    const subTitle = this.addTitle(phrases.text(this.getSubTitleTextTag()), Game.FONT_COLOUR_BLUE, band.width * LINE);
    subTitle.right = 0;
    subTitle.top = beam.bottom - height * 0.02;
    // Needs the button and the ring in place, since subclasses lay out their panels between them.
    this.createContent();

    await whileOpen(this, this.dismissOverlay());
    this.sound.play('mission-brief-anim');
    for (const light of [circle, beam]) light.appear();
    await PromiseUtil.tween2(tweens.to(this, { spinSpeed: SPIN.last }, { duration: 1000, easing: Easing.Sine.Out }), shutdownSignal);
    band.appear();
    const slides = [title, subTitle].map((line) => tweens.to(line, { centerX: width / 2 }, { duration: 500, easing: Easing.Expo.Out }));
    // Both lines take the same 500 ms, so waiting for one is enough.
    await PromiseUtil.tween2(slides[0], shutdownSignal);
    await this.playContent();
  }

  /** On tablets it is smaller, as is the ring, which it would hide. */
  private addTitle(text: string, fill: string, maxWidth: number): Text {
    const title = this.add.existing(new Text(this.game, 0, 0, text, {
      fontFamily: Game.DEFAULT_FONT, fontSize: FONT_SIZE * tabletFit(this.game), fill,
      stroke: Game.DEFAULT_FONT_STROKE, strokeThickness: Game.FONT_STROKE_SMALL,
    }));
    TextUtil.scaleDownSingleLineTextToWidth(title, maxWidth);
    return title;
  }
}
