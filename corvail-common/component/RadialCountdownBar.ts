import type { Game } from 'engine/Game';
import { RadialProgressBar } from 'corvail-common/component/RadialProgressBar';

/** A full ring that empties, its end going back to the right-hand side. */
export class RadialCountdownBar extends RadialProgressBar {
  constructor(game: Game, x: number, y: number, color = 0xffffff, lineThicknessPx = 32, radiusPx = 100) {
    super(game, x, y, color, lineThicknessPx, radiusPx);
    this.angleMax = 360;
  }

  override async loop(timeToLoopInMs: number): Promise<void> {
    await this.sweepTo(0, timeToLoopInMs);
  }
}
