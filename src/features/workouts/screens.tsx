import type {ClientWorkoutPerformanceInput} from '@/api/schemaTypes.generated';
import type {AppStack} from '@/shared/navigation';

import {useWorkoutHistoryScreens} from './history/screens';
import {useWorkoutPlayerScreens} from './player/screens';
import {useWorkoutTimerScreens} from './timers/screens';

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

/** The classic player, for those whose coach stays with it, and the history of what was trained with either player. */
export function usePlannedWorkoutTrackerScreens({Stack}: {Stack: AppStack}) {
  const playerScreens = useWorkoutPlayerScreens({Stack});
  const timerScreens = useWorkoutTimerScreens({Stack});
  const historyScreens = useWorkoutHistoryScreens({Stack});
  return (
    <>
      {playerScreens}
      {timerScreens}
      {historyScreens}
    </>
  );
}
