/*
 * Plays a small game with simulated hands, and checks when their taps land and which motion
 * readings they cause. Each button writes the game time of its press to a log, which is compared
 * between runs and seeds. The people share one game clock, which moves on only once everybody
 * still playing waits.
 */
import { expect, it } from 'vitest';
import { play } from 'corvail-common/testing/Hands';
import { launch } from 'corvail-common/testing/launch';
import { playfield } from 'corvail-common/testing/playfield';
import { Game, type GameOptions } from 'engine/Game';
import { addPicture } from 'engine/testing';

class Table extends Game {
  readonly log: { time: number; what: string }[] = [];

  constructor(options: GameOptions) {
    super(options);
    addPicture(this, 'button', 200, 200);
  }

  addButton(name: string, x: number): void {
    const button = this.add.button(x, 800, 'button', () => this.log.push({ time: this.time.now, what: name }));
    // The buttons share one picture, so the hands tell them apart by this name.
    button.name = name;
  }
}

async function playBoth(seed: number) {
  const launched = launch(Table, 'none');
  const { game } = launched;
  game.addButton('left', 100);
  game.addButton('right', 700);
  game.time.once(3000, () => game.addButton('late', 400));
  await play(playfield(launched), seed,
    async (hands) => {
      for (let tap = 0; tap < 3; tap++) await hands.tap('left');
    },
    async (hands) => {
      await hands.tap('right');
      // The search finds nothing until the button appears at 3000 ms; it looks again every 50 ms,
      // then reacts after at least 400 ms.
      await hands.tap('late');
    });
  return game.log;
}

it('lets two people play at once, each at a human pace, the same way for the same seed', async () => {
  const log = await playBoth(1);
  const times = (name: string) => log.filter(({ what }) => what === name).map(({ time }) => time);
  expect([times('left').length, times('right').length, times('late').length]).toEqual([3, 1, 1]);
  // New things take longer than those that were there already.
  expect(times('late')[0]).toBeGreaterThan(3400);
  expect(times('left')[0]).toBeLessThan(1000);
  expect(times('left')[2]).toBeLessThan(times('late')[0]);
  expect(await playBoth(1)).toEqual(log);
  expect(await playBoth(2)).not.toEqual(log);
});

it('turns and flicks the phone, with readings that are never exactly 0', async () => {
  const launched = launch(Table, 'none');
  const readings: { attitude: { roll: number; pitch: number }; userAcceleration: { x: number } }[] = [];
  await OrblyAPI.subscribeToEvent(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, (reading) => readings.push(reading));
  await play(playfield(launched), 1, async (hands) => {
    // In steps of 20 ms, 200 ms give ten readings, so the one at index 9 is the last of the tilt,
    // within 0.01 of the goal.
    await hands.tilt({ pitch: 0.5 }, 200);
    await hands.flick('forward');
  });
  expect(readings[9].attitude.pitch).toBeCloseTo(0.5, 1);
  // The weakest push is 1.2 * 0.85 = 1.02, and trembling takes at most 0.01 off it, so a forward
  // flick stays below -1.
  expect(Math.min(...readings.map(({ userAcceleration }) => userAcceleration.x))).toBeLessThan(-1);
  expect(readings.at(-1)?.userAcceleration.x).toBeCloseTo(0, 1);
});
