/*
 * Draws an outlined video camera with a four-pointed star centred in its body at 9, 12.
 */
import {createIcon, outlined} from './createIcon';

export const RecordAiIcon = createIcon(
  24,
  outlined(
    'M5 6h8a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2h-8a2 2 0 0 1-2-2v-8a2 2 0 0 1 2-2zm10 4l4.55-2.28a1 1 0 0 1 1.45.9v6.76a1 1 0 0 1-1.45.9l-4.55-2.28v-4',
  ),
  {
    d: 'M9 8.6c.52 2.35 1.05 2.88 3.4 3.4c-2.35.52-2.88 1.05-3.4 3.4c-.52-2.35-1.05-2.88-3.4-3.4c2.35-.52 2.88-1.05 3.4-3.4z',
  },
);
