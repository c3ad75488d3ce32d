import {ActivityType, DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';
import {createEmptyRoundsState, makeRoundState, type RoundPerformance, type RoundState} from '@/shared/workouts';

import type {SetPerformance} from '../exercise-card/setPerformance';
import type {WorkoutSessionSet} from '../workoutSet';
import {convertSetPerformances, type PlannedSet} from './convertSetPerformances';

/** A set of a logged workout. */
export interface RecordedSet {
  /** As the server keeps it. */
  stored: RoundPerformance;
  /** In the client's units. */
  shown: RoundPerformance;
}

/** A recorded set without what the server adds to it. */
export const mapToClientExerciseSetPerformanceInput = ({
  dropIndex,
  exerciseId,
  exerciseIndex,
  repsDone,
  repType,
  roundIndex,
  supersetChildIndex,
  uniqueExerciseId,
  weight,
}: SetPerformance): RoundPerformance => ({
  dropIndex,
  exerciseId: exerciseId ?? '',
  exerciseIndex: exerciseIndex ?? 0,
  repsDone,
  repType,
  roundIndex: roundIndex ?? 0,
  supersetChildIndex,
  uniqueExerciseId,
  weight,
});

/** Older records of a circuit don't say which exercise they are of: each takes the next place in its round. */
function placeInCircuits(recorded: readonly RoundPerformance[], sets: readonly {type: ActivityType}[]) {
  const taken = new Map<string, number>();
  return recorded.map(done => {
    if (sets[done.exerciseIndex]?.type !== ActivityType.Circuit) return done;
    const round = `${done.exerciseIndex} ${done.roundIndex}`;
    const supersetChildIndex = done.supersetChildIndex ?? taken.get(round) ?? 0;
    taken.set(round, supersetChildIndex + 1);
    return {...done, supersetChildIndex};
  });
}

interface Recording {
  /** The server's. */
  rows: readonly SetPerformance[];
  sets: readonly (PlannedSet & {type: ActivityType})[];
  isImperial: boolean;
}

export function readRecordedSets({rows, sets, isImperial}: Recording): RecordedSet[] {
  const inUnits = isImperial ? convertSetPerformances(rows, sets) : rows;
  const shown = placeInCircuits(inUnits.map(mapToClientExerciseSetPerformanceInput), sets);
  return rows.map((row, index) => ({stored: mapToClientExerciseSetPerformanceInput(row), shown: shown[index]!}));
}

/** Whether drops followed each round or the last one alone: as it was recorded, whatever the coach wants by now. */
export function getRecordedDropsetBehaviour(
  recorded: readonly SetPerformance[],
  rounds: number,
  present: DefaultDropsetBehaviour | null | undefined,
) {
  const drops = recorded.filter(({dropIndex}) => dropIndex);
  if (drops.length === 0) return present;
  return drops.some(({roundIndex}) => (roundIndex ?? 0) < rounds - 1)
    ? DefaultDropsetBehaviour.DropsetAfterEachSet
    : DefaultDropsetBehaviour.DropsetAfterLastSet;
}

/** The slots of each set, ticked as they were. */
export const createLoggedRounds = (
  sets: readonly WorkoutSessionSet[],
  recorded: readonly RecordedSet[],
  present: DefaultDropsetBehaviour | null | undefined,
): RoundState[][] =>
  sets.map((workoutSessionSet, setIndex) => {
    const done = recorded.map(({shown}) => shown).filter(({exerciseIndex}) => exerciseIndex === setIndex);
    const defaultDropsetBehaviour = getRecordedDropsetBehaviour(done, workoutSessionSet.rounds, present);
    return makeRoundState(
      createEmptyRoundsState({workoutSessionSet, defaultDropsetBehaviour}) ?? [],
      done.map(roundPerformance => ({roundPerformance})),
    );
  });

/** What the plan has no slot for, or no longer: it stays in the log as it is. */
export const getUnplaced = (rounds: readonly RoundState[][], recorded: readonly RecordedSet[]) => {
  const placed = new Set(rounds.flat().map(({roundPerformance}) => roundPerformance));
  return recorded.filter(({shown}) => !placed.has(shown)).map(({stored}) => stored);
};
