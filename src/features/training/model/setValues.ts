import {ActivityType, WeightType} from '@/api/schemaTypes.generated';
import {NO_BREAK_SPACE} from '@/i18n';
import {formatAmount} from '@/shared/measurement';
import {findExerciseOverridePerformance, isTimed} from '@/shared/workouts';

import type {PerformanceItemState} from './performanceItems';
import type {TrainingSlide} from './slides';

export interface ValueRange {
  lower?: number | null;
  upper?: number | null;
}

/** Whether a card suggests the coach's planned values or the client's previous ones. */
export type PrefillMode = 'coach' | 'client';

/** An undefined value clears its field. */
export type SetValues = Pick<PerformanceItemState, 'repsDone' | 'weight'>;

type PlannedSlot = Pick<
  TrainingSlide,
  'type' | 'uniqueExerciseId' | 'dropIndex' | 'reps' | 'weight' | 'latestDataPerformance'
>;

/** The values of the same slot in the previous workout. */
export const getPreviousValues = (
  {latestDataPerformance, uniqueExerciseId, type, dropIndex}: PlannedSlot,
  roundIndex: number,
) => findExerciseOverridePerformance(latestDataPerformance, uniqueExerciseId, roundIndex, type, dropIndex ?? 0);

/** Times always start as planned, even if there are previous values. */
export const getInitialPrefillMode = (slot: PlannedSlot, roundIndex: number): PrefillMode =>
  getPreviousValues(slot, roundIndex) && !isTimed(slot.reps.type) ? 'client' : 'coach';

type Suggestion = Record<'repsRange' | 'weightRange', ValueRange | undefined>;

/** Percentages are left out: the client enters a weight. */
export const getPlannedValues = ({reps, weight}: Pick<PlannedSlot, 'reps' | 'weight'>): Suggestion => ({
  repsRange: reps.range ?? undefined,
  weightRange: weight.type === WeightType.Rm ? undefined : (weight.range ?? undefined),
});

/**
 * The values are placeholders until the slot is completed, which copies the lower bounds into empty fields. A previous
 * weight of 0 counts as a value, 0 previous reps don't.
 */
export function getSuggestedValues(slot: PlannedSlot, roundIndex: number, prefillMode: PrefillMode): Suggestion {
  const planned = getPlannedValues(slot);
  const previous = prefillMode === 'client' ? getPreviousValues(slot, roundIndex) : undefined;
  return {
    repsRange: previous?.repsDone ? {lower: previous.repsDone} : planned.repsRange,
    weightRange: typeof previous?.weight === 'number' ? {lower: previous.weight} : planned.weightRange,
  };
}

/** Empty fields take the suggested values. */
export const toggleSlot = (slot: PerformanceItemState, {repsRange, weightRange}: Suggestion): PerformanceItemState => ({
  ...slot,
  isCompleted: !slot.isCompleted,
  repsDone: slot.repsDone ?? repsRange?.lower ?? undefined,
  weight: slot.weight ?? weightRange?.lower ?? undefined,
});

export const completeTimedSlot = (
  slot: PerformanceItemState,
  suggestion: Suggestion,
  repsDone: number,
): PerformanceItemState => ({...toggleSlot(slot, suggestion), repsDone, isCompleted: true});

/** Whether the other mode has anything to suggest. */
export function canTogglePrefill(slot: PlannedSlot, roundIndex: number, prefillMode: PrefillMode) {
  const {reps, weight} = slot;
  if (prefillMode === 'client') return Boolean(reps.range || (weight.range && weight.type !== WeightType.Rm));
  const previous = getPreviousValues(slot, roundIndex);
  return Boolean(previous?.repsDone) || typeof previous?.weight === 'number';
}

/** The values for the fields after a switch to `prefillMode`. */
export function getToggledValues(slot: PlannedSlot, roundIndex: number, prefillMode: PrefillMode): SetValues {
  if (prefillMode === 'client') {
    const previous = getPreviousValues(slot, roundIndex);
    return {repsDone: previous?.repsDone || undefined, weight: previous?.weight ?? undefined};
  }
  const {repsRange, weightRange} = getSuggestedValues(slot, roundIndex, prefillMode);
  return {repsDone: repsRange?.lower ?? undefined, weight: weightRange?.lower ?? undefined};
}

/** Whether a value from an earlier round may be copied to a later one, whose state is `later`. */
export function canCopyFromEarlierRound(
  slot: PlannedSlot,
  field: keyof SetValues,
  roundIndex: number,
  later: PerformanceItemState,
) {
  const isPlanned = Boolean(field === 'repsDone' ? slot.reps.range : slot.weight.range);
  const hasHistory = typeof getPreviousValues(slot, roundIndex)?.[field] === 'number';
  return !later.isCompleted && !later.wasChangedManually && !isPlanned && !hasHistory;
}

/** In drop sets and circuits, values aren't copied to later rounds. */
export const copiesToLaterRounds = (type: ActivityType) =>
  type === ActivityType.Straight || type === ActivityType.Superset;

/** "8 - 12", or the lower bound alone. */
export function rangeToString({lower, upper}: ValueRange) {
  if (typeof lower === 'number' && typeof upper === 'number')
    return [formatAmount(lower), '-', formatAmount(upper)].join(NO_BREAK_SPACE);
  return typeof lower === 'number' ? formatAmount(lower) : '';
}

/** In milliseconds. The last round of the last exercise is followed by the rest after the whole set. */
export function getRestTimeAfterRound(
  {
    rounds,
    exercises,
    exerciseIndex,
    restTime,
    restTimeAfterFormat,
  }: Pick<TrainingSlide, 'rounds' | 'exercises' | 'exerciseIndex' | 'restTime' | 'restTimeAfterFormat'>,
  roundIndex: number,
) {
  const isSetOver = roundIndex === rounds - 1 && exerciseIndex === exercises.length - 1;
  return (isSetOver ? restTimeAfterFormat : restTime) || undefined;
}
