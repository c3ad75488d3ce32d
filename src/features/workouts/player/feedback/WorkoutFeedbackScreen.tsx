/*
 * Asks how a workout went and saves it, both for one just finished and for one saved earlier,
 * which `clientWorkoutId` tells apart. Values come from the route, then a stored draft, then what
 * was entered, and each change is stored at once. Submitting sends them with the performance from
 * the route. A new workout is then celebrated and its task completed, while an edit only saves and
 * leads back to the history.
 */
import {useApolloClient} from '@apollo/client/react';
import {useNavigation} from '@react-navigation/native';
import {
  addDays,
  addMilliseconds,
  differenceInCalendarDays,
  differenceInMilliseconds,
  differenceInMinutes,
} from 'date-fns';
import {useAtom} from 'jotai';

import {
  SaveClientWorkoutDocument,
  UpdateClientWorkoutDocument,
} from '@/api/operations/workouts/ClassicPlayer.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useNow} from '@/core/react/today';
import {useConst} from '@/core/react/useConst';
import {useMobileTranslation} from '@/i18n';
import {celebrateTraining, useAppReview} from '@/shared/celebration';
import {FormPage} from '@/shared/form';
import {closeScreens, useParams} from '@/shared/navigation';
import {ChallengeRatings, EnjoymentRatings, RatingCard} from '@/shared/rating';
import {taskCompletionQueue} from '@/shared/tracking';
import {readWorkoutData, storeWorkoutRatings} from '@/shared/workouts';
import {
  CoachPraise,
  CommentCard,
  DurationPicker,
  FormCard,
  getCorrectionsDraft,
  useSaveWorkout,
} from '@/shared/workouts/log';
import {Card, DatePicker} from '@/ui';

import {feedbackSchema, type WorkoutFeedback, workoutFeedbackDataAtom} from './workoutFeedbackData';

/** Server limit. */
export const MAX_COMMENT_LENGTH = 500;
/** Limit for typing. The new player allows longer comments, which can be kept or shortened here. */
const TYPED_COMMENT_LENGTH = 180;

/**
 * Reveals the form step by step: enjoyment after the challenge rating, then duration and comment
 * after enjoyment. Only a workout saved earlier can be moved to another day.
 */
export function WorkoutFeedbackScreen() {
  const {clientWorkoutId, completionPct} = useParams('WorkoutSessionFeedback');
  const {t} = useMobileTranslation();
  const {t: getRatingText} = useMobileTranslation({keyPrefix: 'workouts'});
  const now = useNow();
  const [feedback, change] = useFeedback();
  const {isSaving, submit} = useSubmit();
  const {startAt, endAt, exhaustionScore, enjoymentScore, comment} = feedback;

  // Moves both ends by the same number of calendar days, which keeps the times and the duration. A
  // workout from Thursday 23:30 to Friday 00:15, moved to Tuesday, ends on Wednesday 00:15.
  const moveToDay = (day: Date) => {
    const days = differenceInCalendarDays(day, startAt);
    change({startAt: addDays(startAt, days), endAt: addDays(endAt, days)});
  };
  // A score of 0 means not rated yet, and blocks submitting. The comment is checked against the
  // server limit, not the shorter typing limit, so a longer existing one can still be saved.
  return (
    <FormPage
      background="surfaceSecondary"
      submitLabel={clientWorkoutId ? t('common.save') : t('workouts.workout_done')}
      loading={isSaving}
      disabled={exhaustionScore === 0 || enjoymentScore === 0 || comment.length > MAX_COMMENT_LENGTH}
      onSubmit={() => submit(feedback)}
    >
      <CoachPraise completionPct={completionPct} />
      {clientWorkoutId && (
        <FormCard title={t('workouts.completed_on')}>
          <DatePicker mode="date" value={startAt} maximumDate={now} onChange={moveToDay} />
        </FormCard>
      )}
      <Card p={0}>
        <RatingCard
          noDeselect
          borderWidth={0}
          label={t('workouts.ratings.challenging_title')}
          options={ChallengeRatings({t: getRatingText})}
          value={exhaustionScore}
          onValueChange={score => change({exhaustionScore: score ?? 0})}
        />
      </Card>
      {exhaustionScore > 0 && (
        <Card p={0}>
          <RatingCard
            noDeselect
            borderWidth={0}
            label={t('workouts.ratings.enjoyment_title')}
            options={EnjoymentRatings(getRatingText)}
            value={enjoymentScore}
            onValueChange={score => change({enjoymentScore: score ?? 0})}
          />
        </Card>
      )}
      {enjoymentScore > 0 && (
        <>
          <FormCard title={t('workouts.activity.duration_question')}>
            <DurationPicker
              durationMs={differenceInMilliseconds(endAt, startAt)}
              onWorkoutDurationChange={durationMs => change({endAt: addMilliseconds(startAt, durationMs)})}
            />
          </FormCard>
          <CommentCard value={comment} maxLength={TYPED_COMMENT_LENGTH} onChange={text => change({comment: text})} />
        </>
      )}
    </FormPage>
  );
}

/**
 * Returns the current feedback and a function that changes part of it.
 */
function useFeedback() {
  const {workoutSessionId, clientWorkoutId, feedback} = useParams('WorkoutSessionFeedback');
  // A saved workout goes by its own id, a new one by its session.
  const workoutId = clientWorkoutId ?? workoutSessionId;
  // The atom is shared and may hold feedback for another workout, so entries count only if their
  // `workoutId` matches.
  const [entered, setEntered] = useAtom(workoutFeedbackDataAtom);
  // Only edits of a saved workout have a draft. For a new one this is undefined, which `change`
  // uses to pick where to store.
  const corrections = useConst(
    () => clientWorkoutId && getCorrectionsDraft('feedback', clientWorkoutId, feedback, feedbackSchema),
  );
  const restoredFeedback = useConst(() => corrections && corrections.read());
  const startAt = new Date(feedback.startAt);
  // Later spreads win: the route's values are overridden by the draft, and the draft by what was
  // entered. Without an end the duration starts at 0, and missing ratings become 0.
  const current: WorkoutFeedback = {
    startAt,
    endAt: new Date(feedback.endAt ?? feedback.startAt),
    exhaustionScore: feedback.exhaustionScore ?? 0,
    enjoymentScore: feedback.enjoymentScore ?? 0,
    comment: feedback.comment ?? '',
    ...restoredFeedback,
    ...(entered.workoutId === workoutId && entered),
  };
  const change = (changed: Partial<WorkoutFeedback>) => {
    // Entries of another workout are dropped here instead of merged. The id is written last, so it
    // always belongs to the values beside it.
    setEntered(before => ({...(before.workoutId === workoutId && before), ...changed, workoutId}));
    // The atom holds only the changed fields, but storage needs the complete feedback.
    const changedFeedback = {...current, ...changed};
    if (corrections) return corrections.write(changedFeedback);
    // For a new workout only the ratings and the comment are stored. Changed times live in the
    // atom alone.
    const {exhaustionScore, enjoymentScore, comment} = changedFeedback;
    storeWorkoutRatings({exhaustionScore, enjoymentScore, comment});
  };
  return [current, change] as const;
}

/** Closed after saving, because they would save the workout again or offer to start it. */
const PLAYER_SCREENS = ['WorkoutActivity', 'WorkoutSessionFeedback', 'TrainingSessionOverviewScreen'];
/** These still show the workout from before the edit. */
const OUTDATED_SCREENS = ['WorkoutHistorySessionScreen', 'WorkoutHistoryScreen'];
/**
 * Keeps the history screens, unlike `openHistory`.
 */
const closePlayer = closeScreens(({name}) => PLAYER_SCREENS.includes(name));
const openHistory = closeScreens(({name}) => [...PLAYER_SCREENS, ...OUTDATED_SCREENS].includes(name), {
  name: 'WorkoutHistoryScreen',
});

/**
 * Builds the workout from the route's parameters and the feedback, saves it, and decides what
 * follows.
 */
function useSubmit() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {trackEvent} = useAnalyticsTracker();
  const {triggerAppReview} = useAppReview();
  const client = useApolloClient();
  const navigation = useNavigation();
  const {workoutSessionId, workoutPlanVersionId, clientWorkoutId, completionPct, workoutPerformance, progress, onSave} =
    useParams('WorkoutSessionFeedback');
  // Left out for edits, so that correcting a workout doesn't complete a task again.
  const taskId = clientWorkoutId ? undefined : readWorkoutData(workoutSessionId)?.taskId;
  const {isSaving, saveWorkout} = useSaveWorkout({
    module: 'WorkoutFeedbackScreen',
    workoutSessionId,
    clientWorkoutId,
    progress,
    // Edits end in the history, and so do new workouts with neither `onSave` nor a task. With one
    // of those, just the player's screens close and the user is back where the workout was started
    // from.
    close: () => navigation.dispatch(clientWorkoutId || !(onSave || taskId) ? openHistory : closePlayer),
    createMutation: SaveClientWorkoutDocument,
    updateMutation: UpdateClientWorkoutDocument,
  });

  const submit = ({startAt, endAt, exhaustionScore, enjoymentScore, comment}: WorkoutFeedback) => {
    // Sent before saving, so it counts attempts, including those that fail.
    trackEvent({
      feature: 'WorkoutTracker',
      action: clientWorkoutId ? 'FeedbackEdited' : 'FeedbackSubmitted',
      pageOrScreen: 'WorkoutFeedbackScreen',
    });
    // Times are sent as ISO strings, and an empty comment as null.
    const workout = {
      workoutSessionId,
      workoutPlanVersionId,
      completionPct,
      workoutPerformance,
      startAt: startAt.toISOString(),
      endAt: endAt.toISOString(),
      workoutSatisfaction: {enjoymentScore, exhaustionScore, comment: comment || null},
    };
    // Runs only after a new workout is saved.
    const celebrate = () => {
      void triggerAppReview();
      // A caller with `onSave` takes over what happens next, so the task isn't completed here as
      // well.
      if (onSave) onSave();
      else if (taskId) void taskCompletionQueue.completeSilently(client, taskId);
      // Whole minutes, rounded down: 44 minutes and 50 seconds count as 44.
      const minutes = differenceInMinutes(endAt, startAt);
      celebrateTraining({minutes, title: t('workout_done'), description: t('completed_x_min_workout', {minutes})});
    };
    // An edit passes no callback: it brings no celebration, no review prompt and no call of
    // `onSave`.
    saveWorkout(workout, {onSaved: clientWorkoutId ? undefined : celebrate});
  };
  return {isSaving, submit};
}
