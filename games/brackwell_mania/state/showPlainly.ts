/*
 * Gives a state a minimal look: a filled background over the whole game, the state's own name as
 * text, and a button below it. It ends by lifting the overlay, once everything is in place.
 */
import { Graphics } from 'engine/display/Graphics';
import { Text } from 'engine/display/Text';
import { TextArrowButton } from 'games/brackwell_mania/component/TextArrowButton';
import { Game } from 'games/brackwell_mania/Game';
import type { BrackwellBaseState } from 'games/brackwell_mania/state/BrackwellBaseState';

/** A screen's name and one button, which leads on. */
export function showPlainly(screen: BrackwellBaseState, label: string, onClick: () => void): void {
  const { game } = screen;
  const back = screen.add.existing(new Graphics(game));
  back.beginFill(0x3a1f5c);
  back.rect(0, 0, game.width, game.height);
  back.endFill();
  const name = screen.add.existing(new Text(game, game.width / 2, game.height / 3, screen.stateName, {
    fontFamily: Game.CARNIVAL_FONT, fontSize: Game.FONT_SIZE_LARGE, fill: Game.TEXT_COLOR_WHITE,
  }));
  name.anchor.set(0.5);
  const button = screen.add.existing(new TextArrowButton(game, label));
  button.centerX = game.width / 2;
  button.centerY = game.height * 0.7;
  // addOnce drops the listener after the first press, so a double tap leads on once.
  button.events.onChildPress.addOnce(onClick);
  void screen.dismissOverlay();
}
