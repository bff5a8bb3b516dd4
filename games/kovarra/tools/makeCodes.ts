import hanging from 'games/kovarra/assets/code-redeem/codes.json';
import { CODE_LENGTH, type RedeemCode } from 'games/kovarra/component/code-redeem/RedeemCode';
import { Random } from 'engine/Random';

const CODES = 20;
const SYMBOLS = 12;
const COLUMNS = 4;
/** The keypad's lesson taps these: everybody will try them. */
const SHOWN: RedeemCode = [1, 6, 9, 11];
/** Symbols are used as if there were so many codes more: the last ones need a choice. */
const SPARE = 4;
const TRIES = 30;

const rowOf = (symbol: number): number => Math.floor(symbol / COLUMNS);
const columnOf = (symbol: number): number => symbol % COLUMNS;
const kinds = (list: readonly unknown[]): number => new Set(list).size;
const stepsOf = (code: RedeemCode): number[] => code.slice(1).map((symbol, index) => (symbol - code[index] + SYMBOLS) % SYMBOLS);

/** How the keypad looks turned round, or in a mirror. */
const REFLECTIONS: readonly ((symbol: number) => number)[] = [
  (symbol) => SYMBOLS - 1 - symbol,
  (symbol) => COLUMNS * rowOf(symbol) + COLUMNS - 1 - columnOf(symbol),
  (symbol) => COLUMNS * (SYMBOLS / COLUMNS - 1 - rowOf(symbol)) + columnOf(symbol),
];
const PAIRINGS = [[1, 0, 3, 2], [3, 2, 1, 0], [2, 3, 0, 1]];

/** Whether somebody who plays with the keys might hit upon it. */
function isPattern(code: RedeemCode): boolean {
  const steps = stepsOf(code);
  const isNear = (one: number, other: number): boolean =>
    Math.abs(rowOf(one) - rowOf(other)) <= 1 && Math.abs(columnOf(one) - columnOf(other)) <= 1;
  return kinds(code) < CODE_LENGTH
    || kinds(steps) === 1 || (steps[0] === steps[2] && kinds(steps) === 2)
    || [1, -1].some((way) => code.every((symbol, index) => index === 0 || (symbol - code[index - 1]) * way > 0))
    || code.slice(1).filter((symbol, index) => isNear(symbol, code[index])).length > 1
    || kinds(code.map(rowOf)) < 3 || kinds(code.map(columnOf)) < 3
    || REFLECTIONS.some((reflect) => PAIRINGS.some((pairing) => code.every((symbol, index) => reflect(symbol) === code[pairing[index]])));
}

/** Neither nearly the same, nor the same figure at another place or backwards. */
function isUnlike(code: RedeemCode, other: RedeemCode): boolean {
  const steps = String(stepsOf(code));
  return code.filter((symbol, index) => symbol !== other[index]).length >= 3
    && code.filter((symbol) => other.includes(symbol)).length <= 2
    && (other === SHOWN || (steps !== String(stepsOf(other)) && String(stepsOf([...code].reverse())) !== String(stepsOf(other))));
}

/** Whether the last code uses no symbol, at all or at its place, much more often than that many codes need to. */
function isSpread(codes: readonly RedeemCode[], count: number): boolean {
  const [code] = codes.slice(-1);
  const mostAtAPlace = Math.ceil((count + SPARE) / SYMBOLS);
  const most = Math.ceil(((count + SPARE) * CODE_LENGTH) / SYMBOLS);
  return code.every((symbol, index) => codes.flat().filter((other) => other === symbol).length <= most
    && codes.filter((other) => other[index] === symbol).length <= mostAtAPlace);
}

/**
 * The keycodes, by their file: those that it holds already, as they hang in the queue, and as many more as are missing.
 * No near miss, no lesson and no playing about gives one away.
 */
export function makeCodes(count = CODES): Record<string, string> {
  const random = new Random(1);
  const numbers = Array.from({ length: SYMBOLS ** CODE_LENGTH }, (_, number) => number);
  const all = numbers.map((number): RedeemCode => Array.from({ length: CODE_LENGTH }, (_, place) => Math.floor(number / SYMBOLS ** place) % SYMBOLS));
  const candidates = all.filter((code) => !isPattern(code));
  let codes: RedeemCode[] = [];
  let most = 0;
  for (let tries = 0; codes.length < count; tries++) {
    if (tries === TRIES) throw new Error(`There is no room for ${count} keycodes, only for ${most}: the others would be too much alike.`);
    codes = [...hanging.codes];
    for (const code of random.shuffle([...candidates])) {
      if (codes.length >= count) break;
      if ([SHOWN, ...codes].every((other) => isUnlike(code, other)) && isSpread([...codes, code], count)) codes.push(code);
    }
    most = Math.max(most, codes.length);
  }
  const lines = codes.map((code) => `    ${JSON.stringify(code)}`);
  return { 'code-redeem/codes.json': `{\n  "codes": [\n${lines.join(',\n')}\n  ]\n}\n` };
}
