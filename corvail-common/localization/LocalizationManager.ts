import { PhraseLookup, type PhraseTable, type PhraseValues } from 'corvail-common/localization/PhraseLookup';

/** Every text that a game shows, by the dotted key of its phrase file. */
export class LocalizationManager {
  private static instance?: LocalizationManager;

  private phrases?: PhraseLookup;
  private isReversed = false;

  static get Instance(): LocalizationManager {
    return (LocalizationManager.instance ??= new LocalizationManager());
  }

  /** Takes the phrases of a locale; to be called before the first text is shown, and again to replace them. */
  init(locale: string, phrases: PhraseTable | null | undefined): void {
    if (!phrases) throw new Error('Localization data not found');
    this.phrases = new PhraseLookup(locale, phrases);
    this.isReversed = false;
  }

  /** The phrase as it stands, placeholders included. An empty key gives an empty text, here and below. */
  text(key: string | null | undefined): string {
    return this.find(key);
  }

  /** The singular or plural form for the count, which also fills `%{smart_count}`. */
  textWithCount(key: string | null | undefined, count: number): string {
    return this.find(key, count);
  }

  textWithReplacements(key: string | null | undefined, values: PhraseValues): string {
    return this.find(key, values);
  }

  /** A debugging aid: shows every phrase backwards, so that texts that are no phrases stand out. */
  setReversed(isReversed: boolean): void {
    this.isReversed = isReversed;
  }

  reverseString(text: string): string {
    return text.split('').reverse().join('');
  }

  private find(key: string | null | undefined, values?: PhraseValues | number): string {
    if (!key) return '';
    const text = this.phrases ? this.phrases.find(key, values) : key;
    return this.isReversed ? this.reverseString(text) : text;
  }
}
