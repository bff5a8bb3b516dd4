const MOST_POSITIONS = 4;

/** A cell of the ground beside the train. */
export class Location {
  /** `lane`: 0 is the one at the horizon; `horizontalPos`: 0 is the leftmost cell. */
  constructor(public lane = 0, public horizontalPos = 0) {}

  /** The nearest lane has two cells; those behind it have more. */
  getValidPositionsInLane(laneCount: number): number {
    return Math.min(laneCount - this.lane + 1, MOST_POSITIONS);
  }

  equals({ lane, horizontalPos }: Location): boolean {
    return lane === this.lane && horizontalPos === this.horizontalPos;
  }
}
