// Mentions are stored as "@[name](id)", in a coach's notes as "{@}[name](id)".
const MENTION = /\{?@\}?\[([^[\]]+)\]\(([^()^]*)\)/g;

export interface Mention {
  /** User id. Empty for people without an account. */
  id: string;
  name: string;
}

export interface MentionPart {
  /** The stored form. */
  markup: string;
  /** The displayed text. For a mention, the name without "@". */
  text: string;
  mention?: Mention;
}

export function parseMentions(markup: string): MentionPart[] {
  const parts: MentionPart[] = [];
  const addText = (text: string) => text && parts.push({markup: text, text});
  let end = 0;
  for (const match of markup.matchAll(MENTION)) {
    const [token, name = '', id = ''] = match;
    addText(markup.slice(end, match.index));
    parts.push({markup: token, text: name, mention: {id, name}});
    end = match.index + token.length;
  }
  addText(markup.slice(end));
  return parts;
}

export const toPlainText = (markup: string) =>
  parseMentions(markup)
    .map(part => part.text)
    .join('');

/** Brackets in a name would break the markup. */
const stripBrackets = (name: string) => name.replace(/[[\]]/g, '');

export const formatMention = ({id, name}: Mention, hasBraces: boolean) =>
  `${hasBraces ? '{@}' : '@'}[${stripBrackets(name)}](${id})`;

/** The length that the server limits: trimmed, with each mention in its longer form ("{@}"). */
export const getMarkupLength = (markup: string) =>
  parseMentions(markup.trim()).reduce(
    (length, {markup: own, mention}) => length + (mention ? formatMention(mention, true) : own).length,
    0,
  );
