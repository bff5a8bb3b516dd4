/*
 * Types out four localized lines one after another, waits for a press after each, and then fades
 * to the hub. create builds the whole stage in one go and starts play, the async sequence that
 * drives text and pictures. Two pictures share one spot: the first goes with the opening two
 * lines, the second comes in with the third. The waits are tied to the open state through
 * whileOpen or shutdownSignal.
 */
import { TypewriterText } from 'corvail-common/component/text/TypewriterText';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Footlights } from 'games/brackwell_mania/component/Footlights';
import { FOOTLIGHTS_KEYS, loadKit } from 'games/brackwell_mania/component/kitFiles';
import { Game } from 'games/brackwell_mania/Game';
import { StateNames } from 'games/brackwell_mania/StateNames';
import { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';

/**
 * Both preload and shutdown walk this list, so a picture added here is loaded and later dropped
 * from the cache as well. The floor and the kit are outside it, and this class leaves them cached.
 */
const IMAGES: readonly (readonly [key: string, file: string])[] = [
  ['set-complete', 'intro/set-complete.png'],
  ['group-play', 'intro/group-play.png'],
  ['small-box', 'intro/small-box.png'],
  ['split-dialog-short', 'intro/split-dialog-short.png'],
];
const FADE_MS = 350;
const LETTER_MS = 15;
/**
 * Share of the game's width that a line may fill: 970 of 1000.
 */
const WRAP = 0.97;
/** Of the board's height: between its rail and the lights. */
const TEXT_MIDDLE = 0.41;

/** Tells in four lines how the game is played. */
export class IntroState extends BrackwellBaseState {
  setCompleteImg!: Sprite;
  groupPlayImg!: Sprite;
  speechBox!: Group;
  text!: TypewriterText;

  override preload(): void {
    super.preload();
    for (const [key, file] of IMAGES) this.load.image(key, `assets/${file}`);
    this.load.image('map-bg', 'assets/hub/map-cosmetics/floor.jpg');
    loadKit(this.load, ...FOOTLIGHTS_KEYS, 'generic-header', 'logo', 'typewriter_loop');
  }

  override create(): void {
    void super.create();
    this.createStage();
    playThrough(this.play());
  }

  /** What no other screen shows would only take up memory: this one comes once in a visit. */
  override shutdown(): void {
    for (const [key] of IMAGES) this.cache.removeImage(key);
    super.shutdown();
  }

  async writeText(key: string): Promise<void> {
    this.text.text = LocalizationManager.Instance.text(key);
    // Needs the new text in place, so it follows the assignment and comes before the first letter
    // is typed.
    TextUtil.evenOutLines(this.text, this.game.width * WRAP);
    await whileOpen(this, this.text.typewriter(LETTER_MS, 'typewriter_loop', null, this.shutdownSignal));
  }

  private async play(): Promise<void> {
    await whileOpen(this, this.dismissOverlay());
    for (const key of ['intro.description_1', 'intro.description_2']) {
      await this.writeText(key);
      await this.tap();
    }
    // Awaited alone, so that the first picture is gone before the second appears in the same
    // place: 350 ms out, then 350 ms in.
    await this.fade(this.setCompleteImg, 0);
    // Typing and fading run together; the wait for a press begins when the slower one is done.
    await Promise.all([this.writeText('intro.description_3'), this.fade(this.groupPlayImg, 1)]);
    await this.tap();
    await this.writeText('intro.description_4');
    await this.tap();
    await this.fadeToState(StateNames.HUB);
  }

  /**
   * Listens from the moment it is called. play calls it after a line is written, so a press during
   * the typing isn't taken for the one that leads on.
   */
  private tap(): Promise<unknown> {
    return PromiseUtil.signal(this.input.onPress, this.shutdownSignal);
  }

  private fade(picture: Sprite, alpha: number): Promise<void> {
    return PromiseUtil.tween2(this.tweens.to(picture, { alpha }, { duration: FADE_MS }), this.shutdownSignal);
  }

  private createStage(): void {
    const { width, height } = this.game;
    // Later additions lie in front, so the order of these calls is the order of the layers, from
    // the floor up to the footlights.
    const floor = this.addPicture('map-bg');
    floor.width = width;
    floor.height = height;
    this.setCompleteImg = this.addPicture('set-complete');
    this.groupPlayImg = this.addPicture('group-play');
    this.groupPlayImg.alpha = 0;

    const header = this.addPicture('generic-header');
    scaleToSingleBound(header, width);
    const plate = this.addPicture('small-box');
    // Under a header 200 high the plate may be 220 high and hang below it, which is why the
    // pictures keep clear of the plate and not of the header.
    scaleToBounds(plate, width * 0.6, header.height * 1.1);
    plate.centerX = width / 2;
    const logo = this.addPicture('logo');
    scaleToBounds(logo, plate.width * 0.8, plate.height * 0.8);
    logo.centerX = plate.centerX;
    logo.centerY = plate.centerY;

    this.createSpeechBox();
    this.add.existing(new Footlights(this.game));
    // Plate and speech box must have their final places by now. With plate.bottom at 220 and
    // speechBox.top at 1000, room is 780 and the pictures are centred at 610.
    const room = this.speechBox.top - plate.bottom;
    for (const picture of [this.setCompleteImg, this.groupPlayImg]) {
      scaleToBounds(picture, width, room);
      picture.centerX = width / 2;
      picture.centerY = plate.bottom + room / 2;
    }
  }

  private createSpeechBox(): void {
    const { game } = this;
    const { width, height } = game;
    this.speechBox = this.add.existing(new Group(game, null));
    const backplate = this.speechBox.add(new Sprite(game, 0, 0, 'split-dialog-short'));
    scaleToSingleBound(backplate, width);
    // Measured on the backplate after scaling: a height of 500 puts the middle of the text at 205.
    this.text = this.speechBox.add(new TypewriterText(game, width / 2, backplate.height * TEXT_MIDDLE, '', {
      fontFamily: Game.DEFAULT_FONT, fontSize: 80, fill: Game.TEXT_COLOR_WHITE, align: 'center',
    }));
    this.text.anchor.set(0.5);
    this.text.setShadow(Game.TEXT_SHADOW_OFFSET_MED_X, Game.TEXT_SHADOW_OFFSET_MED_Y, Game.TEXT_SHADOW_DIAG, 0);
    TextUtil.scaleDownTextToHeight(this.text, backplate.height / 2);
    this.speechBox.bottom = height;
  }

  private addPicture(key: string): Sprite {
    return this.add.existing(new Sprite(this.game, 0, 0, key));
  }
}
