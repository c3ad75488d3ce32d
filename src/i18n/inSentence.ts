/** A text as it stands in the middle of a sentence: in small letters, save that German nouns keep their capitals. */
export const inSentence = (text: string, locale: string) =>
  locale === 'de-DE' ? text : text.toLocaleLowerCase(locale);
