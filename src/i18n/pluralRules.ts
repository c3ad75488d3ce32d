type Category = 'one' | 'other';

const isOne = (language: string, count: number) => {
  const size = Math.abs(count);
  if (language === 'fr') return size < 2;
  if (language === 'da') return size > 0 && size < 2;
  return size === 1;
};

/** What i18next asks of `Intl.PluralRules`, for the languages of the app. */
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

/** The engine that runs the app on Android may lack `Intl.PluralRules`; i18next would then count in English. */
export function installPluralRules() {
  // oxlint-disable-next-line no-restricted-properties -- it is looked for
  if (typeof Intl.PluralRules !== 'function') Object.assign(Intl, {PluralRules});
}
