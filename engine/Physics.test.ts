/*
 * Drives bodies through a test game and compares their places and speeds with expected figures.
 * Each test gets a new game, so no body is left from the one before. Speed turns into movement in
 * `game.step`, while walls act when `collide` is called, so the tests of walls call the two in
 * turn.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import type { Body, BodyOptions } from 'engine/Body';
import { circleOverlapsBox, overlap, Rectangle } from 'engine/geometry';
import type { Game } from 'engine/Game';
import { testGame } from 'engine/testing';

let game: Game;

beforeEach(() => {
  game = testGame();
});

function body(x: number, y: number, width: number, height: number, options?: BodyOptions): Body {
  const frame = game.add.sprite(x, y);
  frame.width = width;
  frame.height = height;
  return game.physics.add(frame, options);
}

describe('a moving box', () => {
  it('gains by gravity, loses by drag down to a standstill, and keeps its speed while suspended', () => {
    const balloon = body(0, 1000, 10, 10);
    balloon.velocity.set(50, -300);
    balloon.gravity.set(0, -300);
    balloon.drag.set(100);
    game.step(60);
    // After one second, drag has used up the sideways 50 and stops at 0. Upwards, gravity adds 300
    // and drag takes 100: from -300 to -500.
    expect([balloon.velocity.x, balloon.velocity.y]).toEqual([0, expect.closeTo(-500)]);
    expect(balloon.object.y).toBeCloseTo(1000 - 400, -1);
    balloon.suspended = true;
    balloon.object.y = 77;
    game.step(10);
    expect([balloon.object.y, balloon.velocity.y]).toEqual([77, expect.closeTo(-500)]);
  });

  it('is held back by the view\'s edges that it minds', () => {
    const alien = body(1000, 10, 60, 40, { keptInside: 'x', bounce: 0.2, box: new Rectangle(10, 0, 40, 40) });
    alien.velocity.set(6000, -6000);
    game.step();
    // One step is 100 units: the box's right edge would go from 1050 to 1150, and is pushed back
    // to 1080.
    expect([alien.box.right, alien.velocity.x]).toEqual([1080, -1200]);
    expect(alien.object.y).toBeCloseTo(-90);
  });
});

describe('walls', () => {
  // Start, speed and stop. From below, the box begins 5 deep and gets to 15, more than its move of
  // 10 explains, so the shorter way out decides: 15 against 40 sideways.
  it.each<[string, [number, number], [number, number], [number, number]]>([
    ['from the left', [30, 110], [600, 0], [60, 110]],
    ['from the right', [205, 110], [-600, 0], [200, 110]],
    ['from above, at the very corner, fast', [65, 35], [0, 1500], [65, 60]],
    ['from below', [110, 195], [0, -600], [110, 200]],
  ])('stop a box that comes %s', (_, [x, y], [speedX, speedY], stop) => {
    const wall = body(100, 100, 100, 100);
    const alien = body(x, y, 40, 40, { bounce: 0.2 });
    alien.velocity.set(speedX, speedY);
    let touched = false;
    for (let i = 0; i < 4 && !touched; i++) {
      game.step();
      // The alien stands in its own list and must be skipped, or it would touch something at once.
      touched = game.physics.collide(alien, [alien, wall]);
    }
    expect([touched, alien.object.x, alien.object.y]).toEqual([true, ...stop]);
    expect([alien.velocity.x, alien.velocity.y]).toEqual([speedX * -0.2 + 0, speedY * -0.2 + 0].map((speed) => expect.closeTo(speed)));
  });

  it('are touched all the time by what is pulled against them', () => {
    const wall = body(0, 100, 500, 50);
    const alien = body(100, 60, 40, 40, { bounce: 0.2 });
    for (let i = 0; i < 60; i++) {
      game.step();
      expect(game.physics.collide(alien, wall)).toBe(true);
      alien.velocity.y += 13.5;
    }
    expect(alien.object.x).toBe(100);
  });

  it('in a row don\'t catch what slides along them', () => {
    // The wall ahead is listed first, and its side could stop the alien at 308. The wall
    // underneath has the longer contact, so it lifts the alien first and leaves nothing to push
    // sideways.
    const row = [body(308, 100, 300, 50), body(200, 100, 108, 50)];
    for (let start = 200; start < 210; start += 0.25) {
      const alien = body(start, 60, 40, 40, { bounce: 0.2 });
      for (let speed = 0; alien.object.x < 350; speed += 9) {
        expect(alien.velocity.x).toBe(speed);
        alien.velocity.x += 9;
        alien.velocity.y += 9;
        game.step();
        game.physics.collide(alien, row);
      }
      alien.object.destroy();
    }
  });
});

describe('overlaps', () => {
  it('count touching edges, and only the disc of what is round', () => {
    const crater = body(100, 100, 50, 10);
    expect(body(60, 60, 40, 40).overlaps(crater)).toBe(true);
    // A gap of 1 is no overlap, though `collide` counts it as a touch.
    expect(body(59, 60, 40, 40).overlaps(crater)).toBe(false);
    // The square reaches 1 unit into the crater, but the corner there is about 26.9 from the
    // disc's centre, and the radius is 20.
    const balloon = body(61, 61, 40, 40, { round: true });
    expect([balloon.overlaps(crater), crater.overlaps(balloon)]).toEqual([false, false]);
    balloon.object.x = 90;
    expect([balloon.overlaps(crater), crater.overlaps(balloon)]).toEqual([true, true]);
  });

  it('end with the object', () => {
    const balloon = body(100, 100, 40, 40);
    // Both lie over the balloon's place, so only its destroyed object makes the answers false.
    const craters = [body(90, 90, 50, 50), body(90, 90, 50, 50, { round: true })];
    balloon.object.destroy();
    expect(craters.map((crater) => [balloon.overlaps(crater), crater.overlaps(balloon)])).toEqual([[false, false], [false, false]]);
    expect(game.physics.collide(balloon, craters)).toBe(false);
  });

  it('are told for plain boxes and discs', () => {
    const box = new Rectangle(0, 0, 10, 10);
    expect(overlap(box, new Rectangle(10, 10, 5, 5))).toBe(true);
    expect(overlap(box, new Rectangle(10.1, 0, 5, 5))).toBe(false);
    // 3 and 4 from the corner make 5, the radius itself, which still counts.
    expect(circleOverlapsBox({ x: 13, y: 14 }, 5, box)).toBe(true);
    expect(circleOverlapsBox({ x: 14, y: 14 }, 5, box)).toBe(false);
  });
});
