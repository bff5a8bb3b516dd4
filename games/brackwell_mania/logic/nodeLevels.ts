import { StateNames, type ByMinigame } from 'games/brackwell_mania/StateNames';

/** The level at which a playset that grows is complete. */
export const MAX_NODE_LEVEL = 3;

/** At which level each playset in the hub is complete; at 1 it comes whole out of its box. */
export const NODE_LEVELS: ByMinigame<number> = {
  [StateNames.GAME_TAVVI]: MAX_NODE_LEVEL,
  [StateNames.GAME_HURLWINGS]: MAX_NODE_LEVEL,
  [StateNames.GAME_KOMMO]: MAX_NODE_LEVEL,
  [StateNames.GAME_PORCELL]: MAX_NODE_LEVEL,
  [StateNames.GAME_CORLIN_LASSO]: MAX_NODE_LEVEL,
  [StateNames.GAME_DRAWING]: 1,
  [StateNames.GAME_DRESS_UP]: 1,
};
