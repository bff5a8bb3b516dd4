/*
 * Stacks a title from two pictures, with two small sparkles at its right edge, and animates it
 * when asked. The constructor places everything at full size and hides it; show then scales the
 * pictures up from nothing and, if wanted, sets off the sparkles without waiting for them. Their
 * paths come from the bounds of the arrows, which have to be unfolded by then.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';

const UNFOLD = { duration: 350, easing: Easing.Back.Out };
const SPIN_MS = 3000;

/** The game's title, centred on its place: the words pop in, the arrows unfold behind them, two sparkles fly round. */
export class Logo extends Group {
  private readonly logoArrows: Sprite;
  private readonly sparkle1: Sprite;
  private readonly sparkle2: Sprite;
  private readonly logoText: Sprite;

  constructor(game: EngineGame) {
    super(game);
    const { width } = game;
    const arrows = (this.logoArrows = this.addPicture('logo', width * 0.8));
    this.sparkle1 = this.addPicture('sparkle', width * 0.15);
    this.sparkle2 = this.addPicture('sparkle', width * 0.1);
    for (const sparkle of [this.sparkle1, this.sparkle2]) {
      // With arrows 800 wide round 0, both start at 400 - 24 = 376; the flight ends at the
      // mirrored spot, -376.
      sparkle.x = arrows.right - arrows.width * 0.03;
      sparkle.visible = false;
    }
    this.sparkle1.y = arrows.top + arrows.height * 0.2;
    this.sparkle2.y = arrows.bottom - arrows.height * 0.2;
    this.logoText = this.addPicture('logo-text', width * 0.8);
    this.visible = false;
  }

  async show(shouldAnimateSparkles: boolean): Promise<void> {
    const { tweens } = this.game;
    // Read before the scale is set to zero, as this is the size the words grow back to.
    const { x, y } = this.logoText.scale;
    this.logoArrows.scale.y = 0;
    this.logoText.scale.set(0);
    this.visible = true;
    tweens.to(this.logoText.scale, { x, y }, UNFOLD);
    // Begins 300 ms into the 350 ms of the words, so the wait ends after about 650 ms.
    await PromiseUtil.tween2(tweens.to(this.logoArrows.scale, { y }, { ...UNFOLD, delay: 300 }));
    if (shouldAnimateSparkles) void this.animateSparkles();
  }

  async animateSparkles(): Promise<void> {
    await PromiseUtil.time(this.game, 1000);
    const { top, bottom, height } = this.logoArrows;
    this.animateSparkle(this.sparkle1, top + height * 0.1, 4000, 0);
    this.animateSparkle(this.sparkle2, bottom - height * 0.1, 3500, 500);
  }

  /** From the right over the middle of the logo to its left, growing and shrinking, again and again. */
  animateSparkle(sparkle: Sprite, yTarget: number, durationMS: number, delayMS: number): void {
    const { tweens } = this.game;
    const { x, y } = sparkle;
    // Has to be read before the scale goes to zero below. Place and size are taken from the
    // sparkle as it stands, so it should be at rest when this is called.
    const size = sparkle.scale.x;
    const { left, width, centerX } = this.logoArrows;
    const half = durationMS / 2;
    const quarter = durationMS / 4;
    tweens.to(sparkle, { angle: 360 }, { duration: SPIN_MS, repeat: Infinity });
    sparkle.scale.set(0);
    sparkle.visible = true;
    const rise = tweens.to(sparkle, { x: centerX, y: yTarget }, { duration: half, delay: delayMS, easing: Easing.Sine.In, autoStart: false });
    const fall = tweens.to(sparkle, { x: left + width * 0.03, y }, { duration: half, easing: Easing.Sine.Out, autoStart: false });
    rise.onStart.add(() => tweens.to(sparkle, { scale: size }, { duration: quarter }));
    // In a flight of 4000 ms the sparkle grows until 1000, keeps its size until 3000 and is gone
    // at 4000, just as the fall ends.
    fall.onStart.add(() => tweens.to(sparkle, { scale: 0 }, { duration: quarter, delay: quarter }));
    fall.onComplete.add(() => {
      // The sparkle has shrunk to nothing by now, so its jump back to the right isn't seen.
      sparkle.x = x;
      sparkle.y = y;
    });
    rise.chain(fall).chain(rise);
    rise.start();
  }

  private addPicture(key: string, width: number): Sprite {
    const picture = this.add(new Sprite(this.game, 0, 0, key));
    picture.anchor.set(0.5);
    scaleToSingleBound(picture, width);
    return picture;
  }
}
