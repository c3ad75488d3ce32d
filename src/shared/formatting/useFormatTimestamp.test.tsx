/*
 * Checks the labels that `useFormatTimestamp` gives for today, yesterday, this week and older
 * dates, with the time fixed at noon on a Wednesday. The table covers the hook's options, and the
 * later tests cover options per call and the change of day at midnight.
 */
import {MockedProvider} from '@apollo/client/testing/react';
import {act, renderHook} from '@testing-library/react-native';
import type {ReactNode} from 'react';

import {UserContext} from '@/core/login/UserContext';

import {type TimestampOptions, useFormatTimestamp} from './useFormatTimestamp';

/**
 * The user is signed out, so the clock has 24 hours and no query needs a mock.
 */
const wrapper = ({children}: {children: ReactNode}) => (
  <UserContext value={{client: 'UnAuthenticated', role: null, setUser: jest.fn()}}>
    <MockedProvider>{children}</MockedProvider>
  </UserContext>
);

// A Wednesday; the week began on Sunday.
const now = new Date(2027, 5, 16, 12);
beforeEach(() => jest.useFakeTimers({now}));
afterEach(() => jest.useRealTimers());

const chat: TimestampOptions = {month: 'short', relativeTodayAndYesterday: 'label-time'};
/**
 * An explicit undefined is what removes the time. If `hour` and `minute` were just missing, the
 * presets would add them, and Monday would read "Mon 00:00".
 */
const days: TimestampOptions = {...chat, relativeTodayAndYesterday: 'label', hour: undefined, minute: undefined};

// The rows sit on the edges of each range. June 13 is the Sunday that opens the week, and June 12
// the day before it. Yesterday at 23:59 is only about 12 hours ago but counts as yesterday,
// because calendar days are compared.
it.each<[string, TimestampOptions | undefined, Date, string]>([
  ['today', undefined, new Date(2027, 5, 16, 9, 5), '09:05'],
  ['yesterday', undefined, new Date(2027, 5, 15, 9, 5), 'Tue 09:05'],
  ['today', chat, new Date(2027, 5, 16, 9, 5), 'Today 09:05'],
  ['yesterday', chat, new Date(2027, 5, 15, 23, 59), 'Yesterday 23:59'],
  ['this week', chat, new Date(2027, 5, 13, 9, 5), 'Sun 09:05'],
  ['last week', chat, new Date(2027, 5, 12, 9, 5), 'Jun 12, 09:05'],
  ['last year', chat, new Date(2026, 11, 31, 9, 5), 'Dec 31, 2026, 09:05'],
  ['today', days, now, 'Today'],
  ['yesterday', days, new Date(2027, 5, 15), 'Yesterday'],
  ['this week', days, new Date(2027, 5, 14), 'Mon'],
  ['last week', days, new Date(2027, 5, 12), 'Jun 12'],
  ['last year, without the year', {...days, year: undefined}, new Date(2026, 11, 31), 'Dec 31'],
])('formats a date from %s with %j', (_day, options, date, text) => {
  const {result} = renderHook(() => useFormatTimestamp(options), {wrapper});
  expect(result.current.formatTimestamp(date).replace(/\s/g, ' ')).toBe(text);
});

it('lets a call override the hook’s options', () => {
  const {result} = renderHook(() => useFormatTimestamp(chat), {wrapper});
  // The mode of the call replaces "label-time" from the hook, so the time disappears.
  expect(result.current.formatTimestamp(now, days)).toBe('Today');
  expect(result.current.formatTimestamp(now, chat)).toBe('Today 12:00');
});

it('changes “Today” to “Yesterday” at midnight, and returns a new function then', () => {
  // `days` is a constant, so passing it can't be what changes the function.
  const {result} = renderHook(() => useFormatTimestamp(days), {wrapper});
  const {formatTimestamp} = result.current;
  // From 12:00 to 23:00, still the same day, so the function must stay the same.
  act(() => jest.advanceTimersByTime(11 * 60 * 60 * 1000));
  expect(result.current.formatTimestamp).toBe(formatTimestamp);
  // One more hour reaches midnight.
  act(() => jest.advanceTimersByTime(60 * 60 * 1000));
  expect(result.current.formatTimestamp).not.toBe(formatTimestamp);
  // `now` is the fixed start date, which is yesterday by this point.
  expect(result.current.formatTimestamp(now)).toBe('Yesterday');
});
