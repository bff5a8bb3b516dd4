import { Color, type Container, multiplyColors, Sprite, TilingSprite } from 'pixi.js';

const WHITE = 0xffffff;
const RGB = 0xffffff;

interface Tinted {
  /** The colour and alpha that come from the parents, as PixiJS packs them; the own tint never gets in there, so children don't see it. */
  passedOn: number;
  /** Blue, green, red. */
  ownTint?: number;
  tint: number;
  onViewUpdate(): void;
}

/** Keeps the tint of a kind of PixiJS object to its own picture, where PixiJS tints the children as well. */
function keepTint<T extends Container>(kind: { prototype: T }): void {
  Object.defineProperties(kind.prototype, {
    tint: {
      get(this: Tinted) {
        return this.ownTint === undefined ? WHITE : new Color(this.ownTint).toBgrNumber();
      },
      set(this: Tinted, value: number) {
        this.ownTint = new Color(value).toBgrNumber();
        this.onViewUpdate();
      },
    },
    groupColorAlpha: {
      get(this: Tinted) {
        const { passedOn, ownTint } = this;
        if (ownTint === undefined || ownTint === WHITE) return passedOn;
        return multiplyColors(ownTint, passedOn & RGB) + (passedOn >>> 24) * 0x1000000;
      },
      set(this: Tinted, value: number) {
        this.passedOn = value;
      },
    },
  });
}

/** A picture that may carry children. */
export class PictureView extends Sprite {}
keepTint(PictureView);

export class TilingView extends TilingSprite {}
keepTint(TilingView);
