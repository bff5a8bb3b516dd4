import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { Loader } from 'engine/Loader';

const CHEERED_PLACES = 3;
const REST_MS = 700;

/** The crew behind its railing after a race. It cheers for the first three places, and cheers all others on. */
export class RaceCrew extends Sprite {
  readonly isCheering: boolean;

  static preload(load: Loader): void {
    load.sheet('race-crew', 'assets/race/race_crew.png', 1050, 378);
  }

  /** `placement` from 0. Its place is the middle of its lower edge; until it appears it can't be seen. */
  constructor(game: EngineGame, x: number, y: number, placement: number, maxHeight: number) {
    const isCheering = placement < CHEERED_PLACES;
    super(game, x, y, 'race-crew', isCheering ? 0 : 1);
    this.isCheering = isCheering;
    this.anchor.set(0.5, 1);
    scaleToBounds(this, game.width * 0.92, maxHeight);
    this.visible = false;
  }

  appear(): void {
    const { game: { tweens }, scale: { x, y } } = this;
    this.visible = true;
    const arrival = tweens.from(this.scale, { x: x * 0.9, y: 0 }, { duration: 400, easing: Easing.Back.Out });
    if (!this.isCheering) return;
    const up = { values: { x: x * 0.98, y: y * 1.09 }, duration: 150, easing: Easing.Quad.Out };
    const down = { values: { x, y }, duration: 170, easing: Easing.Quad.In };
    const rest = { values: { x, y }, duration: REST_MS };
    arrival.chain(tweens.sequence(this.scale, [up, down, up, down, rest, up, down, rest], { repeat: Infinity, autoStart: false }));
  }
}
