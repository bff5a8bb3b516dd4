/*
 * Shows a picture in a lower corner of the screen with a number laid over it. The constructor
 * places the picture, remembers its resting scale and writes a zero. After that the owner assigns
 * to count, which rewrites the number and makes the picture shrink and swell back once. The owner
 * has to add the icon and the number to the display itself.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

const SIZE = 0.15;
/** Of the picture; the number lies over its inner lower corner. */
const NUMBER_SIZE = 0.6;
const PULSE = { duration: 100, easing: Easing.Sine.In, yoyo: true };

/** A picture in a lower corner of the screen, and how many there are of it. */
export class Counter {
  readonly icon: Sprite;
  readonly number: Text;
  private readonly iconScale: number;

  constructor(private readonly game: EngineGame, key: string, private readonly isOnLeft: boolean) {
    const { width, height } = game;
    const icon = (this.icon = new Sprite(game, 0, 0, key));
    icon.anchor.set(0.5);
    scaleToBounds(icon, height * SIZE, height * SIZE);
    this.iconScale = icon.scale.x;
    icon.bottom = height;
    if (isOnLeft) icon.left = 0;
    else icon.right = width;

    this.number = new Text(game, 0, 0, '', {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: TextUtil.getFontSize(width, 30),
      fill: Game.TEXT_COLOR_WHITE,
      stroke: '#1a4ea2',
      strokeThickness: 8,
      align: 'center',
    });
    this.write(0);
  }

  set count(value: number) {
    this.write(value);
    const { tweens } = this.game;
    tweens.stopAllOf(this.icon);
    // Back to rest before the new pulse, or a pulse cut off halfway would leave its size as the
    // one the next returns to.
    this.icon.scale.set(this.iconScale);
    tweens.to(this.icon, { scale: this.iconScale * 0.6 }, PULSE);
  }

  private write(count: number): void {
    const { number, game } = this;
    const { height } = game;
    const size = height * SIZE;
    number.text = String(count);
    scaleToBounds(number, size * NUMBER_SIZE, size * NUMBER_SIZE);
    number.bottom = height;
    // On a screen 1920 high the picture's box is 288, and the number begins 172.8 from the side
    // edge.
    if (this.isOnLeft) number.left = size * NUMBER_SIZE;
    else number.right = game.width - size * NUMBER_SIZE;
  }
}
