/*
 * Shows the ship between two lines of text, already wobbling and launching when the constructor
 * returns. Both lines must have their places first, as the gap between them sets the ship's size
 * and centre.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { Game as EngineGame } from 'engine/Game';
import { OutroPage } from 'games/kovarra/component/outro/OutroPage';
import { ShipSprite } from 'games/kovarra/component/ship/ShipSprite';

/** The party's own rocket is ready. */
export class Outro3 extends OutroPage {
  constructor(game: EngineGame) {
    super(game);
    this.cutsceneName = 'ReadyForTakeOff';
    const { width, height } = game;
    const upper = this.addLine(LocalizationManager.Instance.text('outro.your_rocket_ship'), 0.2);
    upper.top = height * 0.04;
    const lower = this.addLine(LocalizationManager.Instance.text('outro.at_launch_platform'), 0.2);
    lower.bottom = this.addNext() - height * 0.03;
    const ship = this.add(new ShipSprite(game));
    // With the lines' edges at 150 and 750 on a screen 1000 high, the ship gets at most 580.
    scaleToBounds(ship, width * 0.9, lower.top - upper.bottom - height * 0.02);
    ship.centerX = width / 2;
    ship.centerY = (upper.bottom + lower.top) / 2;
    ship.startWobble();
    // Not awaited, since a constructor can't wait.
    void ship.animateLaunch(500, 0);
    this.left = width;
  }
}
