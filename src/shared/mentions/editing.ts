import {type Mention, type MentionPart, parseMentions, writeMention} from './markup';

/** What the field shows of a part. */
const shownOf = ({text, mention}: MentionPart) => (mention ? `@${text}` : text);

export const toFieldParts = (markup: string) =>
  parseMentions(markup).map(part => ({text: shownOf(part), isHighlighted: part.mention !== undefined}));

const toFieldText = (markup: string) => parseMentions(markup).map(shownOf).join('');

/** The markup of a stretch of the field's text. A mention that is only partly in it is plain text. */
function cut(markup: string, from: number, to = Infinity) {
  let start = 0;
  let result = '';
  for (const part of parseMentions(markup)) {
    const shown = shownOf(part);
    const end = start + shown.length;
    const isWhole = from <= start && end <= to;
    result += isWhole ? part.markup : shown.slice(Math.max(from - start, 0), Math.max(to - start, 0));
    start = end;
  }
  return result;
}

function commonLength(a: string, b: string, most: number, fromEnd = false) {
  const at = (text: string, index: number) => text[fromEnd ? text.length - 1 - index : index];
  let length = 0;
  while (length < most && at(a, length) === at(b, length)) length++;
  return length;
}

/**
 * The markup after the field's text has become `next`. Mentions that the change leaves alone stay; one that it touches becomes
 * plain text. `caret` is where the selection ended before: it tells which of two equal letters was meant.
 */
export function editMarkup(markup: string, next: string, caret: number) {
  const before = toFieldText(markup);
  const shorter = Math.min(before.length, next.length);
  const after = commonLength(before, next, Math.min(shorter, Math.max(before.length - caret, 0)), true);
  const start = commonLength(before, next, shorter - after);
  const end = next.length - after;
  return {
    markup: cut(markup, 0, start) + next.slice(start, end) + cut(markup, before.length - after),
    caret: end,
  };
}

/** An "@" at the start of a word, and after it a name, or the beginning of one, in at most two words. */
const KEYWORD = /(?:^|[\s(])@((?:[^\s@]+(?: [^\s@]*)?)?)$/;

/** The name that is being typed after an "@" at the caret; empty right after the sign. */
export function findKeyword(markup: string, caret: number) {
  let start = 0;
  for (const part of parseMentions(markup)) {
    const shown = shownOf(part);
    if (caret <= start + shown.length) {
      return part.mention ? undefined : KEYWORD.exec(shown.slice(0, caret - start))?.[1];
    }
    start += shown.length;
  }
  return undefined;
}

/** Puts a mention and a blank in place of the name that is being typed. */
export function insertMention(markup: string, caret: number, mention: Mention, hasBraces: boolean) {
  const start = caret - (findKeyword(markup, caret)?.length ?? -1) - 1;
  const token = writeMention(mention, hasBraces);
  const rest = cut(markup, caret);
  return {
    markup: `${cut(markup, 0, start)}${token}${rest.startsWith(' ') ? '' : ' '}${rest}`,
    caret: start + toFieldText(token).length + 1,
  };
}
