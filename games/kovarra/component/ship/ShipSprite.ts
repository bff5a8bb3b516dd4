/*
 * Draws the rocket from the controller's ship state and moves it: hovering, lighting the launch
 * flame and snapping on new parts. An upgrade first redeems the part at the controller, then reads
 * the new count from it for the picture, and then plays the spring. The waits for launch and
 * spring go through one helper, which turns the end of the screen into `isShutdown` instead of an
 * error. So whatever follows such a wait must look at that flag before it touches the sprites.
 */
import { Easing } from 'engine/Easing';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { addHalf, addThruster } from 'games/kovarra/component/ship/rocketLayers';
import { GameController } from 'games/kovarra/logic/GameController';

const SPRING = { duration: 200, easing: Easing.Cubic.In };
const SPRING_SCALE = 1.15;
const UPGRADE_SOUNDS = 3;

/**
 * The party's rocket, as far as it is built; its place is the middle of its body. Each kind of parts is one picture of
 * the left half, shown again mirrored.
 */
export class ShipSprite extends Group {
  readonly WOBBLE_OFFSET_X: number;
  readonly WOBBLE_OFFSET_Y: number;
  /** The screen ended during a wait. */
  isShutdown = false;
  readonly base: Sprite;
  readonly thrusterPassive: Sprite;
  readonly upgradeLayerLeft: Sprite;
  readonly upgradeLayerRight: Sprite;
  readonly bonusUpgradeLayerLeft: Sprite;
  readonly bonusUpgradeLayerRight: Sprite;
  readonly thrusterLaunch: Sprite;
  private wobbleTween?: Tween;

  constructor(game: EngineGame, private shutdownSignal?: ShutdownSignal) {
    super(game);
    this.WOBBLE_OFFSET_X = game.width * 0.02;
    this.WOBBLE_OFFSET_Y = game.height * 0.01;
    const { baseParts, bonusParts } = GameController.Instance.getShipState();
    const base = (this.base = this.add(new Sprite(game, 0, 0, 'ship-base')));
    base.anchor.set(0.5);
    this.thrusterPassive = addThruster(this, base, 'thruster-passive');

    // Counts start at 1 and frames at 0: five parts show frame 4. None and one both give frame 0,
    // for which the halves stay hidden here.
    const frame = Math.max(0, baseParts - 1);
    this.upgradeLayerLeft = addHalf(this, 'ship-upgrades', frame, false);
    this.upgradeLayerRight = addHalf(this, 'ship-upgrades', frame, true);
    this.upgradeLayerLeft.visible = this.upgradeLayerRight.visible = frame > 0;

    this.bonusUpgradeLayerLeft = addHalf(this, 'bonus-upgrades', 0, false);
    this.bonusUpgradeLayerRight = addHalf(this, 'bonus-upgrades', 0, true);
    // The golden halves exist even without golden parts, unseen, so that a later upgrade has only
    // to set frame and alpha.
    for (const layer of this.bonusLayers) {
      layer.top = this.upgradeLayerLeft.top;
      layer.alpha = 0;
    }
    if (bonusParts > 0) this.showBonusParts(bonusParts - 1);

    this.thrusterLaunch = addThruster(this, base, 'thruster-launch');
    this.addSlipstream();
  }

  /** From now on the rocket hovers about its place. */
  startWobble(): void {
    const { random, tweens } = this.game;
    // Rounds inwards, so the result stays within the offset: 100 with 7.5 gives 93 to 107.
    const somewhere = (place: number, offset: number): number => random.integer(Math.ceil(place - offset), Math.floor(place + offset));
    const place = { x: somewhere(this.x, this.WOBBLE_OFFSET_X), y: somewhere(this.y, this.WOBBLE_OFFSET_Y) };
    // The yoyo brings the rocket back to where it began, so the next round picks its target about
    // the same place and the rocket doesn't wander off.
    this.wobbleTween = tweens.to(this, place, { duration: 300, easing: Easing.Sine.InOut, yoyo: true });
    this.wobbleTween.onComplete.addOnce(() => this.exists && this.startWobble());
  }

  /** Until the flame is lit. */
  async animateLaunch(duration = 350, delay = 0): Promise<void> {
    const { thrusterLaunch, thrusterPassive, bonusUpgradeLayerLeft: tail } = this;
    const { shipBonusParts } = GameController.Instance.state;
    let { y } = thrusterLaunch;
    // The last golden parts lengthen the rocket.
    if (shipBonusParts >= GameController.MAX_NUM_BONUS_PARTS - 2) y = tail.bottom - tail.height * 0.4;
    // Overrides the line before when one part or none is missing. A tail 200 high that ends at 300
    // puts the flames at 220 in the first case and at 250 in this one.
    if (shipBonusParts >= GameController.MAX_NUM_BONUS_PARTS - 1) y = tail.bottom - tail.height * 0.25;
    thrusterLaunch.y = thrusterPassive.y = y;
    thrusterLaunch.visible = true;
    thrusterLaunch.alpha = 0;
    await this.arrive(this.game.tweens.to(thrusterLaunch, { alpha: 1 }, { duration, delay }));
  }

  async stopAnimateLaunch(duration = 350, delay = 0): Promise<void> {
    const { thrusterLaunch } = this;
    await this.arrive(this.game.tweens.to(thrusterLaunch, { alpha: 0 }, { duration, delay }));
    if (this.isShutdown) return;
    thrusterLaunch.visible = false;
    thrusterLaunch.alpha = 0;
  }

  /** Fits one pending part. Those earned by play come first, since those for codes may cover them. */
  async performUpgrade(): Promise<void> {
    const { shipBaseParts, shipPendingBaseParts, shipBonusParts, shipPendingBonusParts } = GameController.Instance.state;
    // A pending part for a rocket whose base is full doesn't hold up the golden ones. At most one
    // part is fitted for each call, and with nothing to fit it ends at once.
    if (shipPendingBaseParts > 0 && shipBaseParts < GameController.MAX_NUM_SHIP_PARTS) await this.performBaseUpgrade();
    else if (shipPendingBonusParts > 0 && shipBonusParts < GameController.MAX_NUM_BONUS_PARTS) await this.performBonusUpgrade();
  }

  async performBaseUpgrade(): Promise<void> {
    const controller = GameController.Instance;
    controller.redeemSinglePendingShipPart();
    for (const layer of [this.upgradeLayerLeft, this.upgradeLayerRight]) {
      layer.frame = controller.getShipState().baseParts - 1;
      layer.visible = true;
    }
    await this.spring();
  }

  async performBonusUpgrade(): Promise<void> {
    const controller = GameController.Instance;
    controller.redeemSinglePendingBonusShipPart();
    const frame = controller.getShipState().bonusParts - 1;
    this.showBonusParts(frame);
    await this.spring();
    // Frame MAX_NUM_BONUS_PARTS - 2 stands for one part fewer than the most, so the flame moves
    // for the last two parts, to the same 25% of the tail that the launch uses.
    if (this.isShutdown || frame < GameController.MAX_NUM_BONUS_PARTS - 2) return;
    const tail = this.bonusUpgradeLayerRight;
    this.game.tweens.to(this.thrusterPassive, { y: tail.bottom - tail.height * 0.25 }, { duration: 300 });
  }

  override destroy(): void {
    this.wobbleTween?.stop();
    this.shutdownSignal = undefined;
    super.destroy();
  }

  private get bonusLayers(): Sprite[] {
    return [this.bonusUpgradeLayerLeft, this.bonusUpgradeLayerRight];
  }

  private showBonusParts(frame: number): void {
    for (const layer of this.bonusLayers) {
      layer.frame = frame;
      layer.alpha = 1;
    }
  }

  /** A part snaps on. */
  private async spring(): Promise<void> {
    // The scale found here is the one returned to, as 0.8 goes to 0.92 and back. A second spring
    // begun before the first has ended would take the enlarged scale for the resting one, so
    // upgrades have to be awaited in turn.
    const { x, y } = this.scale;
    this.game.sound.play(`upgrade_applied${this.game.random.integer(1, UPGRADE_SOUNDS)}`);
    this.scale.set(x * SPRING_SCALE, y * SPRING_SCALE);
    await this.arrive(this.game.tweens.to(this.scale, { x, y }, SPRING));
  }

  private async arrive(tween: Tween): Promise<void> {
    // Resolves in either case, so callers need no catch of their own.
    await PromiseUtil.tween2(tween, this.shutdownSignal).catch(() => (this.isShutdown = true));
  }

  private addSlipstream(): void {
    const { base, game } = this;
    const slipstream = this.add(new Sprite(game, 0, base.height * 0.15, 'slipstream-effect'));
    slipstream.anchor.set(0.5, 0);
    slipstream.alpha = 0.7;
    scaleToBounds(slipstream, base.width * 1.5, base.height);
    slipstream.animations.add('loop', null, 24, true);
    slipstream.play('loop');
  }
}
