import {countGraphemes} from '../text/graphemes';

/** Also accepts edits that shorten a text which is already too long. */
export function isWithinLimit(text: string, previous: string, limit: number) {
  const count = countGraphemes(text);
  return count <= limit || count < countGraphemes(previous);
}
