import {useQuery} from '@apollo/client/react';
import {StackActions, useNavigation} from '@react-navigation/native';
import {useStore} from 'jotai';
import {type ComponentProps, useState} from 'react';

import {
  TrainingSessionHistoryScreen_ArchiveClientWorkoutDocument as ArchiveClientWorkoutMutation,
  TrainingSessionHistoryScreen_ClientWorkoutHistoryAndSessionDocument as WorkoutQuery,
  type TrainingSessionHistoryScreen_ClientWorkoutHistoryAndSessionQuery as WorkoutAnswer,
} from '@/api/operations/training/SessionHistory.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {FormPage} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {CenteredActivityIndicator, QueryContent} from '@/shared/screen';
import {lacksSavedPart, unsavedCorrections, useDeleteWorkout, useSaveWorkout} from '@/shared/workouts/log';

import {TrainingSessionHistoryScreenList} from '../list/TrainingSessionHistoryScreenList';
import {useCalculateTotalSets, useTotalCompletedSets} from '../model/counters';
import type {PerformanceItem} from '../model/performanceItems';
import {useSlides} from '../model/useSlides';
import {useTrainingPerformanceItems} from '../model/useTrainingPerformanceItems';
import {CorrectionQuestion} from './CorrectionQuestion';
import {TrainingSessionHistoryScreenHeader} from './TrainingSessionHistoryScreenHeader';
import {useKeptCorrections} from './useKeptCorrections';

/** A workout that the client has logged with the player. What was done can be corrected. */
export function TrainingSessionHistoryScreen() {
  const {clientWorkoutId} = useParams('TrainingSessionHistoryScreen');
  const {profileId} = useProfile();
  const query = useQuery(WorkoutQuery, {
    variables: {profileId, clientWorkoutId},
    // Saving stores all that is shown here: what the phone still knows of the workout may be older than its last correction.
    fetchPolicy: 'network-only',
    context: {isWatched: false},
  });
  return (
    <QueryContent
      query={query}
      select={answer => (lacksSavedPart(query) ? undefined : selectWorkout(answer))}
      skeleton={<CenteredActivityIndicator bg="$surfaceSecondary" />}
      module="TrainingSessionHistoryScreen"
    >
      {workout => <LoggedWorkout {...workout} refetch={query.refetch} />}
    </QueryContent>
  );
}

/** All of it or nothing: a workout without its done sets would be saved as an empty one. */
function selectWorkout({me, workoutSessionByClientWorkout, clientExerciseSetPerformance}: WorkoutAnswer) {
  const historyItem = me?.profile?.clientWorkoutHistoryItem;
  return (
    historyItem &&
    workoutSessionByClientWorkout?.workoutSessionSets &&
    clientExerciseSetPerformance && {
      historyItem,
      plannedSession: workoutSessionByClientWorkout,
      savedPerformance: clientExerciseSetPerformance,
    }
  );
}

interface LoggedWorkoutProps extends NonNullable<ReturnType<typeof selectWorkout>> {
  refetch: () => Promise<unknown>;
}

function LoggedWorkout({historyItem, plannedSession, savedPerformance, refetch}: LoggedWorkoutProps) {
  const {t} = useMobileTranslation();
  const {clientWorkoutId} = useParams('TrainingSessionHistoryScreen');
  const navigation = useNavigation();
  const {isSaving, isSaved, saveWorkout} = useSaveWorkout({module: 'TrainingSessionHistoryScreen'});
  const {isDeleting, askToDelete} = useDeleteWorkout(clientWorkoutId, {
    module: 'deleteClientWorkout',
    mutation: ArchiveClientWorkoutMutation,
  });

  const {session, plannedSlides} = useSlides(plannedSession);
  const {performanceItemsMap, getPerformanceItem, getPerformanceData, unplacedPerformance} =
    useTrainingPerformanceItems({exercises: plannedSlides, savedPerformance});
  const {getCompletionPercentage} = useCalculateTotalSets(session.workoutSessionSets);
  const {question, markAsStored} = useCorrectionQuestion({
    clientWorkoutId,
    items: performanceItemsMap,
    savedPerformance,
    isDone: isSaved || isDeleting,
  });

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

  const submit = () => {
    const {startAt, endAt, enjoymentScore, exhaustionScore, comment} = historyItem;
    const {completionData, completionPercentage} = getCompletion();
    void saveWorkout(
      {
        workoutSessionId,
        workoutPlanVersionId,
        completionPct: completionPercentage,
        workoutPerformance: completionData,
        startAt,
        endAt: endAt ?? startAt,
        workoutSatisfaction: {enjoymentScore: enjoymentScore ?? 0, exhaustionScore: exhaustionScore ?? 0, comment},
      },
      clientWorkoutId,
      {
        close: () => {
          navigation.goBack();
          const {trackingActivityType: activityType} = session;
          // Mostly the client has come from there.
          if (activityType) navigation.navigate('ActivityOverviewActivityScreen', {activityType}, {pop: true});
        },
      },
    );
  };
  const editFeedback = () => {
    navigation.navigate('TrainingSessionFeedbackScreen', {
      ...getCompletion(),
      clientWorkoutId,
      workoutSessionId,
      workoutPlanVersionId,
      onSubmitted: (id = clientWorkoutId) => {
        // The server may keep a corrected workout under another id.
        navigation.dispatch(StackActions.popTo('TrainingSessionHistoryScreen', {clientWorkoutId: id}));
        markAsStored();
        if (id === clientWorkoutId) void refetch().catch(() => undefined);
      },
    });
  };

  return (
    <FormPage
      ground="surfaceSecondary"
      submitLabel={t('common.save')}
      loading={isSaving}
      disabled={isDeleting}
      onSubmit={submit}
    >
      {question}
      <LiveHeader
        clientWorkoutHistoryItem={historyItem}
        menuItems={[
          {title: t('activity_tracker.editSessionFeedback'), onPress: editFeedback},
          {title: t('common.delete'), onPress: askToDelete, destructive: true},
        ]}
        performanceItemsMap={performanceItemsMap}
        getCompletionPercentage={getCompletionPercentage}
      />
      <TrainingSessionHistoryScreenList session={session} getPerformanceItem={getPerformanceItem} />
    </FormPage>
  );
}

interface CorrectionQuestionOptions {
  clientWorkoutId: string;
  items: ReadonlyMap<string, PerformanceItem>;
  /** The server's answer: another one brings the items anew. */
  savedPerformance: unknown;
  isDone: boolean;
}

/** Keeps corrections, and asks before they are dropped. What has gone to the server another way is marked as stored. */
function useCorrectionQuestion({clientWorkoutId, items, savedPerformance, isDone}: CorrectionQuestionOptions) {
  const store = useStore();
  const {doneAtom, bringBack, keep, forget} = useKeptCorrections({clientWorkoutId, items, savedPerformance});
  const [known, setKnown] = useState(() => {
    const stored = store.get(doneAtom);
    bringBack();
    return {savedPerformance, stored};
  });
  if (known.savedPerformance !== savedPerformance) setKnown({savedPerformance, stored: store.get(doneAtom)});
  return {
    question: (
      <CorrectionQuestion
        doneAtom={doneAtom}
        stored={known.stored}
        isDone={isDone}
        keep={keep}
        forget={forget}
        onDiscard={unsavedCorrections(clientWorkoutId).clear}
      />
    ),
    markAsStored: () => {
      // The workout may go on under another id, and this screen with it.
      forget();
      setKnown({savedPerformance, stored: store.get(doneAtom)});
    },
  };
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
