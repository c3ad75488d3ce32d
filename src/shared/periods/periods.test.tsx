import {MockedProvider} from '@apollo/client/testing/react';
import {act, fireEvent, render, renderHook, screen} from '@testing-library/react-native';
import {enGB, enUS} from 'date-fns/locale';
import {getDefaultStore} from 'jotai';
import {useState} from 'react';

import {UserContext} from '@/core/login/UserContext';
import {answerInZones} from '@testing/answerInZones';

import {DateNavigator} from './DateNavigator';
import {type DateRange, getDateRangeForPeriod, moveRange, Period} from './dateRanges';
import {useDateInterval} from './useDateInterval';
import {useWidgetDate, widgetDateAtom} from './widgetDate';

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

it('a week has seven days in Greenland, where an hour before midnight is skipped in spring', () => {
  const code = `
    const {enUS: locale} = require('date-fns/locale');
    const {getDateRangeForPeriod, moveRange} = require('./dateRanges.ts');
    const getWeek = date => getDateRangeForPeriod({period: 'week', date: new Date(date), locale});`;
  const week = ['2027-03-21T02:00:00.000Z', '2027-03-28T00:59:59.999Z'];
  const weeks = answerInZones(__dirname, code, [
    ['America/Nuuk', "getWeek('2027-03-24')"],
    ['America/Nuuk', "moveRange(getWeek('2027-03-17'), 'week', 1)"],
  ]);
  expect(weeks).toEqual([week, week]);
});

it('a week beside one that began at one o’clock, when the clocks changed at midnight, begins at midnight', () => {
  const week: DateRange = [onDay(9, 5, 1), lastMoment(9, 11)];
  expect(moveRange(week, Period.Week, 1)).toEqual([onDay(9, 12, 0), lastMoment(9, 18)]);
});

describe('DateNavigator', () => {
  function Navigator({period}: {period: Period}) {
    const [range, setRange] = useState<DateRange>(getDateRangeForPeriod({period, date: new Date(), locale: enGB}));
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

  it('leads on to a week that has begun since', () => {
    renderNavigator(Period.Week);
    act(() => jest.advanceTimersByTime(7 * 24 * 60 * 60 * 1000));
    expect(screen.getByText('Mar 8 - Mar 14')).toBeTruthy();
    press('Next');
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

describe('after a night', () => {
  const sleep = () => act(() => jest.advanceTimersByTime(24 * 60 * 60 * 1000));

  it.each([
    ['today moves along', undefined, onDay(3, 11, 0)],
    ['a day that was given stays', onDay(3, 2), onDay(3, 2, 0)],
  ])('useDateInterval: %s', (_name, given, startOfDay) => {
    const {result} = renderHook(() => useDateInterval(given));
    sleep();
    expect(result.current.dayInterval.from).toBe(startOfDay.toISOString());
  });

  it.each([
    ['today, until a day is picked', null, onDay(3, 11, 0)],
    ['today, for who has picked today', onDay(3, 10, 8), onDay(3, 11, 0)],
    ['the day that was picked', onDay(3, 2), onDay(3, 2)],
  ])('the widgets show %s', (_name, picked, shown) => {
    const store = getDefaultStore();
    store.set(widgetDateAtom, picked);
    const {result} = renderHook(useWidgetDate);
    sleep();
    expect(result.current).toEqual(shown);
    act(() => store.set(widgetDateAtom, null));
  });
});
