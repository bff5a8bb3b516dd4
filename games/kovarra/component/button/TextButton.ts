/*
 * Fades and scales the whole group at once, where the other buttons move their parts one by one.
 * `reset` notes the owner's scale and collapses the button, `show` grows it back to that scale,
 * and `hide` shrinks it to 0. The owner therefore has to set its scale before the first `show`; a
 * later change is lost at the next one.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing, type EasingFunction } from 'engine/Easing';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { SpaceButton } from 'games/kovarra/component/button/SpaceButton';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

/** A plate with a label that pops in. */
export class TextButton extends SpaceButton {
  /** The scale that its owner gave it before its first showing. */
  private origScale?: number;

  constructor(game: EngineGame, buttonText: string, size = Game.FONT_SIZE_LARGE, shutdownSignal?: ShutdownSignal) {
    super(game, shutdownSignal);
    const background = this.addPart(new Sprite(game, 0, 0, 'button-continue'));
    background.anchor.set(0.5);
    const style = { ...Game.DEFAULT_FONT_STYLE, fontSize: size, strokeThickness: game.width * 0.01 };
    const text = this.addPart(new Text(game, 0, 0, buttonText, style));
    text.anchor.set(0.5);
    // Keeps a long label within 90% of the plate, since the plate doesn't grow with it.
    TextUtil.scaleDownSingleLineTextToWidth(text, background.width * 0.9);
    this.alpha = 0;
    this.events.onChildPress.add(() => this.click());
  }

  override async show(ms = 350): Promise<boolean> {
    this.reset();
    return this.arrive(this.become(1, this.origScale ?? 1, ms, Easing.Back.Out));
  }

  override async hide(ms = 150): Promise<boolean> {
    return this.leave(this.become(0, 0, ms, Easing.Back.In));
  }

  override reset(): void {
    this.alpha = 0;
    // Noted once only: at a second showing `hide` has left the scale at 0, and the button would
    // stay at that size. An owner's 0.8 is kept as 0.8 for good.
    this.origScale ??= this.scale.x;
    this.scale.set(0);
  }

  private become(alpha: number, scale: number, duration: number, easing: EasingFunction): Promise<unknown> {
    const { tweens } = this.game;
    return Promise.all([tweens.to(this, { alpha }, { duration }), tweens.to(this, { scale }, { duration, easing })]
      .map((tween) => PromiseUtil.tween2(tween, this.shutdownSignal)));
  }
}
