/*
 * Plays a hand that taps before and after a question appears, and checks which tap answers it.
 * Each row gives tap times relative to the question's start, the place of the later taps and the
 * time of the one answer expected; some add doors lying over the question or a longer pause.
 */
import { expect, it } from 'vitest';
import { Button } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { addPicture, testGame } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { LONG_PAUSE_MS, restWhereTapped } from './restWhereTapped';

const THERE = { x: 540, y: 900 };
const NEARBY = { x: 610, y: 960 };
/**
 * On a screen 1080 wide the deaf place reaches 86 to each side: 70 across and 60 down is inside,
 * 100 across is outside.
 */
const ELSEWHERE = { x: 640, y: 900 };

/** Taps by their time from when the question comes, which none of those before it can answer. */
it.each([
  ['elsewhere at once', [-100], ELSEWHERE, [0], 0],
  ['after a moment of reading', [-100], THERE, [1250], 1250],
  ['once the place has rested, however early the first try', [-300], NEARBY, [700, 1150, 1300], 1300],
  ['once a hand that taps on pauses', [-500, -100], THERE, [400, 900, 1400, 1900, 2400, 3200], 3200],
  ['once a hand pauses that first tapped on closed doors', [-500, -100], THERE, [400, 900, 1400, 1900, 2400, 3200], 3200, 1000],
  ['of a slow hand once it has rested', [-1100, -100], THERE, [900, 1900], 1900],
  ['of a slow hand only after a longer pause, where much is at stake', [-1100, -100], THERE, [900, 1900, 2900, 4300], 4300, 0, LONG_PAUSE_MS],
  ['after a pause that fell into the rest', [-100], THERE, [800, 1100, 1250], 1250],
])('takes an answer %s', async (_, before, place, after, answeredAt, doorsMs = 0, pauseMs?: number) => {
  const game = testGame();
  addPicture(game, 'button', 1080, 1920);
  const question = new Group(game);
  // Moves the question off the screen's origin, so the place is right only if the press is
  // converted to local coordinates.
  question.y = 100;
  const button = question.add(new Button(game, 0, 0, 'button'));
  button.ignoresInput = true;
  const answers: number[] = [];
  let start = 0;
  button.events.onPress.add(() => answers.push(Math.round(game.time.now - start)));
  const tapAt = async (time: number, where: typeof THERE): Promise<void> => {
    await game.run(start + time - game.time.now);
    tap(game, where);
  };
  // Leaves room for the taps at negative times, the earliest at -1100.
  start = 2000;
  for (const time of before) await tapAt(time, THERE);
  await game.run(start - game.time.now);
  button.ignoresInput = false;
  restWhereTapped(question, pauseMs);
  const doors = game.world.add(new Sprite(game, 0, 0, 'button'));
  doors.inputEnabled = doorsMs > 0;
  game.time.once(doorsMs, () => doors.destroy());
  // After a last tap at -100 the pause would end at 650; taps at 400, 900, 1400, 1900 and 2400
  // each push it on, at last to 3150, so 3200 answers.
  for (const time of after) await tapAt(time, place);
  expect(answers).toHaveLength(1);
  expect(Math.abs(answers[0] - answeredAt)).toBeLessThan(20);
});
