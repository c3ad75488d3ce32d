import type {RefObject} from 'react';

interface PageKeysOptions {
  /** The scroll view that holds the pages. */
  scroller: RefObject<unknown>;
  /** Inner pages are asked first, and hand on what leads beyond their ends. */
  isNested: boolean;
  /** Moves on by a page, or back; false where there is none. */
  move: (step: 1 | -1) => boolean;
}

/** The arrow keys, for those who have a mouse in place of a finger. A phone has neither. */
export const usePageKeys = (_options: PageKeysOptions) => undefined;
