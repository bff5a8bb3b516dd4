import type { MemoryInputButton } from 'games/kovarra/minigame/memory/MemoryInputButton';

/** A member of the party, and what it has to remember. */
export class Player {
  correctActions = 0;
  totalActions = 0;
  /** One a round. */
  readonly operationsAssigned: MemoryInputButton[] = [];
  /** The operation that was asked for last. */
  lastActionIndexQueried?: number;

  constructor(readonly playerName: string) {}

  assignOperation(operationNumber: MemoryInputButton): void {
    this.operationsAssigned.push(operationNumber);
  }
}
