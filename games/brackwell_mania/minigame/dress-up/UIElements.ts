/*
 * A round button with an arrow that lives through two phases. At first a tap sends its part
 * through assemblySignal; once showResult has set resultImage, a tap sends toggleAnswerSignal
 * instead. Scale tweens do all the moving: an endless pulse, a squeeze on each tap, and growing or
 * shrinking in appear and vanish.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import type { OutfitPart } from 'games/brackwell_mania/minigame/dress-up/DressUpOptions';

const PULSE = { duration: 400, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity };
const SQUEEZE = { duration: 150, easing: Easing.Sine.InOut, yoyo: true };
const GROW_MS = 200;
const RESULT_GROW = { duration: 300, delay: 150 };
const SHRINK_MS = 50;

/** Changes one part of the outfit, and tells in the end whether it was remembered. An arrow shows where the part belongs. */
export class AssemblyButton extends Group {
  readonly buttonImage: Sprite;
  readonly arrow: Sprite;
  /** The tick or the cross. */
  resultImage?: Sprite;
  /**
   * The size at rest, read before the first pulse starts; each pulse is a share of it.
   */
  readonly origScale: number;
  readonly assemblySignal = new EngineSignal<[part: OutfitPart]>();
  readonly toggleAnswerSignal = new EngineSignal<[]>();
  private idle: Tween;

  /** `x` and `y`: the upper left corner of all of it. */
  constructor(game: Game, key: string, readonly part: OutfitPart, x: number, y: number, arrowAngle: number) {
    super(game);
    // Added first, so the button covers its inner end. The anchor on its left edge makes it turn
    // round the button's centre.
    this.arrow = this.add(new Sprite(game, 0, 0, 'assembly-arrow'));
    this.arrow.anchor.set(0, 0.5);
    this.arrow.angle = arrowAngle;
    this.buttonImage = this.add(new Sprite(game, 0, 0, key));
    this.buttonImage.anchor.set(0.5);
    this.buttonImage.inputEnabled = true;
    this.buttonImage.events.onRelease.add(() => this.onClick());
    // Placed only now, because the edges of a group depend on the children in it.
    this.left = x;
    this.top = y;
    this.origScale = this.scale.x;
    this.idle = this.pulse(0.95);
  }

  showResult(isCorrect: boolean): void {
    this.buttonImage.setPicture('button-results');
    // No taps while the results come in; enableTapForSolution allows them again.
    this.buttonImage.inputEnabled = false;
    this.resultImage = this.add(new Sprite(this.game, 0, 0, isCorrect ? 'correct-tick' : 'incorrect-cross'));
    this.resultImage.anchor.set(0.5);
    this.idle.stop();
    // The old pulse may have stopped midway, and vanish ends at 0. The new pulse has to swing from
    // the full size.
    this.scale.set(this.origScale);
    // A right answer shrinks gently to 95% and back, a wrong one swells to 120%.
    this.idle = this.pulse(isCorrect ? 0.95 : 1.2);
  }

  enableTapForSolution(): void {
    this.buttonImage.inputEnabled = true;
  }

  /** A result comes after its button. */
  async appear(): Promise<void> {
    this.visible = true;
    if (this.resultImage) this.grow(this.resultImage, RESULT_GROW);
    // Only this tween is awaited. With a result the button is done after 200 ms, while the tick or
    // cross runs from 150 to 450 ms.
    await PromiseUtil.tween2(this.grow(this.resultImage ? this.buttonImage : this, { duration: GROW_MS }));
  }

  async vanish(delay: number): Promise<void> {
    await PromiseUtil.tween2(this.game.tweens.to(this, { scale: 0 }, { duration: SHRINK_MS, delay }));
    this.visible = false;
  }

  override destroy(): void {
    this.assemblySignal.dispose();
    this.toggleAnswerSignal.dispose();
    super.destroy();
  }

  private onClick(): void {
    this.game.tweens.to(this, { scale: 0.6 }, SQUEEZE);
    if (this.resultImage) this.toggleAnswerSignal.dispatch();
    else this.assemblySignal.dispatch(this.part);
  }

  private pulse(share: number): Tween {
    return this.game.tweens.to(this, { scale: this.origScale * share }, PULSE);
  }

  private grow(object: DisplayObject, timing: { duration: number; delay?: number }): Tween {
    return this.game.tweens.from(object, { scale: 0 }, { ...timing, easing: Easing.Back.Out });
  }
}
