import { EngineSignal } from 'engine/EngineSignal';
import { Button } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import type { Game as EngineGame } from 'engine/Game';

/** A key of the keypad. */
export class CodeSymbolButton extends Group {
  readonly onButtonClickedSignal = new EngineSignal<[symbol: number]>();

  constructor(game: EngineGame, symbol: number) {
    super(game);
    const button = this.add(new Button(game, 0, 0, 'input-symbols', null, { out: symbol }));
    button.anchor.set(0.5);
    // In the order of the presses: two thumbs lift as they like.
    button.events.onPress.add(() => this.onButtonClickedSignal.dispatch(symbol));
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }
}
