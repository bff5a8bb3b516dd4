/** A phrase file: texts under member names, nested to any depth. */
export interface PhraseTable {
  readonly [name: string]: string | PhraseTable;
}

/** What a placeholder is filled with; `smart_count` also chooses the plural form. */
export type PhraseValues = Readonly<Record<string, string | number | null | undefined>>;

const FORM_SEPARATOR = '||||';
const PLACEHOLDER = /%\{(\w+)\}/g;
const FORM_ORDER: readonly Intl.LDMLPluralRule[] = ['zero', 'one', 'two', 'few', 'many', 'other'];

/** Finds phrases by dotted key, fills their placeholders and chooses plural forms for one locale. */
export class PhraseLookup {
  private readonly rules: Intl.PluralRules;
  private readonly forms: readonly Intl.LDMLPluralRule[];
  private readonly phrases = new Map<string, string>();

  constructor(locale: string, table: PhraseTable) {
    this.rules = new Intl.PluralRules(locale);
    const categories = this.rules.resolvedOptions().pluralCategories;
    this.forms = FORM_ORDER.filter((form) => categories.includes(form));
    this.collect(table, '');
  }

  /** The phrase of that key, or the key itself when there is none. A bare number stands for `smart_count`. */
  find(key: string, values?: PhraseValues | number): string {
    const phrase = this.phrases.get(key);
    if (phrase === undefined) return key;
    if (values === undefined) return phrase;
    return this.fill(phrase, typeof values === 'number' ? { smart_count: values } : values);
  }

  private collect(table: PhraseTable, path: string): void {
    for (const [name, value] of Object.entries(table)) {
      if (typeof value === 'string') this.phrases.set(path + name, value);
      else this.collect(value, `${path}${name}.`);
    }
  }

  private fill(phrase: string, values: PhraseValues): string {
    const count = values.smart_count;
    const form = typeof count === 'number' ? this.chooseForm(phrase, count) : phrase;
    const byName = new Map(Object.entries(values));
    return form.replace(PLACEHOLDER, (placeholder, name: string) => String(byName.get(name) ?? placeholder));
  }

  private chooseForm(phrase: string, count: number): string {
    const forms = phrase.split(FORM_SEPARATOR);
    // A count below zero takes the general form, also where its absolute value would not.
    const index = this.forms.indexOf(count < 0 ? 'other' : this.rules.select(count));
    return (forms[index] ?? forms[0]).trim();
  }
}
