import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import type { ObjectEvents } from 'engine/ObjectEvents';
import type { Tween } from 'engine/Tween';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

const TURN_MS = 100;
const HINT_STEP_MS = 250;
const HINT_PULSES = 4;
const WOBBLES = 3;
const WOBBLE_ANGLE = 15;

/** The picture of one tile: its pipe, and over it the light of the player to whom it is joined. */
export class TileImage extends Group {
  readonly img: Sprite;
  readonly fillImg: Sprite;
  readonly numLightFrames: number;
  filled = false;
  hintImg?: Sprite;
  hintTweens?: Tween[];
  private highlightTweens: Tween[] = [];
  private rotateTween?: Tween;
  /** Where it rests, or is turning to. */
  private _angle = 0;

  constructor(game: EngineGame, key: string, private shutdownSignal: ShutdownSignal) {
    super(game, null);
    this.img = this.addCentred(new Sprite(game, 0, 0, key));
    this.fillImg = this.addCentred(new Sprite(game, 0, 0, `${key}-lights`));
    this.fillImg.width = this.img.width;
    this.fillImg.height = this.img.height;
    this.fillImg.alpha = 0;
    this.numLightFrames = this.fillImg.frameCount;
  }

  /** Only the pipe takes input, not the sparks around it. */
  override get inputEnabled(): boolean {
    return this.img.inputEnabled;
  }

  override set inputEnabled(value: boolean) {
    this.img.inputEnabled = value;
  }

  override get events(): ObjectEvents {
    return this.img.events;
  }

  setAngle(a: number): void {
    this.angle = this._angle = a;
  }

  getAngle(): number {
    return this._angle;
  }

  /** A turn that is still under way jumps to its end first. */
  async rotateBy(a: number): Promise<void> {
    this.rotateTween?.stop();
    this.stopHint();
    this.angle = this._angle;
    this._angle = this.angle + a;
    this.rotateTween = this.game.tweens.to(this, { angle: this._angle }, { duration: TURN_MS });
    await PromiseUtil.tween2(this.rotateTween, this.shutdownSignal);
  }

  /** Lights the tile in the player's colour, or in its last one, or lets it go dark. Takes no time when nothing changes. */
  async highlight(active: boolean, playerNum: number | null = null, durationMS = 100): Promise<void> {
    const frame = playerNum === null ? this.fillImg.frame : playerNum % this.numLightFrames;
    if (active === this.filled && frame === this.fillImg.frame) return;
    this.filled = active;
    this.fillImg.frame = frame;
    for (const tween of this.highlightTweens) tween.stop();
    this.scale.set(1);
    const { tweens } = this.game;
    this.highlightTweens = [
      tweens.to(this, { scale: 1.1 }, { duration: durationMS / 2, yoyo: true }),
      tweens.to(this.fillImg, { alpha: active ? 1 : 0 }, { duration: durationMS }),
    ];
    await Promise.all(this.highlightTweens.map((tween) => PromiseUtil.tween2(tween, this.shutdownSignal)));
    this.scale.set(1);
  }

  /** The frame that it is lit in; 0 also while it is dark. */
  getColor(): number {
    return this.filled ? this.fillImg.frame : 0;
  }

  /** Wobbles and sparkles until it is stopped. */
  hint(): void {
    this.createHintImg();
    const { tweens } = this.game;
    const sparks = this.hintImg!;
    const options = { duration: HINT_STEP_MS, repeat: HINT_PULSES - 1, yoyo: true };
    const cycle = [
      tweens.to(sparks, { alpha: 1 }, options),
      tweens.to(sparks, { scale: 1 }, options),
      tweens.to(sparks, { angle: 360 }, { duration: 2 * HINT_STEP_MS, repeat: HINT_PULSES - 1 }),
    ];
    const wobble = [-WOBBLE_ANGLE, 0, WOBBLE_ANGLE, 0].map((angle) => ({ values: { angle }, duration: HINT_STEP_MS / 2 }));
    for (const part of [this.img, this.fillImg]) cycle.push(tweens.sequence(part, wobble, { repeat: WOBBLES - 1 }));
    this.hintTweens = cycle;
    cycle[0].onComplete.addOnce(() => this.hint());
  }

  /** Gives whether there was anything to stop. */
  stopHint(): boolean {
    const wasHinting = this.hintTweens !== undefined;
    for (const tween of this.hintTweens ?? []) tween.stop();
    this.hintTweens = undefined;
    this.img.angle = this.fillImg.angle = 0;
    this.hintImg?.destroy();
    this.hintImg = undefined;
    return wasHinting;
  }

  createHintImg(): void {
    this.stopHint();
    this.hintImg = this.addCentred(new Sprite(this.game, 0, 0, 'pipes-tile-hint'));
    this.hintImg.sendToBack();
    this.hintImg.scale.set(0.5);
    this.hintImg.alpha = 0;
  }

  override destroy(): void {
    this.shutdownSignal = undefined;
    super.destroy();
  }

  private addCentred(picture: Sprite): Sprite {
    picture.anchor.set(0.5);
    return this.add(picture);
  }
}
