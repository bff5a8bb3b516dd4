/*
 * Opens the book at both resorts with the debug menu switched on through a replaced config file,
 * and taps through the panel. CLEAR must appear only after the plus; OUTRO exists at one resort
 * only.
 */
import { expect, it } from 'vitest';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { onScreen, openBook, tapOn } from 'games/zaffrins_flight/testing';

it.each([
  { resort: 'elmscarpResort', canEnd: false },
  { resort: 'tollinWorld', canEnd: true },
])('offers its shortcuts on request at $resort', async ({ resort, canEnd }) => {
  const { game } = await openBook({ resort, saved: { _hasSeenIntro: true, _selectedQueueType: '1' }, files: { 'config.json': '{"showDebugMenu":true}' } });
  const controller = GameController.Instance;
  expect(onScreen(game, 'CLEAR')).toBeUndefined();
  await tapOn(game, 'plus');
  expect(onScreen(game, 'OUTRO') !== undefined).toBe(canEnd);
  if (canEnd) {
    await tapOn(game, 'OUTRO');
    // A second tap must leave the exit triggered, not switch it back.
    await tapOn(game, 'OUTRO');
  }
  expect(controller.exitTriggered).toBe(canEnd);
  await tapOn(game, 'CLEAR');
  expect(controller.state.selectedQueueType).toBeUndefined();
  await tapOn(game, 'plus');
  expect(onScreen(game, 'CLEAR')).toBeUndefined();
});
