import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { roundsOf } from 'corvail-common/orbly/roundsOf';
import { shuffle, shuffleNonRepeatingArray } from 'corvail-common/util/CollectionUtil';
import { EngineSignal } from 'engine/EngineSignal';

/** The rounds of a minigame, each a group of players, its captain first. */
export type PlayerSession = PartyPlayer[][];

/** Whose turn it is, and who comes next. The order is drawn anew at each launch; nobody has two turns in a row. */
export class PlayerManager {
  allPlayers: PartyPlayer[] = [];
  /** The order of turns. */
  playersInGame: PartyPlayer[] = [];
  nextPlayerIndex = 0;
  /** One player is left. */
  readonly outOfPlayersSignal = new EngineSignal<[]>();
  private _currentPlayer!: PartyPlayer;

  get currentPlayer(): PartyPlayer {
    return this._currentPlayer;
  }

  get numPlayersLeftInGame(): number {
    return this.playersInGame.length;
  }

  setupPlayers(players: readonly PartyPlayer[]): void {
    console.log('[PlayerManager] setupPlayers()');
    this.allPlayers = shuffle([...players]);
    this.playersInGame = [...this.allPlayers];
    this.nextPlayerIndex = 0;
    this.changePlayer();
  }

  /** Ends the turn, and gives who has the next one. */
  changePlayer(): PartyPlayer {
    console.log('[PlayerManager] changePlayer()');
    let next = this.playersInGame[this.nextPlayerIndex];
    this.increaseNextPlayerIndex();
    if (next === this._currentPlayer) {
      console.log('[PlayerManager] Edge case found, player got 2 turns in a row. Player index moved again');
      next = this.playersInGame[this.nextPlayerIndex];
      this.increaseNextPlayerIndex();
    }
    this._currentPlayer = next;
    return next;
  }

  increaseNextPlayerIndex(): void {
    this.nextPlayerIndex += 1;
    if (this.nextPlayerIndex < this.playersInGame.length) return;
    this.playersInGame = shuffleNonRepeatingArray(this.playersInGame);
    this.nextPlayerIndex = 0;
  }

  /** Whose turn it is comes first, then those after, then the others by chance. */
  refreshPlayersArray(): void {
    const place = this.playersInGame.indexOf(this._currentPlayer);
    const before = shuffle(this.playersInGame.slice(0, place));
    this.playersInGame = [...this.playersInGame.slice(place), ...before];
    this.nextPlayerIndex = 0;
  }

  /** The order itself: who reverses it reverses the turns. */
  getRefreshedPlayersArray(): PartyPlayer[] {
    this.refreshPlayersArray();
    return this.playersInGame;
  }

  /** As many rounds as players, unless told. In fixed pairs, whoever stays on for the next round keeps the same side. */
  getPlayerSession(groupSize = 1, rounds?: number, fixedPairs = false): PlayerSession {
    this.refreshPlayersArray();
    const count = this.playersInGame.length;
    if (groupSize > count) {
      console.log('[GameController] Error, groupsize is bigger than playes.');
      return [];
    }
    const pool: PartyPlayer[] = [];
    while (pool.length < count) {
      pool.push(this._currentPlayer);
      this.changePlayer();
    }
    const session = roundsOf(pool, groupSize, rounds ?? count, fixedPairs);
    console.log('[GameController] Players session is ', session);
    return session;
  }

  /** For a phone that lies between two: who sits at its bottom end in each round, and who at the top. Who is alone plays both. */
  getPairs(rounds: number): PlayerSession {
    const [alone, ...others] = this.playersInGame;
    return others.length > 0 ? this.getPlayerSession(2, rounds, true) : [[alone, alone]];
  }

  removeCurrentPlayer(): PartyPlayer {
    console.log('[PlayerManager] removeCurrentPlayer()');
    const removed = this._currentPlayer;
    this.playersInGame.splice(this.playersInGame.indexOf(removed), 1);
    this.nextPlayerIndex -= 1;
    if (this.nextPlayerIndex < 0) this.nextPlayerIndex = this.playersInGame.length - 1;
    if (this.playersInGame.length > 1) {
      this.changePlayer();
    } else {
      this._currentPlayer = this.playersInGame[0];
      this.outOfPlayersSignal.dispatch();
    }
    return removed;
  }

  resetPlayers(): void {
    console.log('[PlayerManager] resetPlayers()');
    if (this.playersInGame.length >= this.allPlayers.length) return;
    this.playersInGame = [...this.allPlayers];
    this.nextPlayerIndex = 0;
  }
}
