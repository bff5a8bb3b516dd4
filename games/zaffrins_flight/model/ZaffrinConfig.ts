import { Park } from 'corvail-common/enum/Park';
import { parseConfig } from 'corvail-common/util/readConfig';

/** The settings of `assets/json/config.json`. A key that the file lacks has its default. */
export class ZaffrinConfig {
  private static instance?: ZaffrinConfig;

  enableConsoleLogs = false;
  enableFPS = false;
  useOrblyAPI = true;
  debug = false;
  showDebugMenu = false;
  lanternEffectEMXQueueATag = 'emx-ez-zaffrin-lantern-queue';
  lanternEffectEMXQueueBTag = 'emx-ez-zaffrin-lantern-ada';
  /** The resort, a `Park` value; the host's word replaces it at start. */
  park: string = Park.EMX;

  static get Instance(): ZaffrinConfig {
    return (ZaffrinConfig.instance ??= new ZaffrinConfig());
  }

  parse(data: unknown): void {
    parseConfig(this, new ZaffrinConfig(), data);
  }
}
