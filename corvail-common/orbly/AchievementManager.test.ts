/*
 * Checks AchievementManager against a stubbed OrblyAPI global: what a grant sends, what each
 * outcome logs, and how long the caller waits. The first test lets the host answer at once; the
 * second holds the answer back and runs a test game past the two-second limit.
 */
import { expect, it, vi } from 'vitest';
import { testGame } from 'engine/testing';
import { AchievementManager } from './AchievementManager';
import { useHostGame } from './callHost';

const player = (identifier: string) => ({ identifier, name: 'Ann', type: 'TYPE_PRIMARY' });

it('grants to the party it knows, and survives a refusal', async () => {
  // The first call resolves and the second rejects, so one manager meets both outcomes.
  const grantAchievementToPlayers = vi.fn().mockResolvedValueOnce('ok').mockRejectedValueOnce({ code: 3 });
  vi.stubGlobal('OrblyAPI', { grantAchievementToPlayers });
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const manager = new AchievementManager();

  manager.initialise([player('a'), player('b')], 'kovarraTVQ');
  await manager.grantAchievement('kovarraCommander');
  // Replaces ids and prefix together. An empty party still reaches the host, with an empty list.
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

it('lets the game go on after two seconds, and logs a later answer when it comes', async () => {
  const game = testGame();
  useHostGame(game);
  // Does nothing until the grant calls the host, which puts the promise's own resolve here.
  let answer = (): void => {};
  vi.stubGlobal('OrblyAPI', { grantAchievementToPlayers: () => new Promise<void>((resolve) => (answer = resolve)) });
  const log = vi.spyOn(console, 'log').mockImplementation(() => {});
  const goOn = vi.fn();
  // Not awaited, because the promise can't settle before the game runs below.
  void new AchievementManager().grantAchievement('kovarraCommander').then(goOn);

  await game.run(1900);
  expect(goOn).not.toHaveBeenCalled();
  await game.run(200);
  expect([goOn.mock.calls.length, log.mock.calls]).toEqual([1, []]);
  answer();
  await vi.waitFor(() => expect(log.mock.calls).toEqual([['achievement -kovarraCommander grant success']]));
  game.destroy();
});
