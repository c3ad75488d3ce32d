/** A text as it stands in the middle of a sentence: in small letters, save that German nouns keep their capitals. */
export const toMidSentence = (text: string, locale: string) =>
  locale === 'de-DE' ? text : text.toLocaleLowerCase(locale);

/** A weekday or a date likewise, whose names English writes with capitals too. */
export const dateInSentence = (date: string, locale: string) =>
  /^(en|de)-/.test(locale) ? date : date.toLocaleLowerCase(locale);
