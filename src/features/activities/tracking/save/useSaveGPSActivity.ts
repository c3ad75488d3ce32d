import {useApolloClient} from '@apollo/client/react';
import {CommonActions, StackActions, useNavigation} from '@react-navigation/native';
import {useState} from 'react';

import {ActivityHistoryDocument} from '@/api/operations/activities/ActivityHistory.generated';
import {ActivityTrackerSummaryScreen_LogUpdateDocument} from '@/api/operations/activities/ActivityLog.generated';
import {ActivityTrackerSummaryScreen_LogCreateDocument} from '@/api/operations/activities/LogActivity.generated';
import {UseSetTaskCompletion_SetCompletionDocument} from '@/api/operations/planner/TaskCompletion.generated';
import {TrackingActivityLogByDate, TrackingActivitySource} from '@/api/schemaTypes.generated';
import {navigationRef} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {useIsOpen} from '@/core/react/useIsOpen';
import {useMobileTranslation} from '@/i18n';
import {celebrateTraining, useAppReview} from '@/shared/celebration';
import {useSave} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {trackingQueries} from '@/shared/tracking';
import {Toast} from '@/ui';

import {unfinishedActivity} from '../unfinishedActivity';
import {useGPSAnalytics} from '../useGPSAnalytics';
import {useDiscardDialog, useGuardedScreen} from '../useGuardedScreen';

/** They lie under a saved activity, and have no more to say. */
const RECORDING_SCREENS = [
  'StartActivityScreen',
  'LocationPermissionsScreen',
  'GPSActivityTrackerScreen',
  'GPSCreateActivityTrackerScreen',
];

interface ClientsWords {
  comment: string;
  rating: number | null;
}

/** Saves the recorded activity once, and leads on. Until then nothing of it is forgotten. */
export function useSaveGPSActivity({comment, rating}: ClientsWords) {
  const params = useParams('GPSCreateActivityTrackerScreen');
  const {type, endedAt, taskId, onSave, durationInSeconds} = params;
  const {t} = useMobileTranslation();
  const navigation = useNavigation();
  const client = useApolloClient();
  const {profileId} = useProfile();
  const trackGPSEvent = useGPSAnalytics();
  const {triggerAppReview} = useAppReview();
  const askToDiscard = useDiscardDialog();
  const writing = useSave({
    module: 'GPSCreateActivityTrackerScreen',
    failureTitle: t('activity_tracker.activity_not_saved'),
    changes: trackingQueries,
  });
  const completing = useSave({module: 'GPSCreateActivityTrackerScreen.onSave'});
  const ticking = useSave({
    module: 'GPSCreateActivityTrackerScreen.task',
    failureTitle: t('planner.unable_to_update_task_status'),
  });
  const [isSaved, setIsSaved] = useState(false);
  const isOpen = useIsOpen();
  const kept = unfinishedActivity.ofResult(endedAt);

  const discard = () => {
    trackGPSEvent('ActivityDismissed');
    kept.clear();
    leave(navigation.goBack);
  };
  const goBack = () => {
    if (writing.isSaving || isSaved) leave(() => navigation.dispatch(StackActions.popToTop()));
    else askToDiscard({onDiscard: discard});
  };
  const {leave} = useGuardedScreen({onBack: goBack});

  const trackedAt = new Date(endedAt).toISOString();
  const clientsWords = {comment, ...(rating === null ? {} : {rating})};
  const send = () => {
    kept.change({isSent: true});
    const input = {
      type,
      source: TrackingActivitySource.Gps,
      trackedAt,
      coordinates: params.routeCoordinates,
      distanceInMeters: params.distanceInMeters,
      durationInSeconds,
      energyInCalories: params.energyInCalories,
      ...clientsWords,
    };
    return client.mutate({mutation: ActivityTrackerSummaryScreen_LogCreateDocument, variables: {input}});
  };
  const celebrate = () => {
    const minutes = Math.round(durationInSeconds / 60);
    const description = `You completed a ${minutes} minute ${t(`activities.${type}`)}!`;
    celebrateTraining({minutes, title: 'Well done!', description});
    trackGPSEvent('ActivityCompleted');
    Toast.show({status: 'success', title: t('activity_tracker.activity_saved')});
    void triggerAppReview();
  };

  const completeTask = async (id: string) => {
    const variables = {input: {id, isCompleted: true}};
    await client.mutate({
      mutation: UseSetTaskCompletion_SetCompletionDocument,
      variables,
      context: {isRepeatable: true},
    });
  };
  const goOn = async () => {
    if (onSave) return void completing.save(async () => onSave());
    // The app has ended since the task was opened, and its `onSave` with it.
    if (taskId && !(await ticking.save(() => completeTask(taskId)))) return;
    if (isOpen()) showOverview();
  };
  const showOverview = () =>
    navigation.dispatch(state => {
      const overview = state.routes.findLastIndex(({name}) => name === 'ActivityOverviewActivityScreen');
      if (overview >= 0) return StackActions.pop(state.index - overview);
      const routes = [
        ...state.routes.filter(({name}) => !RECORDING_SCREENS.includes(name)),
        {name: 'ActivityOverviewActivityScreen', params: {activityType: type}},
      ];
      return CommonActions.reset({...state, routes, index: routes.length - 1});
    });

  const save = async () => {
    if (isSaved) return leave(() => void goOn());
    const onSaved = () => {
      kept.clear();
      setIsSaved(true);
      celebrate();
    };
    const isSent = await writing.save(send, {
      creates: {
        query: ActivityHistoryDocument,
        variables: {id: profileId, from: trackedAt, to: trackedAt, byDate: TrackingActivityLogByDate.TrackedAt},
        items: data => data.profile?.trackingActivityHistory,
        sent: clientsWords,
        isSame: log => log.source === TrackingActivitySource.Gps,
        correct: ({id}) =>
          client.mutate({
            mutation: ActivityTrackerSummaryScreen_LogUpdateDocument,
            variables: {input: {id, ...clientsWords}},
          }),
        // Nobody ends two in one millisecond.
        isUnique: true,
        // The app may have ended before the answer came.
        wasSent: kept.read()?.isSent,
      },
      onSaved,
      offersLater: false,
    });
    if (isSent) {
      if (isOpen()) leave(() => void goOn());
      else void goOn();
    }
    // Whoever has gone ahead gets the activity back.
    else if (!isOpen()) navigationRef.navigate('GPSCreateActivityTrackerScreen', params);
  };
  return {isSaving: writing.isSaving || completing.isSaving || ticking.isSaving, save, goBack};
}
