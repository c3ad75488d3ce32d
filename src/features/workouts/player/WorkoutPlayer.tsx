/*
 * Runs a workout session as a carousel of sets, either as a new workout or to edit a logged one.
 * useWorkoutRounds supplies the progress and changeRounds. Each page gets its own entry of
 * progress.rounds, reports edits through changeRounds and asks to move on through gotoNextSlide.
 * The current page is the route's index parameter instead of local state, so the carousel, the
 * overview sheet and the next button all move it in the same way. After the last set, the progress
 * is turned into performance data and passed with the draft to the feedback screen.
 */
import {useNavigation} from '@react-navigation/native';
import {useSetAtom} from 'jotai';
import {useEffect, useLayoutEffect, useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {useStorageContext} from '@/core/storage/StorageContext';
import {useMobileTranslation} from '@/i18n';
import {ConfirmationDialog} from '@/shared/confirmation';
import type {Draft} from '@/shared/form';
import {useMeasurementSystem} from '@/shared/measurement';
import {useParams} from '@/shared/navigation';
import {CenteredActivityIndicator} from '@/shared/screen';
import {
  clearWorkoutData,
  getWorkoutEndAt,
  isWorkoutSaved,
  markWorkoutAsSaved,
  readWorkoutData,
  readWorkoutProgress,
} from '@/shared/workouts';
import {useProgressDraft} from '@/shared/workouts/log';
import {ignoreDoublePress, YStack} from '@/ui';

import {ActivityScreenActivity} from './activity/ActivityScreenActivity';
import {ActivityCarousel} from './ActivityCarousel';
import {countExercises, getExercistSetCarouselTitle} from './carouselTitle';
import {workoutFeedbackDataAtom} from './feedback/workoutFeedbackData';
import {calcWorkoutCompletionPct, getWorkoutPerformance} from './feedback/workoutPerformance';
import {createLoggedRounds, getUnmatchedSets, type RecordedSet} from './logged/recordedSets';
import {
  ActivityOverviewBottomSheet,
  ActivityOverviewBottomSheetHeaderButton,
} from './overview/ActivityOverviewBottomSheet';
import {getFinished} from './slots';
import {useConfirmExit} from './useConfirmExit';
import {useDropsetBehaviour} from './useDropsetBehaviour';
import {type Progress, useWorkoutRounds} from './useWorkoutRounds';
import type {WorkoutSessionSet} from './workoutSet';

const pageOrScreen = 'WorkoutTrackerScreen';

/**
 * Its presence switches the player from a new session to editing: the times, scores and recorded
 * sets are then taken from here.
 */
export interface LoggedWorkout {
  startAt: string;
  endAt: string | null;
  exhaustionScore: number | null;
  enjoymentScore: number | null;
  comment: string | null;
  recorded: readonly RecordedSet[];
}

/**
 * The session sets drive what is shown and entered, while the planned ones go to the progress hook
 * and to the performance calculation.
 */
interface WorkoutPlayerProps {
  /** In the client's units. */
  workoutSessionSets: readonly WorkoutSessionSet[];
  /** The same sets in metric units. */
  plannedSets: readonly WorkoutSessionSet[];
  /** The logged workout to edit. */
  logged?: LoggedWorkout;
}

export function WorkoutPlayer({workoutSessionSets, plannedSets, logged}: WorkoutPlayerProps) {
  const {index: currentIndex, workoutSessionId, workoutPlanVersionId, clientWorkoutId} = useParams('WorkoutActivity');
  const navigation = useNavigation();
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {trackEvent} = useAnalyticsTracker();
  const defaultDropsetBehaviour = useDropsetBehaviour();
  // Keep the initial data: a later response must not overwrite the user's changes.
  const [initialWorkout] = useState(() => {
    if (!logged) return undefined;
    // What getUnmatchedSets returns for these rounds has no row in the player. It is carried along
    // and appended to the performance in useOpenFeedback, so an edit does not lose it.
    const rounds = createLoggedRounds(workoutSessionSets, logged.recorded, defaultDropsetBehaviour);
    return {
      ...logged,
      startDate: new Date(logged.startAt),
      rounds,
      unmatchedSets: getUnmatchedSets(rounds, logged.recorded),
    };
  });
  const {progress, changeRounds, isEdited} = useWorkoutRounds({
    workoutSessionSets,
    plannedSets,
    logged: initialWorkout,
  });
  // With a clientWorkoutId the answer is false without a look at the mark. The mark is kept per
  // session, so an earlier save of the session would otherwise make a new edit look saved.
  const isSaved = () => !clientWorkoutId && isWorkoutSaved(workoutSessionId);
  // The key is the id of the logged workout if there is one, so editing it and doing the session
  // anew have different keys.
  const draft = useProgressDraft(clientWorkoutId ?? workoutSessionId, {
    read: () => readWorkoutProgress(workoutSessionId),
    clear: () => clearWorkoutData(workoutSessionId),
    markAsSaved: () => markWorkoutAsSaved(workoutSessionId),
    isSaved,
  });
  const openFeedback = useOpenFeedback({plannedSets, logged: initialWorkout, draft});
  const [isOverviewOpen, setIsOverviewOpen] = useState(false);
  useConfirmExit({isEdited, isSaved});
  useSetTitle(workoutSessionSets, currentIndex);
  // A layout effect, so that the header does not appear without the button first. The state setter
  // keeps its identity, which leaves navigation as the sole dependency.
  useLayoutEffect(() => {
    const openOverview = () => setIsOverviewOpen(true);
    navigation.setOptions({headerLeft: () => <ActivityOverviewBottomSheetHeaderButton onPress={openOverview} />});
  }, [navigation]);

  // setParams merges, so the ids in the route's parameters stay as they are.
  const setCurrentIndex = (index: number) => navigation.setParams({index});
  // Pages pass their own index. After a tap on page 2 the route's index is 3, so another call with
  // 2 no longer matches and does nothing.
  const gotoNextSlide = useLatestCallback((index: number) => {
    // Ignore a second tap while the page slides away.
    if (!progress || index !== currentIndex) return;
    ignoreDoublePress();
    // Undefined after the last set. The index then stays where it is, so going back from the
    // feedback shows the last set again.
    const next = workoutSessionSets[index + 1];
    trackEvent({feature: 'WorkoutTracker', action: next ? 'ExerciseCompleted' : 'WorkoutCompleted', pageOrScreen});
    if (!next) return openFeedback(progress);
    setCurrentIndex(index + 1);
    // The rest belongs to the set just left, while the card on the rest screen describes the next
    // one.
    const restTime = workoutSessionSets[index]?.restTime;
    // Looks at the rounds of the whole session: once everything is checked there is nothing left
    // to rest for. A skipped set leaves an unfinished slot, so the rest is still offered.
    const isComplete = progress.rounds.flat().every(({finished}) => finished);
    if (!restTime || isComplete) return;
    // The page has already changed, so the next set is in place when the rest screen closes. The
    // duration goes out in seconds: a restTime of 90000 becomes 90.
    navigation.navigate('RestAfterExerciseScreen', {
      duration: restTime / 1000,
      cardHeader: t(`activity.type_.${next.type}`),
      // A drop set repeats the exercise's name.
      cardText: [...new Set(next.exercises.map(({exercise}) => exercise.name))].join(' / '),
    });
  });

  return (
    <YStack f={1} bg="$surfaceSecondary">
      <PlanUpdatedDialog workoutPlanVersionId={workoutPlanVersionId} />
      {progress ? (
        <ActivityCarousel
          count={workoutSessionSets.length}
          currentIndex={currentIndex}
          setCurrentIndex={setCurrentIndex}
          renderActivity={(index, position) => (
            <ActivityScreenActivity
              workoutSessionSet={workoutSessionSets[index]!}
              index={index}
              isVisible={index === currentIndex}
              isLastActivity={index === workoutSessionSets.length - 1}
              position={position}
              rounds={progress.rounds[index]!}
              changeRounds={changeRounds}
              gotoNextSlide={gotoNextSlide}
            />
          )}
        />
      ) : (
        <CenteredActivityIndicator />
      )}
      <ActivityOverviewBottomSheet
        open={isOverviewOpen}
        onClose={() => setIsOverviewOpen(false)}
        workoutSessionSets={workoutSessionSets}
        currentSetIndex={currentIndex}
        setCurrentIndex={setCurrentIndex}
      />
    </YStack>
  );
}

/** "Exercise 2-3/7" */
function useSetTitle(sets: readonly WorkoutSessionSet[], currentIndex: number) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
  const navigation = useNavigation();
  // Without exercises there is no position to show. The space is part of the position, so the bare
  // title does not end in one.
  const position = countExercises(sets) > 0 ? ` ${getExercistSetCarouselTitle(currentIndex, sets)}` : '';
  const title = t('carousel_title') + position;
  // The title is a string and compared by value, so a new sets array with the same resulting text
  // does not set the options again.
  useLayoutEffect(() => navigation.setOptions({title}), [navigation, title]);
}

/**
 * The rounds are left out, because the returned function takes them from the progress it is called
 * with.
 */
interface InitialWorkout extends LoggedWorkout {
  unmatchedSets: ReturnType<typeof getUnmatchedSets>;
}

interface OpenFeedbackOptions {
  plannedSets: readonly WorkoutSessionSet[];
  logged: InitialWorkout | undefined;
  draft: Draft;
}

function useOpenFeedback({plannedSets, logged, draft}: OpenFeedbackOptions) {
  const {workoutSessionId, workoutPlanVersionId, clientWorkoutId, onSave} = useParams('WorkoutActivity');
  const navigation = useNavigation();
  const {isImperial} = useMeasurementSystem();
  const setFeedbackData = useSetAtom(workoutFeedbackDataAtom);
  useEffect(() => {
    // Ratings stored for the session are not used with a clientWorkoutId. Spreading undefined adds
    // nothing, and workoutId comes last so that no stored field can replace it.
    const storedRatings = clientWorkoutId ? undefined : readWorkoutData(workoutSessionId)?.ratings;
    setFeedbackData({...storedRatings, workoutId: workoutSessionId});
  }, [setFeedbackData, clientWorkoutId, workoutSessionId]);

  return ({startDate, rounds}: Progress) => {
    const slots = rounds.flat();
    const performance = getFinished(slots);
    // The defaults replace undefined but not null. A new workout gets its start from the progress
    // and its end from getWorkoutEndAt, while a logged one with endAt null keeps null.
    const {
      startAt = startDate.toISOString(),
      endAt = getWorkoutEndAt().toISOString(),
      exhaustionScore,
      enjoymentScore,
      comment,
    } = logged ?? {};
    // The percentage compares finished slots with all slots, such as 9 of 12. The unmatched sets
    // are sent along but do not count in it.
    navigation.navigate('WorkoutSessionFeedback', {
      workoutSessionId,
      workoutPlanVersionId,
      clientWorkoutId,
      progress: draft,
      onSave,
      completionPct: calcWorkoutCompletionPct({completed: performance.length, planned: slots.length}),
      workoutPerformance: [
        ...getWorkoutPerformance({performance, plannedSets, isImperial, recorded: logged?.recorded}),
        ...(logged?.unmatchedSets ?? []),
      ],
      feedback: {startAt, endAt, exhaustionScore, enjoymentScore, comment},
    });
  };
}

/** Shown once after the coach changed the plan, which resets the entered values. */
function PlanUpdatedDialog({workoutPlanVersionId}: {workoutPlanVersionId: string}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {getWorkoutTrackingResetStatus, removeResetWorkoutTrackingKey} = useStorageContext();
  // Confirming and dismissing both remove the stored key. The dialog has no open state of its own:
  // the status read while rendering decides.
  const close = () => removeResetWorkoutTrackingKey(workoutPlanVersionId);
  return (
    <ConfirmationDialog
      visible={getWorkoutTrackingResetStatus(workoutPlanVersionId)}
      headerText={t('workout_plan_update')}
      bodyText={t('workout_tracker_values_updated')}
      confirmButtonText={t('ok')}
      closeOnClickOutside={false}
      onConfirm={close}
      onDismiss={close}
    />
  );
}
