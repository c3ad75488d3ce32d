import {useMemo} from 'react';

import {type PlannedSession, useConvertedTrainingSession} from '@/shared/workouts';

import {getTrainingExercisesListFromSets, type TrainingSet} from './slides';

type SessionOfSets = PlannedSession & {workoutSessionSets?: readonly TrainingSet[] | null};

const useSlidesOf = ({workoutSessionSets}: SessionOfSets) =>
  useMemo(() => getTrainingExercisesListFromSets(workoutSessionSets ?? []), [workoutSessionSets]);

/** A planned session and its slides in the client's units, and the slides as the server gave them. */
export function useSlides<Session extends SessionOfSets>(planned: Session) {
  const session = useConvertedTrainingSession(planned, {previousWeights: 'mass'});
  return {session, slides: useSlidesOf(session), plannedSlides: useSlidesOf(planned)};
}
