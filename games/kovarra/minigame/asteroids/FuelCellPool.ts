import { Group } from 'engine/display/Group';
import type { Game as EngineGame } from 'engine/Game';
import { FuelCellPickUpIcon } from 'games/kovarra/minigame/asteroids/FuelCellPickUpIcon';

/** Keeps the icons of collected fuel cells for use again. */
export class FuelCellPool extends Group {
  constructor(game: EngineGame) {
    super(game, null);
  }

  getNewFuelCellIcon(): FuelCellPickUpIcon {
    const free = this.firstDead(FuelCellPickUpIcon);
    free?.revive();
    return free ?? this.add(new FuelCellPickUpIcon(this.game));
  }
}
