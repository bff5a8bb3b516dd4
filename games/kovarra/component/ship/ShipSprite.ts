import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';

/** The party's rocket, as far as it is built. */
export class ShipSprite extends Group {
  private readonly level: Text;

  constructor(game: EngineGame, shutdownSignal?: ShutdownSignal) {
    super(game);
    this.level = this.add(new Text(game, 0, 0, '', { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_EXTRA_LARGE }));
    this.level.anchor.set(0.5);
    this.showLevel();
  }

  startWobble(): void {}

  /** Fits one pending part: those earned by play come before those for codes. */
  async performUpgrade(): Promise<void> {
    const controller = GameController.Instance;
    if (controller.getShipState().pendingBaseParts > 0) controller.redeemSinglePendingShipPart();
    else controller.redeemSinglePendingBonusShipPart();
    this.showLevel();
  }

  async animateLaunch(duration = 350, delay = 0): Promise<void> {}

  async stopAnimateLaunch(duration = 350, delay = 0): Promise<void> {}

  private showLevel(): void {
    this.level.text = `Rocket ${GameController.Instance.getShipLevelText()}`;
  }
}
