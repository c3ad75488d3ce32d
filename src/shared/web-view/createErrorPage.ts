/** URL of the Inter Regular font. Web views can't load the app's own files. */
const ERROR_PAGE_FONT_URL = process.env.EXPO_PUBLIC_ERROR_PAGE_FONT_URL ?? '';

/**
 * Inline markup, so the picture needs no request of its own. It is decoration, hence
 * `aria-hidden`. The view box of 127 by 126 is drawn at twice that size, so one unit is two CSS
 * pixels. All shapes are centred on (63.5, 63), the middle of the circle, and the group is tilted
 * by 30 degrees around that point. Keep them mirrored when editing: the left edges 34 and 25 match
 * the right edges 93 and 102, as each pair adds up to 127.
 */
const ILLUSTRATION = `
<svg width="254" height="252" viewBox="0 0 127 126" xmlns="http://www.w3.org/2000/svg" aria-hidden="true">
  <circle cx="63.5" cy="63" r="63" fill="#ededed"/>
  <g transform="rotate(-30 63.5 63)">
    <rect x="20" y="59.5" width="87" height="7" rx="3.5" fill="#75999F"/>
    <rect x="45" y="57.5" width="37" height="11" rx="3" fill="#638388"/>
    <rect x="34" y="38" width="11" height="50" rx="4" fill="#0a2727"/>
    <rect x="82" y="38" width="11" height="50" rx="4" fill="#0a2727"/>
    <rect x="25" y="46" width="9" height="34" rx="3.5" fill="#334F4F"/>
    <rect x="93" y="46" width="9" height="34" rx="3.5" fill="#334F4F"/>
  </g>
</svg>`;

/** Replaces a page that failed to load. Works offline; only the font may be missing. */
export const createErrorPage = (title: string, body: string) => `<!DOCTYPE html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>
  @font-face {
    font-family: Inter; font-style: normal; font-weight: 400; font-display: swap;
    src: url(${ERROR_PAGE_FONT_URL}) format('woff2');
    unicode-range: U+0000-00FF, U+0131, U+0152-0153, U+02BB-02BC, U+02C6, U+02DA, U+02DC, U+2000-206F, U+20AC, U+2122;
  }
  body { margin: 0; padding: 2rem 1rem; box-sizing: border-box; }
  body, h1, h2 { font-family: Inter, sans-serif; font-weight: 100; }
  main { width: 100%; display: flex; flex-direction: column; align-items: center; text-align: center; }
  h1 { font-size: 3rem; margin: 0 0 1rem; }
  h2 { font-size: 2rem; margin: 0 0 5rem; }
</style>
</head>
<body><main><h1>${title}</h1><h2>${body}</h2>${ILLUSTRATION}</main></body>
</html>`;
