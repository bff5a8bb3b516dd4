/*
 * Checks that settings come from an object or a JSON text and that defaults fill the gaps, even
 * when the text can't be parsed.
 */
import { expect, it, vi } from 'vitest';
import { Park } from 'corvail-common/enum/Park';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';

// An empty lantern tag is kept as given, whereas an empty park in the JSON text falls back to
// Park.EMX.
it.each<[string, unknown, Partial<ZaffrinConfig>]>([
  ['an empty file', {}, { useOrblyAPI: true, showDebugMenu: false, park: Park.EMX, lanternEffectEMXQueueATag: 'emx-ez-zaffrin-lantern-queue' }],
  ['values, false and empty ones too', { useOrblyAPI: false, showDebugMenu: true, lanternEffectEMXQueueATag: '', park: Park.TVQ },
    { useOrblyAPI: false, showDebugMenu: true, lanternEffectEMXQueueATag: '', park: Park.TVQ }],
  ['a text', '{"park":"","debug":true}', { debug: true, park: Park.EMX }],
  ['a broken text', '{', { useOrblyAPI: true, park: Park.EMX }],
])('reads %s', (_case, data, expected) => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  const config = new ZaffrinConfig();
  config.parse(data);
  expect(config).toMatchObject(expected);
  // Just the broken text may log, and exactly once.
  expect(log.mock.calls).toEqual(data === '{' ? [['Unable to parse config.']] : []);
});
