import {ActivityType, WeightType} from '@/api/schemaTypes.generated';
import {NO_BREAK_SPACE} from '@/i18n';
import {formatAmount} from '@/shared/measurement';
import {findExerciseOverridePerformance, isTimed} from '@/shared/workouts';

import type {PerformanceItemState} from './performanceItems';
import type {TrainingExercise} from './slides';

export interface ValueRange {
  lower?: number | null;
  upper?: number | null;
}

/** Whether a card proposes what the coach has assigned or what the client did the last time. */
export type PrefillMode = 'coach' | 'client';

/** What the client enters or takes over. An absent value empties its field. */
export type SetValues = Pick<PerformanceItemState, 'repsDone' | 'weight'>;

type PlannedSlot = Pick<
  TrainingExercise,
  'type' | 'uniqueExerciseId' | 'dropIndex' | 'reps' | 'weight' | 'latestDataPerformance'
>;

/** What the client did in the same slot the last time. */
export const getPreviousValues = (
  {latestDataPerformance, uniqueExerciseId, type, dropIndex}: PlannedSlot,
  roundIndex: number,
) => findExerciseOverridePerformance(latestDataPerformance, uniqueExerciseId, roundIndex, type, dropIndex ?? 0);

/** A time is the coach's to set, also where the client has a history. */
export const getInitialPrefillMode = (slot: PlannedSlot, roundIndex: number): PrefillMode =>
  getPreviousValues(slot, roundIndex) && !isTimed(slot.reps.type) ? 'client' : 'coach';

type Proposal = Record<'repsRange' | 'weightRange', ValueRange | undefined>;

/** What the coach has planned. A percentage is nothing that one can load. */
export const getPlannedValues = ({reps, weight}: Pick<PlannedSlot, 'reps' | 'weight'>): Proposal => ({
  repsRange: reps.range ?? undefined,
  weightRange: weight.type === WeightType.Rm ? undefined : (weight.range ?? undefined),
});

/**
 * What is proposed for a slot: its fields show it while they are empty, and take the lower bounds when it is ticked.
 * A previous weight of 0 is a weight; 0 previous reps are none.
 */
export function getSuggestedValues(slot: PlannedSlot, roundIndex: number, prefillMode: PrefillMode): Proposal {
  const planned = getPlannedValues(slot);
  const previous = prefillMode === 'client' ? getPreviousValues(slot, roundIndex) : undefined;
  return {
    repsRange: previous?.repsDone ? {lower: previous.repsDone} : planned.repsRange,
    weightRange: typeof previous?.weight === 'number' ? {lower: previous.weight} : planned.weightRange,
  };
}

/** Ticks a slot or takes the tick back. Fields that are still empty take what is proposed. */
export const toggleSlot = (slot: PerformanceItemState, {repsRange, weightRange}: Proposal): PerformanceItemState => ({
  ...slot,
  isCompleted: !slot.isCompleted,
  repsDone: slot.repsDone ?? repsRange?.lower ?? undefined,
  weight: slot.weight ?? weightRange?.lower ?? undefined,
});

/** Ticks a slot that was done for a time. */
export const completeTimedSlot = (
  slot: PerformanceItemState,
  proposal: Proposal,
  repsDone: number,
): PerformanceItemState => ({...toggleSlot(slot, proposal), repsDone, isCompleted: true});

/** Whether there is anything to propose in the other mode. */
export function canTogglePrefill(slot: PlannedSlot, roundIndex: number, prefillMode: PrefillMode) {
  const {reps, weight} = slot;
  if (prefillMode === 'client') return Boolean(reps.range || (weight.range && weight.type !== WeightType.Rm));
  const previous = getPreviousValues(slot, roundIndex);
  return Boolean(previous?.repsDone) || typeof previous?.weight === 'number';
}

/** What the fields take over when the client switches to `prefillMode`. */
export function getToggledValues(slot: PlannedSlot, roundIndex: number, prefillMode: PrefillMode): SetValues {
  if (prefillMode === 'client') {
    const previous = getPreviousValues(slot, roundIndex);
    return {repsDone: previous?.repsDone || undefined, weight: previous?.weight ?? undefined};
  }
  const {repsRange, weightRange} = getSuggestedValues(slot, roundIndex, prefillMode);
  return {repsDone: repsRange?.lower ?? undefined, weight: weightRange?.lower ?? undefined};
}

/** Whether a value that was entered in an earlier round may go into a later one, which holds `later`. */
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

/** Drops and circuits keep each value to its own slot. */
export const carriesValues = (type: ActivityType) => type === ActivityType.Straight || type === ActivityType.Superset;

/** "8 - 12", or the lower bound alone. */
export function rangeToString({lower, upper}: ValueRange) {
  if (typeof lower === 'number' && typeof upper === 'number')
    return [formatAmount(lower), '-', formatAmount(upper)].join(NO_BREAK_SPACE);
  return typeof lower === 'number' ? formatAmount(lower) : '';
}

/**
 * The rest that follows a round, in milliseconds: the one after the whole set once its last exercise has had its last
 * round.
 */
export function getRestTimeAfterRound(
  {
    rounds,
    exercises,
    exerciseIndex,
    restTime,
    restTimeAfterFormat,
  }: Pick<TrainingExercise, 'rounds' | 'exercises' | 'exerciseIndex' | 'restTime' | 'restTimeAfterFormat'>,
  roundIndex: number,
) {
  const isSetOver = roundIndex === rounds - 1 && exerciseIndex === exercises.length - 1;
  return (isSetOver ? restTimeAfterFormat : restTime) || undefined;
}
