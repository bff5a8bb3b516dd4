import { Button } from 'engine/display/Button';
import type { Text } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import { ribbonLabel } from 'games/zaffrins_flight/view/ribbonLabel';

export enum RibbonWidth {
  MEDIUM = 0,
  LARGE = 1,
}

/** A ribbon across the page that offers a choice: frame 0 for the first or only one, 1 for the other. */
export class MediumButton extends Button {
  private readonly label: Text;

  constructor(game: Game, frame: number, text: string, size = RibbonWidth.MEDIUM) {
    super(game, 0, 0, size === RibbonWidth.LARGE ? 'button-large' : 'button-medium', null, { out: frame });
    this.anchor.set(0.5);
    this.label = this.add(ribbonLabel(game, text));
    this.events.onPress.add(() => this.onPress());
  }

  set text(value: string) {
    this.label.text = value;
  }

  onPress(): void {
    this.game.sound.play('fk-sfx-ui-click');
  }
}
