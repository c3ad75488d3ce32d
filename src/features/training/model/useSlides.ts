import {useMemo} from 'react';

import {type PlannedSession, useConvertedTrainingSession} from '@/shared/workouts';

import {getTrainingExercisesListFromSets, type TrainingSet} from './slides';

type SessionOfSets = PlannedSession & {workoutSessionSets?: readonly TrainingSet[] | null};

const useSlidesOf = (session: SessionOfSets | null) => {
  const sets = session?.workoutSessionSets;
  return useMemo(() => getTrainingExercisesListFromSets(sets ?? []), [sets]);
};

/** A planned session and its slides in the client's units, and the slides as the server gave them. */
export function useSlides<Session extends SessionOfSets | null>(planned: Session) {
  const session = useConvertedTrainingSession(planned, {previousWeights: 'mass'});
  return {session, slides: useSlidesOf(session), plannedSlides: useSlidesOf(planned)};
}
