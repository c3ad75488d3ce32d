export interface ScrollMetrics {
  offset: number;
  visibleHeight: number;
  contentHeight: number;
}

const CLOSE = 20;
/** Less is the rounding of a browser that shows the page enlarged. */
const MOVED = 1;

export const isCloseToBottom = ({offset, visibleHeight, contentHeight}: ScrollMetrics) =>
  visibleHeight + offset >= contentHeight - CLOSE;

/** Whether somebody has moved the list back. A list that has become shorter moves by itself. */
export const isScrolledUp = (before: ScrollMetrics, now: ScrollMetrics) =>
  now.offset < before.offset - MOVED && now.contentHeight >= before.contentHeight && !isCloseToBottom(now);
