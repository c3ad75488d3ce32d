import {useApolloClient} from '@apollo/client/react';
import {StackActions, useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {
  ActivityHistoryDocument,
  type ActivityHistoryQuery,
} from '@/api/operations/activities/ActivityHistory.generated';
import {ActivityTrackerSummaryScreen_LogUpdateDocument} from '@/api/operations/activities/ActivityLog.generated';
import {LogActivityScreen_LogCreateDocument} from '@/api/operations/activities/LogActivity.generated';
import {
  TrackingActivityLogByDate,
  TrackingActivitySource,
  type TrackingActivityType,
} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useAppReview} from '@/shared/celebration';
import {useClosing, useSave} from '@/shared/form';
import {trackingQueries} from '@/shared/tracking';
import {Toast} from '@/ui';

import type {formatFormData} from './activityForm';

type ActivityRecord = ReturnType<typeof formatFormData>;

interface SaveActivityOptions {
  type: TrackingActivityType;
  onSave?: () => void | Promise<void>;
}

/** Saves the activity once, and leads on. If only its task can't be completed, the next press repeats that alone. */
export function useSaveActivity({type, onSave}: SaveActivityOptions) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const client = useApolloClient();
  const {mutate} = client;
  const {profileId} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {triggerAppReview} = useAppReview();
  const writing = useSave({module: 'LogActivityScreen', changes: trackingQueries});
  const completing = useSave({
    module: 'LogActivityScreen.onSave',
    failureTitle: t('planner.unable_to_update_task_status'),
  });
  const [isSaved, setIsSaved] = useState(false);
  const [isCompleted, setIsCompleted] = useState(false);
  const [isLeaving, setIsLeaving] = useState(false);

  useClosing(isCompleted);
  useClosing(isLeaving, () => {
    const hasOverview = navigation.getState()?.routes.some(({name}) => name === 'ActivityOverviewActivityScreen');
    if (hasOverview) navigation.goBack();
    else navigation.dispatch(StackActions.replace('ActivityOverviewActivityScreen', {activityType: type}));
  });

  const update = (id: string, changes: Partial<ActivityRecord>) =>
    mutate({
      mutation: ActivityTrackerSummaryScreen_LogUpdateDocument,
      variables: {input: {id, ...changes}},
      context: {isRepeatable: true},
    });

  const complete = async (onComplete: () => void | Promise<void>) => {
    const isDone = await completing.save(async () => onComplete());
    setIsCompleted(isDone);
    // The task is what there is to know of now.
    if (!isDone) Toast.hideSuccesses();
  };

  const save = async (send: () => Promise<unknown>, action: string, created?: ActivityRecord) => {
    const onSaved = () => {
      setIsSaved(true);
      Toast.show({status: 'success', title: t('activity_tracker.activity_saved')});
      trackEvent({feature: 'ManualTracking', action, pageOrScreen: 'LogActivityScreen', activityType: type});
    };
    const creates = created && {
      query: ActivityHistoryDocument,
      variables: {
        id: profileId,
        from: created.trackedAt,
        to: created.trackedAt,
        byDate: TrackingActivityLogByDate.TrackedAt,
      },
      items: (data: ActivityHistoryQuery) => data.profile?.trackingActivityHistory,
      sent: created,
      isSame: (log: {type: TrackingActivityType | null}) => log.type === type,
      correct: ({id}: {id: string}) => update(id, created),
      // Nobody logs two in one millisecond.
      isUnique: true,
    };
    if (!isSaved && !(await writing.save(send, {creates, onSaved}))) return;
    if (onSave) await complete(onSave);
    else setIsLeaving(true);
  };

  const createActivityLog = (record: ActivityRecord) => {
    const send = async () => {
      const input = {...record, type, source: TrackingActivitySource.Manual};
      const answer = await mutate({mutation: LogActivityScreen_LogCreateDocument, variables: {input}});
      void triggerAppReview();
      return answer;
    };
    return save(send, 'LoggingSubmitted', record);
  };

  const editActivityLog = (changes: Partial<ActivityRecord>, id: string) =>
    save(() => update(id, changes), 'LoggingEdited');

  return {
    isSaving: writing.isSaving || completing.isSaving || isCompleted || isLeaving,
    isSaved,
    createActivityLog,
    editActivityLog,
    skip: (onSkip: () => void | Promise<void>) => void complete(onSkip),
  };
}
