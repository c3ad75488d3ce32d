import type {ClientWorkoutPerformanceInput} from '@/api/schemaTypes.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import type {Draft} from '@/shared/form';
import {type AppStack, lazyScreen} from '@/shared/navigation';

interface TimerCard {
  cardHeader: string;
  /** The exercise, or after a rest the next one. */
  cardText: string;
  /** In seconds. */
  duration: number;
}

interface SaveParams {
  /** Set when a logged workout is edited. */
  clientWorkoutId?: string;
  /** Called after a new workout is saved, instead of opening the history. */
  onSave?: () => void;
}

/** The planner task that this workout completes. Also stored with the draft, because `onSave` is lost on a restart. */
interface PlannedTaskParams {
  taskId?: string;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      WorkoutActivity: SaveParams &
        PlannedTaskParams & {
          /** Index of the current set. */
          index: number;
          workoutSessionId: string;
          workoutPlanVersionId: string;
        };
      TimedExerciseScreen: TimerCard & {
        header?: string;
        /** Called at most once, with the seconds to record. Must close the screen. */
        onComplete: (seconds: number) => void;
      };
      RestAfterExerciseScreen: TimerCard;
      WorkoutSessionFeedback: SaveParams & {
        workoutSessionId: string;
        workoutPlanVersionId: string;
        /** An integer from 0 to 100. */
        completionPct: number;
        /** The completed sets of a new workout, stored on the phone. */
        progress: Draft;
        /** In metric units. */
        workoutPerformance: ClientWorkoutPerformanceInput[];
        feedback: {
          startAt: string;
          endAt: string | null;
          exhaustionScore?: number | null;
          enjoymentScore?: number | null;
          comment?: string | null;
        };
      };
      WorkoutHistoryScreen: undefined;
      WorkoutHistorySessionScreen: {
        id: string;
      };
    }
  }
}

const getExerciseScreen = lazyScreen(async () => (await import('./player/ExerciseScreen')).ExerciseScreen);
const getFeedbackScreen = lazyScreen(
  async () => (await import('./player/feedback/WorkoutFeedbackScreen')).WorkoutFeedbackScreen,
);
const getTimedExerciseScreen = lazyScreen(
  async () => (await import('./timers/ActivityScreenTimedExercise')).ActivityScreenTimedExercise,
);
const getRestScreen = lazyScreen(
  async () => (await import('./timers/RestAfterExerciseScreen')).RestAfterExerciseScreen,
);
const getHistoryScreen = lazyScreen(
  async () => (await import('./history/list/WorkoutHistoryScreen')).WorkoutHistoryScreen,
);
const getLoggedWorkoutScreen = lazyScreen(
  async () => (await import('./history/session/WorkoutHistorySessionScreen')).WorkoutHistorySessionScreen,
);

const page = {headerVariant: 'secondary', presentation: 'card', animation: 'slide_from_right'} as const;
const timer = {headerShown: false, presentation: 'modal', animation: 'slide_from_bottom'} as const;

/** The classic workout player, and the workout history of both players. */
export function usePlannedWorkoutTrackerScreens({Stack}: {Stack: AppStack}) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {newTrainingTracker} = useCoachFeatures();
  return (
    <>
      <Stack.Screen
        name="WorkoutActivity"
        getComponent={getExerciseScreen}
        options={{
          ...page,
          title: t('activity.carousel_title'),
          // The screen has its own buttons.
          headerLeft: () => null,
          // The swipe gesture would skip the confirmation.
          gestureEnabled: false,
        }}
      />
      <Stack.Screen
        name="WorkoutSessionFeedback"
        getComponent={getFeedbackScreen}
        options={{title: t('session_feedback'), headerVariant: 'secondary', presentation: 'card'}}
      />
      <Stack.Screen name="TimedExerciseScreen" getComponent={getTimedExerciseScreen} options={timer} />
      <Stack.Screen name="RestAfterExerciseScreen" getComponent={getRestScreen} options={timer} />
      <Stack.Screen
        name="WorkoutHistoryScreen"
        getComponent={getHistoryScreen}
        options={{
          ...page,
          title: t('progress_history.title'),
          // Going back skips the screens below, which the swipe gesture can't do.
          gestureEnabled: false,
        }}
      />
      <Stack.Screen
        name="WorkoutHistorySessionScreen"
        getComponent={getLoggedWorkoutScreen}
        options={{...page, title: '', headerShown: newTrainingTracker}}
      />
    </>
  );
}
