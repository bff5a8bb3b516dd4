/*
 * Plays the four repairs by their rules, each from the moment its clock starts. `play` launches a
 * repair and lets the get-ready dialog run out, and the tests then tap the screen and move time
 * on. Where chance decides, a test fixes the outcome by a spy, waits for the right moment or
 * repeats the draw often enough to judge the shares. Counts are read from `RelayGameLogic`, which
 * is made anew for each launch.
 */
import { describe, expect, it, vi } from 'vitest';
import { press, tap } from 'engine/testingInput';
import type { Lock } from 'games/kovarra/minigame/relay/locks/Lock';
import type { LocksGameState } from 'games/kovarra/minigame/relay/locks/LocksGameState';
import { RelayGameLogic } from 'games/kovarra/minigame/relay/RelayGameLogic';
import type { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';
import type { ScannerGameState } from 'games/kovarra/minigame/relay/scanner/ScannerGameState';
import type { SwitchesGameState } from 'games/kovarra/minigame/relay/switches/SwitchesGameState';
import type { WrenchGameState } from 'games/kovarra/minigame/relay/wrench/WrenchGameState';
import { launchKovarra, reach, type Launch } from 'games/kovarra/testing';

const MIDDLE = { x: 540, y: 960 };

/** A repair at the moment when play begins. */
async function play<Repair extends RelayGameState>(repair: string): Promise<Launch & { screen: Repair; relay: RelayGameLogic }> {
  Reflect.set(RelayGameLogic, 'instance', undefined);
  const launched = launchKovarra({ state: `game_relay_${repair}`, pictures: true });
  const screen = await reach<Repair>(launched.game, `game_relay_${repair}`);
  while (screen.isPassAndPlay) await launched.game.run(50);
  return { ...launched, screen, relay: RelayGameLogic.Instance };
}

it('takes the taps of a finger while a thumb rests on the screen', async () => {
  const { game, screen } = await play<LocksGameState>('locks');
  press(game, 15, 900, 7);
  // Time for the thumb's own press to be dealt with, even if it closes a lock. The spies are set
  // after that and so count the tap alone.
  await game.run(1500);
  const attempts = screen.locks.map((lock) => vi.spyOn(lock, 'tryLock'));
  tap(game, MIDDLE);
  await game.run(16);
  expect(attempts.flatMap((attempt) => attempt.mock.calls)).toHaveLength(1);
});

describe('locks', () => {
  const aim = (lock: Lock, isHit: boolean): void => void vi.spyOn(lock, 'tryLock').mockReturnValue(isHit);

  it('opens the lock before again after a miss, and is done with the fifth', async () => {
    const { game, screen, relay } = await play<LocksGameState>('locks');
    const { locks } = screen;
    // The first lock was opened before the spies were set, so only a reopening would count for it.
    const opened = locks.map((lock) => vi.spyOn(lock, 'unlock'));
    const strike = async (index: number, isHit: boolean): Promise<void> => {
      aim(locks[index], isHit);
      tap(game, MIDDLE);
      // Closing and opening take 350 ms each, so the next lock is ready for the tap after it.
      await game.run(800);
    };
    // There is no lock before the first, so a miss there changes nothing.
    await strike(0, false);
    for (const [index, isHit] of [[0, true], [1, true], [2, false], [1, true], [2, true], [3, true]] as const) await strike(index, isHit);
    // The miss at index 2 goes back to 1. Locks 1 and 2 are therefore opened twice, 3 and 4 once.
    expect(opened.map((spy) => spy.mock.calls.length)).toEqual([0, 2, 2, 1, 1]);
    expect(relay.numGamesPlayed).toBe(0);
    await strike(4, true);
    expect([relay.numTasksComplete, screen.isGamePlaying]).toEqual([1, false]);
  });

  it('is lost when the time runs out while the last lock closes', async () => {
    const { game, screen, relay } = await play<LocksGameState>('locks');
    for (const lock of screen.locks) aim(lock, true);
    for (let taps = 0; taps < 4; taps++) {
      tap(game, MIDDLE);
      await game.run(800);
    }
    // The closing takes 350 ms, so the 100 left run out first. The finished lock must then not
    // turn the loss into a win.
    screen.timeRemaining = 100;
    tap(game, MIDDLE);
    await game.run(1000);
    expect([relay.numGamesPlayed, relay.numTasksComplete]).toEqual([1, 0]);
  });
});

describe('scanner', () => {
  it('scores by the distance', async () => {
    const { screen } = await play<ScannerGameState>('scanner');
    const score = (widths: number): number => screen.getCalibrationScore(1080 * widths);
    // Falls evenly from 1: 0.365 widths give 1 - 0.365 / 0.73 = 0.5 and 0.657 give 0.1, which is
    // the least, even at 2 widths.
    expect([score(0), score(0.73 / 2), score(0.657), score(2)].map((value) => Number(value.toFixed(3)))).toEqual([1, 0.5, 0.1, 0.1]);
  });

  it('takes a tap for each line, and stops the time with the tap that fills the bar', async () => {
    const { game, screen, relay } = await play<ScannerGameState>('scanner');
    tap(game, MIDDLE);
    await game.run(500);
    const [, target] = screen.planets;
    expect(screen.currentTargetPlanet).toBe(target);
    screen.calibrationScore = 0.9;
    const cross = async (line: 'scannerLineVertical' | 'scannerLineHorizontal', axis: 'x' | 'y'): Promise<void> => {
      while (Math.abs(screen[line][axis] - target[axis]) > 40) await game.run(16);
      tap(game, target);
      await game.run(50);
    };
    await cross('scannerLineVertical', 'x');
    await cross('scannerLineHorizontal', 'y');
    const { timeRemaining } = screen;
    // Play has stopped, but the turn is not counted until some time in the 1.7 seconds run below.
    expect([screen.isGamePlaying, relay.numGamesPlayed]).toEqual([false, 0]);
    // Half the bar for a cross in the middle of the planet.
    expect(screen.calibrationScore).toBeCloseTo(1.4, 1);
    await game.run(1700);
    // The time has not moved since the filling tap, and the bar shows 1 although the score is
    // about 1.4.
    expect([relay.numTasksComplete, screen.timeRemaining, screen.progressBar.progress]).toEqual([1, timeRemaining, 1]);
  });
});

describe('switches', () => {
  it('begins with five on, and is done when all are', async () => {
    const { game, screen, relay } = await play<SwitchesGameState>('switches');
    // Keeps switches from falling back by chance while the count is checked.
    vi.spyOn(screen, 'rollForReFlip').mockImplementation(() => {});
    const off = screen.switchButtons.filter((button) => !button.isDown());
    expect(off).toHaveLength(15);
    // On and off again, so the loop still has all fifteen to switch on, and only its last tap ends
    // the repair.
    tap(game, off[0]);
    tap(game, off[0]);
    for (const button of off) {
      expect(relay.numGamesPlayed).toBe(0);
      tap(game, button);
    }
    expect(relay.numTasksComplete).toBe(1);
    expect(game.input.maxPointers).toBe(3);
  });

  it('lets one or two others fall back in a quarter of the cases', async () => {
    const { screen } = await play<SwitchesGameState>('switches');
    const [tapped, ...others] = screen.switchButtons;
    const fallen = Array.from({ length: 2000 }, () => {
      for (const button of screen.switchButtons) button.setIsDown(true);
      screen.rollForReFlip(tapped);
      expect(tapped.isDown()).toBe(true);
      return others.filter((button) => !button.isDown()).length;
    });
    const share = (count: number): number => fallen.filter((number) => number === count).length / fallen.length;
    // A precision of 1 allows a difference below 0.05. One and two fallen come about equally
    // often, near 0.125 each, and no other number occurs.
    expect(share(0)).toBeCloseTo(0.75, 1);
    expect(share(1)).toBeCloseTo(share(2), 1);
    expect(share(1) + share(2) + share(0)).toBe(1);
  });
});

describe('wrench', () => {
  it('lets only the tool be caught that is asked for, and ends with the fifth', async () => {
    const { game, screen, relay } = await play<WrenchGameState>('wrench');
    for (let caught = 0; caught < 5; caught++) {
      await game.run(200);
      // `targetItems` gets one shorter with each catch, and its first entry is the tool asked for
      // now.
      const [{ item, clueTag }, ...later] = screen.targetItems;
      expect([screen.clue.key, screen.clue.visible]).toEqual([clueTag, true]);
      // The sign shows the tool itself.
      expect(clueTag.replace('clue', 'item')).toBe(item.key);
      const ready = screen.itemsToMove.filter((moving) => moving.item.inputEnabled);
      expect(ready.map((moving) => moving.item)).toEqual([item]);
      expect(later).toHaveLength(4 - caught);
      tap(game, item);
      await game.run(500);
      expect(item.exists).toBe(false);
    }
    expect([relay.numTasksComplete, screen.itemsToMove.length]).toEqual([1, 15]);
  });

  it('keeps everything on the screen, and clears the sign when the time is up', async () => {
    const { game, screen, relay } = await play<WrenchGameState>('wrench');
    // Just short of the 20 seconds of a first relay; the 1.5 more below go past them.
    await game.run(19_000);
    for (const { item } of screen.itemsToMove) {
      expect(item.x).toBeGreaterThan(-10);
      expect(item.x).toBeLessThan(1090);
      expect(item.y).toBeGreaterThan(-10);
      expect(item.y).toBeLessThan(1920 * 0.85 + 10);
    }
    await game.run(1500);
    expect([relay.numGamesPlayed, screen.clue.visible, screen.cluePanel.scale.x]).toEqual([1, false, 0]);
  });
});
