/*
 * Builds one swarm for the lanes: rocks in a fixed formation, a tinted streak behind them and a
 * hitbox smaller than the picture. It starts hidden, so whoever flies it has to show it, and can
 * halt and resume its motion. On contact, collision starts the effects without waiting for them
 * and damages the ship.
 */
import { cameraShake } from 'corvail-common/util/CameraUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { Rectangle, type PointLike } from 'engine/geometry';
import type { Tween } from 'engine/Tween';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import type { AsteroidsShip } from 'games/kovarra/minigame/asteroids/AsteroidsShip';
import { burst, jitter } from 'games/kovarra/minigame/asteroids/effects';
import { LaneObject } from 'games/kovarra/minigame/asteroids/LaneObject';

/** The first flies ahead, the others crowd behind it. */
const ROCKS = [
  { key: 'asteroids-ast1', x: 0, y: 0 },
  { key: 'asteroids-ast2', x: -74, y: -82 },
  { key: 'asteroids-ast2', x: -112, y: 60 },
  { key: 'asteroids-ast3', x: -176, y: -34 },
  { key: 'asteroids-ast4', x: -214, y: 34 },
];
const ROCK_TURN_MS = 10_000;
const STREAK_TINT = 0xf11217;
const SHAKE = { intensity: 0.01, ms: 250 };

/** A swarm of rocks with a fiery tail. Costs the ship its shield, and then the ship. */
export class Asteroid extends LaneObject {
  readonly hitbox: Rectangle;
  private readonly animations: readonly Tween[];

  constructor(game: EngineGame, private shutdownSignal: ShutdownSignal) {
    super(game, null);
    const rocks = ROCKS.map(({ key, x, y }) => {
      const rock = this.add(new Sprite(game, x, y, key));
      rock.anchor.set(0.5);
      return rock;
    });
    // Measured while the swarm holds only unturned rocks, since the streak and the turning would
    // change the bounds.
    const { left, centerY, width, height } = this;
    const streak = new Sprite(game, left - width * 0.09, centerY, 'asteroids-streak');
    streak.anchor.set(0.5, 0);
    streak.angle = 90;
    streak.height = height * 3;
    streak.width = width / 2;
    streak.tint = STREAK_TINT;
    this.addAt(streak, 0);

    // Read afresh, as the streak now counts in the size. The box starts at the streak's x and is
    // centred on its y, in the swarm's own coordinates.
    const hit = { width: this.width * 0.3, height: this.height * 0.6 };
    this.hitbox = new Rectangle(streak.x, streak.y - hit.height / 2, hit.width, hit.height);
    this.animations = [jitter(streak), ...rocks.map((rock) => {
      // The random start keeps the rocks from turning alike; a full turn of 360 ends where it
      // began, so the repeat shows no jump.
      rock.angle = game.random.integer(-90, 0);
      return game.tweens.to(rock, { angle: rock.angle + 360 }, { duration: ROCK_TURN_MS, repeat: Infinity });
    })];
    this.visible = false;
  }

  collision(ship: AsteroidsShip, intersectionPoint: PointLike): void {
    void burst(this.game, 'asteroid-collision', intersectionPoint, this.shutdownSignal);
    ship.takeDamage();
    void cameraShake(this.game, SHAKE.intensity, SHAKE.ms);
  }

  /**
   * Only pauses the tweens, so unpauseAnimations can take them up again where they stopped.
   */
  removeAnimations(): void {
    for (const animation of this.animations) animation.pause();
  }

  unpauseAnimations(): void {
    for (const animation of this.animations) animation.resume();
  }

  override destroy(): void {
    this.shutdownSignal = undefined;
    super.destroy();
  }
}
