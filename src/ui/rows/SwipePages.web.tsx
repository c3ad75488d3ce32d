import {type CSSProperties, useDeferredValue, useEffect, useLayoutEffect, useRef, useState} from 'react';

import type {SwipePagesProps} from './SwipePages.types';

/** A browser reports no end of a scroll. */
const SETTLED_AFTER_MS = 120;

/** Every page has its place from the start, as a browser comes to rest only where there is something. Few are drawn. */
export function SwipePages({count, page, onPageChange, renderPage}: SwipePagesProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const standsAt = useRef<number>(null);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  // The shown page is drawn at once; the ones beside it, and beside those that a quick swipe passes, when there is time.
  const [passed, setPassed] = useState(NaN);
  const drawnAround = useDeferredValue(page, NaN);
  const isDrawn = (index: number) =>
    index === page || Math.abs(index - drawnAround) < 2 || Math.abs(index - passed) < 2;
  useEffect(() => () => clearTimeout(settling.current), []);

  useLayoutEffect(() => {
    if (!scroller.current || standsAt.current === page) return;
    clearTimeout(settling.current);
    const isBeside = standsAt.current !== null && Math.abs(page - standsAt.current) === 1;
    standsAt.current = page;
    scroller.current.scrollTo({
      left: page * scroller.current.clientWidth,
      behavior: isBeside ? 'smooth' : 'instant',
    });
  }, [page]);

  const settle = (reached: number) => {
    if (reached === standsAt.current) return;
    standsAt.current = reached;
    onPageChange(reached);
  };

  return (
    <div
      ref={scroller}
      tabIndex={-1}
      style={styles.scroller}
      onScroll={({currentTarget: {scrollLeft, clientWidth}}) => {
        // Out of sight it has no width, and no page to tell.
        if (clientWidth === 0) return;
        const reached = Math.round(scrollLeft / clientWidth);
        setPassed(reached);
        clearTimeout(settling.current);
        settling.current = setTimeout(() => settle(reached), SETTLED_AFTER_MS);
      }}
    >
      {Array.from({length: count}, (_, index) => (
        // The focus must not reach the pages beside the shown one: it would scroll them into view.
        <div key={index} inert={index !== page} aria-hidden={index !== page} style={styles.page}>
          {isDrawn(index) && renderPage(index)}
        </div>
      ))}
    </div>
  );
}

const styles = {
  scroller: {
    display: 'flex',
    flex: '1 1 auto',
    minHeight: 0,
    overflowX: 'auto',
    overflowY: 'hidden',
    overscrollBehaviorX: 'contain',
    scrollSnapType: 'x mandatory',
    scrollbarWidth: 'none',
  },
  page: {
    display: 'flex',
    flexDirection: 'column',
    flex: '0 0 100%',
    minWidth: 0,
    scrollSnapAlign: 'start',
    scrollSnapStop: 'always',
  },
} satisfies Record<string, CSSProperties>;
