import type {TrainingExerciseFragment} from '@/api/operations/training/Exercise.generated';
import type {ClientWorkoutPerformanceInput} from '@/api/schemaTypes.generated';
import type {Draft} from '@/shared/form';
import type {AppStack} from '@/shared/navigation';

import {useExerciseScreens} from './exercise/screens';
import type {RatingsDraft} from './log/ratings';
import {useSessionLogScreens} from './log/screens';
import type {TrainingSlide} from './model/slides';
import type {TrainingSessionContext} from './model/TrainingSessionContext';
import type {GoToNextSet} from './model/TrainingSetSlideContext';
import {useSessionOverviewScreens} from './overview/screens';
import {useWorkoutPlanScreens} from './plans/screens';
import {useSessionScreens} from './session/screens';
import {useGuidedTourScreens} from './tour/screens';

interface TrainingSessionParams {
  /** Always 0. */
  index: number;
  workoutSessionId: string;
  workoutPlanVersionId: string;
  /** Called once a new workout is saved. */
  onSave?: () => void;
  /** The planner task that the session completes. Stored with the session, because `onSave` is lost after a restart. */
  taskId?: string;
  /** The logged workout to correct. */
  clientWorkoutId?: string;
}

interface TrainingSessionFeedbackParams extends Omit<TrainingSessionParams, 'index'> {
  /** The completed sets, in the server's units. */
  completionData: ClientWorkoutPerformanceInput[];
  /** A whole number up to 100. */
  completionPercentage: number;
  /** Undefined for logged workouts, which have their own times. */
  sessionDurationMs?: number;
  /** When the client stopped training, as an ISO string. Only if that is long ago. */
  endedAt?: string;
  /** When the client started, as an ISO string. With pauses, this is earlier than the end minus the duration. */
  beganAt?: string;
  /** The stored progress of a new workout. */
  progress?: Draft;
  ratings?: RatingsDraft;
  /** Closes the form after the save. By default, it goes back one screen. */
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
        set: TrainingSlide;
        sessionContext: TrainingSessionContext;
        /** Moves on from the circuit's slide. */
        goToNextSet: GoToNextSet;
      };
      TrainingSessionFeedbackScreen: TrainingSessionFeedbackParams;
      TrainingTrackerSettingsScreen: undefined;
      TrainingScreen: undefined;
      SharedWorkoutPlanSessionsScreen: {sharedWorkoutPlanId: string; sharedWorkoutPlanTitle: string};
      ExerciseInfoScreen: {
        exercise: TrainingExerciseFragment;
        /** The coach's note on the exercise in this session. */
        note?: string | null;
      };
      WorkoutSessionListScreen: {
        workoutPlanId: string;
        /** Whether the caller has marked the plan's latest version as read. */
        isNewWorkout?: boolean;
        image?: {thumbnailPath: string | null} | null;
        /** The URL of the plan's PDF. Empty if there is none. */
        uri?: string | null;
      };
    }
  }
}

export function useTrainingProgressTrackerScreens({Stack}: {Stack: AppStack}) {
  const overviewScreens = useSessionOverviewScreens({Stack});
  const sessionScreens = useSessionScreens({Stack});
  const tourScreens = useGuidedTourScreens({Stack});
  const logScreens = useSessionLogScreens({Stack});
  const exerciseScreens = useExerciseScreens({Stack});
  const workoutPlanScreens = useWorkoutPlanScreens({Stack});
  return (
    <>
      {overviewScreens}
      {sessionScreens}
      {tourScreens}
      {logScreens}
      {exerciseScreens}
      {workoutPlanScreens}
    </>
  );
}

export {useSharedWorkoutPlanScreens} from './plans/screens';
