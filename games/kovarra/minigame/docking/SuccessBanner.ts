/*
 * Shows a flare and a text at a given place, turned by a quarter for a sideways phone. Both parts
 * are built once and set back at the start of a showing, so one banner can serve again and again.
 * It doesn't hide itself: the caller sets `visible` to false when it is done.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { PointLike } from 'engine/geometry';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';

const FADE_MS = 250;
const FLARE_MS = 300;
const TEXT_MS = 400;

/** Tells over a booster that it is attached, for a phone that is held sideways. */
export class SuccessBanner extends Group {
  readonly successFlare: Sprite;
  readonly successText: Text;
  private readonly flareScale: number;

  constructor(game: EngineGame) {
    super(game);
    this.successFlare = this.add(new Sprite(game, 0, 0, 'docking-success-flare'));
    this.successFlare.anchor.set(0.5);
    scaleToSingleBound(this.successFlare, game.height);
    // Remembered because showAt sets the flare's scale to 0 before it unfolds.
    this.flareScale = this.successFlare.scale.x;
    this.successText = this.add(new Text(game, 0, 0, LocalizationManager.Instance.text('docking.success'), {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE, fill: Game.FONT_COLOUR_GREEN,
    }));
    this.successText.anchor.set(0.5);
    this.angle = -90;
    this.visible = false;
  }

  /** Unfolds after that time. */
  showAt({ x, y }: PointLike, delay: number): void {
    const { game: { tweens }, flareScale, successFlare, successText } = this;
    this.x = x;
    this.y = y;
    this.visible = true;
    // The group is visible at once, so the parts have to be transparent until the delay is over.
    successFlare.alpha = successText.alpha = 0;
    // Just x, so the flare opens along one axis at its full height, while the text grows in both.
    successFlare.scale.x = 0;
    successText.scale.set(0);
    tweens.to(successFlare, { alpha: 1 }, { duration: FADE_MS, delay });
    tweens.to(successText, { alpha: 1 }, { duration: FADE_MS, delay });
    tweens.to(successFlare.scale, { x: flareScale }, { duration: FLARE_MS, easing: Easing.Sine.In, delay });
    // The longest of the four: with a delay of 1200 ms the banner stands complete at 1600 ms.
    tweens.to(successText, { scale: 1 }, { duration: TEXT_MS, easing: Easing.Back.Out, delay });
  }
}
