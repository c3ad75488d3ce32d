import {differenceInCalendarDays} from 'date-fns';
import {type ReactNode, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useDateLocale, useMobileTranslation} from '@/i18n';
import {type DateRange, DateNavigator, getDateRangeForPeriod, Period} from '@/shared/periods';
import {Tabs, YStack} from '@/ui';

const periods = [Period.Week, Period.Month];

interface ShownPeriod {
  period: Period;
  range: DateRange;
}

/** Which week or month an overview shows: at first the present week. */
export function useShownPeriod() {
  const {dateLocale: locale} = useDateLocale();
  const getPresent = (period: Period): ShownPeriod => ({period, range: getDateRangeForPeriod({period, locale})});
  const [shown, setShown] = useState(() => getPresent(Period.Week));
  return {...shown, getPresent, setShown};
}

interface PeriodTabsProps {
  shown: ReturnType<typeof useShownPeriod>;
  /** Whose overview it is, for the events. */
  analytics: {pageOrScreen: string; activityType: string};
  /** What the period holds. */
  children: ReactNode;
}

/** A tab for weeks and one for months, each with the way to earlier ones. A pressed tab begins with the present. */
export function PeriodTabs({shown, analytics, children}: PeriodTabsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'common'});
  const {trackEvent} = useAnalyticsTracker();
  const {period, getPresent, setShown} = shown;

  const track = (action: string, details?: {numberOfDaysBack: number}) =>
    trackEvent({...analytics, ...details, feature: 'ActivityOverview', action});
  const selectTab = (index: number) => {
    const next = periods[index] ?? Period.Week;
    setShown(getPresent(next));
    if (next === Period.Month) track('MonthlyViewSelected');
  };
  const changeRange = (range: DateRange) => {
    setShown({period, range});
    track('DateRangeChanged', {numberOfDaysBack: differenceInCalendarDays(new Date(), range[0])});
  };
  return (
    <Tabs
      index={periods.indexOf(period)}
      onIndexChange={selectTab}
      routes={periods.map(key => {
        const isShown = key === period;
        return {
          key,
          title: t(key),
          component: (
            <YStack f={1}>
              <DateNavigator
                period={key}
                range={isShown ? shown.range : getPresent(key).range}
                onRangeChange={changeRange}
              />
              {isShown && children}
            </YStack>
          ),
        };
      })}
    />
  );
}
