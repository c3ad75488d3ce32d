import {useApolloClient} from '@apollo/client/react';
import {StackActions, useFocusEffect, useNavigation} from '@react-navigation/native';
import {useCallback, useRef, useState} from 'react';

import {ActivityHistoryDocument} from '@/api/operations/activities/ActivityHistory.generated';
import {ActivityTrackerSummaryScreen_LogUpdateDocument} from '@/api/operations/activities/ActivityLog.generated';
import {LogActivityScreen_LogCreateDocument} from '@/api/operations/activities/LogActivity.generated';
import {
  TrackingActivityLogByDate,
  TrackingActivitySource,
  type TrackingActivityType,
} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {askServer} from '@/core/graphql/askServer';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useAppReview} from '@/shared/celebration';
import {useSave} from '@/shared/form';
import {trackingQueries} from '@/shared/tracking';
import {Toast} from '@/ui';

import type {formatFormData} from './activityForm';

type ActivityRecord = ReturnType<typeof formatFormData>;

interface SaveActivityOptions {
  type: TrackingActivityType;
  onSave?: () => void | Promise<void>;
}

/** Saves the activity once, and leads on. If only what comes next fails, the next press repeats that alone. */
export function useSaveActivity({type, onSave}: SaveActivityOptions) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const client = useApolloClient();
  const {mutate} = client;
  const {profileId} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {triggerAppReview} = useAppReview();
  const writing = useSave({module: 'LogActivityScreen', changes: trackingQueries});
  const completing = useSave({module: 'LogActivityScreen.onSave'});
  const [isSaved, setIsSaved] = useState(false);
  const [isCompleted, setIsCompleted] = useState(false);
  const [isLeaving, setIsLeaving] = useState(false);
  const sentTime = useRef('');

  // Another screen may lie over the form by then: it goes once it is in front again.
  const leave = useCallback(() => {
    if (!isLeaving) return;
    const hasOverview = navigation.getState()?.routes.some(({name}) => name === 'ActivityOverviewActivityScreen');
    if (hasOverview) navigation.goBack();
    else navigation.dispatch(StackActions.replace('ActivityOverviewActivityScreen', {activityType: type}));
  }, [isLeaving, navigation, type]);
  useFocusEffect(leave);

  const complete = async (onComplete: () => void | Promise<void>) =>
    setIsCompleted(await completing.save(async () => onComplete()));

  const save = async (send: () => Promise<unknown>, action: string, hasArrived?: () => Promise<boolean>) => {
    const onSaved = () => {
      setIsSaved(true);
      Toast.show({status: 'success', title: t('activity_tracker.activity_saved')});
      trackEvent({feature: 'ManualTracking', action, pageOrScreen: 'LogActivityScreen', activityType: type});
    };
    if (!isSaved && !(await writing.save(send, {hasArrived, onSaved}))) return;
    if (onSave) await complete(onSave);
    else setIsLeaving(true);
  };

  const createActivityLog = (record: ActivityRecord) => {
    const send = async () => {
      sentTime.current = record.trackedAt;
      const input = {...record, type, source: TrackingActivitySource.Manual};
      await mutate({mutation: LogActivityScreen_LogCreateDocument, variables: {input}});
      void triggerAppReview();
    };
    const hasArrived = async () => {
      const data = await askServer(client, ActivityHistoryDocument, {
        id: profileId,
        from: sentTime.current,
        to: sentTime.current,
        byDate: TrackingActivityLogByDate.TrackedAt,
      });
      return Boolean(data?.profile?.trackingActivityHistory?.some(log => log.type === type));
    };
    return save(send, 'LoggingSubmitted', hasArrived);
  };

  const editActivityLog = (changes: Partial<ActivityRecord>, id: string) =>
    save(
      () =>
        mutate({
          mutation: ActivityTrackerSummaryScreen_LogUpdateDocument,
          variables: {input: {id, ...changes}},
          context: {isRepeatable: true},
        }),
      'LoggingEdited',
    );

  return {
    isSaving: writing.isSaving || completing.isSaving || isCompleted || isLeaving,
    isSaved,
    createActivityLog,
    editActivityLog,
    skip: (onSkip: () => void | Promise<void>) => void complete(onSkip),
  };
}
