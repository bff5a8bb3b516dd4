import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { shuffle, shuffleNonRepeatingArray } from 'corvail-common/util/CollectionUtil';
import { getRandomInt } from 'corvail-common/util/MathUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { GameController } from 'games/kovarra/logic/GameController';
import { Instruction } from 'games/kovarra/minigame/memory/Instruction';
import { ALL_OPERATIONS, type MemoryInputButton } from 'games/kovarra/minigame/memory/MemoryInputButton';
import { Player } from 'games/kovarra/minigame/memory/Player';
import { StateNames } from 'games/kovarra/StateNames';

const ORDINAL_WORDS = 10;

/**
 * Who remembers what, what the commander is asked, and whether it was right. In each round every player gets one more
 * operation to remember; the screen shows all of it and runs the clock.
 */
export class MemoryGameLogic {
  static readonly TIME_ALLOCATED_S = 90;
  /** By difficulty, as the next. */
  static readonly MAX_ACTIONS_PER_GUEST: readonly number[] = [3, 3, 2];
  /** Seconds. */
  static readonly WRONG_ANSWER_TIME_PENALTY: readonly number[] = [6, 8, 10];

  readonly playersArray: readonly Player[];
  /** Who is asked, in this order. */
  readonly playersInGame: Player[];
  readonly controllerPlayer: Player;
  /** The commander has nothing to remember. */
  readonly dedicatedController: boolean;
  readonly difficulty: number;
  timeRemainingS = MemoryGameLogic.TIME_ALLOCATED_S;
  /** 0 before the first. */
  round = 0;
  gameOver = false;
  score = 0;
  readonly operations: ReadonlyMap<MemoryInputButton, string>;
  readonly taskNumberMap: ReadonlyMap<number, string>;
  readonly operationsInGame: MemoryInputButton[] = shuffle([...ALL_OPERATIONS]);
  nextOperationIndex = 0;
  nextPlayerIndex = 0;
  /** The tasks of this round. */
  instructionsInPlay: Instruction[] = [];
  /** The right answers of this round, and the one that is being judged. */
  playerActions: MemoryInputButton[] = [];

  constructor() {
    const { players, state } = GameController.Instance;
    const phrases = LocalizationManager.Instance;
    this.playersArray = players.map(({ name }) => new Player(name));
    this.difficulty = Math.min(2, state.getMinigamePlays(StateNames.GAME_MEMORY));
    this.playersInGame = shuffle([...this.playersArray]);
    this.controllerPlayer = this.playersInGame[0];
    this.dedicatedController = players.length > 2;
    if (this.dedicatedController) this.playersInGame.shift();
    this.operations = new Map(ALL_OPERATIONS.map((id) => [id, phrases.text(`memory.operations.${id}`)]));
    this.taskNumberMap = new Map(Array.from({ length: ORDINAL_WORDS }, (_, index) => [index + 1, phrases.text(`memory.task_numbers.${index + 1}`)]));
  }

  get isRoundComplete(): boolean {
    return this.playerActions.length === this.instructionsInPlay.length;
  }

  /** What the party calls the task of a round. */
  getTaskNumber(round: number): string {
    return this.taskNumberMap.get(round) ?? TextUtil.getOrdinalFormattedString(round).toUpperCase();
  }

  /** Begins the next round. */
  assignPlayerOperations(): void {
    this.round++;
    for (const player of this.playersArray) {
      let operation = this.getNextOperation();
      if (operation === player.operationsAssigned.at(-1)) operation = this.getNextOperation();
      player.assignOperation(operation);
    }
    this.playerActions = [];
    const tasksEach = Math.min(this.round, MemoryGameLogic.MAX_ACTIONS_PER_GUEST[this.difficulty]);
    this.instructionsInPlay = Array.from({ length: tasksEach * this.playersInGame.length }, () => this.ask(this.getNextPlayer()));
  }

  /** Each once before anybody comes again, and nobody twice in a row. */
  getNextPlayer(): Player {
    console.log(`[Memory] Getting next player ${this.nextPlayerIndex}`);
    const player = this.playersInGame[this.nextPlayerIndex++];
    if (this.nextPlayerIndex === this.playersInGame.length) {
      shuffleNonRepeatingArray(this.playersInGame);
      this.nextPlayerIndex = 0;
    }
    return player;
  }

  /** Each once before any comes again, and none twice in a row. */
  getNextOperation(): MemoryInputButton {
    const operation = this.operationsInGame[this.nextOperationIndex++];
    if (this.nextOperationIndex === this.operationsInGame.length) {
      shuffleNonRepeatingArray(this.operationsInGame);
      this.nextOperationIndex = 0;
    }
    return operation;
  }

  addPlayerAction(id: MemoryInputButton): void {
    this.playerActions.push(id);
  }

  /** Judges the action that was just added. A wrong one costs time, and its task stays. */
  checkAction(): boolean {
    const { player, answer } = this.instructionsInPlay[this.playerActions.length - 1];
    player.totalActions++;
    if (this.playerActions.at(-1) === answer && !this.gameOver) {
      this.score++;
      player.correctActions++;
      return true;
    }
    this.timeRemainingS = Math.max(0, this.timeRemainingS - MemoryGameLogic.WRONG_ANSWER_TIME_PENALTY[this.difficulty]);
    this.playerActions.pop();
    return false;
  }

  postScores(): void {
    GameController.Instance.postMinigameScore(StateNames.GAME_MEMORY, this.score);
  }

  /** From the second round on, nobody is asked for the same round twice in a row. */
  private ask(player: Player): Instruction {
    let index = getRandomInt(0, this.round - 1);
    if (index === player.lastActionIndexQueried) index = (index + 1) % this.round;
    player.lastActionIndexQueried = index;
    return new Instruction(player.playerName, index, player, player.operationsAssigned[index]);
  }
}
