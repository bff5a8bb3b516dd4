/*
 * A lava picture that hands its shaking to a Tremor and carries its steam as a child. Starting the
 * tremor also sets off the steam, a moment later.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import type { IShakeableComponent } from 'games/brackwell_mania/minigame/Tavvi/component/IShakeableComponent';
import { Steam } from 'games/brackwell_mania/minigame/Tavvi/component/Steam';
import { Tremor } from 'games/brackwell_mania/minigame/Tavvi/component/Tremor';

const STEAM_DELAY_MS = 200;

/** One of the streams at the volcano's foot. It steams as it begins to tremble. */
export class LavaFlow extends Sprite implements IShakeableComponent {
  private readonly steam: Steam;
  private readonly tremor: Tremor;

  constructor(game: EngineGame, maxWidth: number, maxHeight: number, shakeOffset = 0) {
    super(game, 0, 0, 'lava-flow');
    this.anchor.set(0.5);
    this.tremor = new Tremor(this, shakeOffset);
    this.steam = this.add(new Steam(game, game.width * 0.9));
    // In the flow's own unscaled units. As a child, the steam is then scaled together with the
    // flow.
    this.steam.y = this.naturalHeight * 0.7;
    scaleToBounds(this, maxWidth, maxHeight);
  }

  async emitSteam(): Promise<void> {
    await this.steam.emit();
  }

  async startShake(): Promise<void> {
    // The scene calls this at every level, also for flows that already tremble. Only a call that
    // really starts the tremor goes on, so the steam doesn't come again each time.
    if (!this.tremor.start()) return;
    await PromiseUtil.time(this.game, STEAM_DELAY_MS);
    void this.emitSteam();
  }

  stopShake(): void {
    this.tremor.stop();
  }

  updateShake(speed: number): void {
    this.tremor.update(speed);
  }
}
