import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { chance } from 'corvail-common/util/chance';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { DressUpOptions } from 'games/brackwell_mania/minigame/dress-up/DressUpOptions';

/** One play: who dresses the figure, and what the others remember. Made, it passes the turn on. */
export class DressUpController {
  /** The number of an option, by `OutfitPart`. */
  readonly currentTargetOutfit: number[];
  readonly currentPlayer: PartyPlayer;

  constructor() {
    const { playerManager } = GameController.Instance;
    this.currentTargetOutfit = this.generateRandomOutfit();
    this.currentPlayer = playerManager.currentPlayer;
    playerManager.changePlayer();
  }

  generateRandomOutfit(): number[] {
    return DressUpOptions.OPTIONS_MAP.map(({ length }) => Math.floor(chance().real() * length));
  }

  getCurrentTargetOutfit(): number[] {
    return this.currentTargetOutfit;
  }
}
