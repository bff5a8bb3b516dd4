import { Park } from 'corvail-common/enum/Park';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Loader } from 'engine/Loader';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';

/** Queues the pictures of the party's rocket, whose body is each resort's own. They stay loaded. */
export function loadShip(load: Loader): void {
  const resort = KovarraConfig.Instance.park === Park.TVQ ? 'tvq' : 'emx';
  load.image('ship-base', `assets/ship/ship-base-${resort}.png`);
  for (const key of ['ship-upgrades', 'bonus-upgrades']) load.atlas(key, `assets/ship/${key}.png`, `assets/ship/${key}.json`);
  load.atlas('slipstream-effect', 'assets/hub/slipstream-effect.png', 'assets/hub/slipstream-effect.json');
  for (const key of ['thruster-passive', 'thruster-launch']) load.image(key, `assets/ship/${key}.png`);
}

/** For screens on which parts are fitted. */
export function loadShipSounds(load: Loader): void {
  for (const number of [1, 2, 3]) SoundUtil.loadSound(load, `upgrade_applied${number}`, `assets/sound/hub/upgrade_applied${number}`);
}
