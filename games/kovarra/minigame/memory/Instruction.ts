import type { MemoryInputButton } from 'games/kovarra/minigame/memory/MemoryInputButton';
import type { Player } from 'games/kovarra/minigame/memory/Player';

/** A task of the commander: to do what a player was told to remember in some round, counted from 0. */
export class Instruction {
  constructor(readonly playerName: string, readonly roundNumber: number, readonly player: Player, readonly answer: MemoryInputButton) {}
}
