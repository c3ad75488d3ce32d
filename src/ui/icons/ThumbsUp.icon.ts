/*
 * Draws a thumb pointing up in two forms and shows the outlined one unless `variant` says
 * otherwise. Adding a stroke width to the bare filled path would turn it into an outline.
 */
import {createIconWithVariants, outlined} from './createIcon';

export const ThumbsUpIcon = createIconWithVariants(24, 'outlined', {
  outlined: [
    outlined(
      'M7 11v8a1 1 0 0 1-1 1h-2a1 1 0 0 1-1-1v-7a1 1 0 0 1 1-1h3a4 4 0 0 0 4-4v-1a2 2 0 0 1 4 0v5h3a2 2 0 0 1 2 2l-1 5a3 2 90 0 1-2 2h-7a3 3 0 0 1-3-3',
    ),
  ],
  filled: [
    {
      d: 'M13 3a3 3 0 0 1 3 2.82v.18v4h2a3 3 0 0 1 2.98 2.65l.02.17v.18l-.02.2l-1.01 5.03c-.38 1.63-1.5 2.8-2.81 2.78l-.16-.01h-8a1 1 0 0 1-.99-.88l-.01-.12v-9.54a1 1 0 0 1 .5-.86a3 3 0 0 0 1.49-2.4l.01-.2v-1a3 3 0 0 1 3-3zm-8 7a1 1 0 0 1 .99.88l.01.12v9a1 1 0 0 1-.88.99l-.12.01h-1a2 2 0 0 1-2-1.85v-.15v-7a2 2 0 0 1 1.85-2h.15h1z',
    },
  ],
});
