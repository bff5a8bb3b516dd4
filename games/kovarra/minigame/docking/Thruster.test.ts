/*
 * Checks how a booster is drawn at several points of its progress, and how its locking ends, both
 * in full and when the screen changes midway. A seated party supplies a running game, and pictures
 * of known size stand ready before the booster is built.
 */
import { expect, it } from 'vitest';
import { addPicture } from 'engine/testing';
import { Thruster } from 'games/kovarra/minigame/docking/Thruster';
import { seatParty } from 'games/kovarra/testing';

async function build() {
  const { game, table } = await seatParty();
  addPicture(game, 'docking-thruster', 240, 320, 9);
  addPicture(game, 'docking-tractor-cone', 360, 900);
  addPicture(game, 'docking-booster-flare', 400, 400);
  return { game, table, booster: table.add.existing(new Thruster(game, table.shutdownSignal)) };
}

// At 0.25 the booster's alpha is 0.25 / 0.3, or 5 / 6. At 0.79 the claws are 0.04 / 0.25 = 0.16 of
// the way, and 0.16 * 8 = 1.28 gives frame 1.
it.each([
  // progress, beam, booster: visible, size, how far off in shares of the screen, frame
  [0, 0, 0, 2, 0.3, 0],
  [0.25, 1, 5 / 6, 1.75, 0.225, 0],
  [0.75, 1, 1, 1.25, 0.075, 0],
  [0.79, 1, 1, 1.21, 0.063, 1],
  [1, 1, 1, 1, 0, 8],
])('at %f of its way a booster shows how far it has come', async (progress, beam, visible, size, off, frame) => {
  const { game, booster } = await build();
  booster.progress = progress;
  // Setting the progress draws nothing yet. The booster's update does that in this step.
  game.step();
  const { thruster, thrusterOrigScale, tractorCone } = booster;
  expect([tractorCone.alpha, thruster.alpha, thruster.scale.x / thrusterOrigScale, thruster.x / game.width, -thruster.y / game.height, thruster.frame]
    .map((value) => value.toFixed(3))).toEqual([beam, visible, size, off, off, frame].map((value) => value.toFixed(3)));
});

it('a booster locks into its port in the time it is given, and leaves the rest to the next screen when that begins', async () => {
  const { game, table, booster } = await build();
  let isDone = false;
  void booster.finalise(1500).then(() => (isDone = true));
  await game.run(1450);
  expect(isDone).toBe(false);
  await game.run(150);
  expect([isDone, booster.children.map((child) => child === booster.thruster), booster.thruster.frame]).toEqual([true, [true], 8]);

  const other = table.add.existing(new Thruster(game, table.shutdownSignal));
  const locking = other.finalise(1500);
  await game.run(100);
  game.state.start('Table');
  await game.run(100);
  // Would throw if finalise rejected at the end of the screen.
  await locking;
  expect(other.isShutdown).toBe(true);
});
