import { Queue } from 'games/zaffrins_flight/enum/Queue';
import type { GameController } from 'games/zaffrins_flight/logic/GameController';

export interface SprellsTrinketsQueueData {
  text_key: string;
  /** The keys of the things to spot, in the order in which they are shown. */
  trinkets: string[];
}

export interface SprellsTrinketsParkData {
  primary_queue: SprellsTrinketsQueueData;
  secondary_queue?: SprellsTrinketsQueueData;
}

/** The hunt's list for this resort and entrance, and whether the hunt may drop in over the book. */
export class SprellsTrinketsSequenceController {
  sprellsTrinketsJson!: SprellsTrinketsParkData;
  /** The shortest time between two interruptions. */
  readonly maxPromptFrequency = 300000;
  private lastDisplay = 0;
  private _hasOptedOutOfSP = false;

  constructor(private readonly controller: GameController) {}

  init(json: Record<string, SprellsTrinketsParkData>): void {
    this.sprellsTrinketsJson = json[this.controller.parkPrefix];
  }

  /** The party ended the hunt in this run. */
  get hasOptedOutOfSP(): boolean {
    return this._hasOptedOutOfSP;
  }
  set hasOptedOutOfSP(value: boolean) {
    this._hasOptedOutOfSP = value;
  }

  get hasFinishedSP(): boolean {
    return this.hasOptedOutOfSP || this.controller.allTrinketsSelected();
  }

  set lastDisplayTime(time: number) {
    this.lastDisplay = time;
  }

  get totalTrinketsToFind(): number {
    return this.sprellsTrinketsRawData.trinkets.length;
  }

  get sprellsTrinketsRawData(): SprellsTrinketsQueueData {
    const { primary_queue, secondary_queue } = this.sprellsTrinketsJson;
    return (this.controller.state.selectedQueueType === Queue.SECONDARY && secondary_queue) || primary_queue;
  }

  canInterrupt(): boolean {
    if (this.hasFinishedSP) return false;
    return this.lastDisplay === 0 || Date.now() > this.lastDisplay + this.maxPromptFrequency;
  }
}
