/** The key of every screen. A game's key also names its entry in `game-info.json`, its record and its reports. */
export const StateNames = {
  LOAD: 'Load',
  INTRO: 'Intro',
  HUB: 'Hub',
  OUTRO: 'Outro',
  MINIGAME_TITLE: 'MinigameTitle',
  GAME_HURLWINGS: 'Game-hurlwings',
  GAME_DRESS_UP: 'Game-dress-up',
  GAME_KOMMO: 'Game-kommo',
  GAME_PORCELL: 'Game-porcell',
  GAME_CORLIN_BALANCE: 'Game-corlin-balance',
  GAME_CORLIN_LASSO: 'Game-corlin-lasso',
  GAME_CORLIN_THROW: 'Game-corlin-throw',
  GAME_TAVVI: 'Game-tavvi',
  GAME_DRAWING: 'Game-drawing',
  RESULTS: 'Game-results',
  CUT_SCENE: 'Cutscene',
  POSTER: 'Poster',
  POSTER_INSTALLATION: 'PosterInstallation',
} as const;

/** The minigames with a score and a playset in the hub. The cowboy's later parts belong to his first. */
export const MINIGAMES = [
  StateNames.GAME_TAVVI,
  StateNames.GAME_HURLWINGS,
  StateNames.GAME_KOMMO,
  StateNames.GAME_PORCELL,
  StateNames.GAME_CORLIN_LASSO,
  StateNames.GAME_DRAWING,
  StateNames.GAME_DRESS_UP,
] as const;

export type Minigame = (typeof MINIGAMES)[number];

/** A table by screen that leaves no minigame out. */
export type ByMinigame<Value> = Readonly<Record<Minigame, Value> & Record<string, Value>>;
