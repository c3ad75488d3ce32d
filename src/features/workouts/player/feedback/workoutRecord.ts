import {MeasurementSystem, RepType} from '@/api/schemaTypes.generated';
import {convertWeightAndRepUnits, type RoundPerformance} from '@/shared/workouts';

import type {RecordedSet} from '../logged/recordedSets';
import {takesTurns, type WorkoutSessionSet} from '../workoutSet';

/** A whole number from 0 to 100. A session in which there is nothing to tick is at 0. */
export const calcWorkoutCompletionPct = ({completed, planned}: {completed: number; planned: number}) =>
  planned > 0 ? Math.min(100, Math.round((completed / planned) * 100)) : 0;

function getExerciseTypeForPerformance(
  {exerciseIndex, supersetChildIndex}: RoundPerformance,
  sets: readonly WorkoutSessionSet[],
) {
  const set = sets[exerciseIndex];
  return set?.exercises[takesTurns(set) ? (supersetChildIndex ?? 0) : 0]?.weight.type;
}

/** What was done, brought into `system` from the other one as exactly as it goes. A percentage stays one. */
export function convertPerformance(
  done: RoundPerformance,
  {system, sets}: {system: MeasurementSystem; sets: readonly WorkoutSessionSet[]},
): RoundPerformance {
  const {weight, reps} = convertWeightAndRepUnits(
    system,
    done.weight ? {type: getExerciseTypeForPerformance(done, sets), range: {lower: done.weight}} : undefined,
    {type: done.repType, range: {lower: done.repsDone}},
    false,
  );
  return {...done, weight: weight?.range?.lower, repsDone: reps?.range?.lower ?? 0};
}

const FIELDS = [
  'exerciseIndex',
  'roundIndex',
  'supersetChildIndex',
  'dropIndex',
  'repsDone',
  'weight',
  'repType',
] as const;
const isSame = (one: RoundPerformance, other: RoundPerformance) =>
  FIELDS.every(field => (one[field] ?? null) === (other[field] ?? null));

interface Workout {
  /** In the client's units. */
  performance: readonly RoundPerformance[];
  sets: readonly WorkoutSessionSet[];
  isImperial: boolean;
  /** Of a logged workout. What the client has left as it was is sent as it was: 60 kg would come back as 59.99. */
  recorded?: readonly RecordedSet[];
}

/** What is sent of the sets that were done. */
export function getWorkoutPerformance({performance, sets, isImperial, recorded = []}: Workout) {
  const metric = isImperial
    ? performance.map(done => convertPerformance(done, {system: MeasurementSystem.Metric, sets}))
    : performance;
  return metric.map((done, index) => {
    const unchanged = recorded.find(({shown}) => isSame(shown, performance[index]!));
    const sent = unchanged?.stored ?? done;
    return {...sent, repType: sent.repType ?? RepType.Repetition};
  });
}
