import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { plainText } from 'games/brackwell_mania/component/textStyles';
import { TextUtil } from 'corvail-common/util/TextUtil';

/** A plain button with an arrow. A tap is its `events.onChildPress`. */
export class TextArrowButton extends Group {
  private readonly label: Text;

  /** The size in points. */
  constructor(game: EngineGame, text: string, fontSize = 35) {
    super(game);
    const plate = this.add(new Graphics(game));
    plate.beginFill(0xae1a3c);
    plate.roundRect(0, 0, 600, 180, 40);
    plate.endFill();
    plate.inputEnabled = true;
    this.label = this.add(new Text(game, 300, 90, text, plainText(TextUtil.getFontSize(game.width, fontSize))));
    this.label.anchor.set(0.5);
  }

  set text(value: string) {
    this.label.text = value;
  }

  startPulse(): void {}
}
