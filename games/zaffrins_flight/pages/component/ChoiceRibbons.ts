/*
 * Puts two buttons on a backdrop and turns a press on either into one signal that says which it
 * was. The constructor does the layout, starting with the backdrop, whose final size decides where
 * the ribbons go.
 */
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { MediumButton, RibbonWidth } from 'games/zaffrins_flight/view/MediumButton';

const LARGE_WIDTH = 949 / 980;

/** Two ribbons, one above the other, on a picture as wide as the page. */
export class ChoiceRibbons extends Group {
  /** True from the upper ribbon. */
  readonly chosenSignal = new EngineSignal<[isFirst: boolean]>();

  constructor(game: Game, firstText: string, secondText: string, size: RibbonWidth) {
    super(game, null);
    const backdrop = this.add(new Sprite(game, 0, 0, 'outro_background'));
    scaleToSingleBound(backdrop, game.width);
    [firstText, secondText].forEach((text, index) => {
      const ribbon = this.add(new MediumButton(game, index, text, size));
      if (size === RibbonWidth.LARGE) scaleToSingleBound(ribbon, game.width * LARGE_WIDTH);
      ribbon.x = backdrop.centerX;
      // The ribbons' places are 18% of the backdrop's height above and below its middle.
      ribbon.y = backdrop.height * (index === 0 ? 0.32 : 0.68);
      ribbon.events.onPress.add(() => this.chosenSignal.dispatch(index === 0));
    });
  }

  /**
   * Lets go of the signal's listeners before the ribbons that dispatch it are destroyed.
   */
  override destroy(): void {
    this.chosenSignal.dispose();
    super.destroy();
  }
}
