/*
 * Maps the source of a log to the service name shown to the client, falling back to the raw source
 * value if there is no entry, as for Manual.
 */
import {TrackingActivitySource} from '@/api/schemaTypes.generated';

const names: Partial<Record<TrackingActivitySource, string>> = {
  [TrackingActivitySource.AppleHealth]: 'Apple Health',
  [TrackingActivitySource.GoogleFit]: 'Health Connect',
  [TrackingActivitySource.FitBit]: 'FitBit',
  [TrackingActivitySource.Strava]: 'Strava',
};

/** Service names aren't translated. */
export const getActivitySourceText = (source: TrackingActivitySource) => names[source] ?? source;
