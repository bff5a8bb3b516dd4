import { chance } from 'corvail-common/util/chance';

export interface Index2D {
  row: number;
  col: number;
}

const SWAP_WARNING = '[CollectionUtil] swap(): could not swap elements - one or more elements not present in array';
const MOST_RESHUFFLES = 1000;

export class CollectionUtil {
  static swapByValue<T>(array: T[], x: T, y: T): void {
    CollectionUtil.swapByIndex(array, array.indexOf(x), array.indexOf(y));
  }

  static swapByIndex<T>(array: T[], xIndex: number, yIndex: number): void {
    if (xIndex < 0 || yIndex < 0) {
      console.warn(SWAP_WARNING);
      return;
    }
    [array[xIndex], array[yIndex]] = [array[yIndex], array[xIndex]];
  }

  /**
   * Overwrites the values that the target already has with the source's, maps and lists member by member. New members,
   * and values that are 0, false or empty, only take a boolean.
   */
  static mergeObjects<T extends object>(obj1: T, obj2: object): T {
    const target = new Map<string, unknown>(Object.entries(obj1));
    for (const [key, value] of Object.entries(obj2)) {
      if (key === '__proto__') continue;
      const current = target.get(key);
      if (typeof current === 'object') {
        if (current && value && typeof value === 'object') CollectionUtil.mergeObjects(current, value);
      } else if (current || typeof value === 'boolean') {
        Object.assign(obj1, { [key]: value });
      }
    }
    return obj1;
  }

  static generateArrayWithSequentialNumbers(length: number): number[] {
    return getNumberRange(length);
  }

  /** A shuffled copy in which at most half of the elements keep their place, if any order allows it. */
  static guaranteeShuffle<T>(array: readonly T[]): T[] {
    let candidate = shuffle([...array]);
    for (let retries = 0; retries < MOST_RESHUFFLES; retries++) {
      if (!(CollectionUtil.checkArrayShuffleCoefficient(array, candidate) > 0.5)) break;
      candidate = shuffle([...array]);
    }
    return candidate;
  }

  /** The share of elements that stand in the copy where they stand in the array. */
  static checkArrayShuffleCoefficient<T>(array: readonly T[], copy: readonly T[]): number {
    return array.filter((element, index) => element === copy[index]).length / array.length;
  }
}

/** In place; every order is equally likely. */
export function shuffle<T>(array: T[]): T[] {
  return chance().shuffle(array);
}

/** In place, for lists that are served again and again: what was served last never comes first. */
export function shuffleNonRepeatingArray<T>(originalArray: T[]): T[] {
  if (originalArray.length < 2) return originalArray;
  const served = originalArray.splice(-1);
  shuffle(originalArray);
  originalArray.splice(Math.ceil(originalArray.length / 2), 0, ...served);
  return originalArray;
}

/** The first row that holds the element, and its first place there. */
export function getIndexIn2DArray<T>(arr: readonly (readonly T[])[], k: T): Index2D | undefined {
  const row = arr.findIndex((elements) => elements.includes(k));
  return row < 0 ? undefined : { row, col: arr[row].indexOf(k) };
}

export function getNumberRange(length: number): number[] {
  return Array.from({ length }, (_, index) => index);
}

export function getNumberRangeFrom(start: number, length: number): number[] {
  return getNumberRange(length).map((number) => start + number);
}

/** Lists within lists are copied as well; anything else than plain values in them fails. */
export function cloneArray<T>(arr: readonly T[]): T[] {
  return arr.map(cloneElement);
}

/** The left list without what the right one holds. */
export function exclusiveLeftJoinArrays<T>(leftList: readonly T[], rightList: readonly T[]): T[] {
  return leftList.filter((element) => !rightList.includes(element));
}

/** What both lists hold, in the left list's order. */
export function innerJoinArrays<T>(leftList: readonly T[], rightList: readonly T[]): T[] {
  return leftList.filter((element) => rightList.includes(element));
}

export function getRandomItem<T>(list: readonly T[]): T | null {
  return list.length ? chance().pick(list) : null;
}

function cloneElement<T>(element: T): T {
  if (Array.isArray(element)) return cloneArray(element) as T & unknown[];
  if (!['number', 'string', 'boolean', 'undefined'].includes(typeof element)) {
    throw new Error('Cannot clone array containing an object!');
  }
  return element;
}
