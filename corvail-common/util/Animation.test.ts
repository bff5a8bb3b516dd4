/*
 * Builds each tween on a fresh 100 by 100 sprite, lets game time pass with `game.run` or
 * `game.step`, and compares the sprite with values worked out by hand. `game` and `ball` are
 * shared by the tests but made anew before each one, so what a test leaves behind can't reach the
 * next.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import {
  attentionWiggle, blink, bounce, fadeIn, fadeOut, popSpin, pulse, pulseFade, shake, tintTween, wiggle,
} from './Animation';

let game: Game;
let ball: Sprite;
beforeEach(() => {
  game = testGame({ width: 1000, height: 2000 });
  addPicture(game, 'ball', 100, 100);
  ball = game.add.sprite(300, 500, 'ball');
});
afterEach(() => game.destroy());

/** The value after each stretch of time. */
async function follow(read: () => number, ...stretches: number[]): Promise<number[]> {
  // The stretches add up: each is counted from the end of the one before. Rounding takes away the
  // fractions that easing leaves.
  const values: number[] = [];
  for (const ms of stretches) {
    await game.run(ms);
    values.push(Math.round(read()));
  }
  return values;
}

it('fades from the beginning, wherever the alpha stood', async () => {
  ball.visible = false;
  ball.alpha = 0.7;
  const appearing = fadeIn(game, ball, 200);
  expect([ball.visible, ball.alpha, appearing.isRunning]).toEqual([true, 0, false]);
  // Moved away from 1, to show that `fadeOut` sets the alpha back as soon as it is called, before
  // the tween starts.
  ball.alpha = 0.3;
  const leaving = fadeOut(game, ball, 200);
  expect(ball.alpha).toBe(1);
  leaving.start();
  await game.run(220);
  expect([ball.visible, ball.alpha]).toEqual([true, 0]);
});

it('bounces by a tenth of the screen, and again', async () => {
  // Without a height it rises 2000 / 10 = 200, from 500 to 300. A repeat of 2 makes three rounds
  // of 400 ms, so the five readings end at the top of the third, at 1000 ms.
  const tween = bounce(game, ball, 2).start();
  expect(await follow(() => ball.y, 200, 200, 200, 200, 200)).toEqual([300, 500, 300, 500, 300]);
  await game.run(220);
  expect([ball.y, tween.isRunning]).toEqual([500, false]);
});

it('pulses until stopped, about the size it had at first', async () => {
  const first = pulse(game, ball, 1.5, 200);
  // The size was read when the tween was made, so this narrow width is where the first stretch
  // starts from, but the goals stay 150 and 100.
  ball.width = 10;
  first.start();
  expect(await follow(() => ball.width, 200, 200, 200, 200)).toEqual([150, 100, 150, 100]);
});

// Zeros choose the defaults: 5 to 7 jolts of at most 0.02 * 1000 = 20 pixels. Twelve jolts and the
// way back take 13 * 20 = 260 ms, which the forty steps have to cover.
it.each([[0, 0, 0.02], [12, 0.1, 0.1]])('shakes %d times by a share of %d, and comes to rest', async (amount, severity, farthest) => {
  const places = new Set<number>();
  shake(game, ball, amount, severity).start();
  for (let step = 0; step < 40; step++) {
    game.step();
    places.add(ball.x);
  }
  expect(places.size).toBeGreaterThan(4);
  expect(Math.max(...[...places].map((x) => Math.abs(x - 300)))).toBeLessThanOrEqual(farthest * game.width);
  expect([ball.x, ball.y]).toEqual([300, 500]);
});

it('blinks, an odd number of times to the other side', async () => {
  blink(game, ball, 100, 3);
  // The first 50 ms put each reading midway between the turns at 100, 200 and 300 ms. The last run
  // ends without a turn, so the object stays hidden.
  const seen = await follow(() => Number(ball.visible), 50, 100, 100, 100, 100);
  expect(seen).toEqual([1, 0, 1, 0, 0]);
});

it('blends each colour by itself, and always at once', async () => {
  ball.tint = 0xfe0080;
  // The final `false` has no effect, as the tween starts anyway. Halfway, red falls from 254 to
  // 127 and green rises from 0 to 127, while blue stays.
  tintTween(game, ball, 0x00fe80, 200, undefined, false);
  await game.run(100);
  expect(ball.tint).toBe(0x7f7f80);
  await game.run(120);
  expect(ball.tint).toBe(0x00fe80);
});

describe('swings', () => {
  it('about an angle, to end where it began', async () => {
    // The way to 10 + 15 = 25 starts by itself. The returned swing then goes to 10 - 15 = -5 and
    // back, so it ends at 25 and not at the sprite's first angle.
    const swing = wiggle(game, ball, 10);
    expect(await follow(() => ball.angle, 500, 500, 500)).toEqual([25, -5, 25]);
    await game.run(20);
    expect(swing.isRunning).toBe(false);
  });

  it('once to both sides of where it stands', async () => {
    ball.angle = 40;
    attentionWiggle(game, ball, 20, 400);
    // The 400 ms are split into a quarter to 40 - 20, a half to 40 + 20 and a quarter back to 40.
    expect(await follow(() => ball.angle, 100, 200, 100)).toEqual([20, 60, 40]);
  });
});

it('grows and fades at once', async () => {
  const [scale, alpha] = pulseFade(game, ball, 3, 200);
  expect([scale.target, alpha.target]).toEqual([ball.scale, ball]);
  await game.run(100);
  expect(ball.scale.x).toBeCloseTo(2);
  // The scale grows evenly, but the alpha follows a fourth power and has lost just 0.0625 at half
  // time.
  expect(ball.alpha).toBeCloseTo(1 - 0.5 ** 4);
});

it('sends out three stars with trails, and takes the stars away again', async () => {
  const before = game.world.children;
  await popSpin(500, 500, 200, 'ball', 'ball', game, { iconWidth: 40 });
  const [group] = game.world.children.filter((child) => !before.includes(child));
  const place = ({ x, y }: DisplayObject): number[] => [Math.round(x), Math.round(y)];
  // The group holds trail and star in turns, so the first star is at place 1 and the last at place
  // 5.
  const [, first, , , , last] = group.children;
  expect([first.width, first.height, place(first), place(last)]).toEqual([40, 40, [460, 480], [540, 500]]);
  await game.run(600);
  // The curve ends 0.4 * 200 = 80 pixels to the side and 0.539 * 80, about 43, higher: 460 - 80 =
  // 380 and 480 - 43 = 437.
  expect([place(first), place(last)]).toEqual([[380, 437], [620, 457]]);
  // Long enough for the fade of 200 ms, after which each star is destroyed and the three trails
  // remain.
  await game.run(250);
  expect([first.exists, group.children.length]).toEqual([false, 3]);
});
