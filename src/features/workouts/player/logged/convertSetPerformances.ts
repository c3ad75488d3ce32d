import {MeasurementSystem, RepType, type WeightType} from '@/api/schemaTypes.generated';
import {convertWeightAndRepUnits} from '@/shared/workouts';

/** What the plan must say of a set, to read what was recorded of it. */
export interface PlannedSet {
  exercises: readonly {weight?: {type?: WeightType | null} | null; exercise: {id: string}}[];
}

interface RecordedSet {
  exerciseId?: string | null;
  exerciseIndex?: number | null;
  supersetChildIndex?: number | null;
  weight?: number | null;
  repType?: RepType | null;
  repsDone?: number | null;
}

/** What the plan means by the weight of a recorded set. Undefined where the plan has another exercise there by now. */
function getWeightType({exerciseId, exerciseIndex, supersetChildIndex}: RecordedSet, sets: readonly PlannedSet[]) {
  const planned = sets[exerciseIndex ?? -1]?.exercises[supersetChildIndex ?? 0];
  return planned?.exercise.id === exerciseId ? planned?.weight?.type : undefined;
}

/** What was done, as an imperial client reads it. */
export const convertSetPerformances = <Recorded extends RecordedSet>(
  recorded: readonly Recorded[],
  sets: readonly PlannedSet[],
): Recorded[] =>
  recorded.map(done => {
    const {weight, reps} = convertWeightAndRepUnits(
      MeasurementSystem.Imperial,
      done.weight ? {type: getWeightType(done, sets), range: {lower: done.weight}} : undefined,
      {type: done.repType ?? RepType.Repetition, range: {lower: done.repsDone}},
    );
    return {
      ...done,
      weight: weight?.range?.lower ?? null,
      repsDone: reps?.range?.lower ?? 0,
      repType: done.repsDone ? reps?.type : done.repType,
    };
  });
