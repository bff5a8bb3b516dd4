/*
 * Lays out a footer wider than the screen with two mirrored buttons on it, so that the outer end
 * of each button runs off the edge. `addButton` places everything relative to the banner, which
 * therefore has to be scaled and centred first. Labels are fitted to the part of the button that
 * stays in view.
 */
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

/** Between a label and the edge of the screen, which cuts its button. */
const MARGIN = 0.035;

/**
 * What is left out falls back to the 'clean' pictures, 45 points and a stroke of 2.5% of the
 * button's width.
 */
export interface ButtonPairLook {
  isNeutral?: boolean;
  /** In points. */
  fontSize?: number;
  /** As a share of a button's width, unless it is given in pixels. */
  stroke?: (buttonWidth: number) => number;
}

/** The lower banner of a question: two big buttons side by side, each before a ring of running lights. */
export class BigButtonPair extends Group {
  readonly banner: Sprite;
  readonly leftBtn: Sprite;
  readonly rightBtn: Sprite;

  constructor(game: EngineGame, leftLabel: string, rightLabel: string, private readonly look: ButtonPairLook = {}) {
    // Made without a parent; the owner adds it.
    super(game, null);
    this.banner = this.add(new Sprite(game, 0, 0, 'banner-footer'));
    scaleToSingleBound(this.banner, game.width * 1.22);
    this.banner.centerX = game.width / 2;
    this.leftBtn = this.addButton('left', leftLabel, -4);
    this.rightBtn = this.addButton('right', rightLabel, 5);
  }

  /** Both at once. */
  set takesPresses(value: boolean) {
    this.leftBtn.inputEnabled = value;
    this.rightBtn.inputEnabled = value;
  }

  private addButton(side: 'left' | 'right', label: string, angle: number): Sprite {
    const { banner, game, look } = this;
    const isLeft = side === 'left';
    const lights = this.add(new Sprite(game, 0, 0, 'big-btn-lights'));
    const button = this.add(new Sprite(game, 0, 0, `big-btn-${side}-${look.isNeutral ? 'neutral' : 'clean'}`));
    scaleToSingleBound(button, banner.width * 0.48);
    // The buttons end at 49% and start at 51% of the banner, leaving a gap of 2% of its width
    // between them.
    if (isLeft) button.right = banner.left + banner.width * 0.49;
    else button.left = banner.left + banner.width * 0.51;
    button.top = banner.top - button.height * 0.1;

    lights.anchor.set(0.5);
    scaleToSingleBound(lights, button.width);
    lights.x = button.centerX;
    lights.y = button.centerY;
    // Mirrors the ring, so the right one runs the opposite way. It follows the scaling, and the
    // centred anchor keeps the ring in place.
    if (!isLeft) lights.scale.x *= -1;
    lights.animations.add('anticlockwise', [5, 4, 3, 2, 1, 0], 15, true);
    lights.animations.play('anticlockwise');

    const text = this.add(new Text(game, button.centerX, button.centerY - button.height * 0.02, label, {
      fontFamily: Game.CARNIVAL_FONT,
      fontSize: TextUtil.getFontSize(game.width, look.fontSize ?? 45),
      fill: Game.TEXT_COLOR_WHITE,
      stroke: 'black',
      strokeThickness: look.stroke?.(button.width) ?? button.width * 0.025,
    }));
    text.anchor.set(0.5);
    // The distance from the button's middle to its own screen edge. On a screen 1000 wide the
    // banner is 1220 and starts at -110, so the left button's middle is at about 195; the right
    // one's is at 805, also 195 from its edge. Less the margin of 35 and doubled, the label may be
    // 320 wide.
    const middle = isLeft ? button.centerX : game.width - button.centerX;
    TextUtil.scaleDownSingleLineTextToWidth(text, 2 * (middle - game.width * MARGIN));
    // Tilted last, so the width is fitted on the level text.
    text.angle = angle;
    return button;
  }
}
