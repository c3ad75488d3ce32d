import {formatMention, type Mention, type MentionPart, parseMentions} from './markup';

const toDisplayText = ({text, mention}: MentionPart) => (mention ? `@${text}` : text);

export const toFieldParts = (markup: string) =>
  parseMentions(markup).map(part => ({text: toDisplayText(part), isHighlighted: part.mention !== undefined}));

const toFieldText = (markup: string) => parseMentions(markup).map(toDisplayText).join('');

/**
 * Like `String.slice`, with positions in the displayed text. A mention that is only partly included becomes plain text.
 */
function sliceMarkup(markup: string, from: number, to = Infinity) {
  let start = 0;
  let result = '';
  for (const part of parseMentions(markup)) {
    const shown = toDisplayText(part);
    const end = start + shown.length;
    const isWhole = from <= start && end <= to;
    result += isWhole ? part.markup : shown.slice(Math.max(from - start, 0), Math.max(to - start, 0));
    start = end;
  }
  return result;
}

function commonLength(a: string, b: string, maxLength: number, fromEnd = false) {
  const at = (text: string, index: number) => text[fromEnd ? text.length - 1 - index : index];
  let length = 0;
  while (length < maxLength && at(a, length) === at(b, length)) length++;
  return length;
}

/**
 * Applies an edit of the displayed text to the markup. Mentions that the edit touches become plain text. `caret`, the
 * position before the edit, decides which of several equal letters was changed.
 */
export function editMarkup(markup: string, next: string, caret: number) {
  const before = toFieldText(markup);
  const shorter = Math.min(before.length, next.length);
  const after = commonLength(before, next, Math.min(shorter, Math.max(before.length - caret, 0)), true);
  const start = commonLength(before, next, shorter - after);
  const end = next.length - after;
  return {
    markup: sliceMarkup(markup, 0, start) + next.slice(start, end) + sliceMarkup(markup, before.length - after),
    caret: end,
  };
}

/** An "@" at the start of a word, followed by up to two words. */
const KEYWORD = /(?:^|[\s(])@((?:[^\s@]+(?: [^\s@]*)?)?)$/;

/** Returns the name being typed after an "@", or an empty string right after the "@". */
export function findKeyword(markup: string, caret: number) {
  let start = 0;
  for (const part of parseMentions(markup)) {
    const shown = toDisplayText(part);
    if (caret <= start + shown.length) {
      return part.mention ? undefined : KEYWORD.exec(shown.slice(0, caret - start))?.[1];
    }
    start += shown.length;
  }
  return undefined;
}

/** Replaces the name being typed with a mention and a space. */
export function insertMention(markup: string, caret: number, mention: Mention, hasBraces: boolean) {
  const start = caret - (findKeyword(markup, caret)?.length ?? -1) - 1;
  const token = formatMention(mention, hasBraces);
  const rest = sliceMarkup(markup, caret);
  return {
    markup: `${sliceMarkup(markup, 0, start)}${token}${rest.startsWith(' ') ? '' : ' '}${rest}`,
    caret: start + toFieldText(token).length + 1,
  };
}
