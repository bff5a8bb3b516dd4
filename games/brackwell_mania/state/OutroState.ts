/*
 * Draws the farewell screen and lets one character speak before a button offers to close the game.
 * create() lays the pictures down from back to front, then starts showDialogue() without waiting
 * for it. That method slides the speech box in, writes the messages and ends by fading the button
 * in; pressing it runs closeGame(). The background, speech box and lights are fields of
 * StoryState, and they must be set before the dialogue starts.
 */
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { loadKit } from 'games/brackwell_mania/component/kitFiles';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { StoryState } from 'games/brackwell_mania/state/StoryState';

/**
 * Both preload() and shutdown() go through this table, so an image added here is also dropped from
 * the cache at the end.
 */
const IMAGES: readonly (readonly [key: string, file: string])[] = [
  ['outro-bg', 'bg.jpg'],
  ['outro-light', 'ride_light_effect.png'],
  ['outro-ride', 'ride_vehicle.png'],
];
const MESSAGES = ['outro.messages.1'];
/** Of the board's height. */
const TEXT_SHARE = 0.45;

/** The last screen: the ride waits, and a button closes the game. */
export class OutroState extends StoryState {
  closeButton!: Sprite;

  override preload(): void {
    super.preload();
    for (const [key, file] of IMAGES) this.load.image(key, `assets/outro/${file}`);
    loadKit(this.load, 'close-game-btn', 'banner-header', 'logo', 'character-dialog-corlin');
  }

  override create(): void {
    void super.create();
    this.createRide();
    this.createBanner();
    this.createBottomDialog();
    this.createCloseButton();
    // The dialogue reads speechBox and closeButton at once, before its first await, so both must
    // have been created by now.
    playThrough(this.showDialogue(MESSAGES));
    void this.dismissOverlay();
  }

  override shutdown(): void {
    for (const [key] of IMAGES) this.cache.removeImage(key);
    super.shutdown();
  }

  /** A host that doesn't close the game can be asked again. */
  async closeGame(): Promise<void> {
    // Input stays off while the host decides, so a second press can't ask twice. The catch turns a
    // refusal into a logged error, and the button comes back either way.
    this.closeButton.inputEnabled = false;
    this.game.sound.play('snd_ui_click');
    await GameController.Instance.closeGame().catch((error: unknown) => console.error('[Outro] closeGame()', error));
    this.closeButton.inputEnabled = true;
  }

  private createRide(): void {
    const { width, height } = this.game;
    this.background = this.addPicture('outro-bg');
    this.background.width = width;
    this.background.height = height;
    // showPrompt() waits for presses on the background, and write() hands it to the speech box.
    this.background.inputEnabled = true;
    const light = this.addPicture('outro-light');
    scaleToSingleBound(light, width);
    light.top = height * -0.02;
    const ride = this.addPicture('outro-ride');
    // On tablets it would bob behind the sign.
    scaleToBounds(ride, width * 0.75, height * 0.6);
    ride.centerX = light.centerX = width / 2;
    ride.top = height * 0.24;
    // From 0.24 to 0.18 of the height and back, without end: on a height of 1000 the top moves
    // between 240 and 180.
    this.tweens.to(ride, { top: ride.top * 0.75 }, { duration: 1500, easing: Easing.Quad.InOut, yoyo: true, repeat: Infinity });
  }

  private createBanner(): void {
    const { width, height } = this.game;
    const banner = this.addPicture('banner-header');
    scaleToSingleBound(banner, width);
    const title = this.addPicture('logo');
    scaleToSingleBound(title, banner.width / 2);
    title.centerX = banner.centerX;
    title.top = height * 0.01;
  }

  private createBottomDialog(): void {
    const { width, height } = this.game;
    const portrait = this.addPicture('character-dialog-corlin');
    // Infinity leaves the width unbounded, so the height alone sets the size. The negative scale
    // then mirrors the picture, and its right edge ends 13% of the width beyond the screen.
    scaleToBounds(portrait, Infinity, height * 0.47);
    portrait.scale.x *= -1;
    portrait.right = width * 1.13;
    portrait.top = height * 0.3;
    this.createSpeech();
  }

  private createCloseButton(): void {
    const { width, height } = this.game;
    this.closeButton = this.addPicture('close-game-btn');
    scaleToBounds(this.closeButton, width * 0.15, height * 0.1);
    this.closeButton.right = width;
    this.closeButton.visible = false;
    this.closeButton.inputEnabled = true;
    this.closeButton.events.onPress.add(() => void this.closeGame());
  }

  private async showDialogue(messages: readonly string[]): Promise<void> {
    const { speechBox, closeButton, tweens, game: { height } } = this;
    speechBox.speaker = 'Corlin';
    const arrival = tweens.to(speechBox, { top: height * 0.565 }, { duration: 600, easing: Easing.Cubic.Out });
    await PromiseUtil.tween2(arrival, this.shutdownSignal);
    for (const [index, key] of messages.entries()) {
      BKMAnalyticsManager.Instance.onLoadInstructionCutscene(index + 1, messages.length);
      await whileOpen(this, this.write(key, TEXT_SHARE));
      // The last message gets no prompt, as the close button takes its place; with a single
      // message showPrompt() isn't called here.
      if (index + 1 < messages.length) await this.showPrompt();
    }
    closeButton.visible = true;
    closeButton.alpha = 0;
    tweens.to(closeButton, { alpha: 1 }, { duration: 750 });
  }

  private addPicture(key: string): Sprite {
    return this.add.existing(new Sprite(this.game, 0, 0, key));
  }
}
