import type { State } from 'engine/State';
import { StateNames } from 'games/kovarra/StateNames';

type StateClass = new () => State;

/**
 * Every screen by its key. Their code is fetched when they first start, and may therefore read `Game`, which registers
 * them, without a ring of imports.
 */
export const states: Readonly<Record<string, () => Promise<StateClass>>> = {
  [StateNames.LOAD]: async () => (await import('games/kovarra/state/LoadingState')).LoadingState,
  [StateNames.INTRO]: async () => (await import('games/kovarra/intro/IntroState')).IntroState,
  [StateNames.NARRATIVE_BRIEFING]: async () => (await import('games/kovarra/state/NarrativeBriefingState')).NarrativeBriefingState,
  [StateNames.NARRATIVE_DEBRIEFING]: async () => (await import('games/kovarra/state/NarrativeDebriefingState')).NarrativeDebriefingState,
  [StateNames.HUB]: async () => (await import('games/kovarra/state/HubState')).HubState,
  [StateNames.REDEEM_CODE]: async () => (await import('games/kovarra/state/RedeemCodeState')).RedeemCodeState,
  [StateNames.OUTRO]: async () => (await import('games/kovarra/state/OutroState')).OutroState,
  [StateNames.PRE_RACE]: async () => (await import('games/kovarra/state/PreRaceState')).PreRaceState,
  [StateNames.POST_RACE_PLACEMENT]: async () => (await import('games/kovarra/state/PostRacePlacementState')).PostRacePlacementState,
  [StateNames.POST_RACE_REVIEW]: async () => (await import('games/kovarra/state/PostRaceReviewState')).PostRaceReviewState,
  [StateNames.INSTALLATION_RACE_IN_PROGRESS]: async () =>
    (await import('games/kovarra/state/InstallationRaceInProgressState')).InstallationRaceInProgressState,
  [StateNames.DEVICE_RACE]: async () => (await import('games/kovarra/state/DeviceRaceState')).DeviceRaceState,
  [StateNames.GAME_RELAY_INTRO]: async () => (await import('games/kovarra/minigame/relay/RelayGameIntroState')).RelayGameIntroState,
  [StateNames.GAME_RELAY_OUTRO]: async () => (await import('games/kovarra/minigame/relay/RelayGameOutroState')).RelayGameOutroState,
  [StateNames.GAME_RELAY_SWITCHES]: async () =>
    (await import('games/kovarra/minigame/relay/switches/SwitchesGameState')).SwitchesGameState,
  [StateNames.GAME_RELAY_SCANNER]: async () => (await import('games/kovarra/minigame/relay/scanner/ScannerGameState')).ScannerGameState,
  [StateNames.GAME_RELAY_LOCKS]: async () => (await import('games/kovarra/minigame/relay/locks/LocksGameState')).LocksGameState,
  [StateNames.GAME_RELAY_WRENCH]: async () => (await import('games/kovarra/minigame/relay/wrench/WrenchGameState')).WrenchGameState,
  [StateNames.GAME_ENERGY_BALLS]: async () => (await import('games/kovarra/minigame/energy-balls/EnergyBallState')).EnergyBallState,
  [StateNames.GAME_ASTEROIDS]: async () => (await import('games/kovarra/minigame/asteroids/AsteroidsGameState')).AsteroidsGameState,
  [StateNames.GAME_MEMORY]: async () => (await import('games/kovarra/minigame/memory/MemoryGameState')).MemoryGameState,
  [StateNames.GAME_PIPES]: async () => (await import('games/kovarra/minigame/pipes/PipeState')).PipeState,
  [StateNames.GAME_DOCKING]: async () => (await import('games/kovarra/minigame/docking/DockingGameState')).DockingGameState,
};
