import { getNumberRange, shuffle } from 'corvail-common/util/CollectionUtil';
import { GameController } from 'games/kovarra/logic/GameController';
import { StateNames } from 'games/kovarra/StateNames';

/** By the size of the party. */
const RELAY_MS = new Map([[3, 75_000], [4, 75_000], [5, 90_000]]);
const USUAL_RELAY_MS = 60_000;

/** What a relay's screens share: whose turn it is, what he repairs, how much time is left, and the score. */
export class RelayGameLogic {
  /** How long the dialogs before and after a repair wait for somebody to press them. */
  static readonly TIME_ON_DIALOGS_MS = 5000;
  private static instance?: RelayGameLogic;

  numTasksComplete!: number;
  /** Won or lost; it also says whose turn it is. */
  numGamesPlayed!: number;
  possibleGames!: string[];
  /** The order of the turns, as places in the party. */
  players!: number[];
  /** Runs only while somebody repairs. */
  globalTimeRemaining!: number;
  private isResultPosted!: boolean;

  static get Instance(): RelayGameLogic {
    return (RelayGameLogic.instance ??= new RelayGameLogic());
  }

  private constructor() {
    this.init();
  }

  /** Starts a new relay. What each player has repaired before still counts. */
  init(): void {
    const partySize = GameController.Instance.players.length;
    this.numTasksComplete = 0;
    this.numGamesPlayed = 0;
    this.possibleGames = [
      StateNames.GAME_RELAY_LOCKS, StateNames.GAME_RELAY_SWITCHES, StateNames.GAME_RELAY_SCANNER, StateNames.GAME_RELAY_WRENCH,
    ];
    this.players = shuffle(getNumberRange(partySize));
    this.globalTimeRemaining = RELAY_MS.get(partySize) ?? USUAL_RELAY_MS;
    this.isResultPosted = false;
  }

  getCurrentPlayerIndex(): number {
    return this.numGamesPlayed % this.players.length;
  }

  getPlayerName(index: number): string {
    return this.playerAt(index).name;
  }

  get currentPlayer(): string {
    return this.getPlayerName(this.getCurrentPlayerIndex());
  }

  get nextPlayer(): string {
    return this.isLastGame ? '' : this.getPlayerName(this.getCurrentPlayerIndex() + 1);
  }

  /** The time is up: the repair under way is the last one. */
  get isLastGame(): boolean {
    return this.globalTimeRemaining <= 0;
  }

  gameCompleted(): void {
    this.numTasksComplete += 1;
    this.numGamesPlayed += 1;
  }

  gameFailed(): void {
    this.numGamesPlayed += 1;
  }

  /** The screen that comes next. Nobody gets a repair again before he has had all of them, also in another relay. */
  getNextState(): string {
    if (this.isLastGame) return StateNames.GAME_RELAY_OUTRO;
    const player = this.playerAt(this.getCurrentPlayerIndex());
    if (!player.relayPossibleGames?.length) player.relayPossibleGames = shuffle([...this.possibleGames]);
    return player.relayPossibleGames.shift()!;
  }

  /** Counts once in a relay, whatever ends it. */
  postResult(): void {
    if (this.isResultPosted) return;
    this.isResultPosted = true;
    const controller = GameController.Instance;
    controller.postMinigameScore(StateNames.GAME_RELAY_INTRO, this.numTasksComplete);
    void controller.achievementManager.onRelayEndGame(this.numTasksComplete / this.players.length);
  }

  private playerAt(index: number): GameController['players'][number] {
    return GameController.Instance.players[this.players[index % this.players.length]];
  }
}
