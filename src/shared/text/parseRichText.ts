/*
 * Streams HTML through a parser and builds a flat list of blocks. Text collects in `runs`, with
 * the styles of the elements open around it, until a block tag, rule, image or frame ends the
 * block. Unknown tags just pass their text on, while the content of ignored tags is dropped.
 */
import {Parser} from 'htmlparser2';

import {AppEnv} from '@/core/env';

/** A piece of text with one style. */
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
  /** Level 1 to 6. Undefined for a paragraph. */
  heading?: number;
  /** Number of lists around it. */
  depth: number;
  /** Bullet or number of a list item. */
  marker?: string;
  isQuote: boolean;
}

type RichBlock = TextBlock | {kind: 'image'; src: string; alt?: string} | {kind: 'frame'; src: string} | {kind: 'line'};

const BLOCK_TAGS =
  /^(p|div|section|article|header|footer|main|h[1-6]|[uod]l|li|dt|dd|blockquote|pre|table|tr|figure|figcaption|address)$/;
const IGNORED_TAGS = /^(script|style|head|title|template|noscript|svg|math|object|select|textarea|canvas|audio|video)$/;
const STYLE_TAGS = {
  bold: /^(b|strong|th|dt)$/,
  italic: /^(i|em|cite)$/,
  underline: /^(u|ins)$/,
  strike: /^(s|del|strike)$/,
};

/** The local development backend has no HTTPS. */
const isSecureUrl = (url: string | undefined): url is string =>
  /^https:\/\//i.test(url ?? '') ||
  [AppEnv.baseUrlEU, AppEnv.baseUrlUS].some(backend => url?.startsWith(`${backend}/`));

/** Converts HTML from the server to plain data with an allowlist of tags, so scripts and styles can't reach the app. */
export function parseRichText(html: string): RichBlock[] {
  const blocks: RichBlock[] = [];
  const open: string[] = [];
  // An `a` without `href` pushes undefined, which keeps pushes and pops paired.
  const links: (string | undefined)[] = [];
  const lists: {isOrdered: boolean; next: number}[] = [];
  let runs: Run[] = [];
  let marker: string | undefined;
  // Number of ignored elements around the current position. A flag wouldn't do: in an SVG that
  // holds a script and then a text, the end of the script would reveal the text.
  let hidden = 0;

  const isIn = (pattern: RegExp) => open.some(name => pattern.test(name));

  // Without visible text no block is added. A paragraph with only a `br` holds a single line
  // break, which is trimmed away.
  const endBlock = () => {
    const last = runs.at(-1);
    if (last) last.text = last.text.trimEnd();
    const visibleRuns = runs.filter(run => run.text);
    runs = [];
    if (visibleRuns.length === 0) return;
    const heading = open.findLast(name => /^h[1-6]$/.test(name))?.[1];
    blocks.push({
      kind: 'text',
      runs: visibleRuns,
      heading: heading ? Number(heading) : undefined,
      depth: lists.length,
      marker,
      isQuote: open.includes('blockquote'),
    });
    // Only the first block of a list item carries the marker.
    marker = undefined;
  };

  const addText = (text: string) => {
    // The start of a block counts as a line break, so a leading space is dropped in both places: "
    // a", `br`, " b" gives "a", a line break and "b".
    const before = runs.at(-1)?.text ?? '\n';
    const visibleRuns = /\s$/.test(before) && !open.includes('pre') ? text.replace(/^ /, '') : text;
    if (!visibleRuns) return;
    const run: Run = {text: visibleRuns, href: links.at(-1)};
    for (const style of ['bold', 'italic', 'underline', 'strike'] as const)
      if (isIn(STYLE_TAGS[style])) run[style] = true;
    runs.push(run);
  };

  const parser = new Parser({
    onopentag(name, attributes) {
      // Needed for hidden elements too, since `onclosetag` pops a name for them as well.
      open.push(name);
      if (IGNORED_TAGS.test(name)) hidden++;
      if (hidden > 0) return;
      if (BLOCK_TAGS.test(name)) endBlock();
      if (name === 'br') addText('\n');
      if (name === 'td' || name === 'th') addText(' ');
      if (name === 'a') links.push(attributes.href);
      if (name === 'ul' || name === 'ol') lists.push({isOrdered: name === 'ol', next: Number(attributes.start) || 1});
      if (name === 'li') {
        const list = lists.at(-1);
        // With a `start` of 3, this item gets "3." and the next one "4.".
        marker = list?.isOrdered ? `${list.next++}.` : '•';
      }
      // Splits the text even if the URL is refused below and no image or frame is added.
      if (name === 'hr' || name === 'img' || name === 'iframe') endBlock();
      if (name === 'hr') blocks.push({kind: 'line'});
      const {src, alt} = attributes;
      if (name === 'img' && isSecureUrl(src)) blocks.push({kind: 'image', src, alt});
      if (name === 'iframe' && isSecureUrl(src)) blocks.push({kind: 'frame', src});
    },
    ontext(text) {
      if (hidden === 0) addText(open.includes('pre') ? text : text.replace(/[ \t\r\n\f]+/g, ' '));
    },
    onclosetag(name) {
      if (hidden === 0) {
        // Has to run before the pops below, because `endBlock` reads the list depth and the
        // heading level from those stacks.
        if (BLOCK_TAGS.test(name)) endBlock();
        if (name === 'a') links.pop();
        if (name === 'ul' || name === 'ol') lists.pop();
        if (name === 'li') marker = undefined;
      }
      if (IGNORED_TAGS.test(name)) hidden--;
      open.pop();
    },
  });
  parser.end(html);
  // Text that no block tag has ended is still in `runs`.
  endBlock();
  return blocks;
}
