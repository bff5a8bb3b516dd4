import { addScreens } from 'corvail-common/state/addScreens';
import { BaseState } from 'corvail-common/state/BaseState';
import { DeviceUtil } from 'corvail-common/util/DeviceUtil';
import { Game as EngineGame, type GameOptions } from 'engine/Game';
import { states } from 'games/brackwell_mania/states';
import { StateNames } from 'games/brackwell_mania/StateNames';

/** The toy game: its screens, and the look of every text in it. Font sizes are settled while it loads. */
export class Game extends EngineGame {
  static readonly DEFAULT_FONT = 'PaytoneOne';
  /** Titles, names and big labels. */
  static readonly CARNIVAL_FONT = 'Sancreek-Regular';
  static readonly LOBSTER_FONT = 'Lobster-Regular';
  static readonly ARCADE_FONT = 'Arcade';
  static FONT_SIZE_EXTRA_LARGE = 150;
  static FONT_SIZE_LARGE = 100;
  static FONT_SIZE_MEDIUM = 50;
  static FONT_SIZE_SMALL = 30;
  static readonly TEXT_COLOR_WHITE = '#FFFFFF';
  static readonly TEXT_COLOR_DISABLED = '#cb4b58';
  static readonly TEXT_COLOR_YELLOW = '#F8B000';
  static readonly TEXT_COLOR_RED = '#f73b39';
  static readonly TEXT_COLOR_PINK = '#AE1A3C';
  static readonly TEXT_COLOR_CREAM = '#FCF0BA';
  static readonly TEXT_COLOR_BLUE = '#394db5';
  static readonly TEXT_COLOR_CHAR_FILL = '#e7e0ce';
  static readonly TEXT_COLOR_CHAR_STROKE = '#811e23';
  static readonly TEXT_COLOR_STROKE_DISABLED = '#1A0626';
  static readonly TEXT_SHADOW_SOFT = 'rgba(0, 0, 0, 0.2)';
  static readonly TEXT_SHADOW_HARD = 'rgba(0, 0, 0, 0.5)';
  static readonly TEXT_SHADOW_DIAG = 'rgba(17, 91, 166, 1)';
  static TEXT_SHADOW_OFFSET_SMALL_X: number;
  static TEXT_SHADOW_OFFSET_SMALL_Y: number;
  static TEXT_SHADOW_OFFSET_MED_X: number;
  static TEXT_SHADOW_OFFSET_MED_Y: number;
  static TEXT_STROKE_THICKNESS_MED: number;
  static TEXT_STROKE_THICKNESS_LARGE: number;
  static TEXT_STROKE_THICKNESS_EXTRA_LARGE: number;
  static TEXT_STROKE_THICKNESS_HUMONGOUS: number;

  constructor(options?: GameOptions) {
    super(options);
    console.log('[Game] constructor()');
    if (DeviceUtil.isMaliGPU()) this.preserveDrawingBuffer = true;
    const { width } = this;
    Game.TEXT_SHADOW_OFFSET_SMALL_X = Game.TEXT_SHADOW_OFFSET_SMALL_Y = width * 0.004;
    Game.TEXT_SHADOW_OFFSET_MED_X = Game.TEXT_SHADOW_OFFSET_MED_Y = width * 0.008;
    Game.TEXT_STROKE_THICKNESS_MED = width * 0.004;
    Game.TEXT_STROKE_THICKNESS_LARGE = width * 0.008;
    Game.TEXT_STROKE_THICKNESS_EXTRA_LARGE = width * 0.013;
    Game.TEXT_STROKE_THICKNESS_HUMONGOUS = width * 0.018;
    BaseState.loadCommonAssets = () => this.loadCommonAssets();
    addScreens(this, states);
    this.state.start(StateNames.LOAD);
  }

  /** Every screen loads its own files. */
  loadCommonAssets(): void {}
}
