/*
 * Fills a screen with a plain backdrop, its state name as a title and one button, then uncovers it
 * by way of the doors or the overlay.
 */
import { Graphics } from 'engine/display/Graphics';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { Game } from 'games/kovarra/Game';
import type { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';

/** A screen's name and one button, which leads on. */
export function showPlainly(screen: SpaceBaseState, label: string, onClick: () => void): void {
  const { game } = screen;
  // The backdrop goes in first, so that the title and the button lie over it.
  const back = screen.add.existing(new Graphics(game));
  back.beginFill(0x0b2233);
  back.rect(0, 0, game.width, game.height);
  back.endFill();
  const title = screen.make.text(game.width / 2, game.height / 3, screen.stateName, Game.FONT_STYLE_TITLE);
  title.anchor.set(0.5);
  screen.add.existing(title);
  const button = screen.add.existing(new CTAButton(game, label, undefined, false, screen.shutdownSignal));
  button.x = game.width / 2;
  button.y = game.height * 0.7;
  // Added for one click: pressing again does not lead on twice.
  button.onButtonClickedSignal.addOnce(onClick);
  void button.show();
  if (screen.startWithDoorsClosed) void screen.openDoors();
  else void screen.dismissOverlay();
}
