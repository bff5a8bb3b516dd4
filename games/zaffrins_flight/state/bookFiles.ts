import { Park } from 'corvail-common/enum/Park';
import type { Game } from 'engine/Game';
import type { SprellsTrinketsParkData } from 'games/zaffrins_flight/logic/sequence-controllers/SprellsTrinketsSequenceController';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { SprellsTrinketsPage } from 'games/zaffrins_flight/pages/SprellsTrinketsPage';

const SOUNDS = ['ui-click', 'all-trinkets', 'find-trinket'];
const TRINKET = [444, 363, 2] as const;
const FIRST_RESORT: readonly (readonly [string, string])[] = [
  ['queue-1', 'emx-queue-1'],
  ['queue-2', 'emx-queue-2'],
  ['emx-lantern-distant-1', 'emx-lantern-queue-1-distant'],
  ['emx-lantern-close-1', 'emx-lantern-queue-1-close'],
  ['emx-lantern-distant-2', 'emx-lantern-queue-2-distant'],
  ['emx-lantern-close-2', 'emx-lantern-queue-2-close'],
];
const SECOND_RESORT: readonly (readonly [string, string])[] = [['tvq-merge', 'tvq-merge']];

/** Queues what the book needs besides what was loaded at launch: its sounds and this resort's pictures. */
export function queueBookFiles({ load, cache }: Game): void {
  const { parkPrefix } = GameController.Instance;
  const isFirstResort = ZaffrinConfig.Instance.park === Park.EMX;
  for (const name of SOUNDS) load.sound(`fk-sfx-${name}`, [`assets/sound/${name}.m4a`, `assets/sound/${name}.ogg`]);

  const queues = cache.json<Record<string, SprellsTrinketsParkData>>('sprells-trinkets')?.[parkPrefix];
  const trinkets = [...(queues?.primary_queue.trinkets ?? []), ...(queues?.secondary_queue?.trinkets ?? [])];
  if (isFirstResort) trinkets.push(SprellsTrinketsPage.LANTERN_TRINKET_KEY);
  for (const key of trinkets) load.sheet(key, `assets/trinkets/${key}.png`, ...TRINKET);

  for (const [key, file] of isFirstResort ? FIRST_RESORT : SECOND_RESORT) load.image(key, `assets/queues/${file}.png`);
  load.sheet('sp-start', `assets/queues/${parkPrefix}-sp-start.png`, 927, 682);
  load.image('drawing-stamp', 'assets/drawing/drawing-stamp.png');
}
