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
import {type KeptDraft, useSaveAndClose, useSaveItem} from '@/shared/form';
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
  draft: KeptDraft;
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
    failureTitle: t('planner.unable_to_update_task_status'),
  });
  const goOn = async (whatFollows: WhatFollows) => {
    // Who has left finds the task ticked later.
    const isDone = await following.saveAndClose(async () => whatFollows(), {offersLater: false});
    // The task is what there is to know of now.
    if (!isDone) Toast.hideSuccesses();
  };

  // Also where it turns out after the app's end that the activity is stored: the form has begun anew by then.
  const [isOnlyTaskLeft, setIsOnlyTaskLeft] = useState(false);
  const close = () => {
    const hasOverview = navigation.getState()?.routes.some(({name}) => name === 'ActivityOverviewActivityScreen');
    if (hasOverview) navigation.goBack();
    else navigation.dispatch(showOverview(type));
  };
  const {isSaving, isSaved, save} = useSaveItem({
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
        context: {isRepeatable: true},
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
      if (!onSave) return;
      setIsOnlyTaskLeft(true);
      void goOn(onSave);
    },
    close: onSave ? false : close,
  });

  return {
    isSaving: isSaving || following.isSaving,
    /** There is nothing left to lose: it is saved, or the client has said that they log nothing. */
    isSettled: isSaved || isOnlyTaskLeft || following.isSaved,
    save,
    completeTask: isOnlyTaskLeft && onSave ? () => void goOn(onSave) : undefined,
    skip: (onSkip: WhatFollows) => {
      draft.clear();
      void goOn(onSkip);
    },
  };
}
