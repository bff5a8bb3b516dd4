/*
 * Draws ribbons that hang from a top edge and roll in and out by scaling their height, with the
 * icons scaled alongside and the shadow fading. A press on the ribbon is passed on through a
 * signal, so the owner decides what it does. The subclasses pick a colour and add icons fitted to
 * the ribbon; one of them also runs an endless swap between two icons.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Easing, type EasingFunction } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';

export enum ButtonColor {
  GREEN = 0,
  RED = 1,
}

const SHADOW_ALPHA = 0.5;
const SWAP_MS = 200;
/**
 * A full turn takes 200 + 200 + 1000 = 1400 ms.
 */
const SWAP_REST_MS = 1000;

/** A bookmark that hangs from a top edge and rolls up and down. Its origin is the middle of that edge. */
export class PageTopButton extends Group {
  static readonly ANIMATION_DURATION = 250;

  readonly clickedSignal = new EngineSignal<[]>();
  protected readonly shadow: Sprite;
  protected readonly foregroundImage: Sprite;
  protected readonly iconGroup: Group;

  constructor(game: Game, buttonColor: ButtonColor) {
    super(game, null);
    this.shadow = this.add(new Sprite(game, 0, 0, 'button-corner-shadow'));
    // Anchored at the top middle like the ribbon, whose scaling therefore pulls it up to the edge
    // and not to its centre.
    this.shadow.anchor.set(0.5, 0);
    this.shadow.alpha = SHADOW_ALPHA;
    this.foregroundImage = this.add(new Sprite(game, 0, 0, buttonColor === ButtonColor.RED ? 'button-corner-red' : 'button-corner-green'));
    this.foregroundImage.anchor.set(0.5, 0);
    this.foregroundImage.inputEnabled = true;
    this.foregroundImage.events.onPress.add(() => this.clickedSignal.dispatch());
    // Added last, so the icons lie over the ribbon.
    this.iconGroup = this.add(new Group(game, null));
  }

  async hide(): Promise<void> {
    // The shadow is gone after 125 ms, halfway through the rolling. At scale 0 the ribbon has no
    // height left to tap.
    await this.roll(0, Easing.Cubic.Out, 0, PageTopButton.ANIMATION_DURATION / 2);
  }

  async show(): Promise<void> {
    await this.roll(1, Easing.Cubic.In, SHADOW_ALPHA, PageTopButton.ANIMATION_DURATION);
  }

  override destroy(): void {
    // The signal isn't a child of the group, so it is released separately.
    this.clickedSignal.dispose();
    super.destroy();
  }

  /** An icon fitted to parts of the ribbon's size. */
  protected addIcon(key: string, width: number, height: number): Sprite {
    const icon = this.iconGroup.add(new Sprite(this.game, 0, 0, key));
    // With a ribbon of 190 by 200, parts of 0.8 and 0.65 give a box of 152 by 130.
    scaleToBounds(icon, this.foregroundImage.width * width, this.foregroundImage.height * height);
    icon.anchor.set(0.5, 0);
    return icon;
  }

  private async roll(scale: number, easing: EasingFunction, shadowAlpha: number, shadowMs: number): Promise<void> {
    const { game } = this;
    const rolling = { duration: PageTopButton.ANIMATION_DURATION, easing };
    // The tweens run together, so the promise waits for the longest: 250 ms in both directions.
    await Promise.all([
      PromiseUtil.tween(game, game.tweens.to(this.foregroundImage.scale, { y: scale }, rolling)),
      PromiseUtil.tween(game, game.tweens.to(this.iconGroup.scale, { y: scale }, rolling)),
      PromiseUtil.tween(game, game.tweens.to(this.shadow, { alpha: shadowAlpha }, { duration: shadowMs })),
    ]);
  }
}

/** The way out of the book. */
export class QuitButton extends PageTopButton {
  constructor(game: Game) {
    super(game, ButtonColor.RED);
    this.addIcon('button-icon-quit', 0.8, 0.8);
  }
}

/** Leads to the trinket hunt and back: the fairy and an arrow take turns on it. */
export class TrinketsButton extends PageTopButton {
  /** The full horizontal scale of both icons. */
  private readonly iconScaleX: number;
  private readonly fairy: Sprite;
  private readonly arrow: Sprite;

  constructor(game: Game) {
    super(game, ButtonColor.GREEN);
    const top = this.foregroundImage.height * 0.08;
    this.fairy = this.addIcon('button-icon-sprell', 0.8, 0.65);
    this.fairy.top = top;
    // Read after the fitting and before any swap. The arrow unfolds to this scale too, so both
    // pictures need the same width.
    this.iconScaleX = this.fairy.scale.x;
    this.arrow = this.addIcon('button-icon-arrow', 0.8, 0.65);
    // Replaces the top anchor from `addIcon`, so the arrow turns about its own centre. Anchor and
    // angle both move its edges, so the top is set after them.
    this.arrow.anchor.set(0.5);
    this.arrow.angle = 180;
    this.arrow.top = top;
    // Folded flat, so the fairy is the first to show.
    this.arrow.scale.x = 0;
  }

  /** Lets the icons take turns for as long as the button exists. Never completes. */
  async animate(): Promise<void> {
    const { game } = this;
    while (this.exists) {
      // An exact comparison: it relies on a finished tween leaving precisely its target value.
      const isFairy = this.fairy.scale.x === this.iconScaleX;
      const [shown, next] = isFairy ? [this.fairy, this.arrow] : [this.arrow, this.fairy];
      await PromiseUtil.tween(game, game.tweens.to(shown.scale, { x: 0 }, { duration: SWAP_MS }));
      // The button may be destroyed during any wait, so this is asked again before the next tween;
      // after the rest, the loop's condition does it.
      if (!this.exists) return;
      await PromiseUtil.tween(game, game.tweens.to(next.scale, { x: this.iconScaleX }, { duration: SWAP_MS }));
      if (!this.exists) return;
      await PromiseUtil.time(game, SWAP_REST_MS);
    }
  }

  /**
   * Turns the arrow even while it is folded away, so it faces the right way when its turn comes.
   * The constructor's 180 degrees match `pointDown`.
   */
  flipArrow(pointDown: boolean): void {
    this.game.tweens.to(this.arrow, { angle: pointDown ? 180 : 0 }, { duration: PageTopButton.ANIMATION_DURATION });
  }
}
