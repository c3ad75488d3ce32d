import type {ReactNode, Ref} from 'react';

export interface GraphScrollerHandle {
  /** At once, and without `onScroll`. */
  scrollTo: (offset: number) => void;
}

export interface GraphTap {
  /** In the content. */
  x: number;
  y: number;
  /** In the part that shows. */
  visibleX: number;
}

export interface GraphScrollerProps {
  ref: Ref<GraphScrollerHandle>;
  width: number;
  startsAt: number;
  /** For each step that the user scrolls. */
  onScroll: (offset: number) => void;
  onTap: (tap: GraphTap) => void;
  /** The user begins to drag. */
  onStartScroll?: () => void;
  /** Whatever was dragged has come to rest. */
  onEndScroll?: () => void;
  /** On a phone the pages around the graph must not move with it. */
  lockTabs: (isLocked: boolean) => void;
  children: ReactNode;
}
