import {LinkifyIt} from 'linkify-it';

// Addresses without a scheme too, as people type them; what begins with "//" leads nowhere here.
const linkify = new LinkifyIt({fuzzyLink: true}).add('//', null);

interface TextPart {
  text: string;
  /** Where a link leads. */
  href?: string;
}

/** Divides a text into links, as people write them, and what stands between them. */
export function findLinks(text: string): TextPart[] {
  const parts: TextPart[] = [];
  let end = 0;
  for (const {index, lastIndex, text: shown, url} of linkify.match(text) ?? []) {
    if (index > end) parts.push({text: text.slice(end, index)});
    parts.push({text: shown, href: url});
    end = lastIndex;
  }
  if (end < text.length) parts.push({text: text.slice(end)});
  return parts;
}
