/*
 * Turns a planned session into two lists of slides, one from the converted session and one from
 * the session as planned.
 */
import {useMemo} from 'react';

import {type PlannedSession, useConvertedTrainingSession} from '@/shared/workouts';

import {getTrainingExercisesListFromSets, type TrainingSet} from './slides';

type SessionWithSets = PlannedSession & {workoutSessionSets?: readonly TrainingSet[] | null};

const useSlidesFromSession = (session: SessionWithSets | null) => {
  const sets = session?.workoutSessionSets;
  // Depends on the sets alone, so the list stays the same if only other session fields change. The
  // fallback array is created inside, where it can't invalidate the memo.
  return useMemo(() => getTrainingExercisesListFromSets(sets ?? []), [sets]);
};

/** `session` and `slides` are in the client's units, `plannedSlides` in the server's. */
export function useSlides<Session extends SessionWithSets | null>(planned: Session) {
  const session = useConvertedTrainingSession(planned, {previousWeights: 'mass'});
  return {session, slides: useSlidesFromSession(session), plannedSlides: useSlidesFromSession(planned)};
}
