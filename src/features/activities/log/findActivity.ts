import {isSameSecond} from 'date-fns';

import {
  ActivityHistoryDocument,
  type ActivityHistoryQuery,
} from '@/api/operations/activities/ActivityHistory.generated';
import {
  type TrackingActivityLogCreateInput,
  TrackingActivityLogByDate,
  type TrackingActivitySource,
  type TrackingActivityType,
} from '@/api/schemaTypes.generated';
import {getDayInterval} from '@/shared/periods';

interface Listed {
  trackedAt: string | null;
  type: TrackingActivityType | null;
  source: TrackingActivitySource | null;
}

/** Where a saved activity would be found, should the answer be lost: among those of its day. */
export const findActivity = <Sent extends TrackingActivityLogCreateInput>(profileId: string, sent: Sent) => ({
  query: ActivityHistoryDocument,
  variables: {
    id: profileId,
    ...getDayInterval(sent.trackedAt),
    byDate: TrackingActivityLogByDate.TrackedAt,
  },
  items: (data: ActivityHistoryQuery) => data.profile?.trackingActivityHistory,
  sent,
  isSame: (log: Listed, {type, source, trackedAt}: Sent) =>
    log.type === type && log.source === source && isSameSecond(log.trackedAt ?? 0, trackedAt),
  // Nobody logs two of a kind in one second.
  isUnique: true,
});
