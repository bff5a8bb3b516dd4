/*
 * Tests pieces of the hub at a table with a seated party: the news about the next race after an
 * upgrade, the picture of the queue's end, and the main button's presses and badge. Each test puts
 * its piece into the running state, lets time pass and looks at what is on the screen.
 */
import { expect, it, vi } from 'vitest';
import { Park } from 'corvail-common/enum/Park';
import { addPicture } from 'engine/testing';
import { ExitConfirmDialog } from 'games/kovarra/component/dialog/ExitConfirmDialog';
import { HubButton } from 'games/kovarra/component/hub/HubButton';
import { ShipUpgradeAnimation } from 'games/kovarra/component/ship/ShipUpgradeAnimation';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { onScreen, seatParty, tapOn } from 'games/kovarra/testing';

// Each row gives the right to race, the time left, the caption and the times expected. 484,600 ms
// round to 485 seconds, hence 8:05 and not 8:04. A time already past reads NOW, and an endless one
// shows the caption alone.
it.each([
  ['locked', false, 0, 'Keep training to qualify for race', []],
  ['due', true, -5, 'NEXT SPACE RACE:', ['NOW']],
  ['in eight minutes', true, 484_600, 'NEXT SPACE RACE:', ['T-8:05']],
  ['not planned yet', true, Infinity, 'NEXT SPACE RACE:', []],
])('tells after an upgrade that the next race is %s', async (_, mayRace, timeMs, caption, times) => {
  const { game, table, controller } = await seatParty();
  vi.spyOn(controller.raceController, 'canShipParticipateInRace').mockReturnValue(mayRace);
  vi.spyOn(controller.raceController, 'getTimeUntilScheduledRaceMS').mockReturnValue(timeMs);
  addPicture(game, 'mission-reward-window', 864, 350);
  const overlay = table.add.existing(new ShipUpgradeAnimation(game));
  const showing = overlay.show(table.shutdownSignal);
  await game.run(2500);
  expect(onScreen(game, caption)).toBeDefined();
  // Whichever of the two forms isn't on the screen is filtered out, so an empty list means that no
  // time is shown at all.
  expect(['NOW', /^T-/].map((time) => onScreen(game, time)).filter(Boolean).map((text) => (text as unknown as { text: string }).text)).toEqual(times);
  // The overlay ends and hides by itself, without a tap.
  await game.run(2000);
  await showing;
  expect(overlay.visible).toBe(false);
});

// The queue decides only in the second park: 0 gives the first picture, 1 the second, and an
// unknown queue counts like 1.
it.each([[Park.EMX, 1, 'merge-1'], [Park.TVQ, 0, 'merge-1'], [Park.TVQ, 1, 'merge-2'], [Park.TVQ, undefined, 'merge-2']])(
  'shows the end of the queue at %s in queue %s',
  async (park, _queueType, photo) => {
    const { game, table } = await seatParty({ _queueType });
    // Has to be set before the dialog is built in the next line.
    KovarraConfig.Instance.park = park;
    void table.add.existing(new ExitConfirmDialog(game, 'Here?', 'YES', 'NO', table.shutdownSignal)).show();
    await game.run(600);
    expect(onScreen(game, photo)).toBeDefined();
  },
);

it('the main button takes presses on face and plate while it stands there, and tells how many parts wait', async () => {
  const { game, table, state } = await seatParty();
  const button = table.add.existing(new HubButton(game, 'race', 'RACE', '', 80, '#52e8e5', table.shutdownSignal));
  button.x = button.y = 500;
  const pressed = vi.fn();
  button.onButtonClickedSignal.add(pressed);
  void button.show();
  await tapOn(game, 'hub-buttons', 600);
  // The first tap met a face that was still growing, and without parts to award the badge stays
  // hidden.
  expect([pressed.mock.calls.length, button.upgradeCounter.visible]).toEqual([0, false]);
  await tapOn(game, 'hub-buttons');
  await tapOn(game, 'hub-button-backplate');
  expect(pressed).toHaveBeenCalledTimes(2);
  // The button doesn't follow the state by itself; the new number appears only with the call
  // below.
  state.shipPendingBaseParts = 3;
  button.updateUpgradeInfo();
  expect(button.upgradeCounterText).toMatchObject({ visible: true, text: '3' });
  void button.hide();
  await tapOn(game, 'hub-buttons', 350);
  // The tap on the leaving button adds no third press, and its face has shrunk to nothing.
  expect([pressed.mock.calls.length, button.mainButton.width]).toEqual([2, 0]);
});
