import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { SCORE_X_POS, SCORE_Y_POS, TURN } from 'games/kovarra/minigame/asteroids/layout';

const FLIGHT_MS = 500;

/** A collected fuel cell on its way to the score. */
export class FuelCellPickUpIcon extends Sprite {
  constructor(game: EngineGame) {
    super(game, 0, 0, 'asteroids-pickup');
    this.anchor.set(0.5);
    this.angle = TURN;
  }

  init(x: number, y: number): void {
    this.x = x;
    this.y = y;
  }

  /** Then it is free for the next one. Gives false when the screen ended on the way. */
  async tweenToScore(game: EngineGame, shutdownSignal: ShutdownSignal): Promise<boolean> {
    const score = { x: game.width * SCORE_X_POS, y: game.height * SCORE_Y_POS };
    const flight = PromiseUtil.tween2(game.tweens.to(this, score, { duration: FLIGHT_MS }), shutdownSignal);
    const hasArrived = await flight.then(() => true, () => false);
    this.kill();
    return hasArrived;
  }
}
