/*
 * Draws a thumb pointing down, stroked by default and solid when the caller asks for the filled
 * variant. The outlined form carries a stroke width and the filled one has none, which decides
 * where the icon's colour goes.
 */
import {createIconWithVariants, outlined} from './createIcon';

export const ThumbsDownIcon = createIconWithVariants(24, 'outlined', {
  outlined: [
    outlined(
      'M7 13v-8a1 1 0 0 0-1-1h-2a1 1 0 0 0-1 1v7a1 1 0 0 0 1 1h3a4 4 0 0 1 4 4v1a2 2 0 0 0 4 0v-5h3a2 2 0 0 0 2-2l-1-5a3 2 90 0 0-2-2h-7a3 3 0 0 0-3 3',
    ),
  ],
  filled: [
    {
      d: 'M13 21.01a3 3 0 0 0 3-2.83v-.17v-4h2a3 3 0 0 0 2.98-2.65l.02-.18v-.17l-.02-.2l-1.01-5.03c-.38-1.63-1.5-2.8-2.81-2.78l-.16.01h-8a1 1 0 0 0-.99.88l-.01.12v9.53a1 1 0 0 0 .5.87a3 3 0 0 1 1.49 2.4l.01.2v1a3 3 0 0 0 3 3zm-8-7a1 1 0 0 0 .99-.89l.01-.11v-9a1 1 0 0 0-.88-1h-.12h-1a2 2 0 0 0-2 1.85v.15v7a2 2 0 0 0 1.85 1.99l.15.01h1z',
    },
  ],
});
