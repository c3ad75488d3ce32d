/*
 * Sends a finished GPS recording with the user's feedback to the server, then completes the
 * planner task it belongs to. Two saves run in sequence: the task save starts only once the
 * activity save has succeeded. Whether the activity was already sent is kept both in a ref and in
 * the persisted recording, so that a repeated attempt doesn't create it twice. Leaving the screen
 * goes through the exit hook, which needs to know whether the activity is being saved or is saved
 * already.
 */
import {useApolloClient} from '@apollo/client/react';
import {useRef} from 'react';

import {ActivityTrackerSummaryScreen_LogUpdateDocument} from '@/api/operations/activities/ActivityLog.generated';
import {ActivityTrackerSummaryScreen_LogCreateDocument} from '@/api/operations/activities/LogActivity.generated';
import {type TrackingActivityLogCreateInput, TrackingActivitySource} from '@/api/schemaTypes.generated';
import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {navigationRef} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {useIsMounted} from '@/core/react/useIsMounted';
import {useMobileTranslation} from '@/i18n';
import {celebrateTraining, useAppReview} from '@/shared/celebration';
import {createOnce, useSave} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {taskCompletionQueue, trackingQueries} from '@/shared/tracking';
import {Toast} from '@/ui';

import {loggedActivities} from '../../log/loggedActivities';
import {unfinishedActivity} from '../unfinishedActivity';
import {useGPSAnalytics} from '../useGPSAnalytics';
import {useSaveScreenExit} from './useSaveScreenExit';

interface Feedback {
  comment: string;
  /**
   * With null, a create leaves the rating out, while an update sends the null.
   */
  rating: number | null;
}

/** Saves the recorded activity, then completes its planner task. The recording is persisted until then. */
export function useSaveGPSActivity({comment, rating}: Feedback) {
  const params = useParams('GPSCreateActivityTrackerScreen');
  const {type, endedAt, taskId, onSave, durationInSeconds} = params;
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {profileId} = useProfile();
  const trackGPSEvent = useGPSAnalytics();
  const {triggerAppReview} = useAppReview();
  const activitySave = useSave({
    module: 'GPSCreateActivityTrackerScreen',
    failureTitle: t('activity_tracker.activity_not_saved'),
    changes: trackingQueries,
    // Reopened after a failed save, the screen hides the old error when it saves again.
    lockKey: `GPS ${endedAt}`,
  });
  const taskSave = useSave({
    module: 'GPSCreateActivityTrackerScreen.onSave',
    failureTitle: t('planner.unable_to_update_task_status'),
  });
  const {isSaved} = activitySave;
  const isMounted = useIsMounted();
  // The end time identifies the recording, here as well as in the lock key above.
  const recording = unfinishedActivity.forResult(endedAt);
  const {hasOtherActivity, goBack, leave, showOverview} = useSaveScreenExit({
    isSavingOrSaved: activitySave.isSaving || isSaved,
  });

  // Shared by create and update, so both send the same measurements. `endedAt` is in milliseconds:
  // 0 would give 1970-01-01T00:00:00.000Z.
  const measured = {
    trackedAt: new Date(endedAt).toISOString(),
    distanceInMeters: params.distanceInMeters,
    durationInSeconds,
    energyInCalories: params.energyInCalories,
  };
  const log: TrackingActivityLogCreateInput = {type, source: TrackingActivitySource.Gps, ...measured};
  const newActivity = {
    ...loggedActivities({profileId, ...log}),
    // The route is added only at this point. It stays out of `log`, and so out of what
    // `pendingStore` reports as sent, and an update doesn't send it again.
    create: (input: TrackingActivityLogCreateInput) =>
      client.mutate({
        mutation: ActivityTrackerSummaryScreen_LogCreateDocument,
        variables: {input: {...input, coordinates: params.routeCoordinates}},
      }),
    update: (id: string) =>
      client.mutate({
        mutation: ActivityTrackerSummaryScreen_LogUpdateDocument,
        variables: {input: {id, ...measured, comment, rating}},
      }),
  };
  // True from the start if a failed save has reopened the screen. A ref rather than state, because
  // `read` must see what `write` has set within the same save, without waiting for a render.
  const wasSent = useRef(params.wasSent);
  const pendingStore = {
    // Without comment and rating, so that an activity the server already has gets updated with the latest ones.
    read: () => (wasSent.current || recording.read()?.isSent ? {sent: [log], known: []} : null),
    write: () => {
      wasSent.current = true;
      recording.change({isSent: true});
    },
  };
  // Minutes are rounded to the nearest whole: 1530 seconds are 25.5 minutes and shown as 26, while
  // 29 seconds are shown as 0.
  const celebrate = () => {
    const minutes = Math.round(durationInSeconds / 60);
    const description = t('activity_tracker.completed_x_min_activity', {minutes, activity: t(`activities.${type}`)});
    celebrateTraining({minutes, title: t('activity_tracker.well_done'), description});
    trackGPSEvent('ActivityCompleted');
    Toast.show({status: 'success', title: t('activity_tracker.activity_saved')});
    void triggerAppReview();
  };

  const completeTaskAndLeave = async () => {
    // `onSave` also navigates, which would close the other activity. After a restart, it's undefined.
    const completeAndLeave = hasOtherActivity() ? undefined : onSave;
    // Without `onSave`, the task goes through the queue. Without a `taskId` either, this is falsy
    // and the task save is skipped.
    const completeTask = completeAndLeave ?? (taskId && (() => taskCompletionQueue.complete(client, taskId)));
    // If the user has left, the task is completed later.
    if (completeTask && !(await taskSave.save(async () => completeTask(), {retryAfterLeave: false})))
      return Toast.hideSuccesses();
    // Skipped after `onSave`, which has navigated already, and when the user has left the screen.
    if (!completeAndLeave && isMounted()) showOverview();
  };

  const save = async () => {
    // The activity is on the server and only the task is left, for example because its save
    // failed. Saving again then retries just the task.
    if (isSaved) return leave(() => void completeTaskAndLeave());
    const onSaved = () => {
      // Queued before the recording is cleared, so the task is already noted when the recording is
      // gone.
      if (taskId) taskCompletionQueue.add(taskId);
      recording.clear();
      celebrate();
    };
    const feedback = {comment, ...(rating === null ? {} : {rating})};
    const send = () => createOnce(client, pendingStore, newActivity, {...log, ...feedback});
    // No retry after leaving, because the last branch below handles that case by reopening the
    // screen.
    const isSent = await activitySave.save(send, {onSaved, retryAfterLeave: false});
    if (isSent) {
      if (isMounted()) leave(() => void completeTaskAndLeave());
      else void completeTaskAndLeave();
    }
    // The user has left, so reopen the screen with the activity.
    else if (!isMounted() && !hasLoginEnded(client))
      navigationRef.navigate('GPSCreateActivityTrackerScreen', {...params, comment, rating, wasSent: true});
  };
  return {isSaving: activitySave.isSaving || taskSave.isSaving, isSaved, save, goBack};
}
