import type {RefObject} from 'react';

export interface PageKeysOptions {
  /** The scroll view that holds the pages. */
  scroller: RefObject<unknown>;
  /** Inner pages are asked first, and hand on what leads beyond their ends. */
  isNested: boolean;
  /** Moves on by a page, or back; false where there is none. */
  move: (step: 1 | -1) => boolean;
}
