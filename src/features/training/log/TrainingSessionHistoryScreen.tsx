/*
 * Loads a logged workout with its planned session and saved sets, lets the client correct the
 * sets, and saves or deletes the workout. The plan becomes slides, the slides and the saved
 * performance become editable items, and submitting collects the items again. As a correction
 * gives the workout a new id, the screen has to follow that id through its route params, both in
 * the loaded state and when the old workout is already gone. The ratings are edited on the
 * feedback screen, which receives the current sets as params.
 */
import {useQuery} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {type ComponentProps, useEffect} from 'react';

import {
  TrainingSessionHistoryScreen_ArchiveClientWorkoutDocument as ArchiveClientWorkoutMutation,
  type TrainingSessionHistoryScreen_ClientWorkoutHistoryAndSessionQuery as WorkoutData,
  TrainingSessionHistoryScreen_ClientWorkoutHistoryAndSessionDocument as WorkoutQuery,
} from '@/api/operations/training/SessionHistory.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {isNotFound, NotFoundScreen} from '@/shared/errors';
import {FormPage} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {CenteredActivityIndicator, QueryContent} from '@/shared/screen';
import {hasLoadFailed, type WidgetQuery} from '@/shared/widgets';
import {
  isWorkoutIncomplete,
  useCurrentWorkoutId,
  useDeleteWorkout,
  useIsWorkoutBeingSaved,
  useSaveWorkout,
} from '@/shared/workouts/log';

import {TrainingSessionHistoryScreenList} from '../list/TrainingSessionHistoryScreenList';
import {useCalculateTotalSets, useTotalCompletedSets} from '../model/counters';
import type {PerformanceItem} from '../model/performanceItems';
import {useSlides} from '../model/useSlides';
import {useTrainingPerformanceItems} from '../model/useTrainingPerformanceItems';
import {TrainingSessionHistoryScreenHeader} from './TrainingSessionHistoryScreenHeader';
import {UnsavedCorrections} from './UnsavedCorrections';

/** A logged workout, whose sets can be corrected. */
export function TrainingSessionHistoryScreen() {
  const {clientWorkoutId} = useParams('TrainingSessionHistoryScreen');
  const {profileId} = useProfile();
  const query = useQuery(WorkoutQuery, {
    variables: {profileId, clientWorkoutId},
    // Cached data may be older than the last correction, and saving would overwrite that.
    fetchPolicy: 'network-only',
    context: {fillFromCache: false},
  });
  // The missing state is used just when the workout itself is absent. If it has arrived but its
  // sets haven't, the client must not be told that it doesn't exist.
  return (
    <QueryContent
      query={query}
      select={data => (isWorkoutIncomplete(query) ? undefined : selectWorkout(query, data))}
      skeleton={<Loading />}
      whenMissing={query.data?.me?.profile?.clientWorkoutHistoryItem ? undefined : <MissingWorkout />}
      module="TrainingSessionHistoryScreen"
    >
      {workout => <LoggedWorkout {...workout} />}
    </QueryContent>
  );
}

const Loading = () => <CenteredActivityIndicator bg="$surfaceSecondary" />;

/** The server replaces a corrected workout, so the old one can be gone before the response arrives. */
function MissingWorkout() {
  const {clientWorkoutId} = useParams('TrainingSessionHistoryScreen');
  const isBeingSaved = useIsWorkoutBeingSaved(clientWorkoutId);
  // Needed here as well as in the loaded screen, because that one isn't mounted when the old
  // workout can't be found.
  const hasNewId = useUpdateWorkoutId(isBeingSaved);
  // Keeps loading until the params have the new id. Otherwise "not found" would flash up between
  // the old workout and its replacement.
  return isBeingSaved || hasNewId ? <Loading /> : <NotFoundScreen />;
}

/** Returns undefined if the sets failed to load. If the planned session was deleted, the workout has no sets to show. */
function selectWorkout(
  query: WidgetQuery,
  {me, workoutSessionByClientWorkout: plannedSession, clientExerciseSetPerformance}: WorkoutData,
) {
  const historyItem = me?.profile?.clientWorkoutHistoryItem;
  // A not-found error is accepted, as it is what a deleted session looks like. Other failures must
  // not pass, or the workout would seem to have no sets.
  const hasFailed = hasLoadFailed(query, plannedSession?.workoutSessionSets) && !isNotFound(query.error);
  // With a plan but without the saved performance, all sets would look uncompleted, and saving
  // would then overwrite the real ones.
  const lacksSets = plannedSession && !clientExerciseSetPerformance;
  if (!historyItem || hasFailed || lacksSets) return undefined;
  return {historyItem, plannedSession, savedPerformance: clientExerciseSetPerformance};
}

type LoggedWorkoutProps = NonNullable<ReturnType<typeof selectWorkout>>;

function LoggedWorkout({historyItem, plannedSession, savedPerformance}: LoggedWorkoutProps) {
  const {t} = useMobileTranslation();
  const {clientWorkoutId} = useParams('TrainingSessionHistoryScreen');
  const navigation = useNavigation();
  const {isDeleting, confirmDelete} = useDeleteWorkout(clientWorkoutId, {
    module: 'deleteClientWorkout',
    mutation: ArchiveClientWorkoutMutation,
  });

  const {session, plannedSlides} = useSlides(plannedSession);
  // Saved sets that match no slide are returned separately. They have no row in the list, but have
  // to be sent along when saving.
  const {performanceItemsMap, getPerformanceItem, getPerformanceData, unmatchedPerformance} =
    useTrainingPerformanceItems({slides: plannedSlides, savedPerformance});
  const {totalSets, getCompletionPercentage: getPlannedPercentage} = useCalculateTotalSets(session?.workoutSessionSets);
  // Without planned sets, there is nothing to calculate a percentage from, so the logged one is
  // kept, or 0 if there is none.
  const getCompletionPercentage = (done: number) =>
    totalSets > 0 ? getPlannedPercentage(done) : (historyItem.completionPct ?? 0);

  /** The completed sets, with saved ones that are no longer part of the plan. */
  const getCompletionParams = () => {
    // Read at the moment of saving or leaving, not during rendering. With 7 completed sets and 2
    // unmatched ones, 9 are sent, but the percentage is based on the 7, since the total counts
    // planned sets alone.
    const completionData = getPerformanceData();
    return {
      completionData: [...completionData, ...unmatchedPerformance],
      completionPercentage: getCompletionPercentage(completionData.length),
    };
  };
  const workoutSessionId = historyItem.workoutSessionId ?? '';
  const workoutPlanVersionId = historyItem.workoutPlanVersionId ?? '';
  const {isSaving, saveWorkout} = useSaveWorkout({
    module: 'TrainingSessionHistoryScreen',
    workoutSessionId,
    clientWorkoutId,
    // Leaves this screen first. With pop, the navigator then returns to an existing overview
    // instead of pushing a second one.
    close: () => {
      navigation.goBack();
      const activityType = session?.trackingActivityType;
      // Usually, this screen was opened from there.
      if (activityType) navigation.navigate('ActivityOverviewActivityScreen', {activityType}, {pop: true});
    },
  });
  // Called with isSaving, so the params change after the save has ended and not in the middle of
  // it.
  useUpdateWorkoutId(isSaving);

  // Sends the logged times, scores and comment back as they are, because the whole workout is
  // replaced. A missing end becomes the start, and missing scores become 0.
  const submit = () => {
    const {startAt, endAt, enjoymentScore, exhaustionScore, comment} = historyItem;
    const {completionData, completionPercentage} = getCompletionParams();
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
  // Hands over the sets as corrected so far, so saving the feedback also saves them.
  const editFeedback = () =>
    navigation.navigate('TrainingSessionFeedbackScreen', {
      ...getCompletionParams(),
      clientWorkoutId,
      workoutSessionId,
      workoutPlanVersionId,
    });

  // Without planned sets there is nothing to correct, so the form gets no submit label. Deleting
  // blocks saving, and the delete item is hidden during a save, so the two can't be started over
  // each other.
  return (
    <FormPage
      background="surfaceSecondary"
      submitLabel={totalSets > 0 ? t('common.save') : undefined}
      loading={isSaving}
      disabled={isDeleting}
      onSubmit={submit}
    >
      <UnsavedCorrections
        clientWorkoutId={clientWorkoutId}
        items={performanceItemsMap}
        savedPerformance={savedPerformance}
        isBusy={isSaving || isDeleting}
      />
      <LiveHeader
        clientWorkoutHistoryItem={historyItem}
        isDeleting={isDeleting}
        menuItems={[
          // Saving replaces all sets, so if they are missing here, it would delete them.
          {title: t('activity_tracker.editSessionFeedback'), onPress: editFeedback, hidden: !savedPerformance},
          {title: t('common.delete'), onPress: confirmDelete, destructive: true, hidden: isSaving},
        ]}
        performanceItemsMap={performanceItemsMap}
        getCompletionPercentage={getCompletionPercentage}
      />
      <TrainingSessionHistoryScreenList session={session} getPerformanceItem={getPerformanceItem} />
    </FormPage>
  );
}

/** After a correction, the screen continues with the workout's new id. Returns whether it still has the old one. */
function useUpdateWorkoutId(isSaving: boolean) {
  const {clientWorkoutId} = useParams('TrainingSessionHistoryScreen');
  const navigation = useNavigation();
  const currentId = useCurrentWorkoutId(clientWorkoutId);
  // Setting the param also changes the query's variables, so the workout is loaded again under its
  // new id. After that, both ids are equal and the effect does nothing.
  useEffect(() => {
    if (!isSaving && currentId !== clientWorkoutId) navigation.setParams({clientWorkoutId: currentId});
  }, [isSaving, currentId, clientWorkoutId, navigation]);
  return currentId !== clientWorkoutId;
}

/**
 * The header's own props without the percentage, which is calculated here from the live count.
 */
interface LiveHeaderProps extends Omit<
  ComponentProps<typeof TrainingSessionHistoryScreenHeader>,
  'completionPercentage'
> {
  performanceItemsMap: ReadonlyMap<string, PerformanceItem>;
  getCompletionPercentage: (done: number) => number;
}

/** A separate component, so that completing a set doesn't re-render the list. */
function LiveHeader({performanceItemsMap, getCompletionPercentage, ...header}: LiveHeaderProps) {
  // Subscribes to the items, so the percentage follows each checked row while the parent keeps its
  // last render.
  const completed = useTotalCompletedSets(performanceItemsMap);
  return <TrainingSessionHistoryScreenHeader {...header} completionPercentage={getCompletionPercentage(completed)} />;
}
