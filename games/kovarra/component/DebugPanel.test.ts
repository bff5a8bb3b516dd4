/*
 * Drives the shortcut panel through a launched game with taps and presses, then checks what the
 * game controller holds afterwards. Each case goes through open, which starts in the outro with
 * the settings it is given, and these decide whether the plus sign is there at all. The shortcuts
 * begin hidden, so a case taps the plus sign before it uses one.
 */
import { expect, it, vi } from 'vitest';
import { listInSight } from 'engine/onScreen';
import { GameController } from 'games/kovarra/logic/GameController';
import { RaceState } from 'games/kovarra/logic/RaceController';
import { launchKovarra, onScreen, reach, tapOn } from 'games/kovarra/testing';

const open = async (config: object) => {
  const { game } = launchKovarra({ state: 'Outro', files: { '/config.json': JSON.stringify(config) } });
  await reach(game, 'Outro');
  await game.run(500);
  return { game, controller: GameController.Instance };
};

it('stays away unless it is asked for', async () => {
  const { game } = await open({ enableFPS: true });
  expect(onScreen(game, 'plus')).toBeUndefined();
});

it('shows twelve shortcuts on request, and does what they say', async () => {
  const { game, controller } = await open({ showDebugMenu: true });
  // Six event buttons and six minigame buttons share this picture key, while the plus sign has
  // another.
  const shown = (): string[] => listInSight(game).filter((name) => name === 'back_button_small');
  expect(shown()).toHaveLength(0);
  await tapOn(game, 'plus');
  expect(shown()).toHaveLength(12);

  const atTheEnd = vi.fn();
  controller.exitBeaconTriggeredSignal.add(atTheEnd);
  // Two presses of +P and one of +BP give the 2 and the 1 expected below; O sets off the signal.
  for (const label of ['O', '+P', '+P', '+BP']) await tapOn(game, label);
  expect(atTheEnd).toHaveBeenCalledTimes(1);
  expect(controller.getShipState()).toMatchObject({ pendingBaseParts: 2, pendingBonusParts: 1 });
  await tapOn(game, '🗑');
  expect(controller.getTotalShipParts()).toBe(0);

  await tapOn(game, 'plus');
  expect(shown()).toHaveLength(0);
});

it('leads into a minigame', async () => {
  const { game, controller } = await open({ showDebugMenu: true });
  await tapOn(game, 'plus');
  await tapOn(game, 'D');
  await reach(game, 'NarrativeBriefing');
  expect([controller.isInGame, controller.activeGameState]).toEqual([true, 'game_docking']);
});

it('starts a race even when none was due', async () => {
  const { game, controller } = await open({ showDebugMenu: true });
  await tapOn(game, 'plus');
  const panel = game.state.current!.world.children.at(-1)!;
  // Found by position, since a minigame button is labelled R as well: the panel's last child is
  // the button group, where index 2 comes after O and the bin.
  const race = panel.children.at(-1)!.children[2];
  const { x, y } = race.worldBounds;
  game.input.press(1, x + 10, y + 10);
  expect(controller.raceController.getTimeUntilScheduledRaceMS()).toBeLessThanOrEqual(0);
  expect(controller.raceController.getRaceState()).toBe(RaceState.RACE_FLOW_STARTED);
  await reach(game, 'PreRace');
});
