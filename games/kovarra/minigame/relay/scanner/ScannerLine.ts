/*
 * Stacks a line picture and two burst pictures around one centre, so that a caller can move, turn
 * and fade them as one, and swaps the line's picture and plays the bursts when its placed state is
 * set.
 */
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';

const BURST_MS = 500;

/** A line that looks for a place, and flashes when it is stopped there. */
export class ScannerLine extends Group {
  private readonly line: Sprite;
  private readonly burstFX1: Sprite;
  private readonly burstFX2: Sprite;

  constructor(game: EngineGame) {
    super(game, null);
    const centred = (key: string): Sprite => {
      const picture = this.add(new Sprite(game, 0, 0, key));
      picture.anchor.set(0.5);
      return picture;
    };
    this.line = centred('scanner-line-seeking');
    this.burstFX1 = centred('scanner-line-burst-fx');
    this.burstFX2 = centred('scanner-line-burst-fx');
    this.burstFX1.alpha = this.burstFX2.alpha = 0;
  }

  setPlaced(placed: boolean): void {
    this.line.setPicture(placed ? 'scanner-line-placed' : 'scanner-line-seeking');
    if (!placed) return;
    this.burst(this.burstFX1, 0);
    this.burst(this.burstFX2, 200);
  }

  /**
   * Stretches the burst sideways from nothing while it fades in for 250 ms and out for 250 ms. The
   * second burst starts 200 ms after the first, so the two overlap for 300 ms.
   */
  private burst(fx: Sprite, delay: number): void {
    const { tweens } = this.game;
    fx.scale.x = 0;
    tweens.to(fx.scale, { x: 2 }, { duration: BURST_MS, delay });
    tweens.to(fx, { alpha: 1 }, { duration: BURST_MS / 2, delay, yoyo: true });
  }
}
