/*
 * Draws the rocket with trail, shield and streak, and keeps its health, score and lane. Health and
 * shield go together: the first hit takes the shield and starts a short immunity, the second
 * destroys the ship, and respawn restores both for the next pilot. The score outlives respawn, as
 * it belongs to the whole party. Position and lane are set from outside.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { Rectangle } from 'engine/geometry';
import { ShipSprite } from 'games/kovarra/component/ship/ShipSprite';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { buildTrail, jitter } from 'games/kovarra/minigame/asteroids/effects';
import type { Lane } from 'games/kovarra/minigame/asteroids/Lane';
import { TURN } from 'games/kovarra/minigame/asteroids/layout';
import { playThrough } from 'corvail-common/state/sequence';

export enum ShipState {
  VULNERABLE,
  IMMUNE,
}

const SHIELD_TURN_MS = 5000;
/**
 * Six phases of 250 ms make 1500 ms of immunity.
 */
const BLINK = { phaseMs: 250, phases: 6 };

/** The party's rocket among the asteroids, with the pilot's shield about it and the party's score. */
export class AsteroidsShip extends Group {
  /**
   * One point for the shield and one for the ship itself.
   */
  static readonly BASE_HEALTH = 2;
  static readonly NUM_SFX_HIT = 3;
  readonly scoreUpdateSignal = new EngineSignal<[]>();
  readonly hitbox: Rectangle;
  currentState = ShipState.VULNERABLE;
  private readonly ship: ShipSprite;
  private readonly trail: Sprite;
  /**
   * The size of the rocket alone, kept because the shield is scaled by it again at each respawn,
   * when the group has other children too.
   */
  private readonly rocket: { readonly width: number; readonly height: number };
  private shield?: Sprite;
  private health = AsteroidsShip.BASE_HEALTH;
  private currentLane?: Lane;
  private _score = 0;

  constructor(game: EngineGame, tint: number, private readonly shutdownSignal: ShutdownSignal) {
    super(game, null);
    const ship = (this.ship = new ShipSprite(game, shutdownSignal));
    scaleToSingleBound(ship, game.height * 0.125);
    const { width, height } = (this.rocket = { width: ship.width, height: ship.height });
    // Three quarters of the rocket, centred on the group's origin: a rocket of 100 by 200 gets a
    // box from -37.5 to 37.5 and from -75 to 75. Near misses at the edges thus don't count.
    this.hitbox = new Rectangle(-width * 0.375, -height * 0.375, width * 0.75, height * 0.75);

    // Added before the rocket so that it lies beneath it.
    this.trail = this.add(buildTrail(game, width * 0.1, tint));
    this.trail.anchor.set(0.5, 0);
    this.add(ship);
    this.raiseShield(tint);
    const streak = this.add(new Sprite(game, 0, ship.top, 'asteroids-streak'));
    streak.anchor.set(0.5, 0);
    streak.alpha = 0.5;
    streak.width = width * 1.2;
    streak.height = height * 3;
    jitter(streak);
    this.angle = TURN;
  }

  get score(): number {
    return this._score;
  }

  get isShieldActive(): boolean {
    return this.shield !== undefined;
  }

  isDead(): boolean {
    // Zero is the lowest value, as takeDamage ignores a ship that is already dead.
    return this.health === 0;
  }

  getShip(): ShipSprite {
    return this.ship;
  }

  getCurrentLane(): Lane | undefined {
    return this.currentLane;
  }

  /** The ship never moves itself. */
  setCurrentLane(lane: Lane): void {
    this.currentLane = lane;
  }

  increaseScore(): void {
    this._score++;
    // Sent after the count has gone up, so listeners read the new score.
    this.scoreUpdateSignal.dispatch();
  }

  /** Breaks the shield, and without a shield the ship. */
  takeDamage(): void {
    if (this.currentState !== ShipState.VULNERABLE || this.isDead()) return;
    this.health--;
    SoundUtil.playRandom(this.game, 'asteroids-sfx-hit-asteroid-', AsteroidsShip.NUM_SFX_HIT);
    // The hit from 1 to 0 stops here: there is no shield left to break and no recovery to play.
    if (this.isDead()) return;
    this.game.sound.play('asteroids-sfx-shield-down');
    this.shield?.destroy();
    this.shield = undefined;
    playThrough(this.recover());
  }

  /** For the next pilot, whose colour it takes on. */
  respawn(tint: number): void {
    // The old shield has to go before raiseShield overwrites the reference to it. Score and lane
    // stay as they are.
    this.shield?.destroy();
    this.raiseShield(tint);
    this.trail.tint = tint;
    this.health = AsteroidsShip.BASE_HEALTH;
  }

  override destroy(): void {
    this.scoreUpdateSignal.dispose();
    super.destroy();
  }

  private raiseShield(tint: number): void {
    const shield = (this.shield = this.add(new Sprite(this.game, 0, 0, 'ship-shield')));
    shield.anchor.set(0.5);
    shield.tint = tint;
    scaleToBounds(shield, this.rocket.width * 1.4, this.rocket.height * 1.4);
    this.game.tweens.to(shield, { angle: 360 }, { duration: SHIELD_TURN_MS, repeat: Infinity });
  }

  /** Blinks, and can't be hit meanwhile. */
  private async recover(): Promise<void> {
    this.currentState = ShipState.IMMUNE;
    for (let phase = 0; phase < BLINK.phases; phase++) {
      // An even number of flips ends where it began; the line after the loop makes sure the ship
      // is seen.
      this.visible = !this.visible;
      await PromiseUtil.time(this.game, BLINK.phaseMs, this.shutdownSignal);
    }
    this.visible = true;
    this.currentState = ShipState.VULNERABLE;
  }
}
