import {type CSSProperties, useLayoutEffect, useRef} from 'react';

import type {TabPagesProps} from './TabPages.types';

/** Scrolls from page to page as a browser does by itself, and reports a page as soon as most of the view is its own. */
export function TabPages({index, routes, onIndexChange}: TabPagesProps) {
  const scroller = useRef<HTMLDivElement>(null);
  const shown = useRef(0);

  useLayoutEffect(() => {
    if (!scroller.current || shown.current === index) return;
    shown.current = index;
    scroller.current.scrollLeft = index * scroller.current.clientWidth;
  }, [index]);

  return (
    <div
      ref={scroller}
      tabIndex={-1}
      style={styles.scroller}
      onScroll={({currentTarget: {scrollLeft, clientWidth}}) => {
        const next = Math.round(scrollLeft / clientWidth);
        if (next === shown.current) return;
        shown.current = next;
        onIndexChange(next);
      }}
    >
      {routes.map(({key, component}, position) => (
        // The focus must not reach the pages beside the shown one: it would scroll them into view.
        <div key={key} inert={position !== index} style={styles.page}>
          {component}
        </div>
      ))}
    </div>
  );
}

const styles = {
  scroller: {
    display: 'flex',
    flex: 1,
    minHeight: 0,
    overflowX: 'auto',
    overflowY: 'hidden',
    overscrollBehaviorX: 'contain',
    scrollSnapType: 'x mandatory',
    scrollbarWidth: 'none',
  },
  page: {
    position: 'relative',
    display: 'flex',
    flexDirection: 'column',
    flex: '0 0 100%',
    minWidth: 0,
    overflow: 'hidden',
    scrollSnapAlign: 'start',
    scrollSnapStop: 'always',
  },
} satisfies Record<string, CSSProperties>;
