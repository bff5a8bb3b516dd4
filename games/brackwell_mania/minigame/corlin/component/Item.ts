import { Graphics } from 'engine/display/Graphics';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';

const HIGHLIGHT_MS = 100;

/** A piece of the load on the train. It stands on its place with the middle of its lower edge. */
export class Item extends Sprite {
  private _highlighted = false;
  private readonly overlay: Graphics;

  /** `stackOffsetX`: from the middle of the stack; `value`: what it scores. */
  constructor(game: Game, readonly stackOffsetX: number, readonly value: number) {
    super(game, 0, 0, `target-${value}`);
    this.anchor.set(0.5, 1);
    const { naturalWidth: width, naturalHeight: height } = this;
    this.overlay = this.add(new Graphics(game));
    this.overlay.beginFill(0xffffff);
    this.overlay.rect(-width / 2, -height, width, height);
    this.overlay.endFill();
    this.overlay.alpha = 0;
    this.overlay.visible = false;
  }

  /** The lasso is on it. */
  get highlighted(): boolean {
    return this._highlighted;
  }

  set highlighted(value: boolean) {
    if (value === this._highlighted) return;
    this._highlighted = value;
    const { overlay, game: { tweens } } = this;
    tweens.stopAllOf(overlay);
    if (value) overlay.visible = true;
    const fade = tweens.to(overlay, { alpha: value ? 0.8 : 0 }, { duration: HIGHLIGHT_MS });
    if (!value) fade.onComplete.addOnce(() => (overlay.visible = false));
  }
}
