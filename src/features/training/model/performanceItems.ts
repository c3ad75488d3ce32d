import type {PrimitiveAtom} from 'jotai';

import type {TrainingPerformanceItemFragment} from '@/api/operations/training/SessionPlayer.generated';
import {
  ActivityType,
  type ClientWorkoutPerformanceInput,
  MeasurementSystem,
  RepType,
} from '@/api/schemaTypes.generated';
import {convertDoneSet, type DoneSet, getKnownSets, recountReps, toMetricSet} from '@/shared/workouts';

import {getSlots, type Slot, type TrainingExercise} from './slides';

/** What the client did in one slot, in the units that they see. */
export interface PerformanceItemState {
  repsDone?: number;
  weight?: number;
  isCompleted: boolean;
  /** Ticked, typed or toggled by the client: values carried over from earlier rounds leave it alone. */
  wasChangedManually: boolean;
  /** What `repsDone` counts. A new version of the plan may count otherwise. */
  repType?: RepType | null;
}

/** The state cell of one slot. Write it with a function of the old value: one press may cause two writes. */
export type PerformanceItemAtom = PrimitiveAtom<PerformanceItemState>;

/** What identifies a done set on the server. `exerciseIndex` is the set's position there. */
export type PerformanceItemMetadata = Omit<ClientWorkoutPerformanceInput, 'repsDone' | 'weight'>;

export interface PerformanceItem {
  atom: PerformanceItemAtom;
  metadata: PerformanceItemMetadata;
}

/** A place that can be ticked. */
export interface PerformanceSlot {
  metadata: PerformanceItemMetadata;
  /** What is planned there and what was done the last time, as the server keeps it. */
  known: readonly DoneSet[];
}

export interface PerformanceItemRef {
  uniqueExerciseId?: string | null;
  roundIndex?: number | null;
  dropIndex?: number | null;
}

export type GetPerformanceItem = (ref: PerformanceItemRef) => PerformanceItem | undefined;

/** Names a slot. Phones hold the ids in their keys: the form stays. */
export const getTrainingPerformanceItemId = ({uniqueExerciseId, roundIndex, dropIndex}: PerformanceItemRef) =>
  `${uniqueExerciseId}-${roundIndex ?? 0}-${dropIndex ?? 0}`;

/** The cell of a slot that must have one. */
export function getPerformanceItemAtom(getPerformanceItem: GetPerformanceItem, ref: PerformanceItemRef) {
  const item = getPerformanceItem(ref);
  if (!item) throw new Error('performanceItemAtom not found');
  return item.atom;
}

function describeSlot(slide: TrainingExercise, slot: Slot): PerformanceSlot {
  const {type, setIndex} = slide;
  // The server knows a drop by its main exercise.
  const {reps, exercise} = type === ActivityType.Dropset ? slide : slot;
  const takesTurns = type === ActivityType.Superset || type === ActivityType.Circuit;
  return {
    metadata: {
      repType: reps.type ?? RepType.Repetition,
      exerciseId: exercise.id,
      exerciseIndex: setIndex,
      uniqueExerciseId: slot.uniqueExerciseId,
      roundIndex: slot.roundIndex,
      dropIndex: slot.dropIndex,
      supersetChildIndex: takesTurns ? slot.exerciseIndex : undefined,
    },
    known: getKnownSets(slot),
  };
}

/** Every place of the session that can be ticked, in the order of the slides. */
export const getPerformanceSlots = (
  slides: readonly TrainingExercise[],
  getDropSetRounds: Parameters<typeof getSlots>[1],
) => slides.flatMap(slide => getSlots(slide, getDropSetRounds).map(slot => describeSlot(slide, slot)));

export type SavedPerformance = Omit<TrainingPerformanceItemFragment, '__typename'>;

/** How a slot starts that was saved as done, or not at all. */
export const getSeed = (
  saved: Pick<SavedPerformance, 'repsDone' | 'weight'> | undefined,
  repType: RepType | null | undefined,
): PerformanceItemState => ({
  repsDone: saved?.repsDone || undefined,
  weight: saved?.weight || undefined,
  isCompleted: Boolean(saved),
  wasChangedManually: false,
  repType,
});

/** A slot's values in the unit in which the plan counts by now, and in `system` if the client has changed to it. */
export function convertState(
  state: PerformanceItemState,
  {metadata: {repType}, known}: PerformanceSlot,
  system: MeasurementSystem | undefined,
): PerformanceItemState {
  const {repsDone, repType: before = repType} = state;
  const recounted = {...state, repType, repsDone: repsDone && recountReps(repsDone, before, repType)};
  if (system === MeasurementSystem.Metric) return toMetricSet(recounted, known);
  return system ? convertDoneSet(recounted, {system, round: false}) : recounted;
}
