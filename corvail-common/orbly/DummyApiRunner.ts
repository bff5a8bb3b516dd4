import { MockOrblyAPI } from 'corvail-common/orbly/api/MockOrblyAPI';
import { OrblyController } from 'corvail-common/orbly/OrblyController';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';

const UNTIL_START_MS = 3000;
const UNTIL_EJECT_MS = 1500;

/** A short visit to the queue, as the host would tell it. Goes on while the game is paused. */
export class DummyApiRunner {
  readonly controller = new OrblyController();

  async start(): Promise<void> {
    await PromiseUtil.realTime(UNTIL_START_MS);
    this.controller.start();
    this.controller.movePlayer(MockOrblyAPI.getFakeLocation());
    await PromiseUtil.realTime(UNTIL_EJECT_MS);
    this.controller.eject();
  }
}
