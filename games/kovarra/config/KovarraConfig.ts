import { Park } from 'corvail-common/enum/Park';
import { parseConfig } from 'corvail-common/util/readConfig';

/** The settings of `assets/json/config.json`. A key that the file lacks has its default. */
export class KovarraConfig {
  private static instance?: KovarraConfig;

  enableConsoleLogs = false;
  enableFPS = false;
  /** Off, a stand-in takes the host's place. */
  useOrblyAPI = true;
  debug = false;
  /** The game goes on while its page is hidden. */
  quickTest = false;
  showDebugMenu = false;
  /** A minigame counts as played as soon as it is started. */
  skipGames = false;
  skipTutorials = false;
  showCodeRedeem = true;
  forceAllPipesLevels = false;
  showStateNames = false;
  canRaceBeforeUnlock = false;
  showAsteroidsTimer = false;
  raceDebugBeacons = false;
  /** Seconds from the start of the installation's sequence to its race. */
  raceBeaconWindow = 60;
  /** The only interaction whose race packets count; any, unless set. */
  raceFilterXPID: number | null | undefined = undefined;
  raceExperienceName = 'tvq-qh-kovarra-race';
  /** The resort, a `Park` value; the host's word replaces it at start. */
  park: string = Park.EMX;

  static get Instance(): KovarraConfig {
    return (KovarraConfig.instance ??= new KovarraConfig());
  }

  parse(data: unknown): void {
    parseConfig(this, new KovarraConfig(), data);
  }
}
