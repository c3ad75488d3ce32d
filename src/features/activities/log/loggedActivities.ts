/*
 * Describes to the saving code how to look up an activity: which query to run, where its list is,
 * and which entry counts as the same.
 */
import {isSameSecond} from 'date-fns';

import {
  ActivityHistoryDocument,
  type ActivityHistoryQuery,
} from '@/api/operations/activities/ActivityHistory.generated';
import {
  TrackingActivityLogByDate,
  type TrackingActivityLogCreateInput,
  type TrackingActivitySource,
  type TrackingActivityType,
} from '@/api/schemaTypes.generated';
import {getDayInterval} from '@/shared/periods';

interface ListedActivity {
  trackedAt: string | null;
  type: TrackingActivityType | null;
  source: TrackingActivitySource | null;
}

type LogInput = TrackingActivityLogCreateInput;

/** Finds a saved activity after a lost response, by searching the same day. */
export const loggedActivities = ({
  profileId,
  type,
  source,
}: {profileId: string} & Pick<LogInput, 'type' | 'source'>) => ({
  query: ActivityHistoryDocument,
  variables: ({trackedAt}: Pick<LogInput, 'trackedAt'>) => ({
    id: profileId,
    ...getDayInterval(trackedAt),
    byDate: TrackingActivityLogByDate.TrackedAt,
  }),
  // Undefined if there is no profile, which differs from an empty day.
  items: (data: ActivityHistoryQuery) => data.profile?.trackingActivityHistory,
  // Milliseconds are ignored: 10:15:30.100 matches 10:15:30.900, but not 10:15:31.000. A missing
  // date becomes 0, the start of 1970, and so doesn't match a current activity.
  isSame: (log: ListedActivity, {trackedAt}: Pick<LogInput, 'trackedAt'>) =>
    log.type === type && log.source === source && isSameSecond(log.trackedAt ?? 0, trackedAt),
  // The type and the second identify an activity.
  isUnique: true,
});
