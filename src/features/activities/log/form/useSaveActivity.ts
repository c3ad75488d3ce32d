/*
 * Saves a new or corrected activity and, if the caller passes a callback, runs it afterwards to
 * complete a planner task. Two savers run in sequence: useSaveItem sends the mutation, and its
 * onSaved passes the callback to the useSaveAndClose saver through runAfterSave. Both work from
 * the same draft, and the returned flags merge them, so that the form sees one save with two
 * steps.
 */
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

type AfterSave = () => void | Promise<void>;

interface SaveActivityOptions {
  type: TrackingActivityType;
  /** Set when editing. */
  id: string | undefined;
  draft: PersistedDraft;
  /**
   * Returns only the fields to change. The id is left out because the update adds it.
   */
  getCorrection: (record: ActivityRecord) => Omit<TrackingActivityLogUpdateInput, 'id'>;
  onSave?: AfterSave;
}

/**
 * Saves the activity, then completes its planner task. If only the task fails, pressing the button again retries just
 * that.
 */
export function useSaveActivity({type, id, draft, getCorrection, onSave}: SaveActivityOptions) {
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const client = useApolloClient();
  const {profileId} = useProfile();
  const {trackEvent} = useAnalyticsTracker();
  const {triggerAppReview} = useAppReview();
  const taskSave = useSaveAndClose({
    module: 'LogActivityScreen.onSave',
    itemKey: draft.key,
    failureTitle: t('planner.unable_to_update_task_status'),
  });
  // True if the form was reopened after its activity had been saved.
  const [isOnlyTaskPending] = useState(taskSave.isSaving);
  // Shared by the first attempt, the retry and skipping, so that a failure is handled the same way
  // in each case.
  const runAfterSave = async (afterSave: AfterSave) => {
    // If the user has left, the task is completed later.
    const isDone = await taskSave.save(async () => afterSave(), {retryAfterLeave: false});
    // Hide "Activity saved", so that the error is visible.
    if (!isDone) Toast.hideSuccesses();
  };

  // When editing from the overview, that screen is already in the stack, so going back avoids
  // opening a second one.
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
    // The type and source come after the record's fields, so they win over fields of the same
    // name.
    create: (record: ActivityRecord) =>
      client.mutate({
        mutation: LogActivityScreen_LogCreateDocument,
        variables: {input: {...record, type, source}},
      }),
    // Sending the same correction twice leaves the same values, whereas a repeated create could
    // add a second activity.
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
      // With a callback, useSaveItem gets `close: false`, because the form has to stay open for a
      // retry until the task is completed.
      if (onSave) void runAfterSave(onSave);
    },
    close: onSave ? false : close,
  });

  // A reopened form hasn't saved the item itself, so the pending task has to count as proof that
  // the activity exists.
  const isSaved = item.isSaved || isOnlyTaskPending;
  return {
    isSaving: isSaving || taskSave.isSaving,
    isSaved,
    save: item.save,
    completeTask: isSaved && onSave ? () => void runAfterSave(onSave) : undefined,
    // The draft is cleared first, so that the skipped input neither comes back later nor asks for
    // confirmation on leaving.
    skip: (onSkip: AfterSave) => {
      draft.clear();
      void runAfterSave(onSkip);
    },
  };
}
