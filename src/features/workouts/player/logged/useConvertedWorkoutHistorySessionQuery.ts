/*
 * Runs two queries for a logged workout, one for its plan and one for its recorded sets, and
 * replaces the data of each with converted values. The other fields of both query results pass
 * through, so callers handle loading and errors separately. The recorded sets depend on the plan:
 * in imperial units they stay undefined until it has arrived.
 */
import {useQuery} from '@apollo/client/react';
import {useMemo} from 'react';

import {
  UseConvertedWorkoutHistorySessionQuery_ClientExerciseSetPerformanceDocument,
  UseConvertedWorkoutHistorySessionQuery_WorkoutSessionByClientWorkoutDocument,
} from '@/api/operations/workouts/WorkoutHistory.generated';
import {useMeasurementSystem} from '@/shared/measurement';
import {useConvertedTrainingSession} from '@/shared/workouts';

import {convertSetPerformances} from './convertSetPerformances';

/** The planned session and the recorded sets of a logged workout, in the client's units. */
export function useConvertedWorkoutHistorySessionQuery({clientWorkoutId}: {clientWorkoutId: string | undefined}) {
  const {isImperial} = useMeasurementSystem();
  const options = {
    variables: {clientWorkoutId: clientWorkoutId ?? ''},
    skip: !clientWorkoutId,
    fetchPolicy: 'cache-and-network',
  } as const;
  const session = useQuery(UseConvertedWorkoutHistorySessionQuery_WorkoutSessionByClientWorkoutDocument, options);
  const performance = useQuery(UseConvertedWorkoutHistorySessionQuery_ClientExerciseSetPerformanceDocument, options);

  const convertedSession = useConvertedTrainingSession(session.data?.workoutSessionByClientWorkout);
  const convertedPerformance = useMemo(() => {
    if (!isImperial || !performance.data) return performance.data;
    // Only the plan says whether a weight is a mass or a percentage of 1RM.
    if (!session.data) return undefined;
    // If the server has no such session, the list is empty and the sets are converted without a
    // known weight type.
    const sets = session.data.workoutSessionByClientWorkout?.workoutSessionSets ?? [];
    return {clientSingleSession: convertSetPerformances(performance.data.clientSingleSession ?? [], sets)};
  }, [isImperial, session.data, performance.data]);
  // Session data that hasn't loaded stays undefined instead of becoming an object with an empty
  // session.
  return {
    workoutSessionData: {...session, data: session.data && {workoutSessionByClientWorkout: convertedSession}},
    workoutPerformanceData: {...performance, data: convertedPerformance},
  };
}
