/*
 * Checks where two kinds of bar lie in a frame of 1000 by 100. One table drives the test: a row
 * brings a class and the upper and lower edge expected of it. Values outside 0 to 1 are then set,
 * and must be held at the nearer end.
 */
import { expect, it } from 'vitest';
import { addPicture } from 'engine/testing';
import { ProgressBarWithTextFrame, SimpleProgressBar } from 'games/kovarra/component/ProgressBar';
import { seatParty } from 'games/kovarra/testing';

it.each([
  ['plain', SimpleProgressBar, [15, 85]],
  ['with a caption', ProgressBarWithTextFrame, [52.25, 88.75]],
])('a bar %s fills its part of the frame, and never more', async (_, Bar, edges) => {
  const { game } = await seatParty();
  for (const key of ['progress-bar-border', 'progress-bar-border-simple', 'progress-bar-inner']) addPicture(game, key, 1000, 100);
  const progress = new Bar(game, 0.5);
  const { backFill, bar } = progress;
  // At 0.5 the bar takes 475 of the 950 available, so from 25 it ends at 500, while the back fill
  // runs on to 975.
  expect([backFill.left, backFill.right, bar.left, bar.right].map(Math.round)).toEqual([25, 975, 25, 500]);
  for (const part of [backFill, bar]) expect([part.top, part.bottom]).toEqual(edges.map((edge) => expect.closeTo(edge)));
  for (const [value, stored] of [[1.4, 1], [-0.2, 0]]) {
    progress.progress = value;
    expect([progress.progress, bar.width]).toEqual([stored, expect.closeTo(950 * stored)]);
  }
});
