import { addScreens } from 'corvail-common/state/addScreens';
import { BaseState } from 'corvail-common/state/BaseState';
import { DeviceUtil } from 'corvail-common/util/DeviceUtil';
import type { TextStyle } from 'engine/display/Text';
import { Game as EngineGame, type GameOptions } from 'engine/Game';
import { states } from 'games/kovarra/states';
import { StateNames } from 'games/kovarra/StateNames';

const COMMON_IMAGES: Readonly<Record<string, string>> = {
  background: 'common/background.jpg',
  back_button_small: 'button/back_button_small.png',
  'dialog-top': 'common/ez_dialog_top.png',
  'dialog-bot': 'common/ez_dialog_bot.png',
  'dialog-mid': 'common/ez_dialog_mid.png',
  'next-arrow': 'common/next_arrow.png',
  'next-circle': 'common/next_circle.png',
  'next-line': 'common/next_line.png',
  'start-button-background': 'button/start_button.png',
  lightbeam: 'common/lightbeam.png',
};

/** The space game: its screens, and the look of every text in it. Sizes and styles are settled while it loads. */
export class Game extends EngineGame {
  static readonly DEFAULT_FONT = 'orbitron-bold';
  static readonly DEFAULT_FONT_COLOUR = 'white';
  static readonly DEFAULT_FONT_STROKE = 'black';
  static readonly FONT_COLOUR_RED = '#f11217';
  static readonly FONT_COLOUR_BLUE = '#52e8e5';
  static readonly FONT_COLOUR_YELLOW = '#FFE327';
  static readonly FONT_COLOUR_GREEN = '#65E288';
  static readonly FONT_COLOUR_PURPLE = '#84a6d6';
  static FONT_SIZE_EXTRA_LARGE = 100;
  static FONT_SIZE_LARGE = 80;
  static FONT_SIZE_MEDIUM = 60;
  static FONT_SIZE_SMALL = 40;
  static readonly DEFAULT_STROKE_THICKNESS = 10;
  /** 1.5 % and 2 % of the game's width. */
  static FONT_STROKE_SMALL: number;
  static FONT_STROKE_LARGE: number;
  static DEFAULT_FONT_STYLE: TextStyle;
  static FONT_STYLE_TITLE: TextStyle;
  /** By the player's place in the party; a sixth player begins again. */
  static readonly PLAYER_TINTS = [0xf4ef0d, 0x27c7f9, 0xf11217, 0x76da00, 0xcb5dfe];

  constructor(options?: GameOptions) {
    super(options);
    console.log('[Game] constructor()');
    Game.FONT_STROKE_SMALL = this.width * 0.015;
    Game.FONT_STROKE_LARGE = this.width * 0.02;
    Game.buildFontStyles();
    if (DeviceUtil.isMaliGPU()) this.preserveDrawingBuffer = true;
    BaseState.loadCommonAssets = () => this.loadCommonAssets();
    addScreens(this, states);
    this.state.start(StateNames.LOAD);
  }

  /** Builds the two text styles from the sizes that hold now. */
  static buildFontStyles(): void {
    Game.DEFAULT_FONT_STYLE = {
      fontFamily: Game.DEFAULT_FONT,
      fill: Game.DEFAULT_FONT_COLOUR,
      stroke: Game.DEFAULT_FONT_STROKE,
      strokeThickness: Game.FONT_STROKE_LARGE,
    };
    Game.FONT_STYLE_TITLE = {
      fontFamily: Game.DEFAULT_FONT,
      fill: Game.FONT_COLOUR_BLUE,
      stroke: Game.DEFAULT_FONT_STROKE,
      strokeThickness: Game.FONT_STROKE_SMALL,
      fontSize: Game.FONT_SIZE_LARGE,
    };
  }

  loadCommonAssets(): void {
    for (const [key, file] of Object.entries(COMMON_IMAGES)) this.load.image(key, `assets/${file}`);
  }
}
