import { Park } from 'corvail-common/enum/Park';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Loader } from 'engine/Loader';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';

const PICTURES: Readonly<Record<string, string>> = {
  'galaxy-bg': 'galaxy_bg',
  drovane: 'drovane',
  zephrane: 'zephrane',
  'ship-wireframe': 'ship_wireframe',
  jargon1: 'jargon1',
  jargon2: 'jargon2',
  'race-preview': 'race_preview',
};
const QUEUES = ['queue-1', 'queue-2'];

/** What nothing else shows, and what the screen therefore gives back when it ends. */
export const INTRO_PICTURES: readonly string[] = [...Object.keys(PICTURES), ...QUEUES];

/** Queues what the story shows. */
export function loadIntro(load: Loader): void {
  for (const key of ['intro-start', 'intro-end']) SoundUtil.loadSound(load, key, `assets/sound/ui/${key}`);
  for (const [key, file] of Object.entries(PICTURES)) load.image(key, `assets/cutscene/${file}.png`);
  for (const key of ['back-button-small', 'confirm-button-small']) load.image(key, `assets/button/${key.replaceAll('-', '_')}.png`);
  // Only the second resort has two queues.
  if (KovarraConfig.Instance.park === Park.TVQ) for (const key of QUEUES) load.image(key, `assets/queues/tvq-${key}.png`);
}
