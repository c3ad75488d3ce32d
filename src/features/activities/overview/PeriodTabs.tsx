import {differenceInCalendarDays} from 'date-fns';
import {type ComponentType, useDeferredValue, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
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
  const getPresent = (period: Period): ShownPeriod => ({period, range: getDateRangeForPeriod({period, locale})});
  const [shown, setShown] = useState(() => getPresent(Period.Week));
  const drawn = useDeferredValue(shown);

  const track = (action: string, details?: {numberOfDaysBack: number}) =>
    trackEvent({...analytics, ...details, feature: 'ActivityOverview', action});
  const selectTab = (index: number) => {
    const period = periods[index] ?? Period.Week;
    setShown(getPresent(period));
    if (period === Period.Month) track('MonthlyViewSelected');
  };
  const changeRange = (range: DateRange) => {
    setShown({period: shown.period, range});
    track('DateRangeChanged', {numberOfDaysBack: differenceInCalendarDays(new Date(), range[0])});
  };
  return (
    <Tabs
      index={periods.indexOf(shown.period)}
      onIndexChange={selectTab}
      routes={periods.map(period => ({
        key: period,
        title: t(period),
        component: (
          <YStack f={1}>
            <DateNavigator {...(period === shown.period ? shown : getPresent(period))} onRangeChange={changeRange} />
            {period === drawn.period && <Page {...drawn} />}
          </YStack>
        ),
      }))}
    />
  );
}
