import {useApolloClient} from '@apollo/client/react';
import {endOfDay, startOfDay} from 'date-fns';

import {ActivityHistoryDocument} from '@/api/operations/activities/ActivityHistory.generated';
import {ActivityTrackerSummaryScreen_LogArchiveDocument as TrackingActivityLogArchiveMutation} from '@/api/operations/activities/ActivityLog.generated';
import {TrackingActivitySource as Source} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {askServer} from '@/core/graphql/askServer';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useSaveAndClose} from '@/shared/form';
import {trackingQueries} from '@/shared/tracking';
import {Dialog, Toast} from '@/ui';

import type {ActivityLog} from '../activityLog';

/** As the question names them, in every language. */
const sourceApps: Partial<Record<Source, string>> = {
  [Source.AppleHealth]: 'Apple health',
  [Source.FitBit]: 'Fitbit',
  [Source.GoogleFit]: 'Google fit',
  [Source.Strava]: 'Strava',
};

/** So long the dialog takes to go. */
const DIALOG_CLOSES_IN_MS = 300;

/** Gives a function that asks, deletes the activity and closes its screen. */
export function useDeleteActivity({id, source, trackedAt}: Pick<ActivityLog, 'id' | 'source' | 'trackedAt'>) {
  const {t} = useMobileTranslation({keyPrefix: 'activity_tracker'});
  const {t: tCommon} = useMobileTranslation({keyPrefix: 'common'});
  const client = useApolloClient();
  const {profileId} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {saveAndClose} = useSaveAndClose({
    module: 'deleteActivity',
    failureTitle: t('activity_delete_error'),
    changes: trackingQueries,
  });
  const track = (action: string) =>
    trackEvent({feature: 'ActivityTracking', action, pageOrScreen: 'ActivityTrackingScreen'});

  const archive = async () => {
    await new Promise(resolve => setTimeout(resolve, DIALOG_CLOSES_IN_MS));
    await client.mutate({mutation: TrackingActivityLogArchiveMutation, variables: {id}});
  };
  const hasArrived = async () => {
    const day = trackedAt ? {from: startOfDay(trackedAt).toISOString(), to: endOfDay(trackedAt).toISOString()} : {};
    const data = await askServer(client, ActivityHistoryDocument, {id: profileId, ...day});
    return data?.profile?.trackingActivityHistory?.every(log => log.id !== id) ?? false;
  };
  const onSaved = () => {
    Toast.show({status: 'info', title: t('activity_deleted')});
    track('ActivityDeleted');
  };

  return () => {
    track('OpenDeleteModal');
    const app = source && sourceApps[source];
    Dialog.show({
      variant: 'destructive',
      title: t('delete_activity_confirm_title'),
      description: app ? t('delete_imported_activity_confirm_body', {app}) : t('delete_activity_confirm_body'),
      cancelLabel: tCommon('cancel'),
      submitLabel: tCommon('delete'),
      onSubmit: () => void saveAndClose(archive, {hasArrived, onSaved}),
    });
  };
}
