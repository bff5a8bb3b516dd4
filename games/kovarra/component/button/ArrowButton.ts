/*
 * Builds a button around the middle of its ring, with the line and the label running off to one
 * side. The constructor lays out the parts at full size, notes the scales of ring and line, and
 * then collapses everything with `reset`. From there `show` grows the parts back to the noted
 * scales, and `hide` takes them down to the look that `reset` gives. Both hand their tweens to
 * `arrive` or `leave` of the base class, which decide when presses count. The spinning and bobbing
 * run on through all of this.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import type { Tween } from 'engine/Tween';
import { SpaceButton } from 'games/kovarra/component/button/SpaceButton';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

const SPIN_MS = 2000;
const BOB_MS = 500;

/** Leads on, or back: a spinning ring with an arrow, and its label on a line beside it. Takes the key of its phrase. */
export class ArrowButton extends SpaceButton {
  static readonly ANIMATION_DURATION = 500;

  private readonly line: Sprite;
  private readonly circle: Sprite;
  private readonly arrow: Sprite;
  private readonly text: Text;
  private readonly circleScale: PointLike;
  private readonly lineScale: PointLike;

  constructor(
    game: EngineGame,
    buttonTextKey: string,
    facingRight = true,
    size = Game.FONT_SIZE_MEDIUM,
    customScale = false,
    shutdownSignal?: ShutdownSignal,
  ) {
    super(game, shutdownSignal);
    const { width } = game;
    const angle = facingRight ? 0 : 180;
    const line = (this.line = this.addPart(new Sprite(game, 0, 0, 'next-line')));
    // The line's right end lies in the middle of the ring, so it runs to the left; turned by 180
    // degrees for a button that faces left, it runs to the right.
    line.anchor.set(1, 0.5);
    line.angle = angle;
    scaleToBounds(line, width * 0.4, width);
    const circle = (this.circle = this.addPart(new Sprite(game, 0, 0, 'next-circle')));
    circle.anchor.set(0.5);
    scaleToBounds(circle, width * 0.15, width * 0.15);
    const arrow = (this.arrow = this.addPart(new Sprite(game, 0, 0, 'next-arrow')));
    arrow.anchor.set(0.5);
    arrow.angle = angle;
    scaleToBounds(arrow, circle.width * 0.7, circle.height * 0.7);

    const label = LocalizationManager.Instance.text(buttonTextKey);
    const text = (this.text = this.addPart(new Text(game, 0, 0, label, { ...Game.DEFAULT_FONT_STYLE, fontSize: size })));
    text.fixedSize = !customScale;
    // Anchored at the end next to the ring, so a longer label grows away from it.
    text.anchor.set(facingRight ? 1 : 0, 0.5);
    text.x = (circle.width / 2 + width * 0.02) * (facingRight ? -1 : 1);
    // The line should reach 3% of the game's width past the label. With a game 1000 wide, a ring
    // of 150, a line of 400 and a label of 400, that is 95 + 400 + 30 - 400, so 125 are missing.
    this.lengthenLine(Math.abs(text.x) + text.width + width * 0.03 - line.width);

    // Copies of the numbers, taken before `reset` sets the same scale objects to 0; otherwise
    // `show` would have no size to return to.
    this.circleScale = { x: circle.scale.x, y: circle.scale.y };
    this.lineScale = { x: line.scale.x, y: line.scale.y };
    game.tweens.to(circle, { angle: 360 }, { duration: SPIN_MS, repeat: Infinity });
    // Swings by a tenth of the ring's width to either side. The width has to be read here, while
    // the ring still has its full scale.
    arrow.x = -circle.width * 0.1;
    game.tweens.to(arrow, { x: circle.width * 0.1 }, { duration: BOB_MS, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
    this.events.onChildRelease.add(() => this.click());
    // Has to come before `reset`, which would leave hardly anything to measure.
    this.keepSize();
    this.reset();
  }

  override async show(ms = ArrowButton.ANIMATION_DURATION): Promise<boolean> {
    this.reset();
    const { tweens } = this.game;
    const fade = tweens.to(this.text, { alpha: 1 }, { duration: ms * 0.6 });
    // The fade takes 60% of the time and the four legs of the flicker 10% each: 300 + 4 * 50 = 500
    // ms by default. The flicker thus ends together with the ring, though only the fade itself is
    // waited for.
    fade.chain(this.flicker(this.text, ms * 0.1));
    return this.arrive(this.all([
      fade,
      tweens.to(this.arrow, { alpha: 1 }, { duration: ms * 0.5 }),
      tweens.to(this.circle.scale, this.circleScale, { duration: ms, easing: Easing.Back.Out }),
      tweens.to(this.line.scale, this.lineScale, { duration: ms }),
    ]));
  }

  override async hide(ms = ArrowButton.ANIMATION_DURATION): Promise<boolean> {
    const { tweens } = this.game;
    return this.leave(this.all([
      tweens.to(this.text, { alpha: 0 }, { duration: ms * 0.5 }),
      tweens.to(this.arrow, { alpha: 0 }, { duration: ms * 0.5 }),
      tweens.to(this.circle.scale, { x: 0, y: 0 }, { duration: ms, easing: Easing.Back.In }),
      tweens.to(this.line.scale, { x: 0, y: 0 }, { duration: ms }),
    ]));
  }

  override reset(): void {
    this.text.alpha = 0;
    this.arrow.alpha = 0;
    this.circle.scale.set(0);
    this.line.scale.set(0);
  }

  /** By a second piece over the first one's round end: stretched, the end would be no circle. */
  private lengthenLine(missing: number): void {
    if (missing <= 0) return;
    // A child's position is counted in the line's own scale, hence the division: 125 missing at a
    // scale of 0.5 become 250. As a child, the piece also grows and shrinks with the line.
    const piece = this.line.add(new Sprite(this.game, -missing / this.line.scale.x, 0, 'next-line'));
    piece.anchor.set(1, 0.5);
  }

  /** An empty frame as large as the whole button, so that it can be placed before it has grown. */
  private keepSize(): void {
    const { left, top, width, height } = this;
    const frame = this.add(new Sprite(this.game, left, top));
    frame.width = width;
    frame.height = height;
  }

  /** A button that its owner hides at once leaves without a sound. */
  protected override click(): void {
    // The listeners come first, because `hide` ends `isLive` before it waits for anything; the
    // check below can then tell that the button is already leaving.
    this.onButtonClickedSignal.dispatch();
    if (this.exists && this.isLive) this.game.sound.play('cta-button');
  }

  /**
   * When the screen ends, one failed wait fails the whole, which `arrive` and `leave` turn into
   * false.
   */
  private all(tweens: readonly Tween[]): Promise<unknown> {
    return Promise.all(tweens.map((tween) => PromiseUtil.tween2(tween, this.shutdownSignal)));
  }
}
