import type {RefObject} from 'react';

export interface PageKeysOptions {
  /** The scroll view of the pages. */
  scroller: RefObject<unknown>;
  /** Inner pages handle the key first. At their ends, the outer pages do. */
  isNested: boolean;
  /** Returns false if there is no such page. */
  move: (step: 1 | -1) => boolean;
}
