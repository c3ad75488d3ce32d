import {TrackingActivitySource} from '@/api/schemaTypes.generated';

const names: Partial<Record<TrackingActivitySource, string>> = {
  [TrackingActivitySource.AppleHealth]: 'Apple Health',
  [TrackingActivitySource.GoogleFit]: 'Health Connect',
  [TrackingActivitySource.FitBit]: 'FitBit',
  [TrackingActivitySource.Strava]: 'Strava',
};

/** The name of the service that a log came from; the same in every language. */
export const getActivitySourceText = (source: TrackingActivitySource) => names[source] ?? source;
