/*
 * Tests date ranges, the navigator that steps through them, and the hooks that follow the current
 * day, all on a fake clock. The clock matters twice: it decides what "this week" means, and
 * advancing it shows what happens to a screen left open past midnight. Clock changes are covered
 * by evaluating code in another time zone and by a range that starts at 1:00.
 */
import {MockedProvider} from '@apollo/client/testing/react';
import {act, fireEvent, render, renderHook, screen} from '@testing-library/react-native';
import {enGB, enUS} from 'date-fns/locale';
import {getDefaultStore} from 'jotai';
import {useState} from 'react';

import {UserContext} from '@/core/login/UserContext';
import {evalInTimeZones} from '@testing/evalInTimeZones';

import {DateNavigator} from './DateNavigator';
import {type DateRange, getDateRangeForPeriod, moveRange, Period} from './dateRanges';
import {useDateInterval} from './useDateInterval';
import {useWidgetDate, widgetDateAtom} from './widgetDate';

/**
 * Takes months from 1, unlike `Date`. Noon is the default, so a result at midnight shows that the
 * time was really reset.
 */
const onDay = (month: number, day: number, hour = 12) => new Date(2027, month - 1, day, hour);
const lastMoment = (month: number, day: number) => new Date(2027, month - 1, day, 23, 59, 59, 999);

// A Wednesday, so the current week starts before today and ends after it in both locales.
beforeEach(() => jest.useFakeTimers({now: onDay(3, 10)}));
afterEach(() => jest.useRealTimers());

describe('getDateRangeForPeriod', () => {
  // Sunday, March 7 opens the American week but closes the European one, so the same date gives
  // two different weeks.
  it.each([
    ['returns an American week', Period.Week, enUS, onDay(3, 7), onDay(3, 7, 0), lastMoment(3, 13)],
    ['returns a European week', Period.Week, enGB, onDay(3, 7), onDay(3, 1, 0), lastMoment(3, 7)],
    ['returns a month', Period.Month, enUS, onDay(1, 31), onDay(1, 1, 0), lastMoment(1, 31)],
  ])('%s', (_name, period, locale, date, start, end) => {
    expect(getDateRangeForPeriod({period, date, locale})).toEqual([start, end]);
  });
});

it('weeks have seven days in Greenland, where clocks skip an hour before midnight in spring', () => {
  const code = `
    const {enUS: locale} = require('date-fns/locale');
    const {getDateRangeForPeriod, moveRange} = require('./dateRanges.ts');
    const getWeek = date => getDateRangeForPeriod({period: 'week', date: new Date(date), locale});`;
  // Midnight is 02:00 UTC at the start. Saturday loses its last hour, so it ends at 22:59:59.999
  // local time, one millisecond before 01:00 UTC. Setting the time to 23:59 would land in the next
  // week.
  const week = ['2027-03-21T02:00:00.000Z', '2027-03-28T00:59:59.999Z'];
  // The week must come out the same whether it is computed directly or reached by moving on from
  // the week before.
  const weeks = evalInTimeZones(__dirname, code, [
    ['America/Nuuk', "getWeek('2027-03-24')"],
    ['America/Nuuk', "moveRange(getWeek('2027-03-17'), 'week', 1)"],
  ]);
  expect(weeks).toEqual([week, week]);
});

it('moveRange returns a week from midnight if the previous one starts at 1:00 because of a clock change', () => {
  // Adding a week keeps the time of day, so without a reset to midnight the next week would start
  // at 1:00 too.
  const week: DateRange = [onDay(9, 5, 1), lastMoment(9, 11)];
  expect(moveRange(week, Period.Week, 1)).toEqual([onDay(9, 12, 0), lastMoment(9, 18)]);
});

describe('DateNavigator', () => {
  // Holds the range as a parent would, because the navigator doesn't change it itself.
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

  it('steps back by weeks, and forward up to the current one', () => {
    renderNavigator(Period.Week);
    expect(screen.getByText('This week')).toBeTruthy();
    expect(screen.getByRole('button', {name: 'Next'})).toBeDisabled();
    press('Previous');
    expect(screen.getByText('Mar 1 - Mar 7')).toBeTruthy();
    // Ten weeks back in total: 70 days before March 8 is December 28. The year is shown only for
    // the date outside the current one.
    for (let week = 0; week < 9; week++) press('Previous');
    expect(screen.getByText('Dec 28, 2026 - Jan 3')).toBeTruthy();
    for (let week = 0; week < 10; week++) press('Next');
    expect(screen.getByText('This week')).toBeTruthy();
  });

  it('can move on to a week that has started since it was opened', () => {
    renderNavigator(Period.Week);
    // It is March 17 now, but the range stays at March 8 to 14. Its end has passed, so the label
    // turns into dates and the next button is enabled.
    act(() => jest.advanceTimersByTime(7 * 24 * 60 * 60 * 1000));
    expect(screen.getByText('Mar 8 - Mar 14')).toBeTruthy();
    press('Next');
    expect(screen.getByText('This week')).toBeTruthy();
  });

  // The end is computed anew for each month, so going from March through February's 28 days still
  // gives January 31.
  it('steps by whole months', () => {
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

describe('after midnight', () => {
  // Runs from noon to noon, which crosses midnight exactly once. `act` lets the updates caused by
  // the timers render before the assertions.
  const sleep = () => act(() => jest.advanceTimersByTime(24 * 60 * 60 * 1000));

  it.each([
    ['moves on to the new day', undefined, onDay(3, 11, 0)],
    ['keeps a given day', onDay(3, 2), onDay(3, 2, 0)],
  ])('useDateInterval %s', (_name, given, startOfDay) => {
    const {result} = renderHook(() => useDateInterval(given));
    sleep();
    expect(result.current.dayInterval.from).toBe(startOfDay.toISOString());
  });

  // The second row picks 8:00 today, not the current time, so "today" has to be recognised by
  // calendar day. The last row keeps its noon, as another day is returned unchanged.
  it.each([
    ['moves on to the new day', null, onDay(3, 11, 0)],
    ['moves on to the new day if today was selected', onDay(3, 10, 8), onDay(3, 11, 0)],
    ['keeps another selected day', onDay(3, 2), onDay(3, 2)],
  ])('useWidgetDate %s', (_name, picked, expected) => {
    // The hook is rendered without a provider, so it reads the atom from the default store.
    const store = getDefaultStore();
    store.set(widgetDateAtom, picked);
    const {result} = renderHook(useWidgetDate);
    sleep();
    expect(result.current).toEqual(expected);
    // The default store outlives the test, so a picked day would carry over if it weren't cleared.
    act(() => store.set(widgetDateAtom, null));
  });
});
