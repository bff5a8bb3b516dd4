import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Sprite } from 'engine/display/Sprite';
import { Rectangle } from 'engine/geometry';
import type { Game as EngineGame } from 'engine/Game';
import type { DockTypeValue } from 'games/kovarra/minigame/docking/DockType';

const PULSE = { growth: 1.5, ms: 150 };

/** A port of the ship, into which a booster of its shape fits. */
export class Dock extends Sprite {
  readonly halfHitboxSize: number;
  readonly scannerFlare: Sprite;
  readonly initScannerFlareScale: number;

  /** The size is that on the screen, however large the ship is drawn. */
  constructor(game: EngineGame, readonly dockType: DockTypeValue, readonly hitboxSize: number) {
    super(game, 0, 0, 'docking-shapes', `${dockType}-off`);
    this.anchor.set(0.5);
    this.halfHitboxSize = hitboxSize / 2;
    this.scannerFlare = this.add(new Sprite(game, 0, 0, 'docking-scanner-flare'));
    this.scannerFlare.anchor.set(0.5);
    scaleToSingleBound(this.scannerFlare, game.width * 0.13);
    this.initScannerFlareScale = this.scannerFlare.scale.x;
  }

  /** The square on the screen that the reticle has to meet. */
  get hitbox(): Rectangle {
    const { x, y } = this.worldPosition;
    return new Rectangle(x - this.halfHitboxSize, y - this.halfHitboxSize, this.hitboxSize, this.hitboxSize);
  }

  /** Lit, with a flare that pulses. */
  set active(value: boolean) {
    const { tweens } = this.game;
    tweens.stopAllOf(this.scannerFlare);
    this.scannerFlare.scale.set(this.initScannerFlareScale);
    this.frame = `${this.dockType}-${value ? 'on' : 'off'}`;
    if (!value) return;
    const scale = this.initScannerFlareScale * PULSE.growth;
    tweens.to(this.scannerFlare, { scale }, { duration: PULSE.ms, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
  }
}
