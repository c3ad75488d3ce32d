import {Parser} from 'htmlparser2';

import {AppEnv} from '@/core/env';

/** A stretch of text in one look. */
export interface Run {
  text: string;
  bold?: boolean;
  italic?: boolean;
  underline?: boolean;
  strike?: boolean;
  href?: string;
}

export interface TextBlock {
  kind: 'text';
  runs: Run[];
  /** 1 to 6, none for a paragraph. */
  heading?: number;
  /** How many lists it stands in. */
  depth: number;
  /** The bullet or number of a list's item. */
  marker?: string;
  isQuote: boolean;
}

type RichBlock = TextBlock | {kind: 'image'; src: string; alt?: string} | {kind: 'frame'; src: string} | {kind: 'line'};

const BLOCKS =
  /^(p|div|section|article|header|footer|main|h[1-6]|[uod]l|li|dt|dd|blockquote|pre|table|tr|figure|figcaption|address)$/;
/** Elements whose content is not meant to be read. */
const HIDDEN = /^(script|style|head|title|template|noscript|svg|math|object|select|textarea|canvas|audio|video)$/;
const LOOKS = {
  bold: /^(b|strong|th|dt)$/,
  italic: /^(i|em|cite)$/,
  underline: /^(u|ins)$/,
  strike: /^(s|del|strike)$/,
};

/** A developer's own backend has no certificate. */
const isSecureAddress = (address: string | undefined): address is string =>
  /^https:\/\//i.test(address ?? '') ||
  [AppEnv.baseUrlEU, AppEnv.baseUrlUS].some(backend => address?.startsWith(`${backend}/`));

/**
 * What can be shown of a text that came from a server: known looks, links and pictures, as plain data. Everything else of
 * the markup, above all scripts and styles, has no way into the app.
 */
export function parseRichText(html: string): RichBlock[] {
  const blocks: RichBlock[] = [];
  const open: string[] = [];
  const links: (string | undefined)[] = [];
  const lists: {isOrdered: boolean; next: number}[] = [];
  let runs: Run[] = [];
  let marker: string | undefined;
  let hidden = 0;

  const isIn = (pattern: RegExp) => open.some(name => pattern.test(name));

  const endBlock = () => {
    const last = runs.at(-1);
    if (last) last.text = last.text.trimEnd();
    const shown = runs.filter(run => run.text);
    runs = [];
    if (shown.length === 0) return;
    const heading = open.findLast(name => /^h[1-6]$/.test(name))?.[1];
    blocks.push({
      kind: 'text',
      runs: shown,
      heading: heading ? Number(heading) : undefined,
      depth: lists.length,
      marker,
      isQuote: open.includes('blockquote'),
    });
    marker = undefined;
  };

  const addText = (text: string) => {
    const before = runs.at(-1)?.text ?? '\n';
    const shown = /\s$/.test(before) && !open.includes('pre') ? text.replace(/^ /, '') : text;
    if (!shown) return;
    const run: Run = {text: shown, href: links.at(-1)};
    for (const look of ['bold', 'italic', 'underline', 'strike'] as const) if (isIn(LOOKS[look])) run[look] = true;
    runs.push(run);
  };

  const parser = new Parser({
    onopentag(name, attributes) {
      open.push(name);
      if (HIDDEN.test(name)) hidden++;
      if (hidden > 0) return;
      if (BLOCKS.test(name)) endBlock();
      if (name === 'br') addText('\n');
      if (name === 'td' || name === 'th') addText(' ');
      if (name === 'a') links.push(attributes.href);
      if (name === 'ul' || name === 'ol') lists.push({isOrdered: name === 'ol', next: Number(attributes.start) || 1});
      if (name === 'li') {
        const list = lists.at(-1);
        marker = list?.isOrdered ? `${list.next++}.` : '•';
      }
      if (name === 'hr' || name === 'img' || name === 'iframe') endBlock();
      if (name === 'hr') blocks.push({kind: 'line'});
      const {src, alt} = attributes;
      if (name === 'img' && isSecureAddress(src)) blocks.push({kind: 'image', src, alt});
      if (name === 'iframe' && isSecureAddress(src)) blocks.push({kind: 'frame', src});
    },
    ontext(text) {
      if (hidden === 0) addText(open.includes('pre') ? text : text.replace(/[ \t\r\n\f]+/g, ' '));
    },
    onclosetag(name) {
      if (hidden === 0) {
        if (BLOCKS.test(name)) endBlock();
        if (name === 'a') links.pop();
        if (name === 'ul' || name === 'ol') lists.pop();
        if (name === 'li') marker = undefined;
      }
      if (HIDDEN.test(name)) hidden--;
      open.pop();
    },
  });
  parser.end(html);
  endBlock();
  return blocks;
}
