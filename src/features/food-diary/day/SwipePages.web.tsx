import {type CSSProperties, useEffect, useLayoutEffect, useRef, useState} from 'react';

import type {SwipePagesProps} from './SwipePages.types';

/** A browser reports no end of a scroll. */
const SETTLED_AFTER_MS = 120;

/** Every page has its place from the start, as a browser comes to rest only where there is something. Few are drawn. */
export function SwipePages({count, page, onPageChange, renderPage}: SwipePagesProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const standsAt = useRef<number>(null);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  const [passed, setPassed] = useState(page);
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
  const isNear = (index: number) => Math.min(Math.abs(index - page), Math.abs(index - passed)) < 2;

  return (
    <div
      ref={scroller}
      tabIndex={-1}
      style={styles.scroller}
      onScroll={({target, currentTarget: {scrollLeft, clientWidth}}) => {
        if (target !== scroller.current) return;
        const reached = Math.round(scrollLeft / clientWidth);
        setPassed(reached);
        clearTimeout(settling.current);
        settling.current = setTimeout(() => settle(reached), SETTLED_AFTER_MS);
      }}
    >
      {Array.from({length: count}, (_, index) => (
        // The focus must not reach the pages beside the shown one: it would scroll them into view.
        <div key={index} inert={index !== page} aria-hidden={index !== page} style={styles.page}>
          {isNear(index) && renderPage(index)}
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
