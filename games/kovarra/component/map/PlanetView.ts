/*
 * Draws one planet as a stack of centred sprites: a base and, unless the planet is special, a
 * texture and perhaps a feature, both scaled to the base's width. The base alone takes input and
 * passes its press on through onClicked. The highlight and the collected icon are made when first
 * needed and then sized by the group's own width.
 */
import { Easing } from 'engine/Easing';
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { type PlanetStruct, SpecialPlanetEnum } from 'games/kovarra/model/PlanetStruct';

export type PlanetLook = Omit<PlanetStruct, 'id' | 'name' | 'parse'> & { id?: number };

const RING = { duration: 250, easing: Easing.Sine.InOut };

/** A planet, centred on its place. */
export class PlanetView extends Group {
  /**
   * The index is the tint of the look, so the order counts: tint 6 gives 0x055ccf.
   */
  static readonly PLANET_TINTS: readonly number[] = [
    0xffffff, 0x718985, 0x7a5d58, 0xf3a619, 0xd55e37, 0xbc233d, 0x055ccf, 0x583df1, 0x5c83cf, 0xccde0a, 0x56df2c,
  ];

  /** Carries the planet's id. */
  readonly onClicked = new EngineSignal<[id?: number]>();
  private readonly base: Sprite;
  private readonly texture?: Sprite;
  private readonly feature?: Sprite;
  private highlightImage?: Sprite;
  private collectedImage?: Sprite;

  constructor(game: EngineGame, readonly data: PlanetLook) {
    super(game);
    this.base = this.addCentred('planet-base');
    this.base.inputEnabled = true;
    this.base.pixelPerfect = true;
    this.base.events.onPress.add(() => this.onClicked.dispatch(data.id));
    // A special planet is its base alone, untinted. Its texture and feature stay undefined, which
    // is why later code tests for them.
    if (data.specialId !== SpecialPlanetEnum.NONE) return;
    this.base.tint = PlanetView.PLANET_TINTS[data.tint];
    this.texture = this.addCentred('planet-textures', data.texture);
    // A negative number means no feature; 0 is a feature like the others.
    if (data.feature >= 0) this.feature = this.addCentred(`planet-feature-${data.feature}`);
    // With a base 400 wide and a texture 200 wide the scale becomes 2. A missing feature is
    // skipped.
    for (const layer of [this.texture, this.feature]) layer?.scale.set(this.base.width / layer.naturalWidth);
  }

  /** The disc, for a camera to look at. */
  get sprite(): Sprite {
    return this.base;
  }

  /** Shows only that there is a planet. */
  set hidden(value: boolean) {
    const frame = value ? 1 : 0;
    this.base.frame = frame;
    // The texture's frame already tells which texture it is, so it is switched off instead of
    // changing frame.
    if (this.texture) this.texture.visible = !value;
    if (this.feature) this.feature.frame = frame;
  }

  setHighlighted(highlighted: boolean, color?: number): void {
    const { tweens } = this.game;
    if (!highlighted) {
      // The sprite is kept at scale 0, and the next highlight grows it again. A planet never
      // highlighted has nothing to shrink.
      if (this.highlightImage) tweens.to(this.highlightImage.scale, { x: 0, y: 0 }, RING);
      return;
    }
    // Dividing by the scale gives the width in the group's own units, in which its children are
    // sized: 100 at a scale of 0.5 gives 200.
    const size = this.width / this.scale.x;
    if (!this.highlightImage) {
      this.highlightImage = this.addCentred('map-hex');
      this.highlightImage.scale.set(0);
    }
    if (color !== undefined) this.highlightImage.tint = color;
    tweens.to(this.highlightImage, { width: size, height: size }, RING);
  }

  set collected(value: boolean) {
    if (!value) {
      this.collectedImage?.destroy();
      // Clearing the field lets a later true make a new icon. A second true in a row keeps the one
      // there is.
      this.collectedImage = undefined;
    } else if (!this.collectedImage) {
      const width = this.width / this.scale.x;
      this.collectedImage = this.addCentred('collected-planet-icon');
      this.collectedImage.scale.set((width * 0.35) / this.collectedImage.naturalWidth);
    }
  }

  override destroy(): void {
    this.onClicked.dispose();
    super.destroy();
  }

  private addCentred(key: string, frame = 0): Sprite {
    const layer = this.add(new Sprite(this.game, 0, 0, key, frame));
    layer.anchor.set(0.5);
    return layer;
  }
}
