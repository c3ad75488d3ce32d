/*
 * Prepares the deletion of one logged activity and returns the function that starts it. The steps
 * are handed to useDelete: what to ask, which mutation to send, how to check the result and what
 * to show afterwards. Around them, the hook tracks when the client starts a deletion and when one
 * has succeeded.
 */
import {useApolloClient} from '@apollo/client/react';

import {ActivityHistoryDocument} from '@/api/operations/activities/ActivityHistory.generated';
import {
  type ActivityLogFragment as ActivityLog,
  ActivityTrackerSummaryScreen_LogArchiveDocument as TrackingActivityLogArchiveMutation,
} from '@/api/operations/activities/ActivityLog.generated';
import {TrackingActivitySource as Source} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {lacksId, queryUncached} from '@/core/graphql/queryUncached';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useDelete} from '@/shared/form';
import {getDayInterval} from '@/shared/periods';
import {trackingQueries} from '@/shared/tracking';

/** Service names aren't translated. */
const sourceApps: Partial<Record<Source, string>> = {
  [Source.AppleHealth]: 'Apple health',
  [Source.FitBit]: 'Fitbit',
  [Source.GoogleFit]: 'Health Connect',
  [Source.Strava]: 'Strava',
};

/** Returns a function that deletes the activity after a confirmation and closes its screen. */
export function useDeleteActivity({id, source, trackedAt}: Pick<ActivityLog, 'id' | 'source' | 'trackedAt'>) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_tracker'});
  const client = useApolloClient();
  const {profileId} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const track = (action: string) =>
    trackEvent({feature: 'ActivityTracking', action, pageOrScreen: 'ActivityTrackingScreen'});

  // Undefined without a source or for one that isn't in the table, such as Gps, which leads to the
  // general question. For Strava, the question names the app the activity was imported from.
  const app = source && sourceApps[source];
  const {remove} = useDelete({
    module: 'deleteActivity',
    confirmation: {
      title: t('delete_activity_confirm_title'),
      description: app ? t('delete_imported_activity_confirm_body', {app}) : t('delete_activity_confirm_body'),
    },
    // The mutation archives the log, and needs nothing but its id.
    send: () => client.mutate({mutation: TrackingActivityLogArchiveMutation, variables: {id}}),
    // Reads the history again and looks for the id in it. The log's own day is enough for that and
    // keeps the request small; without trackedAt, no interval is passed.
    isDeleted: async () => {
      const day = trackedAt ? getDayInterval(trackedAt) : {};
      const data = await queryUncached(client, ActivityHistoryDocument, {id: profileId, ...day});
      return lacksId(data?.profile?.trackingActivityHistory, id);
    },
    deletedTitle: t('activity_deleted'),
    // Sent only for a completed deletion, whereas OpenDeleteModal is sent on each press, even if
    // the client then cancels.
    onDeleted: () => track('ActivityDeleted'),
    failureTitle: t('activity_delete_error'),
    changes: trackingQueries,
    screenItemId: id,
  });
  // The event goes first, so that opening the question is tracked whatever the answer is.
  return () => {
    track('OpenDeleteModal');
    remove({id});
  };
}
