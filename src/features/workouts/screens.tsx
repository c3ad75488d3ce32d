import type {ClientWorkoutPerformanceInput} from '@/api/schemaTypes.generated';
import {useCoachFeatures} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import type {Draft} from '@/shared/form';
import {type AppStack, lazyScreen} from '@/shared/navigation';

interface TimerCard {
  /** Small, above the text: what kind of set it is. */
  cardHeader: string;
  /** What is timed, or what comes after the rest. */
  cardText: string;
  /** Seconds. */
  duration: number;
}

interface AfterSaving {
  /** A logged workout that is corrected. */
  clientWorkoutId?: string;
  /** Called once a new workout is saved, in place of the way to the history. */
  onSave?: () => void;
}

/** The planner's task that a new workout fulfils. The phone keeps it with the workout, for when `onSave` is gone. */
interface Planned {
  taskId?: string;
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      WorkoutActivity: AfterSaving &
        Planned & {
          /** The set that is shown first, from 0. Follows the one on show. */
          index: number;
          workoutSessionId: string;
          workoutPlanVersionId: string;
        };
      TimedExerciseScreen: TimerCard & {
        header?: string;
        /** Gets the seconds to record, at most once. Closes the screen. */
        onComplete: (seconds: number) => void;
      };
      RestAfterExerciseScreen: TimerCard;
      WorkoutSessionFeedback: AfterSaving & {
        workoutSessionId: string;
        workoutPlanVersionId: string;
        /** A whole number up to 100. */
        completionPct: number;
        /** A new workout's completed sets on the phone. */
        progress: Draft;
        /** What was done, as the server keeps it. */
        workoutPerformance: ClientWorkoutPerformanceInput[];
        /** Where the ratings start: of a new workout only its times are known. */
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
        /** Of the logged workout. */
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

/** The classic player, for those whose coach stays with it, and the history of what was trained with either player. */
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
          // The screen brings its own ways out and on.
          headerLeft: () => null,
          // A swipe from the edge would leave without the question that going back asks.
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
          // The way back leads to the first screen. A swipe from the edge would take this one alone.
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
