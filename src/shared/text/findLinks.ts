import {LinkifyIt} from 'linkify-it';

// Detect links without a scheme too, but not protocol-relative ones ("//…").
const linkify = new LinkifyIt({fuzzyLink: true}).add('//', null);

interface TextPart {
  text: string;
  href?: string;
}

/** Splits a text into links and plain text. */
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
