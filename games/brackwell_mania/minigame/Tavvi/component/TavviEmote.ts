/*
 * Swings a face into view around its lower right corner, on which it is anchored: angle 0 shows
 * it, 90 turns it away. A face already in view turns away before show swaps the picture. A
 * separate pair of endless tweens shakes it by x and y, so turning and shaking don't disturb each
 * other.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import type { IShakeableComponent } from 'games/brackwell_mania/minigame/Tavvi/component/IShakeableComponent';
import { sway } from 'games/brackwell_mania/minigame/Tavvi/component/Tremor';

/** Also the picture's frame. */
export enum EmoteState {
  NEUTRAL,
  WORRIED,
  ABSOLUTELY_TERRIFIED,
}

const AWAY_ANGLE = 90;

/** Tavvi's face, which turns in from the corner when things get serious. */
export class TavviEmote extends Sprite implements IShakeableComponent {
  private isShowing = false;
  private shakes?: readonly Tween[];

  constructor(game: EngineGame, x: number, y: number) {
    super(game, x, y, 'tavvi-emotes');
    this.anchor.set(1);
    scaleToBounds(this, game.width * 0.7, game.height * 0.45);
    this.angle = AWAY_ANGLE;
  }

  async show(state: EmoteState): Promise<void> {
    if (this.isShowing) await this.hide();
    this.frame = state;
    scaleToBounds(this, this.game.width * 0.65, this.game.height * 0.4);
    await PromiseUtil.tween2(this.game.tweens.to(this, { angle: 0 }, { duration: 250, easing: Easing.Sine.In }));
    this.isShowing = true;
  }

  async hide(): Promise<void> {
    await PromiseUtil.tween2(this.game.tweens.to(this, { angle: AWAY_ANGLE }, { duration: 150, easing: Easing.Sine.Out }));
    this.isShowing = false;
  }

  updateShake(speed: number): void {
    const { width, height } = this.game;
    // Built on the first call around the position held then, so the face must be in its final
    // place by that time. The two durations differ, so the sway isn't a plain diagonal line.
    this.shakes ??= [sway(this, { y: this.y + height * 0.01 }, 150), sway(this, { x: this.x + width * 0.01 }, 123)];
    for (const shake of this.shakes) shake.speed = speed;
  }
}
