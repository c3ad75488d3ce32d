import {countGraphemes} from '../text/graphemes';

/** Whether a field may take a new text: one within the limit, and always one that shortens a text beyond it. */
export function isWithinLimit(text: string, previous: string, limit: number) {
  const count = countGraphemes(text);
  return count <= limit || count < countGraphemes(previous);
}
