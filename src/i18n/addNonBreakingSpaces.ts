export const NO_BREAK_SPACE = '\u00a0';
const NO_BREAK_HYPHEN = '\u2011';

/** Between thousands, as in the Finnish "5 000", and between a figure and its percent sign. */
const SPACE_IN_FIGURE = /(\d) (?=\d{3}(?!\d))|(\d|}}) (?=%)/g;
/** As in the German "z. B." and the French "p. ex.". */
const SPACE_IN_ABBREVIATION = /(?<!\p{L})(\p{L}\.) (?=\p{L}{1,2}\.)/gu;
/** Inside the French « quotes », and before the signs that stand apart there. */
const SPACE_AT_SIGN = /(«) | (?=[»:;!?])/g;
/** After a single letter, as in "E-mail". */
const HYPHEN_IN_WORD = /(?<!\p{L})(\p{L})-(?=\p{L})/gu;

const keepLine = (text: string) =>
  text
    .replace(SPACE_IN_FIGURE, `$1$2${NO_BREAK_SPACE}`)
    .replace(SPACE_IN_ABBREVIATION, `$1${NO_BREAK_SPACE}`)
    .replace(SPACE_AT_SIGN, `$1${NO_BREAK_SPACE}`)
    .replace(HYPHEN_IN_WORD, `$1${NO_BREAK_HYPHEN}`);

/**
 * Texts whose lines never break inside a figure or an abbreviation, before a sign, or after the first letter of a word. Done
 * with the texts as they are loaded, so that a name or an address which is put into one of them stays as it is, and can be
 * copied.
 */
export function addNonBreakingSpaces<Texts>(texts: Texts): Texts {
  if (typeof texts === 'string') return keepLine(texts) as Texts;
  return Object.fromEntries(
    Object.entries(texts as object).map(([key, text]) => [key, addNonBreakingSpaces(text)]),
  ) as Texts;
}
