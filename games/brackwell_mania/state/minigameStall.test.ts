import { expect, it } from 'vitest';
import { reach, seatParty, tapOn, type Party } from 'games/brackwell_mania/testing';

async function open(key: string, entry: object, options: object = {}): Promise<Party> {
  const party = await seatParty({ saved: { _minigameSaveData: [{ gameName: key, ...entry }] }, ...options });
  party.controller.currentGameState = key;
  return party;
}

async function openTitle(party: Party): Promise<void> {
  party.game.state.start('MinigameTitle');
  await reach(party.game, 'MinigameTitle');
}

it('PLAY counts one play and starts the game, with its next story before it', async () => {
  const party = await open('Game-dress-up', { numPlays: 7, totalScore: 2 });
  const { game, controller, host } = party;
  await openTitle(party);
  await tapOn(game, 'PLAY');
  await game.run(100);
  expect(controller.state.allPlays).toBe(0);
  await game.run(300);
  await tapOn(game, 'PLAY');
  await tapOn(game, 'PLAY');
  const scene = await reach(game, 'Cutscene');
  expect([controller.state.allPlays, Reflect.get(scene, 'cutSceneToShow'), Reflect.get(scene, 'nextState')]).toEqual([1, 'game_grumbo_intro_porcell', 'Game-dress-up']);
  expect(host.analyticsStateLog.mock.calls.filter(([path]) => String(path).endsWith('/title'))).toEqual([
    ['content/game/inqueue/minigame/title', expect.objectContaining({ 'game.name.mini': 'Grumbo', 'game.score.total': 2, 'game.plays': 0 })],
  ]);
  expect(host.analyticsActionObjectLog.mock.calls.map(([action]) => action)).toEqual(['PlayMiniGame']);
});
