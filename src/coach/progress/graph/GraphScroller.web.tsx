import {
  type CSSProperties,
  type MouseEvent,
  type PointerEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from 'react';
import {View} from 'react-native';

import type {GraphScrollerProps} from './GraphScroller.types';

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
  const isScrolling = useRef(false);
  const mouse = useRef({grabbedAt: NaN, hasDragged: false});

  const scrollTo = (offset: number) => {
    placedAt.current = offset;
    scroller.current!.scrollLeft = offset;
  };
  useImperativeHandle(ref, () => ({scrollTo}));
  // oxlint-disable-next-line react/exhaustive-deps -- where it starts
  useLayoutEffect(() => scrollTo(startsAt), []);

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
  };
  const endScroll = () => {
    // To the browser each step of a mouse is a scroll of its own.
    if (!isScrolling.current || !Number.isNaN(mouse.current.grabbedAt)) return;
    isScrolling.current = false;
    onEndScroll?.();
  };

  const grab = ({pointerType, button, clientX}: PointerEvent) => {
    if (pointerType !== 'mouse' || button !== 0) return;
    mouse.current = {grabbedAt: clientX + scroller.current!.scrollLeft, hasDragged: false};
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
    endScroll();
  };
  const click = ({clientX, clientY}: MouseEvent) => {
    const {hasDragged} = mouse.current;
    mouse.current.hasDragged = false;
    if (hasDragged) return;
    const {left, top} = scroller.current!.getBoundingClientRect();
    onTap({x: clientX - left + scroller.current!.scrollLeft, y: clientY - top, visibleX: clientX - left});
  };

  return (
    <View {...keepsTouches}>
      <div
        ref={scroller}
        data-testid="graphScroller"
        tabIndex={-1}
        style={{...style, width}}
        onScroll={scroll}
        onScrollEnd={endScroll}
        onPointerDown={grab}
        onPointerMove={drag}
        onPointerUp={letGo}
        onPointerCancel={letGo}
        onClick={click}
      >
        {children}
      </div>
    </View>
  );
}

// The pages around it would follow the finger too.
const keepsTouches = {onStartShouldSetResponder: () => true, onResponderTerminationRequest: () => false};

const style = {
  overflowX: 'auto',
  overflowY: 'hidden',
  overscrollBehaviorX: 'contain',
  scrollbarWidth: 'none',
  userSelect: 'none',
  WebkitTapHighlightColor: 'transparent',
} satisfies CSSProperties;
