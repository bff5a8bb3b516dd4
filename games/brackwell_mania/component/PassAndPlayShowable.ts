/*
 * Plays the handover of a phone between two figures. Everything waits beyond the screen's edges,
 * `show` slides it in, and `hide` sends the phone and its receiver out to the right. Positions
 * count from the group's origin, so plus and minus half the width are the side edges. The left
 * figure already leaves during `show` and `hide` puts the phone back on the left, so the pair can
 * run again.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import type { Targets, Tweenable } from 'engine/Tweens';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';

const HOP_MS = 200;
const HOPS = 4;

/** One hands the phone to the next, over a bar that says to whom. Its place is the middle of the screen. */
export class PassAndPlayShowable extends Group {
  private readonly deviceImage: Sprite;
  private readonly leftFigure: Sprite;
  private readonly rightFigure: Sprite;
  private readonly messageBar: MessageBar;

  /** The size in points. */
  constructor(game: EngineGame, text?: string, fontSize?: number) {
    super(game);
    const { width, height } = game;
    this.deviceImage = this.add(new Sprite(game, 0, 0, 'phone'));
    this.leftFigure = this.add(new Sprite(game, 0, 0, 'left-figure'));
    this.rightFigure = this.add(new Sprite(game, 0, 0, 'right-figure'));
    this.messageBar = this.add(new MessageBar(game, text, fontSize));
    this.messageBar.x = -width / 2;
    this.messageBar.y = height;

    // One factor for all three, taken from the right figure, keeps the pictures in proportion to
    // each other.
    const scale = (height * 0.3) / this.rightFigure.height;
    for (const figure of [this.deviceImage, this.leftFigure, this.rightFigure]) {
      figure.scale.set(scale);
      figure.bottom = height * 0.045;
    }
    this.rightFigure.left = width / 2;
    this.deviceImage.right = -width / 2;
    this.leftFigure.right = this.deviceImage.left;
  }

  set text(value: string) {
    this.messageBar.text = value;
  }

  /** In pixels. */
  set fontSize(value: number) {
    this.messageBar.fontSize = value;
  }

  /**
   * Resolves when the right figure has finished hopping. The other tweens run alongside without
   * being awaited.
   */
  async show(): Promise<void> {
    const { deviceImage, leftFigure, rightFigure, messageBar } = this;
    // Read before the tweens move the figure, since this is the place it returns to at 1500 ms.
    const away = leftFigure.right;
    this.move(messageBar, { y: 0 }, 300);
    this.move(leftFigure, { right: 0 }, 500);
    this.move(deviceImage, { centerX: 0 }, 500);
    this.move(rightFigure, { left: 0 }, 500, 200);
    this.move(leftFigure, { right: away }, 500, 1500);
    this.hop(deviceImage);
    await PromiseUtil.tween2(this.hop(rightFigure));
  }

  async hide(): Promise<void> {
    const { deviceImage, rightFigure, messageBar } = this;
    const { width, height } = this.game;
    this.move(rightFigure, { left: width / 2 }, 200);
    // The phone leaves on the right but has to enter from the left next time. The jump back comes
    // at 200 ms, well before the bar's 300 + 500 ms let `hide` resolve.
    this.move(deviceImage, { left: width / 2 }, 200).onComplete.addOnce(() => (deviceImage.right = -width / 2));
    await PromiseUtil.tween2(this.move(messageBar, { y: height }, 500, 300));
  }

  private move<Value extends string>(object: Tweenable<NoInfer<Value>>, values: Targets<Value>, duration: number, delay = 0): Tween {
    return this.game.tweens.to(object, values, { duration, delay, easing: Easing.Sine.InOut });
  }

  /**
   * Takes the height from the object's present y, which the slides leave alone as they only move
   * sideways. Both hoppers rise by the same 15% of the right figure's height.
   */
  private hop(object: Sprite): Tween {
    const y = object.y - this.rightFigure.height * 0.15;
    return this.game.tweens.to(object, { y }, { duration: HOP_MS, delay: 1200, yoyo: true, repeat: HOPS - 1, easing: Easing.Sine.InOut });
  }
}
