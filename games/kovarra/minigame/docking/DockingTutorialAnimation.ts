/*
 * Plays a looping picture of how to steer, or shows a still one when there is no motion to follow.
 * The loop runs on its own from the constructor, and it ends when a wait is broken off by the end
 * of the screen or when the sliding outline no longer exists. Destroying that outline is how stand
 * takes over the phone's frame for good.
 */
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Point } from 'engine/geometry';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { playThrough } from 'corvail-common/state/sequence';

const SLIDE = { delay: 250, duration: 350, easing: Easing.Sine.InOut };
const VANISH = { delay: 200, duration: 200, easing: Easing.Sine.In, autoStart: false };
/**
 * Longer than the 400 ms that VANISH needs with its delay, so the outline is gone before it is put
 * back.
 */
const PAUSE_MS = 500;
const TILTED_MS = 450;
/** The frame of the phone that is steered without motion. */
const CORNER_BUTTONS = 2;

/** Two of the crew tilt a phone, and the outline on it slides onto its port. Without motion it is a picture. */
export class DockingTutorialAnimation extends Group {
  readonly phone: Sprite;
  private readonly animatingDock?: Sprite;
  private readonly animatingDockOrigin: Point;
  private readonly animatingDockTarget: Point;

  constructor(game: EngineGame, scaleToHeight: number, private shutdownSignal: ShutdownSignal) {
    super(game);
    this.phone = this.add(new Sprite(game, 0, 0, 'tutorial-phone'));
    scaleToBounds(this.phone, game.width, scaleToHeight);
    const { width, height, scale } = this.phone;
    this.animatingDockOrigin = new Point(width / 2, height / 2);
    // Shares of the fitted phone: at 400 by 200 the outline goes from 200, 100 to about 169, 129.
    this.animatingDockTarget = new Point(width * 0.423, height * 0.647);
    if (!MotionUtil.isGyroAvailable) {
      this.phone.frame = CORNER_BUTTONS;
      return;
    }
    this.animatingDock = this.add(new Sprite(game, width / 2, height / 2, 'tutorial-triangle'));
    this.animatingDock.anchor.set(0.5);
    this.animatingDock.scale.set(scale.x);
    playThrough(this.animateInfographic());
  }

  /** Goes on until the screen ends. */
  async animateInfographic(): Promise<void> {
    // Taken once, so the loop keeps its signal even after destroy has cleared the field.
    const { animatingDock: dock, animatingDockOrigin: origin, animatingDockTarget: target, game, phone, shutdownSignal } = this;
    while (dock?.exists) {
      phone.frame = 0;
      const slide = game.tweens.to(dock, { x: target.x, y: target.y }, SLIDE);
      slide.chain(game.tweens.to(dock, { scale: 0 }, VANISH));
      await PromiseUtil.tween2(slide, shutdownSignal);
      await PromiseUtil.time(game, PAUSE_MS, shutdownSignal);
      // stand may have been called during the waits. Going on would put the tilting phone back
      // over the picture of the corner buttons.
      if (!dock.exists) return;
      phone.frame = 1;
      dock.x = origin.x;
      dock.y = origin.y;
      dock.scale.set(phone.scale.x);
      await PromiseUtil.time(game, TILTED_MS, shutdownSignal);
    }
  }

  /** The phone doesn't tell its motion any more. */
  stand(): void {
    this.animatingDock?.destroy();
    this.phone.frame = CORNER_BUTTONS;
  }

  override destroy(): void {
    this.shutdownSignal = undefined;
    super.destroy();
  }
}
