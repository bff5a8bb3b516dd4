/*
 * Builds a pickup from a trail, a turning scanner and the cell itself, and keeps the cell pulsing
 * until it is told to stop. On a hit the score rises only after an icon from the pool has flown
 * there, so that flight can outlast this object. The flag shouldPulse ties it together: the
 * constructor starts the pulse loop, and collision, removeAnimations and destroy end it by
 * clearing the flag.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { Rectangle, type PointLike } from 'engine/geometry';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import type { AsteroidsShip } from 'games/kovarra/minigame/asteroids/AsteroidsShip';
import { buildTrail, burst } from 'games/kovarra/minigame/asteroids/effects';
import type { FuelCellPool } from 'games/kovarra/minigame/asteroids/FuelCellPool';
import { LaneObject } from 'games/kovarra/minigame/asteroids/LaneObject';
import { TURN } from 'games/kovarra/minigame/asteroids/layout';
import { playThrough } from 'corvail-common/state/sequence';

const SWELL = { scale: 1.1, legMs: 30 };
const SCANNER_TURN_MS = 15_000;
const TRAIL_TINT = 0x27c7f9;

/** What the party is out for. */
export class FuelCell extends LaneObject {
  static readonly PULSE_DELAY_MS = 600;
  readonly hitbox: Rectangle;
  shouldPulse = true;
  private readonly cell: Sprite;
  private readonly scanner: Sprite;
  private readonly trail: Sprite;

  constructor(game: EngineGame, private readonly fuelCellPool: FuelCellPool, private readonly shutdownSignal: ShutdownSignal) {
    super(game, null);
    this.cell = new Sprite(game, 0, 0, 'asteroids-pickup');
    this.cell.anchor.set(0.5);
    // Measured on the cell alone, before it joins this turned group, so scanner and trail don't
    // enlarge the box. With the anchor in the middle, a cell of 80 by 100 gives a box from -40,
    // -50 to 40, 50.
    const { width, height, top } = this.cell;
    this.hitbox = new Rectangle(-width / 2, -height / 2, width, height);

    this.trail = this.add(buildTrail(game, game.width * 0.01, TRAIL_TINT));
    this.trail.anchor.set(0.5, 1);
    this.trail.y = top;
    this.scanner = this.add(new Sprite(game, 0, 0, 'asteroids-fuelcell-scanner'));
    this.scanner.anchor.set(0.5);
    this.add(this.cell);
    this.angle = TURN;
    game.tweens.to(this.scanner, { angle: 360 }, { duration: SCANNER_TURN_MS, repeat: Infinity });
    playThrough(this.pulse());
  }

  /** Until the score has risen, for which the cell itself needn't be there any more. */
  async collision(ship: AsteroidsShip, intersectionPoint: PointLike): Promise<void> {
    const { game, shutdownSignal } = this;
    const { x, y } = this.worldPosition;
    this.shouldPulse = false;
    game.sound.play('asteroids-sfx-collect-fuel');
    // The icon lies in the pool's group, not under this cell, so it needs the world position and
    // stays when the cell is destroyed.
    const icon = this.fuelCellPool.getNewFuelCellIcon();
    icon.init(x, y);
    void burst(game, 'fuelcell-collision', intersectionPoint, shutdownSignal);
    if (await icon.tweenToScore(game, shutdownSignal)) ship.increaseScore();
  }

  removeAnimations(): void {
    this.shouldPulse = false;
    for (const part of [this.cell, this.scanner]) this.game.tweens.stopAllOf(part);
    this.trail.animations.stop();
  }

  override destroy(): void {
    this.shouldPulse = false;
    super.destroy();
  }

  private async pulse(): Promise<void> {
    const { cell, game, shutdownSignal } = this;
    // The flag is looked at once per beat: after it is cleared, the loop still waits out its
    // current delay but starts no further swell.
    while (this.shouldPulse) {
      game.tweens.to(cell, { scale: SWELL.scale }, { duration: SWELL.legMs, yoyo: true });
      await PromiseUtil.time(game, FuelCell.PULSE_DELAY_MS, shutdownSignal);
    }
  }
}
