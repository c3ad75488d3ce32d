/*
 * Lets the user switch between weeks and months and step through earlier ones, and hands the
 * chosen period and range to the Page. The state holds the tab and, only for an earlier period,
 * its range; the current range is derived from today instead. The tabs and the navigator use the
 * newest selection, whereas the Page gets a deferred copy of it.
 */
import {differenceInCalendarDays} from 'date-fns';
import {type ComponentType, useDeferredValue, useMemo, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useToday} from '@/core/react/today';
import {useDateLocale, useMobileTranslation} from '@/i18n';
import {DateNavigator, type DateRange, getDateRangeForPeriod, Period} from '@/shared/periods';
import {Tabs, YStack} from '@/ui';

/**
 * The order of the tabs: the index that Tabs reports is looked up here.
 */
const periods = [Period.Week, Period.Month];

export interface SelectedPeriod {
  period: Period;
  range: DateRange;
}

interface PeriodTabsProps {
  analytics: {pageOrScreen: string; activityType: string};
  /** Content of a period. Must be memoized, so that the tabs respond before it re-renders. */
  Page: ComponentType<SelectedPeriod>;
}

/** Tabs for weeks and months. Switching tabs returns to the current period. */
export function PeriodTabs({analytics, Page}: PeriodTabsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {dateLocale: locale} = useDateLocale();
  const {trackEvent} = useAnalyticsTracker();
  const today = useToday();
  // Memoized so that the ranges keep their identity between renders. Otherwise the selection below
  // would be a new object each time, and the deferred value would never settle without an extra
  // render of the Page.
  const currentRanges = useMemo(
    () => ({
      [Period.Week]: getDateRangeForPeriod({period: Period.Week, date: today, locale}),
      [Period.Month]: getDateRangeForPeriod({period: Period.Month, date: today, locale}),
    }),
    [today, locale],
  );
  const [period, setPeriod] = useState<Period>(Period.Week);
  // Undefined means the current period, which moves on when a new week or month starts.
  const [pastRange, setPastRange] = useState<DateRange>();
  const range = pastRange ?? currentRanges[period];
  const current = useMemo((): SelectedPeriod => ({period, range}), [period, range]);
  // Lags one render behind after a change. Going from week to month first shows the month's
  // navigator without a Page, because the deferred period is still the week; the Page follows in
  // the deferred render.
  const deferred = useDeferredValue(current);

  const track = (action: string, details?: {numberOfDaysBack: number}) =>
    trackEvent({...analytics, ...details, feature: 'ActivityOverview', action});
  // Clearing the range comes with every change of tab, since a stored week would make no sense as
  // a month.
  const selectTab = (index: number) => {
    const selected = periods[index] ?? Period.Week;
    setPeriod(selected);
    setPastRange(undefined);
    if (selected === Period.Month) track('MonthlyViewSelected');
  };
  const changeRange = (chosen: DateRange) => {
    // Only a range that ended before today is stored. If today is Wednesday the 14th, the week
    // from the 5th to the 11th is kept, while the one from the 12th to the 18th becomes undefined
    // and so keeps following today.
    setPastRange(chosen[1] < today ? chosen : undefined);
    // Counted from the first day of the range: 9 for the week from the 5th, and 2 for the current
    // one.
    track('DateRangeChanged', {numberOfDaysBack: differenceInCalendarDays(today, chosen[0])});
  };
  return (
    <Tabs
      index={periods.indexOf(period)}
      onIndexChange={selectTab}
      routes={periods.map(key => ({
        key,
        title: t(key),
        component: (
          <YStack f={1}>
            <DateNavigator
              period={key}
              range={key === period ? range : currentRanges[key]}
              onRangeChange={changeRange}
            />
            {key === deferred.period && <Page {...deferred} />}
          </YStack>
        ),
      }))}
    />
  );
}
