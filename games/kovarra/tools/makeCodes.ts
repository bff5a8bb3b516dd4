import { CODE_LENGTH, type RedeemCode } from 'games/kovarra/component/code-redeem/RedeemCode';
import { Random } from 'engine/Random';

/** Gives the codes that hang in the queue: another seed gives others. */
const SEED = 2_366_346_509;
const CODES = 20;
const SYMBOLS = 12;
const COLUMNS = 4;
/** The keypad's lesson taps these: everybody will try them. */
const SHOWN: RedeemCode = [1, 6, 9, 11];
const MOST_USES = 7;
const MOST_USES_AT_A_PLACE = 2;
/** Then the codes found so far leave no room for the others. */
const TRIES = 3000;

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

function isSpread(codes: readonly RedeemCode[]): boolean {
  const [code] = codes.slice(-1);
  return code.every((symbol, index) => codes.flat().filter((other) => other === symbol).length <= MOST_USES
    && codes.filter((other) => other[index] === symbol).length <= MOST_USES_AT_A_PLACE);
}

/** The keycodes, by their file: no near miss, no lesson and no playing about gives one away. */
export function makeCodes(): Record<string, string> {
  const random = new Random(SEED);
  let codes: RedeemCode[] = [];
  for (let tries = 0; codes.length < CODES; tries++) {
    if (tries > TRIES) {
      codes = [];
      tries = 0;
    }
    const code = Array.from({ length: CODE_LENGTH }, () => random.integer(0, SYMBOLS - 1));
    const isGood = !isPattern(code) && [SHOWN, ...codes].every((other) => isUnlike(code, other)) && isSpread([...codes, code]);
    if (isGood) codes.push(code);
  }
  const lines = codes.map((code) => `    ${JSON.stringify(code)}`);
  return { 'code-redeem/codes.json': `{\n  "codes": [\n${lines.join(',\n')}\n  ]\n}\n` };
}
