// A mention is stored as "@[name](id)", in a coach's notes as "{@}[name](id)". All other text stands for itself.
const MENTION = /\{?@\}?\[([^[\]]+)\]\(([^()^]*)\)/g;

export interface Mention {
  /** Whose it is. Empty for people without an account. */
  id: string;
  name: string;
}

export interface MentionPart {
  /** As it is stored. */
  markup: string;
  /** What people read: a mention's bare name. */
  text: string;
  mention?: Mention;
}

/** Divides a stored text into its mentions and what stands between them. */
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

/** The text in one line of plain words, with bare names. */
export const toPlainText = (markup: string) =>
  parseMentions(markup)
    .map(part => part.text)
    .join('');

/** Brackets in a name would end the mention early, and everybody would read the id. */
const withoutBrackets = (name: string) => name.replace(/[[\]]/g, '');

export const writeMention = ({id, name}: Mention, hasBraces: boolean) =>
  `${hasBraces ? '{@}' : '@'}[${withoutBrackets(name)}](${id})`;

/** What limits count: UTF-16 units without blanks around them, each mention in its longer form. */
export const getMarkupLength = (markup: string) =>
  parseMentions(markup.trim()).reduce(
    (length, {markup: own, mention}) => length + (mention ? writeMention(mention, true) : own).length,
    0,
  );
