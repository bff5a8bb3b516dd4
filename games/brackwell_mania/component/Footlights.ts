import { PromiseUtil, type CancelSignal } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { TileSprite } from 'engine/display/TileSprite';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import { ArrowPrompt } from 'games/brackwell_mania/component/ArrowPrompt';

const FADE_MS = 500;

/** The lights along the screen's lower edge, through which a glow runs, and beside them the arrow that asks for a tap. */
export class Footlights extends Group {
  readonly strip: TileSprite;
  readonly prompt: ArrowPrompt;

  constructor(game: EngineGame) {
    super(game, null);
    const { width, height } = game;
    const back = this.add(new Sprite(game, 0, 0, 'cut-scene-lights-back'));
    scaleToSingleBound(back, width);
    back.bottom = height;

    const strip = (this.strip = this.add(new TileSprite(game, 0, 0, width, height * 0.04, 'cut-scene-lights-strip')));
    const scale = width / strip.tileWidth;
    strip.tileScale.set(scale);
    strip.bottom = height;
    // Its dots keep their distance from the lower edge, however high the strip is.
    strip.tilePosition.y = strip.height - strip.tileHeight * scale;
    strip.autoScroll(width / 2, 0);

    const front = this.add(new Sprite(game, 0, 0, 'cut-scene-lights-front'));
    scaleToSingleBound(front, width);
    front.bottom = height;

    this.prompt = this.add(new ArrowPrompt(game));
    scaleToBounds(this.prompt, Infinity, back.height * 0.7);
    this.prompt.right = width * 0.995;
    this.prompt.bottom = height - width * 0.01;
  }

  /** Glow and arrow come and go together. */
  set isAsking(value: boolean) {
    for (const part of this.asking) part.visible = value;
  }

  /** Until they have quite appeared. */
  async ask(cancel?: CancelSignal): Promise<void> {
    this.isAsking = true;
    await Promise.all(this.asking.map((part) => {
      part.alpha = 0;
      return PromiseUtil.tween2(this.fade(part, 1), cancel);
    }));
  }

  stopAsking(): void {
    for (const part of this.asking) this.fade(part, 0).onComplete.addOnce(() => (part.visible = false));
  }

  private get asking(): readonly DisplayObject[] {
    return [this.strip, this.prompt];
  }

  private fade(part: DisplayObject, alpha: number): Tween {
    this.game.tweens.stopAllOf(part);
    return this.game.tweens.to(part, { alpha }, { duration: FADE_MS });
  }
}
