/*
 * Draws the light effects around a tap bar. The constructor builds the sprites and starts two
 * endless movements, the flickering flames and the breathing brackets. A hit and a miss each have
 * their own animation on top of that, and both use the same gradient overlay, so each first stops
 * whatever tween is running on it. Heights are negative, as the origin lies at the bottom of the
 * screen.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { shake } from 'corvail-common/extension/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing, type EasingFunction } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { BLUE_COLOR, RED_COLOR } from 'games/kovarra/minigame/energy-balls/constants';

const BARS = 7;
/**
 * Index of the central bar among 0 to 6, so the distances from it run from 0 to 3. It has to
 * follow BARS if that changes.
 */
const MIDDLE_BAR = 3;

/**
 * Each flame gets its own values, which keeps the two from flickering in step. The start delay
 * applies only to the first flicker, and a flicker lasts from shortestMs up to 200 ms.
 */
interface Flicker {
  easing: EasingFunction;
  shortestMs: number;
  latestStartMs: number;
}

/**
 * What is seen over a player's bar: whisks, brackets, lightning for a hit, and red light for a miss. Built in the player's
 * own view, with the lower left corner of the screen as its origin.
 */
export class TapZoneFX extends Group {
  static readonly GRADIENT_OVERLAY_ALPHA = 0.45;

  readonly tapRectTop: Sprite;
  readonly tapRectBottom: Sprite;
  readonly gradientOverlay: Sprite;
  readonly failedTapNotches: Sprite[] = [];
  readonly lightning: Sprite;

  constructor(game: EngineGame, private shutdownSignal: ShutdownSignal) {
    super(game, null);
    const { width, height } = game;
    const sides = [new Sprite(game, 0, 0, 'eb-side-thing'), new Sprite(game, width, 0, 'eb-side-thing')];
    // Turns a share measured down from the top of a side piece into a y. The pieces stand on the
    // bottom edge, so a share of 1 gives 0, and 0.6 gives 40% of the height above the edge.
    const fromSideTop = (share: number): number => sides[0].naturalHeight * (share - 1);

    this.lightning = this.addPicture('eb-lightning', width / 2, fromSideTop(0.6), width);
    this.lightning.animations.add('flash', null, 24);
    this.lightning.visible = false;
    this.addFlame(0, fromSideTop(0.595), { easing: shake(0.1, 0.1), shortestMs: 100, latestStartMs: 75 });
    this.addFlame(width, fromSideTop(0.595), { easing: shake(0.2, 0.1), shortestMs: 150, latestStartMs: 100 });
    // Added after the lightning and flames, so the side pieces are drawn over them.
    for (const side of sides) this.add(side).anchor.set(0, 1);
    // Flips the right piece around its left anchor, which sits on the right edge, so that it
    // extends into the screen.
    sides[1].scale.x = -1;

    this.gradientOverlay = this.add(new Sprite(game, 0, 0, 'eb-flash-overlay'));
    this.gradientOverlay.anchor.set(0, 1);
    this.gradientOverlay.width = width;
    this.gradientOverlay.height = height * 0.35;
    this.gradientOverlay.alpha = 0;

    this.tapRectTop = this.addPicture('eb-charge-zone', width / 2, height * -0.15, width * 0.825);
    this.tapRectBottom = this.addPicture('eb-charge-zone', width / 2, height * -0.05, width * 0.825);
    this.tapRectBottom.angle = 180;
    // The brackets move towards each other and back. On a height of 1000 they go from -150 to -135
    // and from -50 to -65, narrowing the gap from 100 to 70.
    for (const [bracket, way] of [[this.tapRectTop, 1], [this.tapRectBottom, -1]] as const) {
      game.tweens.to(bracket, { y: bracket.y + way * height * 0.015 }, { duration: 750, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
    }
    for (let bar = 0; bar < BARS; bar++) {
      // The bars spread evenly from 0.175 to 0.825 of the width, with bar 3 exactly at 0.5.
      const x = width * (0.175 + (0.65 * bar) / (BARS - 1));
      this.failedTapNotches.push(this.addPicture('eb-red-bars', x, height * -0.1, width * 0.1));
    }
    // No distance equals null, so this hides all bars.
    this.showBars(null);
  }

  async playFlashAnimation(): Promise<void> {
    const { gradientOverlay: overlay, lightning, game: { tweens } } = this;
    tweens.stopAllOf(overlay);
    // The yoyo returns to the value it started from, so starting at 0 makes sure that the light
    // goes out again.
    overlay.alpha = 0;
    overlay.tint = BLUE_COLOR;
    tweens.to(overlay, { alpha: TapZoneFX.GRADIENT_OVERLAY_ALPHA }, { duration: 100, yoyo: true });
    lightning.visible = true;
    lightning.animations.stop();
    await PromiseUtil.animation(lightning.play('flash'), this.shutdownSignal);
    lightning.visible = false;
  }

  /** Red light runs from the middle to both sides, until the bar hears again. */
  async playLockAnimation(durationMS: number): Promise<void> {
    const { gradientOverlay: overlay, game } = this;
    this.showBrackets(false);
    game.tweens.stopAllOf(overlay);
    overlay.tint = RED_COLOR;
    // The light rises for a fifth of the time, then fades over the other four fifths while the
    // bars run. With 500 ms that is 100 ms, then four steps of twice 50 ms, and the whole call
    // fills the duration.
    await PromiseUtil.tween2(game.tweens.to(overlay, { alpha: TapZoneFX.GRADIENT_OVERLAY_ALPHA }, { duration: durationMS * 0.2 }), this.shutdownSignal);
    game.tweens.to(overlay, { alpha: 0 }, { duration: durationMS * 0.8, easing: Easing.Sine.In });
    for (let distance = 0; distance <= MIDDLE_BAR; distance++) {
      // Each step first shows the new pair along with the previous one, then the new pair alone:
      // at distance 1, bars 2, 3 and 4, then 2 and 4. At distance 0 the -1 matches nothing.
      this.showBars(distance, distance - 1);
      await PromiseUtil.time(game, durationMS * 0.1, this.shutdownSignal);
      this.showBars(distance);
      await PromiseUtil.time(game, durationMS * 0.1, this.shutdownSignal);
    }
    this.showBars(null);
    this.showBrackets(true);
  }

  override destroy(): void {
    this.shutdownSignal = undefined;
    super.destroy();
  }

  /** Those at these distances from the middle one. */
  private showBars(...distances: (number | null)[]): void {
    this.failedTapNotches.forEach((bar, index) => (bar.visible = distances.includes(Math.abs(index - MIDDLE_BAR))));
  }

  private showBrackets(visible: boolean): void {
    this.tapRectTop.visible = this.tapRectBottom.visible = visible;
  }

  private addFlame(edge: number, y: number, { easing, shortestMs, latestStartMs }: Flicker): void {
    const { game } = this;
    const flame = this.add(new Sprite(game, 0, y, 'eb-blue-flame'));
    flame.anchor.set(0.5);
    flame.width = game.width * 0.15;
    flame.height = game.height * 0.07;
    if (edge > 0) flame.scale.x *= -1;
    flame.x = edge + (edge > 0 ? -1 : 1) * flame.width / 2;
    // Read after sizing and mirroring, so restoring the scale also keeps the right flame flipped.
    const { x: scaleX, y: scaleY } = flame.scale;
    const flicker = (delay = 0): void => {
      const duration = game.random.between(shortestMs, 200);
      // Restores the full size before the next flicker, so each run starts from the same scale
      // instead of wherever the last one ended.
      game.tweens.to(flame.scale, { x: scaleX * 0.0075, y: scaleY * 0.01 }, { duration, easing, delay }).onComplete.addOnce(() => {
        flame.scale.set(scaleX, scaleY);
        flicker();
      });
    };
    flicker(game.random.between(0, latestStartMs));
  }

  private addPicture(key: string, x: number, y: number, width: number): Sprite {
    const picture = this.add(new Sprite(this.game, x, y, key));
    picture.anchor.set(0.5);
    picture.scale.set(width / picture.naturalWidth);
    return picture;
  }
}
