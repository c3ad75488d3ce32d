import type {ActivityTrackerSummaryScreen_LogQuery} from '@/api/operations/activities/ActivityLog.generated';

type Profile = NonNullable<NonNullable<ActivityTrackerSummaryScreen_LogQuery['me']>['profile']>;

/** An activity with all that its summary shows and its form changes. */
export type ActivityLog = NonNullable<Profile['trackingActivityLog']>;
