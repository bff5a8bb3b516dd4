import { Park } from 'corvail-common/enum/Park';
import { readConfig } from 'corvail-common/util/readConfig';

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
    const given = readConfig(data);
    const value = <T>(key: string, fallback: T): T => (given[key] === undefined ? fallback : (given[key] as T));
    this.enableConsoleLogs = value('enableConsoleLogs', false);
    this.enableFPS = value('enableFPS', false);
    this.useOrblyAPI = value('useOrblyAPI', true);
    this.debug = value('debug', false);
    this.showDebugMenu = value('showDebugMenu', false);
    this.lanternEffectEMXQueueATag = value('lanternEffectEMXQueueATag', 'emx-ez-zaffrin-lantern-queue');
    this.lanternEffectEMXQueueBTag = value('lanternEffectEMXQueueBTag', 'emx-ez-zaffrin-lantern-ada');
    this.park = value('park', '') || Park.EMX;
  }
}
