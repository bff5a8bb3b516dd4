/*
 * Looks phrases up by dotted keys in a manager that is set up afresh for each test, then checks
 * plural forms, placeholders and the backwards display.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { LocalizationManager } from './LocalizationManager';

const phrases = {
  hello: 'Hello, %{name}! %{name}, this is %{place}.',
  parts: 'One part |||| %{smart_count} parts',
  mission: { reward: { text: { title: 'Well done' } } },
  constructor: { name: 'built' },
};

let texts: LocalizationManager;
beforeEach(() => {
  texts = new LocalizationManager();
  texts.init('en', phrases);
});

describe('LocalizationManager', () => {
  // A key that leads to no phrase comes back as it is, also when it stops at a branch.
  // `constructor` is found because the phrases define it; `toString`, which every object inherits,
  // must not be.
  it.each([
    ['hello', 'Hello, %{name}! %{name}, this is %{place}.'],
    ['mission.reward.text.title', 'Well done'],
    ['constructor.name', 'built'],
    ['toString', 'toString'],
    ['mission.reward', 'mission.reward'],
    ['', ''],
    [undefined, ''],
  ])('text(%j) is %j', (key, expected) => {
    expect(texts.text(key)).toBe(expected);
  });

  // Only exactly 1 takes the form before the bars; 21, 1.5 and -1 take the other.
  it.each([[1, 'One part'], [0, '0 parts'], [2, '2 parts'], [1.5, '1.5 parts'], [-1, '-1 parts'], [21, '21 parts']])(
    'chooses the form for %d', (count, expected) => {
      expect(texts.textWithCount('parts', count)).toBe(expected);
      expect(texts.textWithReplacements('parts', { smart_count: count })).toBe(expected);
    });

  it('fills every placeholder that has a value, exactly as given', () => {
    // In a replacement string for `String.replace`, `$&` and `$'` would insert parts of the text,
    // so names holding them must come through literally.
    expect(texts.textWithReplacements('hello', { name: "$& Ann $'" })).toBe("Hello, $& Ann $'! $& Ann $', this is %{place}.");
    expect(texts.textWithReplacements('', { name: 'Ann' })).toBe('');
    expect(texts.textWithCount(null, 1)).toBe('');
  });

  it('shows phrases backwards until the next init', () => {
    texts.setReversed(true);
    expect(texts.text('mission.reward.text.title')).toBe('enod lleW');
    // An init that throws leaves both the phrases and the reversal in place; only a successful one
    // ends it.
    expect(() => texts.init('en', null)).toThrow('Localization data not found');
    expect(texts.text('mission.reward.text.title')).toBe('enod lleW');
    texts.init('en', phrases);
    expect(texts.text('mission.reward.text.title')).toBe('Well done');
  });
});
