/*
 * Turns presses on a button it is given into a head sliding out of its corner, a pulsing ray and a
 * signal to listeners. A press runs through onButtonPressed to activateMagnet, and update shakes
 * the head once the slide out has completed; the last release runs the way back. isDown and
 * fingers hold the state between these calls. disable ends a hold silently, and enable makes the
 * button usable again.
 */
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { Tween } from 'engine/Tween';

const SLIDE_MS = 150;
const RAY_MS = 500;
const BUTTON_FPS = 18;
const DISABLED_TINT = 0x333333;

/** A corner's magnet, worked by a big button: it comes out and pulls for as long as the button is held. */
export class Magnet extends Group {
  /** How far the head jitters while it pulls, in pixels. */
  static readonly SHAKE_OFFSET_X = 5;
  static readonly SHAKE_OFFSET_Y = 5;

  readonly pressedSignal = new EngineSignal<[isPressed: boolean]>();
  isDown = false;
  readonly head: Sprite;
  private readonly ray: Sprite;
  private readonly rayTweens: readonly Tween[];
  private readonly extended: { x: number; y: number };
  private isShaking = false;
  /**
   * Presses not yet released. With two fingers down, the first release leaves 1 and the magnet
   * keeps pulling; only the second lets go.
   */
  private fingers = 0;

  /** Drawn for the bottom left corner. `ID`: 0 top left, then clockwise. */
  constructor(game: Game, readonly ID: number, readonly button: Sprite) {
    super(game);
    const { width, height, tweens } = game;
    // Relative to the corner, with y negative for upwards: a 1000 by 600 screen gives 75 and -45.
    this.extended = { x: 0.075 * width, y: -0.075 * height };
    this.ray = this.add(new Sprite(game, 0, 0, 'magnet-ray'));
    this.ray.anchor.set(0, 1);
    this.ray.scale.set((0.75 * width) / this.ray.naturalWidth);
    this.ray.alpha = 0;
    this.ray.visible = false;
    // Both loop forever and stay paused until a press; each round shrinks the ray towards its
    // anchored corner while it fades in.
    this.rayTweens = [
      tweens.to(this.ray, { scale: 0 }, { duration: RAY_MS, repeat: Infinity }),
      tweens.to(this.ray, { alpha: 1 }, { duration: RAY_MS, repeat: Infinity, easing: Easing.Expo.Out }),
    ];
    for (const tween of this.rayTweens) tween.pause();
    this.head = this.add(new Sprite(game, 0, 0, 'magnet-head'));
    this.head.anchor.set(0, 1);

    button.animations.add('down', [0, 1, 2], BUTTON_FPS);
    button.animations.add('up', [2, 1, 0], BUTTON_FPS);
    button.inputEnabled = true;
    button.events.onPress.add(this.onButtonPressed, this);
    button.events.onRelease.add(this.onButtonReleased, this);
  }

  onButtonPressed(): void {
    this.fingers++;
    if (this.isDown) return;
    this.game.sound.play('magnet-click', { volume: 0.5 });
    // Listeners run while isDown is still false, so they must take the state from the argument.
    this.pressedSignal.dispatch(true);
    this.playButton('down');
    this.isDown = true;
    this.activateMagnet();
  }

  onButtonReleased(): void {
    // The floor of 0 absorbs the late release of a finger that was down when disable reset the
    // count.
    this.fingers = Math.max(0, this.fingers - 1);
    // It was switched off under the finger, or another one still holds it.
    if (!this.isDown || this.fingers > 0) return;
    this.isDown = false;
    this.pressedSignal.dispatch(false);
    this.playButton('up');
    this.deactivateMagnet();
  }

  activateMagnet(): void {
    this.head.frame = 1;
    this.ray.visible = true;
    for (const tween of this.rayTweens) tween.resume();
    // The shake waits for the slide to end, since both write the head's position.
    this.slideHead(this.extended).onComplete.addOnce(() => (this.isShaking = true));
  }

  deactivateMagnet(): void {
    this.head.frame = 0;
    this.ray.visible = false;
    for (const tween of this.rayTweens) tween.pause();
    this.isShaking = false;
    this.slideHead({ x: 0, y: 0 });
  }

  override update(): void {
    if (!this.isShaking) return;
    const { random } = this.game;
    // Counted from the resting place, not from the last frame, so the head never drifts away.
    this.head.x = this.extended.x + random.integer(-Magnet.SHAKE_OFFSET_X, Magnet.SHAKE_OFFSET_X);
    this.head.y = this.extended.y + random.integer(-Magnet.SHAKE_OFFSET_Y, Magnet.SHAKE_OFFSET_Y);
  }

  /** Nobody hears of a release. */
  disable(): void {
    const { button } = this;
    button.inputEnabled = false;
    this.fingers = 0;
    this.isDown = false;
    this.deactivateMagnet();
    this.playButton('down').onComplete.addOnce(this.darken, this);
  }

  enable(): void {
    const { button } = this;
    this.playButton('up');
    button.inputEnabled = true;
    button.tint = 0xffffff;
  }

  override destroy(): void {
    // Endless tweens don't finish by themselves, and the button isn't a child here, so its
    // handlers must be taken off by hand.
    for (const tween of this.rayTweens) tween.stop();
    this.pressedSignal.removeAll();
    this.button.events.onPress.remove(this.onButtonPressed, this);
    this.button.events.onRelease.remove(this.onButtonReleased, this);
    super.destroy();
  }

  private playButton(name: 'down' | 'up'): ReturnType<Sprite['play']> {
    const { animations } = this.button;
    // Drops a darkening still pending from disable; otherwise enabling during that animation could
    // leave the usable button dark.
    animations.current?.onComplete.remove(this.darken, this);
    animations.stop();
    return animations.play(name);
  }

  private darken(): void {
    this.button.tint = DISABLED_TINT;
  }

  private slideHead(to: { x: number; y: number }): Tween {
    const { tweens } = this.game;
    // A quick release can come during the slide out, and two tweens would then fight over the
    // head.
    tweens.stopAllOf(this.head);
    return tweens.to(this.head, to, { duration: SLIDE_MS });
  }
}
