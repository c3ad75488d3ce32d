/*
 * Runs the hook with fake timers and fake views at fixed window positions, then compares the
 * `scrollTo` calls with the expected offset. Each case changes the row's position or what happens
 * during the delay after `show`.
 */
import {act, renderHook} from '@testing-library/react-native';
import type {ScrollView, View} from 'react-native';

import {isTyping} from '@/ui/overlays/isTyping';

import {useScrollToNextRow} from './useScrollToNextRow';

jest.mock('@/ui/overlays/isTyping');
// Runs the callback at once, as if the screen had focus.
jest.mock('../../timers/useRunWhenFocused', () => ({useRunWhenFocused: () => (run: () => void) => run()}));

/**
 * Only `measureInWindow` is needed. It answers synchronously, so the nested measurements finish
 * within the timer.
 */
const viewAt = (y: number, height = 60) =>
  ({measureInWindow: (callback: (...box: number[]) => void) => callback(0, y, 300, height)}) as unknown as View;

type NextRowScroll = ReturnType<typeof useScrollToNextRow>;
const scrollBy = ({scroller}: NextRowScroll, y: number, height = 500) =>
  scroller.onScroll({nativeEvent: {contentOffset: {y}, layoutMeasurement: {height}}} as never);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// The visible area is from y = 100 to 600, and the page is scrolled by 200.
it.each<[string, number, number | null, (nextRowScroll: NextRowScroll) => void]>([
  ['scrolls up a row below the bar, leaving space for the rest timer', 580, 302, () => {}],
  ['scrolls down a row above the visible area', 52, 140, () => {}],
  ['doesn’t scroll if the row is visible', 500, null, () => {}],
  ['doesn’t scroll if the user touches the page', 580, null, ({scroller}) => scroller.onTouchStart()],
  ['doesn’t scroll while the user is typing', 580, null, () => jest.mocked(isTyping).mockReturnValue(true)],
  [
    'uses the right scroll position after another screen covered the page',
    580,
    302,
    nextRowScroll => scrollBy(nextRowScroll, 0, 0),
  ],
])('%s', (_name, y, expected, meanwhile) => {
  // The typing case sets this to true, which would otherwise leak into later cases.
  jest.mocked(isTyping).mockReturnValue(false);
  const scrollTo = jest.fn();
  const {result, unmount} = renderHook(() => useScrollToNextRow({isVisible: true, spaceForBar: 50}));
  const {scroller, page, bar, row, show} = result.current;
  scroller.ref.current = {scrollTo} as unknown as ScrollView;
  page.current = viewAt(100);
  bar.current = viewAt(600);
  row.current = viewAt(y);
  // Becoming visible on mount schedules a scroll of its own. It is played out and cleared here, so
  // that only `show` counts below.
  act(() => jest.runAllTimers());
  scrollTo.mockClear();
  scrollBy(result.current, 200);

  show();
  meanwhile(result.current);
  // Still short of the hook's delay of 350 ms.
  act(() => jest.advanceTimersByTime(300));
  // Waits, in case the user touches the page.
  expect(scrollTo).not.toHaveBeenCalled();
  act(() => jest.runAllTimers());
  // For a row at 580, its end with the margin is 580 + 60 + 12 = 652, which is 52 below the bar at
  // 600. With 50 for the timer and the current offset of 200 that makes 302. For a row at 52, 52 -
  // 12 - 100 = -60 gives 140.
  expect(scrollTo.mock.calls).toEqual(expected === null ? [] : [[{y: expected, animated: true}]]);
  unmount();
});
