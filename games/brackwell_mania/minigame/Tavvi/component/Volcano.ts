/*
 * Draws the mountain with steam behind it and balloons of lava in it, and plays the eruption. An
 * eruption sends up steam, stretches the mountain layer, then lets the balloons go while the layer
 * springs back. The tremor moves the whole group and the stretch only the layer inside, so both
 * can run at once.
 */
import { tellHost } from 'corvail-common/orbly/callHost';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { IShakeableComponent } from 'games/brackwell_mania/minigame/Tavvi/component/IShakeableComponent';
import { LavaBalloon } from 'games/brackwell_mania/minigame/Tavvi/component/LavaBalloon';
import { Steam } from 'games/brackwell_mania/minigame/Tavvi/component/Steam';
import { Tremor } from 'games/brackwell_mania/minigame/Tavvi/component/Tremor';

const SWELL_MS = 600;

/** Swallows balloons, and erupts when it has had its fill. */
export class Volcano extends Group implements IShakeableComponent {
  static readonly NUM_LAVA_BALLOONS = 3;
  static readonly BIGGEST_LAVA_BALLOON_ANGLE = 20;

  private readonly steam: Steam;
  /** All of it but the steam; its origin is the middle of the mountain. */
  private readonly volcanoLayer: Group;
  private readonly lavaBalloons: readonly LavaBalloon[];
  private readonly tremor: Tremor;

  constructor(game: EngineGame) {
    super(game);
    this.tremor = new Tremor(this, game.height * 0.008);
    this.steam = this.add(new Steam(game, game.width * 0.75));
    this.volcanoLayer = this.add(new Group(game));
    const base = this.volcanoLayer.add(new Sprite(game, 0, 0, 'volcano-base'));
    base.anchor.set(0.5);
    scaleToBounds(base, game.width, game.height * 0.25);
    this.steam.bottom = base.bottom;

    const { NUM_LAVA_BALLOONS, BIGGEST_LAVA_BALLOON_ANGLE } = Volcano;
    const { left, top, width, height } = base;
    // At least two balloons are needed, or this divides by zero. With three the step is 40 / 2 =
    // 20, giving angles of 20, 0 and -20 from left to right.
    const angleStep = (2 * BIGGEST_LAVA_BALLOON_ANGLE) / (NUM_LAVA_BALLOONS - 1);
    this.lavaBalloons = Array.from({ length: NUM_LAVA_BALLOONS }, (_, index) => {
      const balloon = this.volcanoLayer.add(new LavaBalloon(game, width * 0.065, height * 0.93, BIGGEST_LAVA_BALLOON_ANGLE - index * angleStep));
      balloon.x = left + width * (0.45 + index * 0.054);
      balloon.y = top + height * 0.18;
      return balloon;
    });
  }

  /** Until the balloons of lava fly. */
  async playEruptAnimation(): Promise<void> {
    const { tweens, camera } = this.game;
    const { volcanoLayer } = this;
    void this.steam.emit();
    // The layer must be at rest here: the scale read now is the one it returns to after the
    // stretch.
    const { x, y } = volcanoLayer.scale;
    await PromiseUtil.tween2(tweens.to(volcanoLayer, { scale: { x: x * 0.5, y: y * 2.2 } }, { duration: SWELL_MS, easing: Easing.Back.In }));
    tellHost(() => OrblyAPI.vibrateDevice());
    camera.shake(0.015, 600, 'y');
    // Not awaited, so the balloons fly while the layer shrinks and the caller goes on at once.
    void this.releaseLavaBalloons();
    tweens.to(volcanoLayer, { scale: { x, y } }, { duration: 500, easing: Easing.Cubic.Out });
  }

  async setVisibleLavaBalloons(count: number): Promise<void> {
    // A count of 2 shows the two on the left and hides the third; 0 hides all of them.
    await Promise.all(this.lavaBalloons.map((balloon, index) => (index < count ? balloon.show() : balloon.hide())));
  }

  async releaseLavaBalloons(): Promise<void> {
    await Promise.all(this.lavaBalloons.map((balloon) => balloon.release()));
  }

  startShake(): void {
    this.tremor.start();
  }

  stopShake(): void {
    this.tremor.stop();
  }

  /**
   * Has no effect before startShake, since the tremor ignores speeds while it is off.
   */
  updateShake(speed: number): void {
    this.tremor.update(speed);
  }
}
