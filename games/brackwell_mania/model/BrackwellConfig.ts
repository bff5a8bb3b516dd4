import { Park } from 'corvail-common/enum/Park';
import { parseConfig } from 'corvail-common/util/readConfig';

/** The settings of `assets/json/config.json`. A key that the file lacks has its default. */
export class BrackwellConfig {
  private static instance?: BrackwellConfig;

  enableConsoleLogs = false;
  enableFPS = false;
  /** Nothing reads it: `debug` brings the host's stand-in. */
  useOrblyAPI = true;
  debug = false;
  /** The game goes on while its page is hidden. */
  quickTest = false;
  unlockAllHubNodes = false;
  skipCutscenes = false;
  showDebugMenu = false;
  testAllZorboLevels = false;
  drawDebugOverlays = false;
  /** Each minigame posts a score instead of being played. */
  skipGames = false;
  useTVQExitBeacon = false;
  useTVQExitTimer = false;
  useTVQInstallation = false;
  showEffectNameEMX = 'emx-vra-bkmm-puffer';
  showEffectNameTVQ = 'tvq-yls-bkm-grubbet';
  /** The resort, a `Park` value; the host's word replaces it at start. */
  park: string = Park.EMX;

  static get Instance(): BrackwellConfig {
    return (BrackwellConfig.instance ??= new BrackwellConfig());
  }

  parse(data: unknown): void {
    parseConfig(this, new BrackwellConfig(), data);
  }
}
