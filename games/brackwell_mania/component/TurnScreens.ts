import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import type { Curtain } from 'games/brackwell_mania/component/Curtain';
import { HeaderBar } from 'games/brackwell_mania/component/HeaderBar';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';
import { PassAndPlayShowable } from 'games/brackwell_mania/component/PassAndPlayShowable';
import { TextArrowButton } from 'games/brackwell_mania/component/TextArrowButton';

const SLIDE = { duration: 500, easing: Easing.Sine.InOut };
const FADE_MS = 250;
// In shares of the screen's height. READY swells between the words below the picture and the curtain's footer.
const PICTURE_Y = 0.4;
const READY_Y = 0.76;
/** Between the picture and the bars above and below it. */
const GAP = 0.015;

/**
 * What comes before a turn, over the closed curtain: the phone is passed on, then the game is explained. Each waits for
 * READY. Its owner adds it to the screen, above the curtain.
 */
export class TurnScreens extends Group {
  readonly topBar: MessageBar;
  readonly bottomBar: MessageBar;
  readonly readyButton: TextArrowButton;
  readonly passAndPlayAnimation: PassAndPlayShowable;
  private readonly headerBar: HeaderBar;
  private readonly picture: Sprite | null = null;

  /** The texts stand above and below the picture that they explain. */
  constructor(game: EngineGame, private readonly curtain: Curtain, topText = '', bottomText = '', pictureKey?: string) {
    super(game);
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    this.topBar = this.add(new MessageBar(game, topText));
    this.topBar.bottom = 0;
    this.bottomBar = this.add(new MessageBar(game, bottomText));
    this.bottomBar.top = height;
    if (pictureKey !== undefined) {
      this.picture = this.add(new Sprite(game, width / 2, height * PICTURE_Y, pictureKey));
      this.picture.anchor.set(0.5);
      scaleToBounds(this.picture, width * 0.8, height * 0.225);
      this.picture.alpha = 0;
    }
    this.headerBar = this.add(new HeaderBar(game, phrases.text('common.how_to_play')));
    this.headerBar.bottom = 0;
    this.passAndPlayAnimation = this.add(new PassAndPlayShowable(game));
    this.passAndPlayAnimation.x = width / 2;
    this.passAndPlayAnimation.y = height / 2;
    this.readyButton = this.add(new TextArrowButton(game, phrases.text('common.ready').toUpperCase()));
    this.readyButton.x = width / 2;
    this.readyButton.y = height * READY_Y;
    this.readyButton.alpha = 0;
    this.readyButton.visible = false;
    this.readyButton.startPulse();
  }

  /** `text`: to whom. Until that player is ready. `onArrival`: the phone has changed hands. */
  async pass(text: string, onArrival?: () => void): Promise<void> {
    await this.closeCurtain();
    this.passAndPlayAnimation.text = text;
    await this.passAndPlayAnimation.show();
    onArrival?.();
    await this.ready();
    await this.passAndPlayAnimation.hide();
  }

  /** Opens the curtain in the end. The upper bar may stay for the turn, at the top of the screen. */
  async instruct(keepsTopBar = false): Promise<void> {
    await this.explain();
    await this.leave(keepsTopBar);
    void this.curtain.hide();
  }

  /** Until the player is ready: all of it still stands there then. */
  async explain(): Promise<void> {
    const { tweens, height } = this.game;
    await this.closeCurtain();
    const { picture } = this;
    const middle = height * 0.45;
    const slides = [
      tweens.to(this.headerBar, { top: 0 }, SLIDE),
      tweens.to(this.topBar, { bottom: (picture?.top ?? middle) - height * GAP }, SLIDE),
      tweens.to(this.bottomBar, { top: (picture?.bottom ?? middle) + height * GAP }, SLIDE),
    ];
    if (picture) slides.push(this.fade(picture, 1, SLIDE.duration));
    await allOf(slides);
    await this.ready();
  }

  async leave(keepsTopBar = false): Promise<void> {
    const { game: { tweens, height }, picture } = this;
    const leaving = [
      tweens.to(this.headerBar, { bottom: 0 }, SLIDE),
      tweens.to(this.topBar, keepsTopBar ? { top: height * GAP } : { bottom: 0 }, SLIDE),
      tweens.to(this.bottomBar, { top: height }, SLIDE),
    ];
    if (picture) leaving.push(this.fade(picture, 0, FADE_MS));
    await allOf(leaving);
  }

  /** Shows the button until it is pressed. It takes no press on its way out. */
  async ready(): Promise<void> {
    const { readyButton } = this;
    readyButton.visible = true;
    readyButton.ignoresInput = false;
    this.fade(readyButton, 1, FADE_MS);
    await PromiseUtil.signal(readyButton.events.onChildPress);
    this.game.sound.play('snd_ui_click');
    readyButton.ignoresInput = true;
    // Its footer mustn't ask anything over the turn that begins.
    this.curtain.ignoresInput = true;
    this.fade(readyButton, 0, FADE_MS).onComplete.addOnce(() => (readyButton.visible = readyButton.alpha > 0));
  }

  private async closeCurtain(): Promise<void> {
    this.curtain.ignoresInput = false;
    if (!this.curtain.isShowing) await this.curtain.show(true);
  }

  private fade(object: DisplayObject, alpha: number, duration: number): Tween {
    return this.game.tweens.to(object, { alpha }, { duration });
  }
}

const allOf = (tweens: readonly Tween[]): Promise<unknown> => Promise.all(tweens.map((tween) => PromiseUtil.tween2(tween)));
