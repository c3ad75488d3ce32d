import {MockedProvider} from '@apollo/client/testing/react';
import {act, fireEvent, render, renderHook, screen} from '@testing-library/react-native';
import {enGB, enUS} from 'date-fns/locale';
import {getDefaultStore, useAtomValue} from 'jotai';
import {useState} from 'react';
import {AppState} from 'react-native';

import {UserContext} from '@/core/login/UserContext';

import {DateNavigator} from './DateNavigator';
import {type DateRange, getDateRangeForPeriod, moveRange, Period} from './dateRanges';
import {useDateInterval} from './useDateInterval';
import {widgetDateAtom} from './widgetDate';

const onDay = (month: number, day: number, hour = 12) => new Date(2027, month - 1, day, hour);
const lastMoment = (month: number, day: number) => new Date(2027, month - 1, day, 23, 59, 59, 999);

beforeEach(() => jest.useFakeTimers({now: onDay(3, 10)}));
afterEach(() => jest.useRealTimers());

describe('getDateRangeForPeriod', () => {
  it.each([
    ['American week', Period.Week, enUS, onDay(3, 7), onDay(3, 7, 0), lastMoment(3, 13)],
    ['European week', Period.Week, enGB, onDay(3, 7), onDay(3, 1, 0), lastMoment(3, 7)],
    ['month', Period.Month, enUS, onDay(1, 31), onDay(1, 1, 0), lastMoment(1, 31)],
  ])('%s', (_name, period, locale, date, start, end) => {
    expect(getDateRangeForPeriod({period, date, locale})).toEqual([start, end]);
  });
});

it('a week beside one that began at one o’clock, when the clocks changed at midnight, begins at midnight', () => {
  const week: DateRange = [onDay(9, 5, 1), lastMoment(9, 11)];
  expect(moveRange(week, Period.Week, 1)).toEqual([onDay(9, 12, 0), lastMoment(9, 18)]);
});

describe('DateNavigator', () => {
  function Navigator({period}: {period: Period}) {
    const [range, setRange] = useState<DateRange>(getDateRangeForPeriod({period, locale: enGB}));
    return <DateNavigator range={range} period={period} onRangeChange={setRange} />;
  }
  const renderNavigator = (period: Period) =>
    render(
      <UserContext value={{client: 'UnAuthenticated', role: null, setUser: jest.fn()}}>
        <MockedProvider>
          <Navigator period={period} />
        </MockedProvider>
      </UserContext>,
    );
  const press = (name: string) => fireEvent.press(screen.getByRole('button', {name}));

  it('goes back by weeks, and forward up to the present one', () => {
    renderNavigator(Period.Week);
    expect(screen.getByText('This week')).toBeTruthy();
    expect(screen.getByRole('button', {name: 'Next'})).toBeDisabled();
    press('Previous');
    expect(screen.getByText('Mar 1 - Mar 7')).toBeTruthy();
    for (let week = 0; week < 9; week++) press('Previous');
    expect(screen.getByText('Dec 28, 2026 - Jan 3')).toBeTruthy();
    for (let week = 0; week < 10; week++) press('Next');
    expect(screen.getByText('This week')).toBeTruthy();
  });

  it('goes by whole months of any length', () => {
    renderNavigator(Period.Month);
    press('Previous');
    expect(screen.getByText('Feb 1 - Feb 28')).toBeTruthy();
    press('Previous');
    expect(screen.getByText('Jan 1 - Jan 31')).toBeTruthy();
    press('Next');
    press('Next');
    expect(screen.getByText('This month')).toBeTruthy();
  });
});

describe('when the app comes back on another day', () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  const comeBackOn = (date: Date) => {
    jest.setSystemTime(date);
    const handlers = listen.mock.calls.map(([, handler]) => handler);
    act(() => handlers.forEach(handler => handler('active')));
  };
  beforeEach(() => listen.mockReset().mockReturnValue({remove: jest.fn()}));

  it.each([
    ['today moves along', undefined, onDay(3, 11, 0)],
    ['today moves along when it was given', onDay(3, 10, 8), onDay(3, 11, 0)],
    ['a day that was chosen stays', onDay(3, 2), onDay(3, 2, 0)],
  ])('useDateInterval: %s', (_name, given, startOfDay) => {
    const {result} = renderHook(() => useDateInterval(given));
    comeBackOn(onDay(3, 11));
    expect(result.current.dayInterval.from).toBe(startOfDay.toISOString());
  });

  it('useDateInterval takes a date that is given later', () => {
    const {result, rerender} = renderHook(({date}: {date: Date}) => useDateInterval(date), {
      initialProps: {date: onDay(3, 10)},
    });
    rerender({date: onDay(2, 1)});
    expect(result.current.dayInterval.from).toBe(onDay(2, 1, 0).toISOString());
  });

  it('widgetDateAtom does the same for everybody who reads it', () => {
    const store = getDefaultStore();
    store.set(widgetDateAtom, onDay(3, 10));
    const {result} = renderHook(() => useAtomValue(widgetDateAtom));
    comeBackOn(onDay(3, 11));
    expect(result.current).toEqual(onDay(3, 11));
    act(() => store.set(widgetDateAtom, onDay(3, 2)));
    comeBackOn(onDay(3, 12));
    expect(result.current).toEqual(onDay(3, 2));
  });
});
