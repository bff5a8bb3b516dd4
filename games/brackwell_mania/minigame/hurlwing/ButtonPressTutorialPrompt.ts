/*
 * Draws a window with two looping hands and a line of text, and fades the whole group in and out.
 * The two demonstrations choose a hand and a text through `demonstrate` and then call `show`,
 * while `hide` only fades. `isShowing` names the state that is being faded to and changes before
 * the tween begins, so repeated calls neither restart a fade nor rewind a hand.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { Animation } from 'engine/display/Animation';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { Loader } from 'engine/Loader';
import { Game } from 'games/brackwell_mania/Game';

const FADE_MS = 200;
const FPS = 18;

/** A little window that points at a button and shows what to do with it. All can be called every frame. */
export class ButtonPressTutorialPrompt extends Group {
  isShowing = false;
  private readonly hold: Animation;
  private readonly release: Animation;
  private readonly holdPicture: Sprite;
  private readonly releasePicture: Sprite;
  private readonly instruction: Text;

  static preload(load: Loader): void {
    const folder = 'assets/minigame/planetary-putt';
    load.sheet('hold-prompt', `${folder}/hold-prompt.png`, 150, 304);
    load.sheet('release-prompt', `${folder}/release-prompt.png`, 151, 304);
    load.image('prompt-window', `${folder}/prompt-window.png`);
  }

  constructor(game: EngineGame) {
    super(game);
    const frame = this.add(new Sprite(game, 0, 0, 'prompt-window'));
    frame.anchor.set(0.5, 0.9);
    // The window reaches from 0.9 of its height above the origin to 0.1 below it. In a window 300
    // high, at -270 to 30, a hand is 240 high and stands at -270 to -30.
    const addHand = (key: string): Sprite => {
      const hand = this.add(new Sprite(game, 0, -0.1 * frame.height, key));
      hand.anchor.set(0.5, 1);
      hand.scale.set((0.8 * frame.height) / hand.naturalHeight);
      return hand;
    };
    this.holdPicture = addHand('hold-prompt');
    this.holdPicture.visible = false;
    this.hold = this.holdPicture.animations.add('loop', [0, 1, 2, 3, 4, 4, 4, 3, 2, 1, 0], FPS, true);
    this.releasePicture = addHand('release-prompt');
    this.release = this.releasePicture.animations.add('loop', [0, 1, 2, 3, 4, 5, 5, 5], FPS, true);
    this.instruction = this.add(new Text(game, 0, -0.75 * frame.height, '', {
      fontFamily: Game.DEFAULT_FONT, fontSize: 75, fill: Game.TEXT_COLOR_WHITE,
      stroke: '#000000', strokeThickness: Game.TEXT_STROKE_THICKNESS_EXTRA_LARGE, align: 'center',
    }));
    this.instruction.anchor.set(0.5);
    this.alpha = 0;
  }

  async showHoldAnimation(textKey: string): Promise<void> {
    this.demonstrate(true, textKey);
    await this.show();
  }

  async showReleaseAnimation(): Promise<void> {
    this.demonstrate(false, 'zorbo.release');
    await this.show();
  }

  /**
   * A call during the fade in resolves at once, as `isShowing` is already set; only the call that
   * started the fade waits for it.
   */
  async show(): Promise<void> {
    if (!this.isShowing) await this.fade(true);
  }

  async hide(): Promise<void> {
    if (this.isShowing) await this.fade(false);
  }

  private demonstrate(isHold: boolean, textKey: string): void {
    this.holdPicture.visible = isHold;
    this.releasePicture.visible = !isHold;
    const [shown, hidden] = isHold ? [this.hold, this.release] : [this.release, this.hold];
    hidden.stop();
    // A hand that already moves is left alone, or a call on each frame would start its loop over
    // and over.
    if (!shown.isPlaying) shown.play();
    this.instruction.text = LocalizationManager.Instance.text(textKey);
  }

  private async fade(isShowing: boolean): Promise<void> {
    this.isShowing = isShowing;
    const { tweens } = this.game;
    // A fade the other way may still be running, and both would write to `alpha`.
    tweens.stopAllOf(this);
    await PromiseUtil.tween2(tweens.to(this, { alpha: isShowing ? 1 : 0 }, { duration: FADE_MS }));
  }
}
