/*
 * Stacks plates from top to bottom, writes a title and a subtitle over them, and moves the pivot
 * to half of the finished height. The notice is invisible until `show` puts it in its place and
 * pulls it into shape; `hide` distorts it again and makes it invisible. Both run two tweens, one
 * starting 50 ms after the other, and wait for the later one.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

const STRETCH_MS = 250;
const SECOND_DELAY_MS = 50;

/** A small notice on a stack of plates, which can be tapped anywhere. Its origin is its middle. */
export class CodeRedeemDialog extends Group {
  constructor(game: EngineGame, titleTextKey: string, subTitleTextKey: string, numberOfMidDialogues: number) {
    super(game);
    // One middle plate is there in any case, and a number above 1 comes on top of it: 0 and 1 give
    // one middle plate, 2 gives three.
    const furtherPlates = numberOfMidDialogues > 1 ? numberOfMidDialogues : 0;
    const keys = ['dialog-top', 'dialog-mid', ...Array<string>(furtherPlates).fill('dialog-mid'), 'dialog-bot'];
    let bottom = 0;
    const plates = keys.map((key) => {
      const plate = this.addPart(new Sprite(game, 0, bottom, key));
      plate.anchor.set(0.5, 0);
      scaleToSingleBound(plate, game.width * 0.9);
      // The lower edge is read after scaling, so the next plate begins exactly where this one
      // ends.
      ({ bottom } = plate);
      return plate;
    });

    const title = this.addText(titleTextKey, 25, Game.DEFAULT_FONT_COLOUR);
    title.align = 'center';
    title.anchor.set(0.5, 0);
    title.y = plates[1].top + plates[1].height * 0.15;
    const subTitle = this.addText(subTitleTextKey, 15, '#F00');
    subTitle.anchor.set(0.5);
    // The last plate but one is the lowest middle plate; the subtitle sits across the seam between
    // it and the bottom plate.
    subTitle.y = plates[plates.length - 2].bottom;
    this.pivot.y = bottom / 2;
    this.visible = false;
  }

  /** Until it stands in its place, and can be tapped. */
  async show(cancel?: ShutdownSignal): Promise<void> {
    const { tweens, width, height } = this.game;
    this.visible = true;
    this.ignoresInput = true;
    // Starts three times as wide and less than a third as high. The width settles from 0 to 250
    // ms, the height from 50 to 300.
    this.scale.set(3, 0.3);
    this.x = width / 2;
    this.y = height * 0.4;
    tweens.to(this.scale, { x: 1 }, { duration: STRETCH_MS, easing: Easing.Quad.In });
    // When `cancel` fires, this wait fails: `show` rejects, and the notice goes on ignoring input.
    await PromiseUtil.tween2(tweens.to(this.scale, { y: 1 }, { duration: STRETCH_MS, easing: Easing.Quad.In, delay: SECOND_DELAY_MS }), cancel);
    this.ignoresInput = false;
  }

  /** Ends early when the signal fires. */
  async hide(cancel?: ShutdownSignal): Promise<void> {
    const { tweens } = this.game;
    tweens.to(this.scale, { y: 0.3 }, { duration: STRETCH_MS, easing: Easing.Expo.In });
    const stretch = tweens.to(this.scale, { x: 2 }, { duration: STRETCH_MS, easing: Easing.Expo.In, delay: SECOND_DELAY_MS });
    // A fired signal is swallowed here, so the notice becomes invisible either way and `hide`
    // doesn't reject for it.
    await PromiseUtil.tween2(stretch, cancel).catch(() => {});
    this.visible = false;
  }

  private addText(key: string, size: number, fill: string): Text {
    const { game } = this;
    // Wraps at 75% of the game's width, which keeps the lines within the plates' 90%.
    return this.addPart(new Text(game, 0, 0, LocalizationManager.Instance.text(key), {
      fontFamily: Game.DEFAULT_FONT, fill, fontSize: TextUtil.getFontSize(game.width, size), wrapWidth: game.width * 0.75,
    }));
  }

  private addPart<T extends DisplayObject>(part: T): T {
    part.inputEnabled = true;
    return this.add(part);
  }
}
