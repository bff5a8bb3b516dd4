/*
 * Lays out a label and an arrow on a plate as wide as they need, with a beam of light as a further
 * part. Unlike in `ArrowButton`, `reset` restores the complete look, and `show` animates from
 * nothing up to it. `show` and `hide` squeeze the beam only across and the plate only in height,
 * so the other axis of each keeps the scale that `reset` needs. Both wait for a span of time
 * instead of for their tweens.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { SpaceButton } from 'games/kovarra/component/button/SpaceButton';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

const BOB_MS = 500;

/** The one button that a screen wants to be pressed: a lit plate that unfolds on a beam of light. */
export class CTAButton extends SpaceButton {
  private readonly lightBeam: Sprite;
  private readonly background: Sprite;
  private readonly nextArrow: Sprite;
  private readonly text: Text;

  constructor(
    game: EngineGame,
    buttonText: string,
    size = Game.FONT_SIZE_MEDIUM,
    customScale = false,
    shutdownSignal?: ShutdownSignal,
  ) {
    super(game, shutdownSignal);
    const { width, height } = game;
    this.lightBeam = this.addPicture('lightbeam', width * 0.8, height * 0.15);
    const background = (this.background = this.addPicture('start-button-background', width * 0.5, height * 0.5));
    const arrow = (this.nextArrow = this.addPicture('next-arrow', width * 0.1, height * 0.1));
    const style = { ...Game.DEFAULT_FONT_STYLE, fontSize: size, strokeThickness: width * 0.01 };
    const text = (this.text = this.addPart(new Text(game, 0, 0, buttonText, style)));
    text.fixedSize = !customScale;
    text.anchor.set(1, 0.5);

    const padding = width * 0.05;
    // With a game 1000 wide, a label of 300 and an arrow of 100, the plate is 300 + 100 + 200 =
    // 600 wide, from -300 to 300. The arrow then lies from 150 to 250, and the label ends where
    // the arrow begins, at 150.
    background.width = text.width + arrow.width + 4 * padding;
    arrow.right = background.right - padding;
    text.x = arrow.left;
    // Hides the whole group until the first `show`, whose `reset` lifts this again.
    this.alpha = 0;
    game.tweens.to(arrow, { x: arrow.x + width * 0.02 }, { duration: BOB_MS, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
    // Counts when the finger goes down, whereas `ArrowButton` waits for the release.
    this.events.onChildPress.add(() => this.click());
  }

  override async show(ms = 500): Promise<boolean> {
    // Needed before the tweens below: they run from 0 to the present values, which `hide` has left
    // at 0.
    this.reset();
    const { tweens } = this.game;
    const part = ms * 0.4;
    tweens.from(this.lightBeam.scale, { x: 0 }, { duration: part });
    tweens.from(this.background.scale, { y: 0 }, { duration: part, easing: Easing.Quint.In, delay: ms * 0.2 });
    // By default the beam opens from 0 to 200 ms, the plate from 100 to 300, the label from 200 to
    // 400 and the arrow from 300 to 500. The label's flicker follows its fade and runs until 600,
    // past the time that is waited for.
    tweens.from(this.text, { alpha: 0 }, { duration: part, delay: part }).chain(this.flicker(this.text, ms * 0.1));
    tweens.from(this.nextArrow, { alpha: 0 }, { duration: part, delay: ms * 0.6 });
    return this.arrive(PromiseUtil.time(this.game, ms, this.shutdownSignal));
  }

  override async hide(ms = 350): Promise<boolean> {
    const { tweens } = this.game;
    const part = ms * 0.4;
    tweens.to(this.text, { alpha: 0 }, { duration: part });
    tweens.to(this.nextArrow, { alpha: 0 }, { duration: part });
    // Folds up once the label and the arrow are gone: by default from 140 to 350 ms, ending
    // together with the beam.
    tweens.to(this.background.scale, { y: 0 }, { duration: ms * 0.6, easing: Easing.Quint.Out, delay: part });
    tweens.to(this.lightBeam.scale, { x: 0 }, { duration: ms });
    return this.leave(PromiseUtil.time(this.game, ms, this.shutdownSignal));
  }

  override reset(): void {
    for (const part of [this, this.text, this.nextArrow]) part.alpha = 1;
    this.lightBeam.scale.x = this.lightBeam.scale.y;
    // The constructor has set the plate's width alone, so this also fits its height to it: a
    // picture of 400 by 200 drawn 600 wide has a scale of 1.5 and becomes 300 high.
    this.background.scale.y = this.background.scale.x;
  }

  private addPicture(key: string, maxWidth: number, maxHeight: number): Sprite {
    const picture = this.addPart(new Sprite(this.game, 0, 0, key));
    picture.anchor.set(0.5);
    scaleToBounds(picture, maxWidth, maxHeight);
    return picture;
  }
}
