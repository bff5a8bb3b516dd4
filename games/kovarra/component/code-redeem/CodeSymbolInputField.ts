/*
 * Shows one place of the entry by switching between two children: a cursor button while it is
 * empty, a picture of the symbol once it is filled. The owner writes to the symbol and state
 * setters, and presses on the cursor come back through onButtonClickedSignal.
 */
import { EngineSignal } from 'engine/EngineSignal';
import { Button } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';

export enum InputState {
  AWAITING_INPUT,
  CORRECT,
  INCORRECT,
}

const TINTS: Readonly<Record<InputState, number>> = {
  [InputState.AWAITING_INPUT]: 0x5ef9fc,
  [InputState.CORRECT]: 0x50d473,
  [InputState.INCORRECT]: 0xb52b3d,
};

/** A place for one symbol of the entry: the symbol, or a cursor that can be tapped. */
export class CodeSymbolInputField extends Group {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  private readonly cursor: Button;
  private readonly image: Sprite;

  constructor(game: EngineGame) {
    super(game);
    this.cursor = this.add(new Button(game, 0, 0, 'cursor-symbol'));
    this.cursor.events.onPress.add(() => this.onButtonClickedSignal.dispatch());
    this.image = this.add(new Sprite(game, 0, 0, 'input-symbols-flat'));
    this.cursor.anchor.set(0.5);
    this.image.anchor.set(0.5);
    // Both setters touch the cursor and the image, so they can run only after both exist.
    this.symbol = -1;
    this.state = InputState.AWAITING_INPUT;
  }

  /** -1: none. */
  set symbol(value: number) {
    const isEmpty = value === -1;
    this.cursor.visible = isEmpty;
    this.image.visible = !isEmpty;
    // The old frame stays when the place is emptied, since -1 is no frame; the image is hidden
    // then anyway.
    if (!isEmpty) this.image.frame = value;
  }

  set state(value: InputState) {
    // Both get the tint, so switching between cursor and symbol keeps the colour.
    this.cursor.tint = TINTS[value];
    this.image.tint = TINTS[value];
  }

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }
}
