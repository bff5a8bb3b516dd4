/*
 * Closes and opens two halves that meet in the middle of the screen's height, with show and hide
 * both going through move, which takes the distance of each half from that middle.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing, type EasingFunction } from 'engine/Easing';
import type { Game } from 'engine/Game';

const CURTAIN_MS = 500;

/** For a phone that is held sideways. Closed at first; its place is the middle of the screen. Presses go through it. */
export class LandscapeCurtain extends Group {
  private readonly curtainTop: Sprite;
  private readonly curtainBottom: Sprite;

  constructor(game: Game) {
    super(game);
    // The quarter turn points the first half upwards from the middle and the mirrored one
    // downwards. Width and height are therefore swapped: the width covers half the screen's
    // height.
    [this.curtainTop, this.curtainBottom] = [1, -1].map((side) => {
      const half = this.add(new Sprite(game, 0, 0, 'cta-curtain-landscape'));
      half.anchor.set(0, 0.5);
      half.width = game.height / 2;
      half.height = game.width;
      half.scale.x *= side;
      half.angle = -90;
      return half;
    });
  }

  show(): Promise<void> {
    return this.move(0, Easing.Sine.In);
  }

  hide(): Promise<void> {
    return this.move(this.game.height / 2, Easing.Sine.Out);
  }

  private move(away: number, easing: EasingFunction): Promise<void> {
    const { tweens } = this.game;
    tweens.to(this.curtainBottom, { y: away }, { duration: CURTAIN_MS, easing });
    // Both halves take equally long, so one stands for both.
    return PromiseUtil.tween2(tweens.to(this.curtainTop, { y: -away }, { duration: CURTAIN_MS, easing }));
  }
}
