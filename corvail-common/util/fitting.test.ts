/*
 * Checks that pictures and texts are brought to the room they are given, and that times, ordinals
 * and padding come out right. The tests run on a fresh game holding one picture, 400 by 200, from
 * which the expected scales follow. One font size search is held against a loop that tries the
 * sizes in turn.
 */
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import type { TextStyle } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import { scaleToBounds, scaleToCover, scaleToSingleBound } from './ScaleUtil';
import { TextUtil } from './TextUtil';

let game: Game;
beforeEach(() => {
  game = testGame();
  addPicture(game, 'wide', 400, 200);
});
afterEach(() => game.destroy());

describe('ScaleUtil', () => {
  // Bounds take the smaller ratio and cover the larger: for 100 by 100 these are 100 / 400 = 0.25
  // and 100 / 200 = 0.5.
  it.each([
    ['bounds', scaleToBounds, 100, 100, 0.25],
    ['smaller bounds', scaleToBounds, 50, 50, 0.125],
    ['larger bounds', scaleToBounds, 800, 800, 2],
    ['no room', scaleToBounds, 0, 0, 0],
    ['cover', scaleToCover, 100, 100, 0.5],
  ])('%s, whatever the scale was before', (_, fit, width, height, scale) => {
    const picture = game.make.sprite(0, 0, 'wide');
    // A fit reckoned from the scaled size would divide by zero at 0 and might stay mirrored at -3.
    for (const before of [1, 0, -3]) {
      picture.scale.set(before, 2);
      fit(picture, width, height);
      expect([picture.scale.x, picture.scale.y]).toEqual([scale, scale]);
    }
    scaleToSingleBound(picture, 600);
    expect([picture.width, picture.height]).toEqual([600, 300]);
  });

  it('leaves an object alone that has nothing to measure', () => {
    const empty = game.make.group();
    scaleToBounds(empty, 100, 100);
    expect(empty.scale.x).toBe(1);
  });
});

describe('TextUtil', () => {
  // The plain test font: a letter is half the size wide, a line 1.2 times the size high.
  const text = (words: string, fontSize: number, wrapWidth = 0) => game.make.text(0, 0, words, { fontSize, wrapWidth });

  // For a width of 600 the change comes between heights of 900 and 901, just past 1.5 times the
  // width.
  it.each([[600, 900, 600], [600, 901, 400], [900, 600, 600], [1080, 1920, 400]])(
    '%d x %d refers font sizes to a width of %d', (width, height, modifier) => {
      TextUtil.calculateFontSizeModifier(width, height);
      // Depends on what the call before left in TextUtil: 20 becomes about 26.7 with 600 and 40
      // with 400.
      expect(TextUtil.getFontSize(800, 20)).toBeCloseTo((20 / modifier) * 800);
    });

  it('stops at the first size that fits', () => {
    // Ten letters at 40.5 are 202.5 wide. Steps of 1 keep the half: 20.5 still gives 102.5, and
    // 19.5 gives 97.5.
    const line = text('0123456789', 40.5);
    TextUtil.scaleDownSingleLineTextToWidth(line, 100);
    expect(line.fontSize).toBe(19.5);
    TextUtil.scaleDownSingleLineTextToWidth(line, 1000);
    expect(line.fontSize).toBe(19.5);
    // Even size 1 is 5 wide here, so the search must give up at 1.
    const tiny = text('0123456789', 2);
    TextUtil.scaleDownSingleLineTextToWidth(tiny, 1);
    expect(tiny.fontSize).toBe(1);
    const block = text('one two three four', 60, 200);
    TextUtil.scaleDownTextToHeight(block, 100);
    expect(block.height).toBeLessThanOrEqual(100);
    // One size more has to be too tall, or the search went down further than needed.
    block.fontSize += 1;
    expect(block.height).toBeGreaterThan(100);
  });

  it.each<[string, TextStyle, number]>([
    ['one two three four', { wrapWidth: 200 }, 100],
    ['one two three four', { wrapWidth: 200 }, 1],
    ['Averyveryverylongword and shorter ones, of which there are many', { wrapWidth: 150, lineSpacing: -15 }, 90],
    ['first\n\n  third line, wrapped  \nlast\n', { wrapWidth: 300, strokeThickness: 8, lineSpacing: 5 }, 150],
    ['two\nlines', {}, 77],
    ['a merry-go-round and well-known songs', { wrapWidth: 200 }, 90],
    ['', {}, 40],
  ])('finds the size for "%s" that trying all of them finds', (words, style, height) => {
    const fitted = text(words, 120.5);
    fitted.setStyle(style);
    fitted.scale.set(0.5);
    const tried = text(words, 120.5);
    tried.setStyle(style);
    tried.scale.set(0.5);
    TextUtil.scaleDownTextToHeight(fitted, height);
    // The floor is tested before the step, so 1.5 may still drop to 0.5, and the search must agree
    // with that too.
    while (tried.height > height && tried.fontSize > 1) tried.fontSize -= 1;
    expect(fitted.fontSize).toBe(tried.fontSize);
  });

  it('ends with texts that can not grow', () => {
    const line = text('word', 10);
    TextUtil.scaleUpTextToHeight(line, 60);
    expect(line.fontSize).toBe(50);
    const stuck = text('word', 10);
    // A height fixed at 0 never reaches the goal, so the growth needs another end: it stops at
    // size 60, the same number as the height asked for.
    Object.defineProperty(stuck, 'height', { value: 0 });
    TextUtil.scaleUpTextToHeight(stuck, 60);
    expect(stuck.fontSize).toBe(60);
    stuck.destroy();
    TextUtil.scaleUpTextToHeight(stuck, 600);
  });

  it('sets equal sizes', () => {
    const sizes = (smallest: boolean): number[] => {
      const objects = [30, 42, 36].map((fontSize) => ({ fontSize }));
      TextUtil.equalizeFontSizes(objects, smallest);
      return objects.map(({ fontSize }) => fontSize);
    };
    expect([sizes(true), sizes(false)]).toEqual([[30, 30, 30], [42, 42, 42]]);
  });

  // Minutes go on past 59, and the last two digits decide the ordinal: 111 takes "th" like 11, but
  // 101 takes "st".
  it.each([[0, '00:00', '0th'], [1, '00:01', '1st'], [2, '00:02', '2nd'], [3, '00:03', '3rd'], [11, '00:11', '11th'],
    [13, '00:13', '13th'], [22, '00:22', '22nd'], [101, '01:41', '101st'], [111, '01:51', '111th'], [6000, '100:00', '6000th']])(
    '%d is %s and %s', (n, time, ordinal) => {
      expect([TextUtil.formattedTime(n), TextUtil.getOrdinalFormattedString(n)]).toEqual([time, ordinal]);
    });

  it('shows the time left to the nearest second', () => {
    // Rounding has to come before the split into minutes, or 59.6 would show as 00:60.
    expect([12.4, 59.6, -0.2].map((seconds) => TextUtil.formattedTime(seconds))).toEqual(['00:12', '01:00', '00:00']);
  });

  it('pads without cutting', () => {
    expect([TextUtil.leftPad(7, '0', 2), TextUtil.leftPad('123', '0', 2), TextUtil.rightPad('ab', '-', 4)]).toEqual(['07', '123', 'ab--']);
  });
});
