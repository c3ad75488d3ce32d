type Category = 'one' | 'other';

const isOne = (language: string, count: number) => {
  const size = Math.abs(count);
  if (language === 'fr') return size < 2;
  if (language === 'da') return size > 0 && size < 2;
  return size === 1;
};

/** Implements the part of `Intl.PluralRules` that i18next uses, for the app's languages. */
export class PluralRules {
  private readonly language: string;

  constructor(tag: string) {
    this.language = tag.split('-')[0] ?? tag;
  }

  select(count: number): Category {
    return isOne(this.language, count) ? 'one' : 'other';
  }

  resolvedOptions(): {pluralCategories: Category[]} {
    return {pluralCategories: ['one', 'other']};
  }
}

/** Some JavaScript engines on Android have no `Intl.PluralRules`. i18next would then use the English rules. */
export function installPluralRules() {
  // oxlint-disable-next-line no-restricted-properties -- only checks whether it exists
  if (typeof Intl.PluralRules !== 'function') Object.assign(Intl, {PluralRules});
}
