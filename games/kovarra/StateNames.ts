/** The key of each screen. Those of the minigames also name their scores, their plays and their titles. */
export class StateNames {
  static readonly LOAD = 'Load';
  static readonly INTRO = 'Intro';
  static readonly NARRATIVE_BRIEFING = 'NarrativeBriefing';
  static readonly NARRATIVE_DEBRIEFING = 'NarrativeDebriefing';
  static readonly HUB = 'Hub';
  static readonly OUTRO = 'Outro';
  static readonly REDEEM_CODE = 'Redeem Code';
  static readonly PRE_RACE = 'PreRace';
  static readonly POST_RACE_PLACEMENT = 'PostRacePlacement';
  static readonly POST_RACE_REVIEW = 'PostRaceReview';
  static readonly INSTALLATION_RACE_IN_PROGRESS = 'InstallationRaceInProgress';
  static readonly DEVICE_RACE = 'DeviceRace';
  static readonly GAME_ASTEROIDS = 'game_asteroids';
  static readonly GAME_MEMORY = 'game_memory';
  static readonly GAME_RELAY_INTRO = 'game_relay';
  static readonly GAME_ENERGY_BALLS = 'game_energy_balls';
  static readonly GAME_RELAY_OUTRO = 'game_relay_outro';
  static readonly GAME_RELAY_SWITCHES = 'game_relay_switches';
  static readonly GAME_RELAY_SCANNER = 'game_relay_scanner';
  static readonly GAME_RELAY_WRENCH = 'game_relay_wrench';
  static readonly GAME_RELAY_LOCKS = 'game_relay_locks';
  static readonly GAME_PIPES = 'game_pipes';
  static readonly GAME_DOCKING = 'game_docking';
}

/** The minigames, in the order of the first pass. */
export const MINIGAMES = [
  StateNames.GAME_RELAY_INTRO,
  StateNames.GAME_ASTEROIDS,
  StateNames.GAME_ENERGY_BALLS,
  StateNames.GAME_DOCKING,
  StateNames.GAME_PIPES,
  StateNames.GAME_MEMORY,
] as const;

export type Minigame = (typeof MINIGAMES)[number];

/** A table by screen that leaves no minigame out. */
export type ByMinigame<Value> = Readonly<Record<Minigame, Value> & Record<string, Value>>;
