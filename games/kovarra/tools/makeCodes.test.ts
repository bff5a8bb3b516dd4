/*
 * Checks that the codes in the JSON file stay first and in order, that a missing one is appended,
 * and that an impossible count throws an error.
 */
import { expect, it } from 'vitest';
import hanging from 'games/kovarra/assets/code-redeem/codes.json';
import { makeCodes } from 'games/kovarra/tools/makeCodes';

it('adds keycodes to those that hang in the queue, and says when there is no room', () => {
  const made = (count?: number): number[][] => (JSON.parse(Object.values(makeCodes(count))[0]) as typeof hanging).codes;
  expect(made()).toEqual(hanging.codes);
  expect(made(21)).toEqual([...hanging.codes, expect.any(Array)]);
  expect(() => made(40)).toThrow(/no room for 40 keycodes, only for 2\d:/);
});
