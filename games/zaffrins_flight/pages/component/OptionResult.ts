import { scaleToBounds, tabletFit } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { bookText } from 'games/zaffrins_flight/pages/bookText';

const SIZE = 25;
/** What the bar's woven ends take of its width. */
const WOVEN_END = 0.09;
/** At least so much of its width stays free on either side of the answer. */
const GAP = 0.015;
/** The plain cloth lies between the bar's clasps and hems, in parts of its size. */
const CLASP = 0.045;
const HEM = 0.17;
const BAND_COLOR = 0xe2a33b;
const BAND_OPACITY = 0.4;

/** How many other people gave an answer, and whether this group did. */
export class OptionResult extends Group {
  readonly image: Sprite;
  /** As long as the answer's share of the bar. */
  readonly band: Graphics;
  readonly resultField: Text;
  readonly textField: Text;

  /** `result` is a share such as "30%". */
  constructor(game: EngineGame, text: string, result: string) {
    super(game, null);
    const image = (this.image = this.add(new Sprite(game, 0, 0, 'option-button-large')));
    scaleToBounds(image, game.width * 0.875, game.height * 0.2);
    this.band = this.add(new Graphics(game));
    const { width, height } = image;
    this.band.beginFill(BAND_COLOR, BAND_OPACITY);
    this.band.rect(width * CLASP, height * HEM, width * (1 - 2 * CLASP) * (parseFloat(result) / 100 || 0), height * (1 - 2 * HEM)).endFill();

    const size = SIZE / tabletFit(game);
    this.resultField = this.add(bookText(game, `${result} -`, { size, color: Game.TEXT_COLOR_WHITE }));
    this.resultField.align = 'right';
    this.resultField.left = image.left + image.width * WOVEN_END;
    this.resultField.centerY = image.centerY;

    this.textField = this.add(bookText(game, text.toUpperCase(), { size, color: Game.TEXT_COLOR_WHITE, wrap: image.width * 0.66 }));
    TextUtil.scaleDownTextToHeight(this.textField, image.height * 0.85);
    const [left, right] = [this.resultField.right, image.right - image.width * WOVEN_END];
    TextUtil.scaleDownSingleLineTextToWidth(this.textField, right - left - 2 * GAP * image.width);
    this.textField.centerX = (left + right) / 2;
    this.textField.centerY = image.centerY;
  }

  set selected(value: boolean) {
    this.image.frame = value ? 2 : 1;
    this.resultField.fill = this.textField.fill = value ? Game.TEXT_COLOR_YELLOW : Game.TEXT_COLOR_WHITE;
  }
}
