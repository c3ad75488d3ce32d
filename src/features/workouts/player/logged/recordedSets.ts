import {ActivityType, DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';
import {createEmptyRoundsState, makeRoundState, type RoundPerformance, type RoundState} from '@/shared/workouts';

import type {SetPerformance} from '../exercise-card/setPerformance';
import type {WorkoutSessionSet} from '../workoutSet';
import {convertSetPerformances, type PlannedSet} from './convertSetPerformances';

export interface RecordedSet {
  /** As stored on the server, in metric units. */
  stored: RoundPerformance;
  /** In the client's units. */
  displayed: RoundPerformance;
}

/** Drops the fields that the mutation doesn't accept. */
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

/** Older circuit records don't name their exercise. Assigns them to the exercises of their round in order. */
function assignLegacyCircuitSets(recorded: readonly RoundPerformance[], sets: readonly {type: ActivityType}[]) {
  const nextIndexes = new Map<string, number>();
  return recorded.map(done => {
    if (sets[done.exerciseIndex]?.type !== ActivityType.Circuit) return done;
    const round = `${done.exerciseIndex} ${done.roundIndex}`;
    const supersetChildIndex = done.supersetChildIndex ?? nextIndexes.get(round) ?? 0;
    nextIndexes.set(round, supersetChildIndex + 1);
    return {...done, supersetChildIndex};
  });
}

interface RecordedSetsOptions {
  /** The recorded sets from the server. */
  rows: readonly SetPerformance[];
  sets: readonly (PlannedSet & {type: ActivityType})[];
  isImperial: boolean;
}

export function readRecordedSets({rows, sets, isImperial}: RecordedSetsOptions): RecordedSet[] {
  const converted = isImperial ? convertSetPerformances(rows, sets) : rows;
  const displayed = assignLegacyCircuitSets(converted.map(mapToClientExerciseSetPerformanceInput), sets);
  return rows.map((row, index) => ({
    stored: mapToClientExerciseSetPerformanceInput(row),
    displayed: displayed[index]!,
  }));
}

/**
 * Whether drops followed each round or only the last one, judging by the recorded sets. Without recorded drops, the
 * current setting applies.
 */
export function getRecordedDropsetBehaviour(
  recorded: readonly SetPerformance[],
  rounds: number,
  currentBehaviour: DefaultDropsetBehaviour | null | undefined,
) {
  const drops = recorded.filter(({dropIndex}) => dropIndex);
  if (drops.length === 0) return currentBehaviour;
  return drops.some(({roundIndex}) => (roundIndex ?? 0) < rounds - 1)
    ? DefaultDropsetBehaviour.DropsetAfterEachSet
    : DefaultDropsetBehaviour.DropsetAfterLastSet;
}

export const createLoggedRounds = (
  sets: readonly WorkoutSessionSet[],
  recorded: readonly RecordedSet[],
  currentBehaviour: DefaultDropsetBehaviour | null | undefined,
): RoundState[][] =>
  sets.map((workoutSessionSet, setIndex) => {
    const done = recorded.map(({displayed}) => displayed).filter(({exerciseIndex}) => exerciseIndex === setIndex);
    const defaultDropsetBehaviour = getRecordedDropsetBehaviour(done, workoutSessionSet.rounds, currentBehaviour);
    return makeRoundState(
      createEmptyRoundsState({workoutSessionSet, defaultDropsetBehaviour}) ?? [],
      done.map(roundPerformance => ({roundPerformance})),
    );
  });

/** Recorded sets that the current plan has no slot for. They are saved unchanged. */
export const getUnmatchedSets = (rounds: readonly RoundState[][], recorded: readonly RecordedSet[]) => {
  const matched = new Set(rounds.flat().map(({roundPerformance}) => roundPerformance));
  return recorded.filter(({displayed}) => !matched.has(displayed)).map(({stored}) => stored);
};
