/*
 * Sets up the engine for the book game, registers its screens and starts the loading state. The
 * static values are shared by whatever draws text; the stroke thickness exists only once a game
 * has been constructed, as it depends on the width.
 */
import { addScreens } from 'corvail-common/state/addScreens';
import { BaseState } from 'corvail-common/state/BaseState';
import { DeviceUtil } from 'corvail-common/util/DeviceUtil';
import { Game as EngineGame, type GameOptions } from 'engine/Game';
import { states } from 'games/zaffrins_flight/states';

/** The book game, and the look of every text in it. */
export class Game extends EngineGame {
  static readonly DEFAULT_FONT = 'EczarBold';
  static readonly DEFAULT_FONT_ITALIC = 'FontinItalic';
  static readonly TEXT_COLOR = '#000000';
  static readonly TEXT_STROKE_COLOR = '#eae3df';
  /** 1% of the game's width. */
  static TEXT_STROKE_THICKNESS: number;
  static readonly TEXT_SHADOW_SOFT = 'rgba(0, 0, 0, 0.2)';
  static readonly TEXT_SHADOW_HARD = 'rgba(0, 0, 0, 0.5)';
  static readonly TEXT_COLOR_RED = '#B81010';
  static readonly TEXT_COLOR_GREEN = '#016001';
  static readonly TEXT_COLOR_YELLOW = '#FFF764';
  static readonly TEXT_COLOR_WHITE = '#FFFFFF';
  static readonly TEXT_BUTTON_COLOR = '#FAFC62';
  /** In pixels; the loading state replaces the three sizes by those that fit the screen. */
  static FONT_SIZE_LARGE = 100;
  static FONT_SIZE_MEDIUM = 70;
  static FONT_SIZE_SMALL = 50;
  static readonly TEXT_SHADOW_OFFSET_SMALL_X = 4;
  static readonly TEXT_SHADOW_OFFSET_SMALL_Y = 4;
  static readonly TEXT_SHADOW_OFFSET_MED_X = 8;
  static readonly TEXT_SHADOW_OFFSET_MED_Y = 8;

  constructor(options?: GameOptions) {
    super(options);
    console.log('[Game] constructor()');
    // Needs the width, so it has to come after super: a game 2000 wide gets a stroke of 20.
    Game.TEXT_STROKE_THICKNESS = this.width * 0.01;
    if (DeviceUtil.isMaliGPU()) this.preserveDrawingBuffer = true;
    // Replaces the shared hook with one that loads nothing.
    BaseState.loadCommonAssets = () => undefined;
    addScreens(this, states);
    // The preview screen is registered outside production only, and its module is imported on
    // demand.
    if (import.meta.env.MODE !== 'production') addScreens(this, { Showing: () => import('games/zaffrins_flight/preview/Showing') });
    // Comes last, so that the screens are registered before the first one is started by name.
    this.state.start('Load');
  }
}
