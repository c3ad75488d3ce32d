export interface ScrollMetrics {
  offset: number;
  visibleHeight: number;
  contentHeight: number;
}

const BOTTOM_THRESHOLD = 20;
/** Smaller changes are rounding errors in zoomed browsers. */
const MIN_SCROLL = 1;

export const isCloseToBottom = ({offset, visibleHeight, contentHeight}: ScrollMetrics) =>
  visibleHeight + offset >= contentHeight - BOTTOM_THRESHOLD;

/** Whether the user has scrolled up. If the list gets shorter, its offset changes without the user. */
export const isScrolledUp = (before: ScrollMetrics, now: ScrollMetrics) =>
  now.offset < before.offset - MIN_SCROLL && now.contentHeight >= before.contentHeight && !isCloseToBottom(now);
