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
import {recordedTask, trackingQueries} from '@/shared/tracking';
import {Toast} from '@/ui';

import {loggedActivities} from '../../log/loggedActivities';
import {unfinishedActivity} from '../unfinishedActivity';
import {useGPSAnalytics} from '../useGPSAnalytics';
import {useSaveScreenExit} from './useSaveScreenExit';

interface ClientsWords {
  comment: string;
  rating: number | null;
}

/** Saves the recorded activity once, and leads on. Until then nothing of it is forgotten. */
export function useSaveGPSActivity({comment, rating}: ClientsWords) {
  const params = useParams('GPSCreateActivityTrackerScreen');
  const {type, endedAt, taskId, onSave, durationInSeconds} = params;
  const {t} = useMobileTranslation();
  const client = useApolloClient();
  const {profileId} = useProfile();
  const trackGPSEvent = useGPSAnalytics();
  const {triggerAppReview} = useAppReview();
  const writing = useSave({
    module: 'GPSCreateActivityTrackerScreen',
    failureTitle: t('activity_tracker.activity_not_saved'),
    changes: trackingQueries,
  });
  const completing = useSave({
    module: 'GPSCreateActivityTrackerScreen.onSave',
    failureTitle: t('planner.unable_to_update_task_status'),
  });
  const {isSaved} = writing;
  const isOpen = useIsMounted();
  const kept = unfinishedActivity.ofResult(endedAt);
  const {goBack, leave, showOverview} = useSaveScreenExit({isOnItsWay: writing.isSaving || isSaved});

  const measured = {
    trackedAt: new Date(endedAt).toISOString(),
    distanceInMeters: params.distanceInMeters,
    durationInSeconds,
    energyInCalories: params.energyInCalories,
  };
  const log: TrackingActivityLogCreateInput = {type, source: TrackingActivitySource.Gps, ...measured};
  const newActivity = {
    ...loggedActivities({profileId, ...log}),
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
  const wasSent = useRef(params.wasSent);
  const memory = {
    // Without the client's words: whatever has arrived is brought up to date.
    read: () => (wasSent.current || kept.read()?.isSent ? {sent: [log], known: []} : null),
    write: () => {
      wasSent.current = true;
      kept.change({isSent: true});
    },
  };
  const celebrate = () => {
    const minutes = Math.round(durationInSeconds / 60);
    const description = t('activity_tracker.completed_x_min_activity', {minutes, activity: t(`activities.${type}`)});
    celebrateTraining({minutes, title: t('activity_tracker.well_done'), description});
    trackGPSEvent('ActivityCompleted');
    Toast.show({status: 'success', title: t('activity_tracker.activity_saved')});
    void triggerAppReview();
  };

  const goOn = async () => {
    // It also leaves for another screen, which would close the next recording. After a restart there is none.
    const completeAndLeave = kept.hasNext() ? undefined : onSave;
    const completeTask = completeAndLeave ?? (taskId && (() => recordedTask.complete(client, taskId)));
    // If the user has left, the task is completed later.
    if (completeTask && !(await completing.save(async () => completeTask(), {retryAfterLeave: false})))
      return Toast.hideSuccesses();
    if (!completeAndLeave && isOpen()) showOverview();
  };

  const save = async () => {
    if (isSaved) return leave(() => void goOn());
    const onSaved = () => {
      if (taskId) recordedTask.keep(taskId);
      kept.clear();
      celebrate();
    };
    const words = {comment, ...(rating === null ? {} : {rating})};
    const send = () => createOnce(client, memory, newActivity, {...log, ...words});
    const isSent = await writing.save(send, {onSaved, retryAfterLeave: false});
    if (isSent) {
      if (isOpen()) leave(() => void goOn());
      else void goOn();
    }
    // The user has left: bring the activity back.
    else if (!isOpen() && !hasLoginEnded(client))
      navigationRef.navigate('GPSCreateActivityTrackerScreen', {...params, comment, rating, wasSent: true});
  };
  return {isSaving: writing.isSaving || completing.isSaving, isSaved, save, goBack};
}
