import { expect, it } from 'vitest';
import config from 'games/brackwell_mania/assets/json/config.json' with { type: 'json' };
import { onScreen, reach, seatParty, tapOn, type Party } from 'games/brackwell_mania/testing';

const SIX = ['Game-corlin-lasso', 'Game-porcell', 'Game-tavvi', 'Game-hurlwings', 'Game-kommo', 'Game-drawing'];

/** Each as soon as it counts. */
async function press({ game }: Party, ...names: (string | RegExp)[]): Promise<void> {
  for (const name of names) {
    while (!onScreen(game, name)) await game.run(50);
    await game.run(1200);
    await tapOn(game, name, 300);
  }
}

it('opens the last box, plays, and ends the game at the second resort\'s jail: the host hears of every step', async () => {
  const party = await seatParty({
    resort: 'tollinWorld',
    files: { 'config.json': JSON.stringify({ ...config, useTVQInstallation: true, skipGames: true, skipCutscenes: true }) },
    saved: { _forcedProgressionStep: 6, _minigameSaveData: SIX.map((gameName) => ({ gameName, level: 1, visualLevel: 1, numPlays: 1 })) },
  });
  const { game, controller, host } = party;
  game.state.start('Hub');
  await press(party, 'common.ok', 'prompt-arrow');
  await reach(game, 'MinigameTitle');
  await press(party, 'common.play');
  await reach(game, 'Game-results');
  await press(party, 'common.home');
  await reach(game, 'Hub');
  expect([party.granted(), controller.state.forcedProgressionRound]).toEqual([['brackwellUnboxed'], 1]);
  expect(host.grantAchievementToPlayers).toHaveBeenCalledWith('brackwellManiaTVQ-brackwellUnboxed', ['Ada', 'Bo'], true);
  await press(party, 'common.ok', 'jail-icon', 'common.yes', 'installation_confirm_dialog.yes');
  // Back in the hub, the villain is caught, and the party says goodbye.
  await press(party, 'prompt-arrow', 'prompt-arrow');
  await reach(game, 'Outro');
  expect([party.granted(), controller.state.sessionStarted, controller.state.totalNumPlays]).toEqual([['brackwellUnboxed', 'brackwellExtravaganza'], false, 0]);
  await press(party, 'close-game-btn');
  expect(party.reports()).toEqual([
    'hub', 'PlayMiniGame', 'minigame/title', 'PlayMiniGame', 'Mirthbox:Mini:Grumbo', 'minigame/result', 'ContinueGame',
    'hub', 'hub', 'Exit', 'outro/loadinstructions/1_1', 'Exit',
  ]);
  expect(host.closeGame).toHaveBeenCalledTimes(1);
});
