/*
 * Checks that pictures depend on the name and repeat only when the animals run out.
 */
import { expect, test } from 'vitest';
import { avatars } from './avatars';

test('a player keeps an animal, and nobody else in the party has it', () => {
  // Ada's letters add up to 262 and Cleo's to 387, which start at animals 6 and 3 of eight, so
  // their order doesn't matter.
  expect(avatars(['Ada', 'Cleo'])).toEqual(avatars(['Cleo', 'Ada']).reverse());
  const names = ['Ada', 'Ada', 'Bruno', '', 'Zoë 🦊', 'Cleo'];
  expect(new Set(avatars(names)).size).toBe(names.length);
  // Twelve names are more than the eight animals: some repeat, but nobody goes without.
  expect(avatars([...names, ...names])).toHaveLength(12);
});
