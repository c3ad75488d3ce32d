/*
 * Chooses how an average speed in metres per second is shown, depending on the activity and the
 * user's measurement system. The result is memoized and only changes with the activity, the system
 * or the locale.
 */
import {useMemo} from 'react';

import {TrackingActivityType} from '@/api/schemaTypes.generated';
import {useLocale} from '@/i18n';
import {formatNumber} from '@/shared/formatting';
import {measureConverter, useMeasurementSystem} from '@/shared/measurement';

import {metersPerSecondToMinutesPerKilometer, metersPerSecondToMinutesPerMile} from './pace';

interface PaceFormatter {
  format: (metersPerSecond: number) => string;
  unit: string;
}

const TWO_DECIMALS = {minimumFractionDigits: 2, maximumFractionDigits: 2};

/** Runners see their pace, cyclists their speed. Undefined for most activities. */
export function usePaceFormatter({activity}: {activity: TrackingActivityType}): PaceFormatter | undefined {
  const {isMetric} = useMeasurementSystem();
  const locale = useLocale();
  return useMemo(() => {
    switch (activity) {
      // The value is still a speed and becomes a time per distance only here: 1000 metres in 300
      // seconds are shown as 05:00 min/km.
      case TrackingActivityType.Running:
      case TrackingActivityType.Walking:
        return isMetric
          ? {format: metersPerSecondToMinutesPerKilometer, unit: 'min/km'}
          : {format: metersPerSecondToMinutesPerMile, unit: 'min/mi'};
      // Unlike a pace, the speed is formatted for the locale, with two decimals: 5 m/s become
      // 18.00 km/h in English.
      case TrackingActivityType.Cycling: {
        const unit = isMetric ? 'km/h' : 'mph';
        return {format: speed => formatNumber(measureConverter(speed, 'm/s', unit), locale, TWO_DECIMALS), unit};
      }
      default:
        return undefined;
    }
  }, [activity, isMetric, locale]);
}
