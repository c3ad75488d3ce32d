export const NO_BREAK_SPACE = '\u00a0';
const NO_BREAK_HYPHEN = '\u2011';

/** Between thousands, as in the Finnish "5 000", and before a percent sign. */
const SPACE_IN_NUMBER = /(\d) (?=\d{3}(?!\d))|(\d|}}) (?=%)/g;
/** As in the German "z. B." and the French "p. ex." */
const SPACE_IN_ABBREVIATION = /(?<!\p{L})(\p{L}\.) (?=\p{L}{1,2}\.)/gu;
/** Inside French « quotes » and before French punctuation marks. */
const SPACE_AT_PUNCTUATION = /(«) | (?=[»:;!?])/g;
/** After a single letter, as in "E-mail". */
const HYPHEN_IN_WORD = /(?<!\p{L})(\p{L})-(?=\p{L})/gu;

const replaceSpaces = (text: string) =>
  text
    .replace(SPACE_IN_NUMBER, `$1$2${NO_BREAK_SPACE}`)
    .replace(SPACE_IN_ABBREVIATION, `$1${NO_BREAK_SPACE}`)
    .replace(SPACE_AT_PUNCTUATION, `$1${NO_BREAK_SPACE}`)
    .replace(HYPHEN_IN_WORD, `$1${NO_BREAK_HYPHEN}`);

/**
 * Prevents line breaks inside numbers and abbreviations, before punctuation marks, and after the "E" of "E-mail". Applied when
 * translations are loaded, so that inserted values such as email addresses stay unchanged and can be copied.
 */
export function addNonBreakingSpaces<Texts>(texts: Texts): Texts {
  if (typeof texts === 'string') return replaceSpaces(texts) as Texts;
  return Object.fromEntries(
    Object.entries(texts as object).map(([key, text]) => [key, addNonBreakingSpaces(text)]),
  ) as Texts;
}
