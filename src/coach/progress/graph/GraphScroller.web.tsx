import {
  type CSSProperties,
  type MouseEvent,
  type PointerEvent,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from 'react';

import type {GraphScrollerProps} from './GraphScroller.types';

/** A browser reports no end of a scroll. */
const SETTLED_AFTER_MS = 120;
/** A mouse that moves less has clicked. */
const CLICK = 4;

/** Touch scrolls as the browser does by itself, and a mouse drags. Neither moves the pages around it. */
export function GraphScroller({
  ref,
  width,
  startsAt,
  onScroll,
  onTap,
  onStartScroll,
  onEndScroll,
  children,
}: GraphScrollerProps) {
  const scroller = useRef<HTMLDivElement>(null);
  /** Where code has scrolled to: the browser reports that as well. */
  const placedAt = useRef(startsAt);
  const isHeld = useRef(false);
  const isScrolling = useRef(false);
  const settling = useRef<ReturnType<typeof setTimeout>>(undefined);
  const mouse = useRef({grabbedAt: NaN, hasDragged: false});
  useEffect(() => () => clearTimeout(settling.current), []);

  const scrollTo = (offset: number) => {
    placedAt.current = offset;
    scroller.current!.scrollLeft = offset;
  };
  useImperativeHandle(ref, () => ({scrollTo}));
  // oxlint-disable-next-line react/exhaustive-deps -- where it starts
  useLayoutEffect(() => scrollTo(startsAt), []);

  const settle = () => {
    clearTimeout(settling.current);
    settling.current = setTimeout(() => {
      if (isHeld.current || !isScrolling.current) return;
      isScrolling.current = false;
      onEndScroll?.();
    }, SETTLED_AFTER_MS);
  };
  const hold = () => {
    isHeld.current = true;
  };
  const release = () => {
    isHeld.current = false;
    settle();
  };

  const scroll = () => {
    const {scrollLeft, clientWidth} = scroller.current!;
    // Out of sight it has no width, and no place to tell.
    if (clientWidth === 0 || Math.abs(scrollLeft - placedAt.current) < 1) return;
    placedAt.current = NaN;
    if (!isScrolling.current) {
      isScrolling.current = true;
      onStartScroll?.();
    }
    onScroll(scrollLeft);
    settle();
  };

  const grab = ({pointerType, button, clientX}: PointerEvent) => {
    if (pointerType !== 'mouse' || button !== 0) return;
    mouse.current = {grabbedAt: clientX + scroller.current!.scrollLeft, hasDragged: false};
    hold();
  };
  const drag = ({pointerId, clientX}: PointerEvent) => {
    const {grabbedAt, hasDragged} = mouse.current;
    if (Number.isNaN(grabbedAt)) return;
    const offset = grabbedAt - clientX;
    if (!hasDragged && Math.abs(offset - scroller.current!.scrollLeft) < CLICK) return;
    if (!hasDragged) scroller.current!.setPointerCapture(pointerId);
    mouse.current.hasDragged = true;
    scroller.current!.scrollLeft = offset;
  };
  const letGo = () => {
    if (Number.isNaN(mouse.current.grabbedAt)) return;
    mouse.current.grabbedAt = NaN;
    release();
  };
  const click = ({clientX, clientY}: MouseEvent) => {
    const {hasDragged} = mouse.current;
    mouse.current.hasDragged = false;
    if (hasDragged) return;
    const {left, top} = scroller.current!.getBoundingClientRect();
    onTap({x: clientX - left + scroller.current!.scrollLeft, y: clientY - top, visibleX: clientX - left});
  };

  return (
    <div
      ref={scroller}
      data-testid="graphScroller"
      tabIndex={-1}
      style={{...style, width}}
      onScroll={scroll}
      onTouchStart={hold}
      onTouchEnd={release}
      onTouchCancel={release}
      onPointerDown={grab}
      onPointerMove={drag}
      onPointerUp={letGo}
      onPointerCancel={letGo}
      onClick={click}
    >
      {children}
    </div>
  );
}

const style = {
  overflowX: 'auto',
  overflowY: 'hidden',
  overscrollBehaviorX: 'contain',
  scrollbarWidth: 'none',
  userSelect: 'none',
  WebkitTapHighlightColor: 'transparent',
} satisfies CSSProperties;
