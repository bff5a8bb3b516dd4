/*
 * Lays a label over a picture of a button, both anchored at their middles near the group's origin,
 * so that the pulse swells about the button's middle instead of a corner.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

/** A button that points on; its place is its middle. A tap is its `events.onChildPress`. */
export class TextArrowButton extends Group {
  private readonly textField: Text;

  /** The size in points. */
  constructor(game: EngineGame, text: string, fontSize = 35) {
    super(game);
    const art = this.add(new Sprite(game, 0, 0, 'next-button'));
    art.inputEnabled = true;
    art.anchor.set(0.5);
    scaleToBounds(art, game.width * 0.6, game.height * 0.15);
    // With art 400 wide, the label's middle is 50 to the left and its lines are up to 300 wide: it
    // spans -200 to 100 and leaves the right quarter free.
    this.textField = this.add(new Text(game, -art.width * 0.125, -art.height * 0.05, text, {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: TextUtil.getFontSize(game.width, fontSize),
      fill: Game.TEXT_COLOR_WHITE,
      align: 'center',
      wrapWidth: art.width * 0.75,
    }));
    this.textField.anchor.set(0.5);
  }

  set text(value: string) {
    this.textField.text = value;
  }

  /** Until the button is destroyed. */
  startPulse(): void {
    // Taken from the scale at the time of the call, so set the button's size before: from 1 it
    // swells to 1.2 and back, 650 ms each way.
    const scale = this.scale.x * 1.2;
    this.game.tweens.to(this, { scale }, { duration: 650, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
  }
}
