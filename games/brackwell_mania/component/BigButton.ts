/*
 * Stacks backplate, cap, frame and label, and animates only the cap, which moves beneath the frame
 * while the label stays put. An enabled button pulses through `startPulse`, which schedules itself
 * again after each dip. The pulse and the press bounce move the same y, so both go through
 * `stopPulse` first. `showState` keeps picture, label colours and input in step.
 */
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

const DIP = { duration: 200, easing: Easing.Sine.InOut, yoyo: true };
const REST_MS = 1600;
const BOUNCE = { duration: 400, easing: Easing.Back.Out, yoyo: true };

/** A cap in a frame that springs back when it is pressed. A tap is its `events.onChildPress`. */
export class BigButton extends Group {
  readonly frame: Sprite;
  readonly button: Sprite;
  private readonly label: Text;

  /**
   * Without a `disabledKey` the cap keeps its picture when disabled and only the label's colours
   * change. A new button takes presses but doesn't pulse until `enable` or `startPulse` is called.
   */
  constructor(game: EngineGame, labelString: string, private readonly enabledKey: string, private readonly disabledKey = enabledKey) {
    super(game);
    this.add(new Sprite(game, 0, 0, 'button-big-backplate'));
    this.button = this.add(new Sprite(game, 0, 0, enabledKey));
    this.frame = this.add(new Sprite(game, 0, 0, 'button-big-frame'));
    this.label = this.add(new Text(game, this.frame.width / 2, this.frame.height * 0.8, '', {
      fontFamily: Game.DEFAULT_FONT, strokeThickness: Game.TEXT_STROKE_THICKNESS_LARGE, align: 'center',
    }));
    this.label.anchor.set(0.5);
    this.text = labelString;
    this.showState(true);
    this.events.onChildPress.add(() => this.press());
  }

  set text(value: string) {
    this.label.text = value;
    // Back to full size before shrinking; otherwise a short label set after a long one would keep
    // the small size.
    this.label.fontSize = Game.FONT_SIZE_LARGE;
    TextUtil.scaleDownSingleLineTextToWidth(this.label, this.frame.width * 0.51);
  }

  enable(): void {
    this.showState(true);
    this.startPulse();
  }

  disable(): void {
    this.stopPulse();
    this.showState(false);
  }

  /** Dips every two seconds until it is stopped or pressed. */
  startPulse(): void {
    this.stopPulse();
    // One round is 1600 ms of rest, 200 ms down and 200 ms back by the yoyo, 2000 ms in all.
    const dip = this.game.tweens.to(this.button, { y: this.frame.height * 0.05 }, { ...DIP, delay: REST_MS });
    dip.onComplete.addOnce(() => this.startPulse());
  }

  stopPulse(): void {
    this.game.tweens.stopAllOf(this.button);
    // A tween stopped halfway leaves the cap low. Resetting it gives the next yoyo a true resting
    // place to return to, even under quick presses.
    this.button.y = 0;
  }

  press(): void {
    // The pulse doesn't resume after the bounce; the owner has to start it again.
    this.stopPulse();
    this.game.tweens.to(this.button, { y: this.frame.height * 0.1 }, BOUNCE);
  }

  private showState(isEnabled: boolean): void {
    this.button.setPicture(isEnabled ? this.enabledKey : this.disabledKey);
    this.label.fill = isEnabled ? Game.TEXT_COLOR_WHITE : Game.TEXT_COLOR_DISABLED;
    this.label.stroke = isEnabled ? Game.TEXT_COLOR_CHAR_STROKE : Game.TEXT_COLOR_STROKE_DISABLED;
    for (const part of this.children) part.inputEnabled = isEnabled;
  }
}
