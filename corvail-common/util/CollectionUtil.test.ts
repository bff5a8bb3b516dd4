/*
 * Checks the list and object helpers with small tables of input and outcome, and the random ones
 * by what must hold for every order or by counting many draws. Lists of letters keep the expected
 * orders readable as plain strings.
 */
import { describe, expect, it, vi } from 'vitest';
import {
  CollectionUtil, cloneArray, exclusiveLeftJoinArrays, getIndexIn2DArray, getNumberRangeFrom, getRandomItem,
  innerJoinArrays, shuffle, shuffleNonRepeatingArray,
} from './CollectionUtil';

const letters = (text: string): string[] => text.split('');

describe('joins', () => {
  // Left, right, what is left over, what is shared. `ca` still gives `ac`, as the left list sets
  // the order, and duplicates on the left survive.
  it.each([
    ['abc', 'b', 'ac', 'b'], ['abc', 'd', 'abc', ''], ['abc', 'bc', 'a', 'bc'], ['abc', 'ca', 'b', 'ac'],
    ['abc', '', 'abc', ''], ['aab', 'b', 'aa', 'b'],
  ])('%s with %s', (left, right, exclusive, inner) => {
    expect(exclusiveLeftJoinArrays(letters(left), letters(right)).join('')).toBe(exclusive);
    expect(innerJoinArrays(letters(left), letters(right)).join('')).toBe(inner);
  });
});

describe('shuffles', () => {
  it('makes every order about equally likely', () => {
    const counts = new Map<string, number>();
    for (let i = 0; i < 6000; i++) {
      const order = shuffle(letters('abc')).join('');
      counts.set(order, (counts.get(order) ?? 0) + 1);
    }
    expect(counts.size).toBe(6);
    // Six orders in 6000 draws make about 1000 each, so 800 leaves ample room for chance.
    expect(Math.min(...counts.values())).toBeGreaterThan(800);
  });

  // The last element goes in at half the remaining length, rounded up: for 6 elements, 5 / 2 gives
  // place 3.
  it.each([[0, 0], [1, 0], [2, 1], [3, 1], [4, 2], [5, 2], [6, 3], [7, 3]])(
    'puts the last of %d served elements at place %d', (length, place) => {
      const list = getNumberRangeFrom(1, length);
      expect(shuffleNonRepeatingArray(list)).toBe(list);
      expect(list.indexOf(length)).toBe(length ? place : -1);
      expect([...list].sort()).toEqual(getNumberRangeFrom(1, length));
    });

  it('moves at least half of the elements, and gives up where it can not', () => {
    const four = letters('abcd');
    for (let i = 0; i < 50; i++) {
      const shuffled = CollectionUtil.guaranteeShuffle(four);
      expect(CollectionUtil.checkArrayShuffleCoefficient(four, shuffled)).toBeLessThanOrEqual(0.5);
    }
    expect(four.join('')).toBe('abcd');
    // A single element can't leave its place, so the retries run out. For an empty list the share
    // is 0 / 0, NaN, which isn't above 0.5 and ends the search at once.
    expect(CollectionUtil.guaranteeShuffle(['x'])).toEqual(['x']);
    expect(CollectionUtil.guaranteeShuffle([])).toEqual([]);
  });
});

describe('mergeObjects', () => {
  // In the first row `d` and `e` are new numbers and are dropped, while the new boolean `f` is
  // taken. In the second, 0 and null stay, but the empty text takes `true`. In the last, a number
  // can't replace a map, and the shorter list overwrites just the first place.
  it.each([
    [{ a: 1, b: { c: 2 } }, { a: 5, b: { c: 7, d: 8 }, e: 9, f: false }, { a: 5, b: { c: 7 }, f: false }],
    [{ a: 0, b: 'text', c: null, d: '' }, { a: 3, b: '', c: 1, d: true }, { a: 0, b: '', c: null, d: true }],
    [{ test: { val1: 1 } }, { test: { val2: 2 } }, { test: { val1: 1 } }],
    [{ map: { a: 1 }, list: [1, 2] }, { map: 3, list: [7] }, { map: { a: 1 }, list: [7, 2] }],
  ])('merges into %j', (target, source, expected) => {
    expect(CollectionUtil.mergeObjects(target, source)).toBe(target);
    expect(target).toEqual(expected);
  });

  it("never reaches an object's prototype", () => {
    // Parsed from JSON because a literal would set the prototype instead of making a member called
    // `__proto__`.
    CollectionUtil.mergeObjects({}, JSON.parse('{"__proto__": {"hacked": true}, "constructor": {"prototype": {"hacked": true}}}'));
    expect('hacked' in {}).toBe(false);
  });
});

it('finds the first row and place in a grid', () => {
  expect(getIndexIn2DArray([[1], [2, 3, 3], [3]], 3)).toEqual({ row: 1, col: 1 });
  expect(getIndexIn2DArray([[1]], 3)).toBeUndefined();
});

it('copies nested lists and refuses records', () => {
  const lists = [[1, ['a']], [undefined, true]];
  const copy = cloneArray(lists);
  expect(copy).toEqual(lists);
  // Equal contents aren't enough: the inner list has to be another one, or changes to the copy
  // would reach the original.
  expect(copy[0][1]).not.toBe(lists[0][1]);
  for (const value of [{}, null]) expect(() => cloneArray([[value]])).toThrow('Cannot clone array containing an object!');
});

it('swaps by value, and warns of a value that is missing', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const list = letters('abc');
  CollectionUtil.swapByValue(list, 'a', 'c');
  // `x` is missing, so its index is -1: the list stays as it is and the one warning is given.
  CollectionUtil.swapByValue(list, 'a', 'x');
  expect(list.join('')).toBe('cba');
  expect(warn).toHaveBeenCalledTimes(1);
  expect(getRandomItem([])).toBeNull();
});
