/** Changes a text to lower case for use within a sentence, except in German, where nouns are capitalised. */
export const toMidSentence = (text: string, locale: string) =>
  locale === 'de-DE' ? text : text.toLocaleLowerCase(locale);

/** The same for dates, whose weekdays and months are capitalised in English too. */
export const dateToMidSentence = (date: string, locale: string) =>
  /^(en|de)-/.test(locale) ? date : date.toLocaleLowerCase(locale);
