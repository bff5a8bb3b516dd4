/*
 * Builds one figure from a picture per outfit part, a body and blinking eyes, and swaps pictures
 * as parts change. A part's number is its index in OPTIONS_MAP, parts and currentOutfit alike. The
 * constructor settles the starting look, and incrementItem then keeps picture and number in step.
 */
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game } from 'engine/Game';
import { DressUpOptions, OutfitPart } from 'games/brackwell_mania/minigame/dress-up/DressUpOptions';

const NOT_WORN = -1;
const OVER_THE_BODY = [OutfitPart.FEET, OutfitPart.WAIST, OutfitPart.BODY, OutfitPart.HAT, OutfitPart.FACE, OutfitPart.ARMS];
/**
 * At 20 frames a second the blink takes 150 ms and the 50 zeros 2.5 s, so the eyes close once in
 * 2.65 s.
 */
const BLINK = [1, 2, 1, ...Array.from({ length: 50 }, () => 0)];
const BREATH_MS = 700;
const POP_MS = 80;

/** The dinosaur and what it wears. Its place is the middle between its feet. */
export class Grumbo extends Group {
  /** The number of the option worn, by `OutfitPart`; -1 for none. */
  readonly currentOutfit: number[];
  readonly parts: readonly Sprite[];
  readonly body: Sprite;

  constructor(game: Game, isDressed = true, outfit?: number[]) {
    super(game);
    const layer = (key: string): Sprite => {
      const picture = new Sprite(game, 0, 0, key);
      picture.anchor.set(0.5, 1);
      return picture;
    };
    // An outfit passed in is kept, not copied, so incrementItem writes into the caller's array
    // too.
    this.currentOutfit = outfit ?? DressUpOptions.OPTIONS_MAP.map(() => NOT_WORN);
    this.parts = DressUpOptions.OPTIONS_MAP.map((options, part) => layer(options[outfit?.[part] ?? 0]));
    this.body = layer('grumbo');
    const eyes = layer('grumbo-blink');
    for (const picture of [this.parts[OutfitPart.PROP], this.body, eyes, ...OVER_THE_BODY.map((part) => this.parts[part])]) this.add(picture);
    eyes.animations.add('blink', BLINK, 20, true);
    eyes.play('blink');
    if (isDressed) return;
    for (const picture of this.parts) picture.visible = false;
    const arms = this.parts[OutfitPart.ARMS];
    // Bare arms are not an option: their number stays -1, so the first tap still gives option 0.
    arms.setPicture('arms_base');
    arms.visible = true;
  }

  /** It breathes. */
  startAnimation(): void {
    this.game.tweens.to(this, { scale: { y: this.scale.y * 0.99 } }, { duration: BREATH_MS, yoyo: true, repeat: Infinity });
  }

  /** Puts on the next one of that part. */
  incrementItem(part: OutfitPart): void {
    const { tweens } = this.game;
    const picture = this.parts[part];
    const options = DressUpOptions.OPTIONS_MAP[part];
    // A tween from a value ends at what it finds. Without this reset, a tap during the last pop
    // would leave the part faint and small.
    tweens.stopAllOf(picture);
    picture.alpha = 1;
    picture.scale.set(1);
    // With four options, -1 leads to 0, and 3 wraps round to 0.
    const next = (this.currentOutfit[part] + 1) % options.length;
    picture.setPicture(options[next]);
    picture.visible = true;
    tweens.from(picture, { alpha: 0.2 }, { duration: POP_MS, easing: Easing.Expo.In });
    tweens.from(picture, { scale: 0.4 }, { duration: POP_MS });
    this.currentOutfit[part] = next;
  }
}
