/*
 * Contract through which a book can wait for a page, switch its input and turn it.
 */
import type { EngineSignal } from 'engine/EngineSignal';
import type { TurnDirection } from 'games/zaffrins_flight/enum/TurnDirection';

/** What the book shows and turns. */
export interface ITurnable {
  readonly onPageClicked: EngineSignal<[]>;
  readyToTurn(): Promise<void>;
  turn(direction: TurnDirection): Promise<void>;
  turnable: boolean;
}
