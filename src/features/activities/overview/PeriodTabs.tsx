import {differenceInCalendarDays} from 'date-fns';
import {type ComponentType, useDeferredValue, useMemo, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useToday} from '@/core/react/today';
import {useDateLocale, useMobileTranslation} from '@/i18n';
import {type DateRange, DateNavigator, getDateRangeForPeriod, Period} from '@/shared/periods';
import {Tabs, YStack} from '@/ui';

const periods = [Period.Week, Period.Month];

export interface ShownPeriod {
  period: Period;
  range: DateRange;
}

interface PeriodTabsProps {
  /** Whose overview it is, for the events. */
  analytics: {pageOrScreen: string; activityType: string};
  /** What a period holds. Give it a memoised component: a press is answered before it is drawn anew. */
  Page: ComponentType<ShownPeriod>;
}

/** A tab for weeks and one for months, each with the way to earlier ones. A pressed tab begins with the present. */
export function PeriodTabs({analytics, Page}: PeriodTabsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {dateLocale: locale} = useDateLocale();
  const {trackEvent} = useAnalyticsTracker();
  const today = useToday();
  const present = useMemo(
    () => ({
      [Period.Week]: getDateRangeForPeriod({period: Period.Week, date: today, locale}),
      [Period.Month]: getDateRangeForPeriod({period: Period.Month, date: today, locale}),
    }),
    [today, locale],
  );
  const [period, setPeriod] = useState<Period>(Period.Week);
  // Without one it is the present, also when another week begins.
  const [earlier, setEarlier] = useState<DateRange>();
  const range = earlier ?? present[period];
  const shown = useMemo((): ShownPeriod => ({period, range}), [period, range]);
  const drawn = useDeferredValue(shown);

  const track = (action: string, details?: {numberOfDaysBack: number}) =>
    trackEvent({...analytics, ...details, feature: 'ActivityOverview', action});
  const selectTab = (index: number) => {
    const selected = periods[index] ?? Period.Week;
    setPeriod(selected);
    setEarlier(undefined);
    if (selected === Period.Month) track('MonthlyViewSelected');
  };
  const changeRange = (chosen: DateRange) => {
    setEarlier(chosen[1] < today ? chosen : undefined);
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
            <DateNavigator period={key} range={key === period ? range : present[key]} onRangeChange={changeRange} />
            {key === drawn.period && <Page {...drawn} />}
          </YStack>
        ),
      }))}
    />
  );
}
