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

type Sent = TrackingActivityLogCreateInput;

/** Where a saved activity would be found, should the answer be lost: among those of its day. */
export const loggedActivities = ({profileId, type, source}: {profileId: string} & Pick<Sent, 'type' | 'source'>) => ({
  query: ActivityHistoryDocument,
  variables: ({trackedAt}: Pick<Sent, 'trackedAt'>) => ({
    id: profileId,
    ...getDayInterval(trackedAt),
    byDate: TrackingActivityLogByDate.TrackedAt,
  }),
  items: (data: ActivityHistoryQuery) => data.profile?.trackingActivityHistory,
  isSame: (log: Listed, {trackedAt}: Pick<Sent, 'trackedAt'>) =>
    log.type === type && log.source === source && isSameSecond(log.trackedAt ?? 0, trackedAt),
  // Nobody logs two of a kind in one second.
  isUnique: true,
});
