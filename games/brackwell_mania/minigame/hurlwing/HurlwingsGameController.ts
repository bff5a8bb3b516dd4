import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { shuffle, shuffleNonRepeatingArray } from 'corvail-common/util/CollectionUtil';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import type { LevelData, LevelFile } from 'games/brackwell_mania/minigame/hurlwing/grid';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { StateNames } from 'games/brackwell_mania/StateNames';

export enum GameState {
  LOADING = 0,
  SWITCHING = 1,
  ENTRANCE = 2,
  PLAYING = 3,
  OVER = 4,
}

const TIME_PER_PLAYER_MS = 15_000;
const TEST_TIME_MS = 3_600_000;

/** Which level comes next, who plays it, and how much of the party's time is left. */
export class HurlwingsGameController {
  static readonly MIN_TIME_TO_START_LEVEL_MS = 4000;

  /** The place of the level in `levels`; also says which pair plays. */
  currentRoundIndex = 0;
  /** The score. */
  roundsCompleted = 0;
  /** Time played on this level. */
  roundTimeTakenMs = 0;
  /** Below 0 while not everybody has played yet. */
  timeRemaining: number;
  readonly levels: LevelData[];
  /** Each pair: who plays at the bottom end, and who at the top. */
  readonly playerSession: readonly PartyPlayer[][];
  private readonly partySize: number;
  private readonly _wasTutorialPlay: boolean;
  private _isTutorial: boolean;
  private _gameState = GameState.LOADING;

  constructor({ levels, tutorial }: LevelFile) {
    const { players, playerManager, state } = GameController.Instance;
    const { testAllZorboLevels } = BrackwellConfig.Instance;
    this.partySize = players.length;
    const pairs = playerManager.getPairs(this.partySize);
    this.timeRemaining = testAllZorboLevels ? TEST_TIME_MS : TIME_PER_PLAYER_MS * this.partySize;
    this.levels = testAllZorboLevels ? [...levels] : shuffle([...levels]);
    this._isTutorial = this._wasTutorialPlay = state.getMinigameSaveData(StateNames.GAME_HURLWINGS).numPlays === 0;
    if (this._isTutorial) {
      this.levels.unshift(tutorial);
      pairs.unshift(pairs[0]);
    }
    this.playerSession = pairs;
  }

  get getCurrentPlayers(): PartyPlayer[] {
    return this.playerSession[this.currentRoundIndex % this.playerSession.length];
  }

  get getRoundsCompleted(): number {
    return this.roundsCompleted;
  }

  get getCurrentRound(): number {
    return this.currentRoundIndex;
  }

  get getCurrentLevel(): LevelData {
    return this.levels[this.currentRoundIndex];
  }

  get hasEveryonePlayed(): boolean {
    return this.roundsCompleted >= this.partySize + (this._wasTutorialPlay ? 1 : 0);
  }

  get isTutorial(): boolean {
    return this._isTutorial;
  }

  get wasTutorialEnabled(): boolean {
    return this._wasTutorialPlay;
  }

  get enoughTimeForNextLevel(): boolean {
    return this.timeRemaining > HurlwingsGameController.MIN_TIME_TO_START_LEVEL_MS;
  }

  /** The same two players go on: nobody has to be told where to sit. */
  get keepsPlayers(): boolean {
    return this.currentRoundIndex > 0 && (this.partySize <= 2 || (this._wasTutorialPlay && this.currentRoundIndex === 1));
  }

  get gameState(): GameState {
    return this._gameState;
  }

  /** Nothing goes back to loading. */
  set gameState(value: GameState) {
    if (value !== GameState.LOADING) this._gameState = value;
  }

  nextLevel(): void {
    this.currentRoundIndex++;
    this.roundsCompleted++;
    this._isTutorial = false;
    if (this.currentRoundIndex < this.levels.length) return;
    shuffleNonRepeatingArray(this.levels);
    this.currentRoundIndex = 0;
  }
}
