/*
 * Pairs every screen's state name with a function that imports its module dynamically. Nothing is
 * requested while this table is built; calling an entry starts the import and gives a promise,
 * which rejects if the module can't be loaded. Later calls get the module that is already there.
 * The paths are written out as literals, so a state that moves to another folder needs its entry
 * changed here too.
 */
import type { Screens } from 'corvail-common/state/addScreens';
import { StateNames, type ByMinigame } from 'games/brackwell_mania/StateNames';

/** Every screen of the toy game. */
export const states: ByMinigame<Screens[string]> = {
  [StateNames.LOAD]: () => import('games/brackwell_mania/state/LoadingState'),
  [StateNames.INTRO]: () => import('games/brackwell_mania/state/IntroState'),
  [StateNames.HUB]: () => import('games/brackwell_mania/state/HubState'),
  [StateNames.RESULTS]: () => import('games/brackwell_mania/state/MiniGameResultState'),
  [StateNames.MINIGAME_TITLE]: () => import('games/brackwell_mania/state/MiniGameTitleState'),
  // The maze tools extend MazeScreen from this same folder and run it under a state of their own,
  // so they don't pass through this entry.
  [StateNames.GAME_HURLWINGS]: () => import('games/brackwell_mania/minigame/hurlwing/HurlwingsState'),
  [StateNames.GAME_TAVVI]: () => import('games/brackwell_mania/minigame/Tavvi/TavviState'),
  [StateNames.GAME_PORCELL]: () => import('games/brackwell_mania/minigame/porcell/PorcellGameState'),
  [StateNames.GAME_KOMMO]: () => import('games/brackwell_mania/minigame/kommo/KommoGameState'),
  [StateNames.GAME_CORLIN_BALANCE]: () => import('games/brackwell_mania/minigame/corlin/balance/BalanceState'),
  [StateNames.GAME_CORLIN_LASSO]: () => import('games/brackwell_mania/minigame/corlin/lasso/LassoState'),
  [StateNames.GAME_CORLIN_THROW]: () => import('games/brackwell_mania/minigame/corlin/throw/ThrowState'),
  [StateNames.GAME_DRESS_UP]: () => import('games/brackwell_mania/minigame/dress-up/DressUpState'),
  [StateNames.GAME_DRAWING]: () => import('games/brackwell_mania/minigame/drawing/DrawingState'),
  [StateNames.OUTRO]: () => import('games/brackwell_mania/state/OutroState'),
  [StateNames.CUT_SCENE]: () => import('games/brackwell_mania/state/CutSceneState'),
  [StateNames.POSTER]: () => import('games/brackwell_mania/minigame/poster/PosterGameState'),
  [StateNames.POSTER_INSTALLATION]: () => import('games/brackwell_mania/minigame/poster/PosterInstallationState'),
};
