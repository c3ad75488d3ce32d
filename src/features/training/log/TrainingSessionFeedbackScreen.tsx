/*
 * Asks how a workout went and saves it, either as a new workout or as a correction of a logged
 * one. The route's clientWorkoutId decides between the two: if it is set, the workout is loaded
 * before the form mounts, otherwise the form starts from the session's params. Each change goes to
 * the form state and to a draft, so the answers can be restored. On submit, the start is
 * calculated from the end and the duration, and a new workout is celebrated after it has been
 * saved.
 */
import {useApolloClient, useQuery} from '@apollo/client/react';
import {differenceInMilliseconds, differenceInMinutes, subMilliseconds} from 'date-fns';
import {useState} from 'react';

import {
  TrainingFeedbackScreen_ClientHistoryItemDocument,
  type TrainingFeedbackScreen_ClientHistoryItemQuery,
} from '@/api/operations/training/SessionFeedback.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {useProfile} from '@/core/profile/useProfile';
import {useNow} from '@/core/react/today';
import {useConst} from '@/core/react/useConst';
import {useMobileTranslation} from '@/i18n';
import {celebrateTraining, useAppReview} from '@/shared/celebration';
import {NotFoundScreen} from '@/shared/errors';
import {FormPage} from '@/shared/form';
import {useParams} from '@/shared/navigation';
import {ChallengeRatings, EnjoymentRatings, type RatingOption} from '@/shared/rating';
import {QueryContent} from '@/shared/screen';
import {taskCompletionQueue} from '@/shared/tracking';
import {
  CoachPraise,
  CommentCard,
  DurationPicker,
  FormCard,
  getCorrectionsDraft,
  isWorkoutIncomplete,
  useSaveWorkout,
} from '@/shared/workouts/log';
import {countGraphemes, DatePicker, Rating, Text} from '@/ui';

import {type Feedback, feedbackSchema, type RatingsDraft} from './ratings';

/**
 * Counted in graphemes, so an emoji made of several code points counts as one character.
 */
export const MAX_COMMENT_LENGTH = 500;

type LoggedWorkout = NonNullable<
  NonNullable<TrainingFeedbackScreen_ClientHistoryItemQuery['profile']>['clientWorkoutHistoryItem']
>;

/** Saves a new workout with the client's ratings, or corrects a logged one. */
export function TrainingSessionFeedbackScreen() {
  const {clientWorkoutId} = useParams('TrainingSessionFeedbackScreen');
  return clientWorkoutId ? <LoggedWorkoutForm clientWorkoutId={clientWorkoutId} /> : <FeedbackForm />;
}

function LoggedWorkoutForm({clientWorkoutId}: {clientWorkoutId: string}) {
  const {profileId} = useProfile();
  const query = useQuery(TrainingFeedbackScreen_ClientHistoryItemDocument, {
    variables: {profileId, clientWorkoutId},
    fetchPolicy: 'cache-first',
  });
  // The form is rendered once the workout is there, because it reads its initial values a single
  // time. An incomplete result is neither shown nor reported as not found.
  return (
    <QueryContent
      query={query}
      select={({profile}) => (isWorkoutIncomplete(query) ? undefined : profile?.clientWorkoutHistoryItem)}
      skeleton={null}
      whenMissing={isWorkoutIncomplete(query) ? undefined : <NotFoundScreen />}
      module="TrainingSessionFeedbackScreen"
    >
      {workout => <FeedbackForm initialData={workout} />}
    </QueryContent>
  );
}

/** The draft for a logged workout. For a new one, the session stores it. */
function getFeedbackDraft(clientWorkoutId: string, workout: LoggedWorkout): RatingsDraft {
  const {startAt, endAt, exhaustionScore, enjoymentScore, comment} = workout;
  // The values as they were logged. If one of them changes on the server, the version differs from
  // that of an earlier draft.
  const version = [startAt, endAt, exhaustionScore, enjoymentScore, comment];
  return getCorrectionsDraft('feedback', clientWorkoutId, version, feedbackSchema);
}

function FeedbackForm({initialData}: {initialData?: LoggedWorkout}) {
  const {t} = useMobileTranslation();
  const {t: getRatingText} = useMobileTranslation({keyPrefix: 'workouts'});
  const {
    clientWorkoutId,
    completionPercentage,
    sessionDurationMs,
    endedAt,
    ratings: sessionDraft,
  } = useParams('TrainingSessionFeedbackScreen');
  const isEditing = Boolean(clientWorkoutId);
  const now = useNow();
  // Chosen once, so all changes go to the same draft. It is undefined if a new workout's session
  // passed none, hence the optional calls below.
  const draft = useConst(() =>
    clientWorkoutId && initialData ? getFeedbackDraft(clientWorkoutId, initialData) : sessionDraft,
  );
  // The draft is spread last, so unsaved answers win over the logged values. A score of 0 means
  // that the question hasn't been answered.
  const [feedback, setFeedback] = useState<Feedback>(() => {
    // The first known time wins: the logged end, the logged start, the end of the session, then
    // now. Without a session duration, the duration is the time from the logged start to this end:
    // 10:00 to 10:45 gives 2,700,000 ms, and no start gives 0.
    const end = new Date(initialData?.endAt ?? initialData?.startAt ?? endedAt ?? Date.now());
    return {
      endAt: end,
      durationMs: sessionDurationMs ?? differenceInMilliseconds(end, initialData?.startAt ?? end),
      exhaustionScore: initialData?.exhaustionScore ?? 0,
      enjoymentScore: initialData?.enjoymentScore ?? 0,
      comment: initialData?.comment ?? '',
      ...draft?.read(),
    };
  });
  const {endAt, durationMs, exhaustionScore, enjoymentScore, comment} = feedback;
  // Merges into the feedback of the current render and writes the whole result to the draft.
  // Fields that change together belong in one call.
  const change = (changed: Partial<Feedback>) => {
    const changedFeedback = {...feedback, ...changed};
    setFeedback(changedFeedback);
    draft?.write(changedFeedback);
  };
  const {isSaving, submit} = useSubmit();

  // Used at two positions: above the ratings when editing, and below them for a new workout, where
  // it appears after the enjoyment has been rated.
  const durationCard = (
    <FormCard title={t('workouts.activity.duration')}>
      <DurationPicker durationMs={durationMs} onWorkoutDurationChange={duration => change({durationMs: duration})} />
    </FormCard>
  );
  return (
    <FormPage
      background="surfaceSecondary"
      submitLabel={isEditing ? t('common.save') : t('workouts.workout_done')}
      loading={isSaving}
      disabled={exhaustionScore === 0 || enjoymentScore === 0 || countGraphemes(comment) > MAX_COMMENT_LENGTH}
      onSubmit={() => submit(feedback)}
    >
      <CoachPraise completionPct={completionPercentage} />
      {isEditing && (
        <FormCard title={t('workouts.completed_on')}>
          <DatePicker mode="datetime" value={endAt} maximumDate={now} onChange={end => change({endAt: end})} />
        </FormCard>
      )}
      {isEditing && durationCard}
      <RatingQuestion
        type="flame"
        title={t('workouts.ratings.challenging_title')}
        steps={ChallengeRatings({t: getRatingText})}
        score={exhaustionScore}
        onChange={score => change({exhaustionScore: score})}
      />
      {exhaustionScore > 0 && (
        <RatingQuestion
          type="emoji"
          title={t('workouts.ratings.enjoyment_title')}
          steps={EnjoymentRatings(getRatingText)}
          score={enjoymentScore}
          onChange={score => change({enjoymentScore: score})}
        />
      )}
      {enjoymentScore > 0 && !isEditing && durationCard}
      {enjoymentScore > 0 && (
        <CommentCard value={comment} maxLength={MAX_COMMENT_LENGTH} onChange={text => change({comment: text})} />
      )}
    </FormPage>
  );
}

/**
 * Reads the rest of the workout from the route's params, so the form passes just its own feedback
 * to submit.
 */
function useSubmit() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {trackEvent} = useAnalyticsTracker();
  const {triggerAppReview} = useAppReview();
  const {
    clientWorkoutId,
    workoutSessionId,
    workoutPlanVersionId,
    completionData,
    completionPercentage,
    beganAt,
    progress,
    taskId,
    onSave,
    onSubmitted,
  } = useParams('TrainingSessionFeedbackScreen');
  const client = useApolloClient();
  const {isSaving, saveWorkout} = useSaveWorkout({
    module: 'TrainingSessionFeedbackScreen',
    workoutSessionId,
    clientWorkoutId,
    progress,
    close: onSubmitted,
  });

  const submit = ({endAt, durationMs, exhaustionScore, enjoymentScore, comment}: Feedback) => {
    const track = (action: string, details?: object) =>
      trackEvent({feature: 'TrainingTracker', action, pageOrScreen: 'TrainingSessionFeedbackScreen', ...details});
    // The end and the duration are what the form edits, so the start follows from them. Moving the
    // end from 18:00 to 19:00 with 45 minutes moves the start from 17:15 to 18:15.
    const startAt = subMilliseconds(endAt, durationMs);
    const workout = {
      workoutSessionId,
      workoutPlanVersionId,
      completionPct: completionPercentage,
      workoutPerformance: completionData,
      startAt: startAt.toISOString(),
      endAt: endAt.toISOString(),
      workoutSatisfaction: {enjoymentScore, exhaustionScore, comment: comment || null},
    };
    if (clientWorkoutId) track('FeedbackEdited');
    // Runs after a new workout has been saved. If the opener passed onSave, that takes over, and
    // the task isn't completed here.
    const celebrate = () => {
      void triggerAppReview();
      if (onSave) onSave();
      else if (taskId) void taskCompletionQueue.completeSilently(client, taskId);
      // Whole minutes, rounded down: 45 minutes and 50 seconds count as 45.
      const durationInMinutes = differenceInMinutes(endAt, startAt);
      track('FeedbackSubmitted', {duration: durationInMinutes});
      celebrateTraining({
        minutes: durationInMinutes,
        title: t('workout_done'),
        description: t('completed_x_min_training', {durationInMinutes}),
      });
    };
    // A correction passes no callback, so it isn't celebrated and doesn't complete a task again.
    saveWorkout(workout, {beganAt, onSaved: clientWorkoutId ? undefined : celebrate});
  };
  return {isSaving, submit};
}

interface RatingQuestionProps {
  type: 'flame' | 'emoji';
  title: string;
  steps: readonly RatingOption[];
  score: number;
  onChange: (score: number) => void;
}

/**
 * The score is also the index into steps, so the list needs an entry for 0, although its text is
 * never displayed. The chosen text is announced to screen readers when it changes.
 */
const RatingQuestion = ({type, title, steps, score, onChange}: RatingQuestionProps) => (
  <FormCard title={title}>
    <Rating type={type} value={score} onChange={onChange} accessibilityLabel={title} />
    {score > 0 && (
      <Text variant="subtitle1Bold" textAlign="center" accessibilityLiveRegion="polite">
        {steps[score]?.text}
      </Text>
    )}
  </FormCard>
);
