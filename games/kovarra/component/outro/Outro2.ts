/*
 * Puts a picture of a rocket between two lines of text, one near the upper edge and one just above
 * the NEXT button. The page starts beyond the right edge of the screen.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Game as EngineGame } from 'engine/Game';
import { OutroPage } from 'games/kovarra/component/outro/OutroPage';
import { Game } from 'games/kovarra/Game';

/** The party commands the fastest rocket. */
export class Outro2 extends OutroPage {
  constructor(game: EngineGame) {
    super(game);
    this.cutsceneName = 'FastestShip';
    const { width, height } = game;
    const rocket = this.addPicture('zephrane-travel', width * 0.8, height * 0.5);
    rocket.x = width / 2;
    rocket.top = height * 0.17;
    this.addLine(LocalizationManager.Instance.text('outro.outro2a'), 0.2).top = height * 0.04;
    // The button's upper edge sets where this line ends, so a taller button pushes the text up.
    this.addLine(LocalizationManager.Instance.text('outro.outro2b'), 0.2, { fill: Game.FONT_COLOUR_BLUE }).bottom = this.addNext() - height * 0.03;
    this.left = width;
  }
}
