import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {type ComponentProps, useEffect} from 'react';

import {
  TrainingSessionHistoryScreen_ArchiveClientWorkoutDocument as ArchiveClientWorkoutMutation,
  type TrainingSessionHistoryScreen_ClientWorkoutHistoryAndSessionQuery as WorkoutAnswer,
  TrainingSessionHistoryScreen_ClientWorkoutHistoryAndSessionDocument as WorkoutQuery,
} from '@/api/operations/training/SessionHistory.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {isNotFound, NotFoundScreen} from '@/shared/errors';
import {FormPage} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {CenteredActivityIndicator, QueryContent} from '@/shared/screen';
import {hasLoadFailed, type WidgetQuery} from '@/shared/widgets';
import {isWorkoutIncomplete, useCurrentWorkoutId, useDeleteWorkout, useSaveWorkout} from '@/shared/workouts/log';

import {TrainingSessionHistoryScreenList} from '../list/TrainingSessionHistoryScreenList';
import {useCalculateTotalSets, useTotalCompletedSets} from '../model/counters';
import type {PerformanceItem} from '../model/performanceItems';
import {useSlides} from '../model/useSlides';
import {useTrainingPerformanceItems} from '../model/useTrainingPerformanceItems';
import {CorrectionQuestion} from './CorrectionQuestion';
import {TrainingSessionHistoryScreenHeader} from './TrainingSessionHistoryScreenHeader';

/** A workout that the client has logged with the player. What was done can be corrected. */
export function TrainingSessionHistoryScreen() {
  const {clientWorkoutId} = useParams('TrainingSessionHistoryScreen');
  const {profileId} = useProfile();
  const query = useQuery(WorkoutQuery, {
    variables: {profileId, clientWorkoutId},
    // Saving stores all that is shown here: what the phone still knows of the workout may be older than its last correction.
    fetchPolicy: 'network-only',
    context: {fillFromCache: false},
  });
  return (
    <QueryContent
      query={query}
      select={answer => (isWorkoutIncomplete(query) ? undefined : selectWorkout(query, answer))}
      skeleton={<CenteredActivityIndicator bg="$surfaceSecondary" />}
      whenMissing={<NotFoundScreen />}
      module="TrainingSessionHistoryScreen"
    >
      {workout => <LoggedWorkout {...workout} />}
    </QueryContent>
  );
}

const NO_SETS: never[] = [];

/** Returns nothing if the planned session failed to load. If it was deleted, the workout has no sets to show. */
function selectWorkout(
  query: WidgetQuery,
  {me, workoutSessionByClientWorkout: plannedSession, clientExerciseSetPerformance}: WorkoutAnswer,
) {
  const historyItem = me?.profile?.clientWorkoutHistoryItem;
  const hasFailed = hasLoadFailed(query, plannedSession?.workoutSessionSets) && !isNotFound(query.error);
  if (!historyItem || hasFailed) return undefined;
  return {historyItem, plannedSession, savedPerformance: clientExerciseSetPerformance ?? NO_SETS};
}

type LoggedWorkoutProps = NonNullable<ReturnType<typeof selectWorkout>>;

function LoggedWorkout({historyItem, plannedSession, savedPerformance}: LoggedWorkoutProps) {
  const {t} = useMobileTranslation();
  const {clientWorkoutId} = useParams('TrainingSessionHistoryScreen');
  const navigation = useNavigation();
  const {isDeleting, askToDelete} = useDeleteWorkout(clientWorkoutId, {
    module: 'deleteClientWorkout',
    mutation: ArchiveClientWorkoutMutation,
  });

  const {session, plannedSlides} = useSlides(plannedSession);
  const {performanceItemsMap, getPerformanceItem, getPerformanceData, unplacedPerformance} =
    useTrainingPerformanceItems({exercises: plannedSlides, savedPerformance});
  const {totalSets, getCompletionPercentage: getPlannedPercentage} = useCalculateTotalSets(session?.workoutSessionSets);
  const getCompletionPercentage = (done: number) =>
    totalSets > 0 ? getPlannedPercentage(done) : (historyItem.completionPct ?? 0);

  /** What is done at this moment, with the stored sets that the session has no place for any more. */
  const getCompletion = () => {
    const completionData = getPerformanceData();
    return {
      completionData: [...completionData, ...unplacedPerformance],
      completionPercentage: getCompletionPercentage(completionData.length),
    };
  };
  const workoutSessionId = historyItem.workoutSessionId ?? '';
  const workoutPlanVersionId = historyItem.workoutPlanVersionId ?? '';
  const {isSaving, saveWorkout} = useSaveWorkout({
    module: 'TrainingSessionHistoryScreen',
    workoutSessionId,
    clientWorkoutId,
    close: () => {
      navigation.goBack();
      const activityType = session?.trackingActivityType;
      // Mostly the client has come from there.
      if (activityType) navigation.navigate('ActivityOverviewActivityScreen', {activityType}, {pop: true});
    },
  });
  useNewId(isSaving);

  const submit = () => {
    const {startAt, endAt, enjoymentScore, exhaustionScore, comment} = historyItem;
    const {completionData, completionPercentage} = getCompletion();
    saveWorkout({
      workoutSessionId,
      workoutPlanVersionId,
      completionPct: completionPercentage,
      workoutPerformance: completionData,
      startAt,
      endAt: endAt ?? startAt,
      workoutSatisfaction: {enjoymentScore: enjoymentScore ?? 0, exhaustionScore: exhaustionScore ?? 0, comment},
    });
  };
  const editFeedback = () =>
    navigation.navigate('TrainingSessionFeedbackScreen', {
      ...getCompletion(),
      clientWorkoutId,
      workoutSessionId,
      workoutPlanVersionId,
    });

  return (
    <FormPage
      ground="surfaceSecondary"
      submitLabel={totalSets > 0 ? t('common.save') : undefined}
      loading={isSaving}
      disabled={isDeleting}
      onSubmit={submit}
    >
      <CorrectionQuestion
        clientWorkoutId={clientWorkoutId}
        items={performanceItemsMap}
        savedPerformance={savedPerformance}
        isBusy={isSaving || isDeleting}
      />
      <LiveHeader
        clientWorkoutHistoryItem={historyItem}
        isDeleting={isDeleting}
        menuItems={[
          {title: t('activity_tracker.editSessionFeedback'), onPress: editFeedback},
          {title: t('common.delete'), onPress: askToDelete, destructive: true, hidden: isSaving},
        ]}
        performanceItemsMap={performanceItemsMap}
        getCompletionPercentage={getCompletionPercentage}
      />
      <TrainingSessionHistoryScreenList session={session} getPerformanceItem={getPerformanceItem} />
    </FormPage>
  );
}

/** After a correction from the feedback form, the screen continues with the workout's new id. */
function useNewId(isSaving: boolean) {
  const {clientWorkoutId} = useParams('TrainingSessionHistoryScreen');
  const navigation = useNavigation();
  const currentId = useCurrentWorkoutId(clientWorkoutId);
  useEffect(() => {
    if (!isSaving && currentId !== clientWorkoutId) navigation.setParams({clientWorkoutId: currentId});
  }, [isSaving, currentId, clientWorkoutId, navigation]);
}

interface LiveHeaderProps extends Omit<
  ComponentProps<typeof TrainingSessionHistoryScreenHeader>,
  'completionPercentage'
> {
  performanceItemsMap: ReadonlyMap<string, PerformanceItem>;
  getCompletionPercentage: (done: number) => number;
}

/** Follows each tick, and leaves the list alone. */
function LiveHeader({performanceItemsMap, getCompletionPercentage, ...header}: LiveHeaderProps) {
  const completed = useTotalCompletedSets(performanceItemsMap);
  return <TrainingSessionHistoryScreenHeader {...header} completionPercentage={getCompletionPercentage(completed)} />;
}
