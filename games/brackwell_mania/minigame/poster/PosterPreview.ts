/*
 * Draws one poster as a stack of lamps, picture and a hidden banner, and changes its look through
 * two setters. Completing swaps the picture and shows the banner; highlighting only fades the
 * lamps. Neither setter touches what the other one changes.
 */
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import type { TextBanner } from 'games/brackwell_mania/component/TextBanner';
import { completedBanner } from 'games/brackwell_mania/minigame/poster/completedBanner';
import type { PosterData } from 'games/brackwell_mania/minigame/poster/posterFile';

const FADE_MS = 200;

/** A poster of the gallery, in a frame of lamps that shine while it stands in the middle. */
export class PosterPreview extends Group {
  readonly img: Sprite;
  private readonly backlight: Sprite;
  private readonly completedBanner: TextBanner;
  private currentlyHighlighted = false;

  constructor(game: Game, readonly posterData: PosterData) {
    super(game, null);
    // Added first so that it lies behind the picture and only its rim can be seen: at 113%, a
    // picture 1000 wide has 65 of lamps on each side.
    this.backlight = this.add(new Sprite(game, 0, 0, 'poster-backlight'));
    const img = (this.img = this.add(new Sprite(game, 0, 0, posterData.backgroundTag)));
    this.backlight.width = img.width * 1.13;
    this.backlight.height = img.height * 1.09;
    this.backlight.centerX = img.centerX;
    this.backlight.centerY = img.centerY;
    this.backlight.alpha = 0;
    // Measured on the unsolved picture and not placed again when the picture is swapped.
    this.completedBanner = this.add(completedBanner(img));
    this.completedBanner.visible = false;
  }

  /** The picture's on the screen, without the lamps. */
  get posterWidth(): number {
    return this.img.width * this.scale.x;
  }

  set completed(value: boolean) {
    this.img.setPicture(value ? this.posterData.completeTag : this.posterData.backgroundTag);
    this.completedBanner.visible = value;
  }

  set highlighted(value: boolean) {
    // Setting the same value again starts no new fade, so the setter may be called as often as one
    // likes.
    if (value === this.currentlyHighlighted) return;
    this.currentlyHighlighted = value;
    this.game.tweens.to(this.backlight, { alpha: value ? 1 : 0 }, { duration: FADE_MS });
  }
}
