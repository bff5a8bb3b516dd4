/*
 * Builds one tube with its canister, turns the canister at both ends and shuts the tube once it is
 * full. After start() the canister moves by itself, and update() checks where it has got to: an
 * end costs a charge, and in the tutorial the canister is halted just before. The canister's own
 * signal leads to complete(), which plays the closing and then dispatches channelCompleteSignal.
 * The completed flag is shared with the code that handles taps and takes the canister out of play.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Direction } from 'games/kovarra/minigame/energy-balls/constants';
import { EnergyBall } from 'games/kovarra/minigame/energy-balls/EnergyBall';
import { playThrough } from 'corvail-common/state/sequence';

const CAP_MS = 350;

/** The tube in which one canister runs between the players. It locks when the canister is full. */
export class EnergyBallChannel extends Group {
  static readonly BACKPLATE_END_PROPORTION = 0.025;
  static readonly BACKPLATE_END_TUTORIAL_BUFFER_PROPORTION = 0.04;
  /**
   * The canister's atlas is picked by this number, so a count here or in the table below needs an
   * eb-canister atlas of the same number.
   */
  static readonly TUTORIAL_CANISTER_COUNT = 4;
  /** By difficulty. */
  static readonly TARGET_CANISTER_COUNT: readonly number[] = [4, 6, 6];

  completed = false;
  readonly channelCompleteSignal = new EngineSignal<[]>();
  /** The tutorial's canister waits at that end for a tap: told in each frame. */
  readonly showTutorialSignal = new EngineSignal<[Direction]>();
  readonly backplate: Sprite;
  readonly backplateEndTutorialBuffer: number;
  /** Where the canister turns. */
  readonly backplateTopEnd: number;
  readonly backplateBottomEnd: number;
  readonly ball: EnergyBall;
  readonly topCapImage: Sprite;
  readonly bottomCapImage: Sprite;
  readonly channelBeam: Sprite;

  constructor(game: EngineGame, readonly isTutorial: boolean, difficulty: number, private shutdownSignal: ShutdownSignal) {
    super(game, null);
    const { height, random } = game;
    this.backplateEndTutorialBuffer = height * EnergyBallChannel.BACKPLATE_END_TUTORIAL_BUFFER_PROPORTION;
    const backplate = (this.backplate = this.addPicture('eb-column', height / 2));
    backplate.scale.set((height * 0.9) / backplate.naturalHeight);
    // On a screen 1920 high the backplate is 1728 high and spans 96 to 1824. The margin is 43.2,
    // so the canister turns at 139.2 and 1780.8.
    const margin = backplate.height * EnergyBallChannel.BACKPLATE_END_PROPORTION;
    this.backplateTopEnd = backplate.top + margin;
    this.backplateBottomEnd = backplate.bottom - margin;

    // The caps sit a little inside the turning points, at 187.2 and 1732.8 on that screen, and the
    // beam fills the stretch between them.
    const capTop = this.backplateTopEnd + height * 0.025;
    const capBottom = this.backplateBottomEnd - height * 0.025;
    this.channelBeam = this.addPicture('eb-channel-beam', height / 2);
    this.channelBeam.width = backplate.width * 0.8;
    this.channelBeam.height = capBottom - capTop;

    const target = isTutorial ? EnergyBallChannel.TUTORIAL_CANISTER_COUNT : EnergyBallChannel.TARGET_CANISTER_COUNT[difficulty];
    this.ball = this.add(new EnergyBall(game, target, difficulty));
    // The middle half of the screen keeps the canister clear of both ends and of the tutorial's
    // buffers at the start.
    this.ball.y = random.integer(Math.ceil(height * 0.25), Math.floor(height * 0.75));
    this.ball.direction = random.real() > 0.5 ? Direction.UP : Direction.DOWN;
    this.ball.ballCompleteSignal.addOnce(() => playThrough(this.complete()));

    this.topCapImage = this.addPicture('eb-channel-lock', capTop);
    this.topCapImage.angle = 180;
    this.bottomCapImage = this.addPicture('eb-channel-lock', capBottom);
    for (const cap of this.caps) cap.scale.set((backplate.width * 1.05) / cap.naturalWidth);
    for (const part of [...this.caps, this.channelBeam]) part.visible = false;
  }

  start(): void {
    this.ball.start();
  }

  /** After the canister has moved. */
  override update(): void {
    // From here on complete() moves the canister, and that ride must not cost a charge or bring up
    // the prompt.
    if (this.completed) return;
    const { ball, backplateTopEnd: top, backplateBottomEnd: bottom, backplateEndTutorialBuffer: buffer } = this;
    // Reaching the end exactly counts too. turn() puts the canister on that very spot, so it has
    // to move off before the next check or it would lose another charge.
    if (ball.y >= bottom) this.turn(Direction.UP, bottom);
    else if (ball.y <= top) this.turn(Direction.DOWN, top);
    if (!this.isTutorial) return;
    // The halt comes 0.04 of the screen height before the turning point, so a waiting canister
    // keeps its charges.
    if (ball.y < top + buffer) this.askForTap(Direction.UP);
    else if (ball.y > bottom - buffer) this.askForTap(Direction.DOWN);
  }

  /** Shuts the tube on the full canister. */
  async complete(): Promise<void> {
    if (this.completed) return;
    // Set before the first await, so that taps and update() leave the canister alone while the
    // tube closes.
    this.completed = true;
    const { game: { tweens, sound, height }, ball, channelBeam } = this;
    sound.play('eb-charge-bar');
    ball.stop();
    const cap = ball.y > height / 2 ? this.bottomCapImage : this.topCapImage;
    await PromiseUtil.tween2(tweens.to(ball, { y: cap.y }, { duration: 100 }), this.shutdownSignal);
    // Not awaited: the canister shrinks behind the growing caps, which take longer, 350 ms against
    // 200.
    tweens.to(ball, { scale: 0 }, { duration: 200 });
    await Promise.all(this.caps.map((image) => {
      image.visible = true;
      return PromiseUtil.tween2(tweens.from(image, { scale: 0 }, { duration: CAP_MS, easing: Easing.Back.Out }), this.shutdownSignal);
    }));
    channelBeam.visible = true;
    tweens.from(channelBeam.scale, { x: 0 }, { duration: 300, easing: Easing.Back.Out });
    // Sent while the beam is still unfolding, about 450 ms after the last charge.
    this.channelCompleteSignal.dispatch();
  }

  override destroy(): void {
    this.shutdownSignal = undefined;
    this.channelCompleteSignal.dispose();
    this.showTutorialSignal.dispose();
    super.destroy();
  }

  private get caps(): Sprite[] {
    return [this.topCapImage, this.bottomCapImage];
  }

  private turn(direction: Direction, y: number): void {
    // The direction goes first because decrementCount() reads it to place the gas plume.
    this.ball.direction = direction;
    this.ball.y = y;
    this.ball.decrementCount();
  }

  private askForTap(end: Direction): void {
    this.ball.stop();
    this.showTutorialSignal.dispatch(end);
  }

  private addPicture(key: string, y: number): Sprite {
    const picture = this.add(new Sprite(this.game, 0, y, key));
    picture.anchor.set(0.5);
    return picture;
  }
}
