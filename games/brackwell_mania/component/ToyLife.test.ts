/*
 * Drives `ToyLife` on a test game whose time moves on by `game.run`, and checks pose, eyelids and
 * height after set spans. The movements interrupt each other on purpose, since each new one must
 * still end at the place of rest.
 */
import { expect, it } from 'vitest';
import { Sprite } from 'engine/display/Sprite';
import { addPicture, testGame } from 'engine/testing';
import { ToyLife } from 'games/brackwell_mania/component/ToyLife';
import { TOYS } from 'games/brackwell_mania/component/toys';

it.each(Object.keys(TOYS))('%s comes to rest after any movement, and goes on breathing', async (character) => {
  const game = testGame();
  addPicture(game, 'portrait', 1080, 1589);
  const portrait = game.add.existing(new Sprite(game, 100, 50, 'portrait'));
  portrait.scale.set(0.5);
  const toy = new ToyLife(portrait, character);
  const rests = (): void => {
    // At half size the picture is 794.5 high, so from 50 its bottom is at 844.5. A precision of -1
    // allows 5 either way, and a whole turn counts as upright.
    expect([portrait.angle % 360, portrait.left, portrait.bottom].map(Math.round)).toEqual([0, expect.closeTo(100, -1), expect.closeTo(844.5, -1)]);
    // Breathing moves the scales between 0.5 and 0.496 across, and 0.5 and 0.508 upwards; these
    // are the middles of both ranges.
    expect([portrait.scale.x, portrait.scale.y]).toEqual([expect.closeTo(0.498, 2), expect.closeTo(0.504, 2)]);
  };
  rests();
  for (const act of [() => toy.enter(), () => toy.shiver(), () => toy.cheer(800)]) {
    act();
    await game.run(230);
    // Another one in its middle takes its place.
    toy.enter();
    await game.run(130);
    act();
    await game.run(1600);
    rests();
  }
  // The one tween left is the breath. A replaced movement that still ran would raise the count.
  const running = Reflect.get(game.tweens, 'running') as Map<unknown, unknown>;
  expect(running.size).toBe(1);
});

it('laughs with shut eyes as long as it cheers, whatever blinks come meanwhile', async () => {
  const game = testGame();
  addPicture(game, 'portrait', 1080, 1589);
  const portrait = game.add.existing(new Sprite(game, 0, 0, 'portrait'));
  const toy = new ToyLife(portrait, 'CORLIN');
  const [lids] = portrait.children;
  // The first blink is due at 1700 ms, so it falls into the cheer that starts here, and its end
  // must not open the eyes.
  await game.run(1600);
  toy.cheer(840);
  const shut: boolean[] = [];
  for (let ms = 0; ms < 1200; ms += 100) {
    await game.run(100);
    shut.push(lids.visible);
  }
  // 840 ms make two hops of 420, and settling takes 120 more: the lids open at 960, after the
  // ninth sample.
  expect(shut).toEqual([...Array<boolean>(9).fill(true), false, false, false]);
});

it('goes on over a board that covers its mouth, and cheers there; a higher face stays where it is', async () => {
  const game = testGame();
  addPicture(game, 'portrait', 1080, 1589);
  const middles = await Promise.all(['kommo', 'tavvi'].map(async (character) => {
    const portrait = game.add.existing(new Sprite(game, 0, 0, 'portrait'));
    const toy = new ToyLife(portrait, character);
    toy.lookOver(800, { duration: 400 });
    await game.run(500);
    const { y } = portrait;
    toy.cheer(400);
    await game.run(900);
    expect(portrait.y).toBeCloseTo(y);
    // How far it has moved from a rest with its anchor at 0.88 of the height; negative is up.
    return Math.round(y - 0.88 * 1589);
  }));
  // The first one's mouth is 915 + 203 = 1118 down, so it rises by 318 to reach 800. The other
  // keeps its place.
  expect(middles).toEqual([800 - 915 - 203, 0]);
});
