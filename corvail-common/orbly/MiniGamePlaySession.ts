import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { exclusiveLeftJoinArrays, getRandomItem, shuffle } from 'corvail-common/util/CollectionUtil';

/** Who plays in one turn, in the order of their seats. */
export interface PlayGroup {
  players: PartyPlayer[];
}

/** How many play at a time. */
export enum PlayerCount {
  ALL,
  SINGLE,
  TWO,
}

/**
 * The order of turns for one minigame after the other. It lasts from one to the next, so that somebody begins who
 * wasn't in the last turn before.
 */
export class MiniGamePlaySession {
  static readonly PlayerCount = PlayerCount;

  private groups: PlayGroup[] = [];
  private index = 0;

  constructor(private readonly playerList: readonly PartyPlayer[]) {}

  startMiniGame(playerCount: PlayerCount): void {
    const lastPlayers = this.previousMiniGameLastPlayers;
    if (playerCount === PlayerCount.ALL) {
      this.groups = MiniGamePlaySession.generateAllPlayerGroup(this.playerList);
    } else if (playerCount === PlayerCount.SINGLE) {
      this.groups = MiniGamePlaySession.generateSinglePlayerGroups(this.playerList, lastPlayers);
    } else if (playerCount === PlayerCount.TWO) {
      this.groups = MiniGamePlaySession.generateTwoPlayerGroups(this.playerList, lastPlayers);
    }
    this.index = 0;
  }

  playGroupFinished(): void {
    this.index++;
  }

  get roundIndex(): number {
    return this.index;
  }

  /** None once the session is finished. */
  get currentPlayGroup(): PlayGroup | undefined {
    return this.groups[this.index];
  }

  get isMiniGameSessionFinished(): boolean {
    return this.index >= this.groups.length;
  }

  get previousMiniGameLastPlayers(): PartyPlayer[] {
    return this.groups[this.groups.length - 1]?.players ?? [];
  }

  static generateAllPlayerGroup(playerList: readonly PartyPlayer[]): PlayGroup[] {
    return [{ players: [...playerList] }];
  }

  /** Everyone once. */
  static generateSinglePlayerGroups(
    playerList: readonly PartyPlayer[], shouldNotPlayFirstList: readonly PartyPlayer[],
  ): PlayGroup[] {
    const first = getRandomItem(exclusiveLeftJoinArrays(playerList, shouldNotPlayFirstList));
    const rest = shuffle(playerList.filter((player) => player !== first));
    return (first ? [first, ...rest] : rest).map((player) => ({ players: [player] }));
  }

  /** Everyone twice, with a new partner each time; who plays on keeps the seat. Two players play once. */
  static generateTwoPlayerGroups(
    playerList: readonly PartyPlayer[], shouldNotPlayFirstList: readonly PartyPlayer[],
  ): PlayGroup[] {
    if (playerList.length < 2) {
      console.error("[MiniGamePlaySession] Unable to generate play groups for two players when we don't have that many players");
      return [];
    }
    const first = getRandomItem(exclusiveLeftJoinArrays(playerList, shouldNotPlayFirstList));
    const ring = shuffle(playerList.filter((player) => player !== first));
    // In the second place one plays in both of the first two groups.
    if (first) ring.splice(1, 0, first);
    if (ring.length === 2) return [{ players: ring }];
    return ring.map((player, index) => {
      const pair = [player, ring[(index + 1) % ring.length]];
      return { players: index % 2 ? pair.reverse() : pair };
    });
  }

  TEST_setCurrentPlayGroupIndex(index: number): void {
    this.index = index;
  }

  /** Lets them count as those who played last. */
  TEST_setLastKnownPlayers(players: PartyPlayer[]): void {
    this.groups = [{ players }];
  }
}
