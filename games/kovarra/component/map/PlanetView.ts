import { EngineSignal } from 'engine/EngineSignal';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import type { Game as EngineGame } from 'engine/Game';
import type { PlanetStruct } from 'games/kovarra/model/PlanetStruct';

export type PlanetLook = Omit<PlanetStruct, 'id' | 'name' | 'parse'> & { id?: number };

/** A planet, centred on its place. */
export class PlanetView extends Group {
  /** Carries the planet's id. */
  readonly onClicked = new EngineSignal<[id?: number]>();

  constructor(game: EngineGame, data: PlanetLook) {
    super(game);
    const disc = this.add(new Graphics(game));
    disc.beginFill(0x9ab8d0);
    disc.circle(0, 0, 200);
    disc.endFill();
    disc.inputEnabled = true;
    disc.events.onPress.add(() => this.onClicked.dispatch(data.id));
  }

  /** Shows only that there is a planet. */
  set hidden(value: boolean) {
    this.tint = value ? 0x333333 : 0xffffff;
  }

  override destroy(): void {
    this.onClicked.dispose();
    super.destroy();
  }
}
