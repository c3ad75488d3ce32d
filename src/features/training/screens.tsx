import type {TrainingExerciseFragment} from '@/api/operations/training/Exercise.generated';
import type {ClientWorkoutPerformanceInput} from '@/api/schemaTypes.generated';
import type {Draft} from '@/shared/form';
import type {AppStack} from '@/shared/navigation';

import {useExerciseScreens} from './exercise/screens';
import type {RatingsDraft} from './log/ratings';
import {useSessionLogScreens} from './log/screens';
import type {TrainingExercise} from './model/slides';
import type {TrainingSessionContext} from './model/TrainingSessionContext';
import type {GoToNextSet} from './model/TrainingSetSlideContext';
import {useSessionOverviewScreens} from './overview/screens';
import {useWorkoutPlanScreens} from './plans/screens';
import {useSessionScreens} from './session/screens';

interface TrainingSessionParams {
  /** Always 0. */
  index: number;
  workoutSessionId: string;
  workoutPlanVersionId: string;
  /** Called once a new workout is saved. */
  onSave?: () => void;
  /** The planner's task that it fulfils. The phone keeps it with the session, for when `onSave` is gone. */
  taskId?: string;
  /** A logged workout that is corrected. */
  clientWorkoutId?: string;
}

interface TrainingSessionFeedbackParams extends Omit<TrainingSessionParams, 'index'> {
  /** What was done, as the server keeps it. */
  completionData: ClientWorkoutPerformanceInput[];
  /** A whole number up to 100. */
  completionPercentage: number;
  /** Not for a logged workout: it has its own times. */
  sessionDurationMs?: number;
  /** When the client trained last, as ISO text, if that is long ago. */
  endedAt?: string;
  /** When the client began, as ISO text: with pauses that is earlier than the duration tells. */
  beganAt?: string;
  /** A new workout's completed sets on the phone. */
  progress?: Draft;
  ratings?: RatingsDraft;
  /** Closes the form after the save. One screen back, if not given. */
  onSubmitted?: () => void;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      TrainingSessionOverviewScreen: {
        sessionId: string;
        workoutPlanVersionId: string;
        onSave?: () => void;
        taskId?: string;
      };
      TrainingSessionScreen: TrainingSessionParams;
      TrainingSessionGuidedTourScreen: TrainingSessionParams;
      TrainingSessionHistoryScreen: {clientWorkoutId: string};
      TrainingSessionCircuitScreen: {
        /** The circuit's slide. */
        set: TrainingExercise;
        sessionContext: TrainingSessionContext;
        /** Leads on from the circuit's slide. */
        goToNextSet: GoToNextSet;
      };
      TrainingSessionFeedbackScreen: TrainingSessionFeedbackParams;
      TrainingTrackerSettingsScreen: undefined;
      TrainingScreen: undefined;
      SharedWorkoutPlanSessionsScreen: {sharedWorkoutPlanId: string; sharedWorkoutPlanTitle: string};
      ExerciseInfoScreen: {
        exercise: TrainingExerciseFragment;
        /** The coach's, for this use of the exercise. */
        note?: string | null;
      };
      WorkoutSessionListScreen: {
        workoutPlanId: string;
        /** The caller has marked the plan's latest version as read. */
        isNewWorkout?: boolean;
        image?: {thumbnailPath: string | null} | null;
        /** The plan as a PDF; an empty text says that there is none. */
        uri?: string | null;
      };
    }
  }
}

/** A session's overview, the player with all that belongs to it, and what the older player will share with it. */
export function useTrainingProgressTrackerScreens({Stack}: {Stack: AppStack}) {
  const overviewScreens = useSessionOverviewScreens({Stack});
  const sessionScreens = useSessionScreens({Stack});
  const logScreens = useSessionLogScreens({Stack});
  const exerciseScreens = useExerciseScreens({Stack});
  const workoutPlanScreens = useWorkoutPlanScreens({Stack});
  return (
    <>
      {overviewScreens}
      {sessionScreens}
      {logScreens}
      {exerciseScreens}
      {workoutPlanScreens}
    </>
  );
}

export {useSharedWorkoutPlanScreens} from './plans/screens';
