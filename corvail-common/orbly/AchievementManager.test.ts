import { expect, it, vi } from 'vitest';
import { AchievementManager } from './AchievementManager';

const player = (identifier: string) => ({ identifier, name: 'Ann', type: 'TYPE_PRIMARY' });

it('grants to the party it knows, and survives a refusal', async () => {
  const grantAchievementToPlayers = vi.fn().mockResolvedValueOnce('ok').mockRejectedValueOnce({ code: 3 });
  vi.stubGlobal('OrblyAPI', { grantAchievementToPlayers });
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const manager = new AchievementManager();

  manager.initialise([player('a'), player('b')], 'kovarraTVQ');
  await manager.grantAchievement('kovarraCommander');
  manager.initialise([], 'kovarraEMX');
  await manager.grantAchievement('kovarraCommander');

  expect(grantAchievementToPlayers.mock.calls).toEqual([
    ['kovarraTVQ-kovarraCommander', ['a', 'b'], true],
    ['kovarraEMX-kovarraCommander', [], true],
  ]);
  expect(log.mock.calls.flat()).toEqual([
    '[AchievementManager] initialise(a,b, kovarraTVQ)',
    'achievement kovarraTVQ-kovarraCommander grant success',
    '[AchievementManager] initialise(, kovarraEMX)',
    'achievement kovarraEMX-kovarraCommander grant fail',
  ]);
  expect(error).toHaveBeenCalledWith('{"code":3}');
});
