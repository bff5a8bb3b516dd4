/*
 * Checks sprites with their frame animations, tiles, buttons and emitters in a test game that is
 * made anew for each test. Time passes by calls of `game.step`, and the expected numbers count
 * sixty steps to a second. The pictures are registered under keys first, because what is added to
 * the game afterwards looks them up by key.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import type { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import { press, release } from 'engine/testingInput';

let game: Game;
let sprite: Sprite;

beforeEach(() => {
  game = testGame();
  addPicture(game, 'sheet', 100, 100, 6);
  addPicture(game, 'atlas', 100, 100, ['out', 'down', 'over']);
  sprite = game.add.sprite(0, 0, 'sheet');
});

/** The frame after each of so many steps. */
function framesOver(steps: number): number[] {
  // Steps before it reads, so the list begins with the frame after the first step, not the one
  // that shows now.
  return Array.from({ length: steps }, () => {
    game.step();
    return sprite.frame;
  });
}

describe('frames', () => {
  it('are reached by number and by name', () => {
    const named = game.make.sprite(0, 0, 'atlas', 'down');
    expect([named.frame, named.frameCount]).toEqual([1, 3]);
    named.frame = 'over';
    expect(named.frame).toBe(2);
    named.frame = 'unheard of';
    expect(named.frame).toBe(0);
  });
});

describe('a frame animation', () => {
  it('shows its list at its rate, then tells', () => {
    const done = vi.fn();
    sprite.animations.add('gate', [5, 2, 2, 0], 30).onComplete.add(done);
    sprite.play('gate');
    expect(sprite.frame).toBe(5);
    // At 30 frames per second each entry lasts two steps. `play` has already shown the 5, so only
    // one more step of it follows.
    expect(framesOver(7)).toEqual([5, 2, 2, 2, 2, 0, 0]);
    expect(done).not.toHaveBeenCalled();
    // Four entries of two steps each are over with the eighth step, and only then is the end told.
    game.step();
    expect([done.mock.calls.length, sprite.frame, sprite.animations.current?.isPlaying]).toEqual([1, 0, false]);
    sprite.play('gate');
    expect(sprite.frame).toBe(5);
  });

  it('keeps time over many rounds', () => {
    sprite.animations.add('all', null, 24, true).play();
    game.step(60 * 60);
    // A minute makes 1440 frames, and 1440 % 6 is 0; one frame lost on the way would show 5.
    expect(sprite.frame).toBe((24 * 60) % 6);
  });

  it('isn\'t started anew while it plays, but takes another rate', () => {
    const spin = sprite.animations.add('spin', null, 60, true);
    sprite.play('spin');
    game.step(2);
    sprite.play('spin', { framesPerSecond: 20 });
    // Two steps at 60 led to frame 2. At 20 a frame lasts three steps, so 3 comes with the third;
    // a new start would have shown 0.
    expect(framesOver(4)).toEqual([2, 2, 3, 3]);
    // A rate of 0 holds the frame, yet the animation still counts as playing.
    spin.framesPerSecond = 0;
    expect(framesOver(2)).toEqual([3, 3]);
    sprite.animations.stop('another');
    expect(spin.isPlaying).toBe(true);
    sprite.animations.stop('spin', true);
    expect([spin.isPlaying, sprite.frame]).toEqual([false, 0]);
  });
});

describe('tiles', () => {
  it('scroll by themselves until they are stopped', () => {
    const tiles = game.add.tileSprite(0, 0, 500, 100, 'sheet');
    tiles.autoScroll(-60, 30);
    game.step(30);
    tiles.stopScroll();
    game.step(30);
    expect([tiles.tilePosition.x, tiles.tilePosition.y]).toEqual([expect.closeTo(-30), expect.closeTo(15)]);
  });

  it('stay within one tile while they scroll for long', () => {
    const tiles = game.add.tileSprite(0, 0, 500, 100, 'sheet');
    tiles.tileScale.set(0.5);
    tiles.autoScroll(-60, 30);
    game.step(60 * 61);
    // The halved scale makes a tile 50 wide. In 61 seconds x goes to -3660 and y to 1830, which
    // leaves -10 and 30 after whole tiles are taken off.
    expect([tiles.tilePosition.x, tiles.tilePosition.y]).toEqual([expect.closeTo(-10), expect.closeTo(30)]);
  });
});

describe('a button', () => {
  it('is clicked when the finger lifts on it, and shows how it is held', () => {
    const click = vi.fn();
    const button = game.add.button(200, 200, 'atlas', click, { out: 'out', down: 'down' });
    const looks = [button.frame];
    press(game, 250, 250);
    looks.push(button.frame);
    release(game, 900, 900);
    looks.push(button.frame);
    expect(click).not.toHaveBeenCalled();
    press(game, 250, 250);
    release(game, 260, 250);
    expect(click).toHaveBeenCalledTimes(1);
    press(game, 250, 250);
    // Losing its input while held gives the button its `out` look at once, and the lift that
    // follows is no click.
    button.inputEnabled = false;
    looks.push(button.frame);
    release(game, 250, 250);
    button.inputEnabled = true;
    press(game, 250, 250);
    game.world.ignoresInput = true;
    release(game, 250, 250);
    looks.push(button.frame);
    expect(click).toHaveBeenCalledTimes(1);
    expect(looks).toEqual([0, 1, 0, 0, 0]);
  });
});

describe('an emitter', () => {
  it('throws a particle each interval, as many as it may', () => {
    const emitter = game.add.emitter(0, 0, 'sheet', { most: 3, life: 500, speedY: 60, scaleAtEnd: 0 });
    emitter.start(100);
    game.step(11);
    // The first particle leaves in the first step, the second six steps (100 ms) later.
    expect(emitter.count).toBe(2);
    game.step(15);
    expect(emitter.count).toBe(3);
    emitter.stop();
    const [first] = emitter.pixi.particles;
    // After 26 steps the first is 25 steps old: 25 units down at 60 a second, and 25/30 through
    // its life of 500 ms.
    expect([first.y, first.scale]).toEqual([expect.closeTo(25), expect.closeTo(1 - 25 / 30)]);
    emitter.emit();
    expect(emitter.count).toBe(3);
    // Longer than the 30 steps of a life, so the last particle is gone and the emitter rests.
    game.step(40);
    expect([emitter.count, emitter.runsItself]).toEqual([0, false]);
  });
});
