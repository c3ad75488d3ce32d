import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {ActivityTrackerSummaryScreen_LogUpdateDocument} from '@/api/operations/activities/ActivityLog.generated';
import {LogActivityScreen_LogCreateDocument} from '@/api/operations/activities/LogActivity.generated';
import {
  type TrackingActivityLogUpdateInput,
  TrackingActivitySource,
  type TrackingActivityType,
} from '@/api/schemaTypes.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {useAppReview} from '@/shared/celebration';
import {type PersistedDraft, useSaveAndClose, useSaveItem} from '@/shared/form';
import {trackingQueries} from '@/shared/tracking';
import {Toast} from '@/ui';

import {loggedActivities} from '../loggedActivities';
import {showOverview} from '../showOverview';
import type {ActivityRecord} from './activityForm';

const source = TrackingActivitySource.Manual;

type WhatFollows = () => void | Promise<void>;

interface SaveActivityOptions {
  type: TrackingActivityType;
  /** Of the one that is corrected. */
  id: string | undefined;
  draft: PersistedDraft;
  /** What of it goes to the server when it is corrected. */
  getCorrection: (record: ActivityRecord) => Omit<TrackingActivityLogUpdateInput, 'id'>;
  onSave?: WhatFollows;
}

/** Saves the activity once, and leads on. If only its task can't be completed, the next press repeats that alone. */
export function useSaveActivity({type, id, draft, getCorrection, onSave}: SaveActivityOptions) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const client = useApolloClient();
  const {profileId} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {triggerAppReview} = useAppReview();
  const following = useSaveAndClose({
    module: 'LogActivityScreen.onSave',
    about: draft.key,
    failureTitle: t('planner.unable_to_update_task_status'),
  });
  // The form was reopened after its activity had been saved.
  const [isOnlyTaskLeft] = useState(following.isSaving);
  const goOn = async (whatFollows: WhatFollows) => {
    // If the user has left, the task is completed later.
    const isDone = await following.save(async () => whatFollows(), {retryAfterLeave: false});
    // The task is what there is to know of now.
    if (!isDone) Toast.hideSuccesses();
  };

  const close = () => {
    const hasOverview = navigation.getState()?.routes.some(({name}) => name === 'ActivityOverviewActivityScreen');
    if (hasOverview) navigation.goBack();
    else navigation.dispatch(showOverview(type));
  };
  const {isSaving, ...item} = useSaveItem({
    module: 'LogActivityScreen',
    changes: trackingQueries,
    draft,
    id,
    create: (record: ActivityRecord) =>
      client.mutate({
        mutation: LogActivityScreen_LogCreateDocument,
        variables: {input: {...record, type, source}},
      }),
    update: (id, record) =>
      client.mutate({
        mutation: ActivityTrackerSummaryScreen_LogUpdateDocument,
        variables: {input: {id, ...getCorrection(record)}},
        context: {canRetry: true},
      }),
    ...loggedActivities({profileId, type, source}),
    onSaved: () => {
      Toast.show({status: 'success', title: t('activity_tracker.activity_saved')});
      trackEvent({
        feature: 'ManualTracking',
        action: id ? 'LoggingEdited' : 'LoggingSubmitted',
        pageOrScreen: 'LogActivityScreen',
        activityType: type,
      });
      if (!id) void triggerAppReview();
      if (onSave) void goOn(onSave);
    },
    close: onSave ? false : close,
  });

  const isSaved = item.isSaved || isOnlyTaskLeft;
  return {
    isSaving: isSaving || following.isSaving,
    isSaved,
    save: item.save,
    completeTask: isSaved && onSave ? () => void goOn(onSave) : undefined,
    skip: (onSkip: WhatFollows) => {
      draft.clear();
      void goOn(onSkip);
    },
  };
}
