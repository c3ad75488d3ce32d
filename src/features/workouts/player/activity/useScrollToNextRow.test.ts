import {act, renderHook} from '@testing-library/react-native';
import type {ScrollView, View} from 'react-native';

import {isTyping} from '@/ui/overlays/isTyping';

import {useScrollToNextRow} from './useScrollToNextRow';

jest.mock('@/ui/overlays/isTyping');
jest.mock('../../timers/useRunWhenFocused', () => ({useRunWhenFocused: () => (run: () => void) => run()}));

const viewAt = (y: number, height = 60) =>
  ({measureInWindow: (tell: (...box: number[]) => void) => tell(0, y, 300, height)}) as unknown as View;

type InSight = ReturnType<typeof useScrollToNextRow>;
const scrollBy = ({scroller}: InSight, y: number, height = 500) =>
  scroller.onScroll({nativeEvent: {contentOffset: {y}, layoutMeasurement: {height}}} as never);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// The page shows what lies between 100 and 600, and is scrolled by 200.
it.each<[string, number, number | null, (inSight: InSight) => void]>([
  ['comes up from under the bar, and leaves room for a higher one', 580, 302, () => {}],
  ['comes down from above', 52, 140, () => {}],
  ['is in sight already', 500, null, () => {}],
  ['stays where a finger wants something else', 580, null, ({scroller}) => scroller.onTouchStart()],
  ['stays while the client writes', 580, null, () => jest.mocked(isTyping).mockReturnValue(true)],
  ['is found after another screen has covered the page', 580, 302, inSight => scrollBy(inSight, 0, 0)],
])('the next row %s', (_name, y, expected, meanwhile) => {
  jest.mocked(isTyping).mockReturnValue(false);
  const scrollTo = jest.fn();
  const {result, unmount} = renderHook(() => useScrollToNextRow({isVisible: true, spaceForBar: 50}));
  const {scroller, page, bar, row, show} = result.current;
  scroller.ref.current = {scrollTo} as unknown as ScrollView;
  page.current = viewAt(100);
  bar.current = viewAt(600);
  row.current = viewAt(y);
  act(() => jest.runAllTimers());
  scrollTo.mockClear();
  scrollBy(result.current, 200);

  show();
  meanwhile(result.current);
  act(() => jest.advanceTimersByTime(300));
  // Not yet: a finger may want something else.
  expect(scrollTo).not.toHaveBeenCalled();
  act(() => jest.runAllTimers());
  expect(scrollTo.mock.calls).toEqual(expected === null ? [] : [[{y: expected, animated: true}]]);
  unmount();
});
