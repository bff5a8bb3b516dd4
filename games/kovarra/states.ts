/*
 * Maps the name of each screen to a function that imports its module. Nothing is fetched when this
 * table is read: a screen's code is asked for when its function is called, and the promise then
 * gives the module. A later call gets the same module again, as the module system keeps it. If
 * loading fails, the promise rejects, and whoever called the function has to deal with that.
 */
import type { Screens } from 'corvail-common/state/addScreens';
import { StateNames, type ByMinigame } from 'games/kovarra/StateNames';

/** Every screen of the space game. */
export const states: ByMinigame<Screens[string]> = {
  // Each path is written out as a literal, because a bundler has to read it beforehand to give the
  // screen a chunk of its own.
  [StateNames.LOAD]: () => import('games/kovarra/state/LoadingState'),
  [StateNames.INTRO]: () => import('games/kovarra/intro/IntroState'),
  [StateNames.NARRATIVE_BRIEFING]: () => import('games/kovarra/state/NarrativeBriefingState'),
  [StateNames.NARRATIVE_DEBRIEFING]: () => import('games/kovarra/state/NarrativeDebriefingState'),
  [StateNames.HUB]: () => import('games/kovarra/state/HubState'),
  [StateNames.REDEEM_CODE]: () => import('games/kovarra/state/RedeemCodeState'),
  [StateNames.OUTRO]: () => import('games/kovarra/state/OutroState'),
  [StateNames.PRE_RACE]: () => import('games/kovarra/state/PreRaceState'),
  [StateNames.POST_RACE_PLACEMENT]: () => import('games/kovarra/state/PostRacePlacementState'),
  [StateNames.POST_RACE_REVIEW]: () => import('games/kovarra/state/PostRaceReviewState'),
  [StateNames.INSTALLATION_RACE_IN_PROGRESS]: () => import('games/kovarra/state/InstallationRaceInProgressState'),
  [StateNames.DEVICE_RACE]: () => import('games/kovarra/state/DeviceRaceState'),
  // The six relay screens are separate entries, so asking for one does not by itself load the
  // others.
  [StateNames.GAME_RELAY_INTRO]: () => import('games/kovarra/minigame/relay/RelayGameIntroState'),
  [StateNames.GAME_RELAY_OUTRO]: () => import('games/kovarra/minigame/relay/RelayGameOutroState'),
  [StateNames.GAME_RELAY_SWITCHES]: () => import('games/kovarra/minigame/relay/switches/SwitchesGameState'),
  [StateNames.GAME_RELAY_SCANNER]: () => import('games/kovarra/minigame/relay/scanner/ScannerGameState'),
  [StateNames.GAME_RELAY_LOCKS]: () => import('games/kovarra/minigame/relay/locks/LocksGameState'),
  [StateNames.GAME_RELAY_WRENCH]: () => import('games/kovarra/minigame/relay/wrench/WrenchGameState'),
  [StateNames.GAME_ENERGY_BALLS]: () => import('games/kovarra/minigame/energy-balls/EnergyBallState'),
  [StateNames.GAME_ASTEROIDS]: () => import('games/kovarra/minigame/asteroids/AsteroidsGameState'),
  [StateNames.GAME_MEMORY]: () => import('games/kovarra/minigame/memory/MemoryGameState'),
  [StateNames.GAME_PIPES]: () => import('games/kovarra/minigame/pipes/PipeState'),
  [StateNames.GAME_DOCKING]: () => import('games/kovarra/minigame/docking/DockingGameState'),
};
