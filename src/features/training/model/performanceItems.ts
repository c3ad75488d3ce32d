import type {PrimitiveAtom} from 'jotai';

import type {TrainingPerformanceItemFragment} from '@/api/operations/training/SessionPlayer.generated';
import {
  ActivityType,
  type ClientWorkoutPerformanceInput,
  MeasurementSystem,
  RepType,
} from '@/api/schemaTypes.generated';
import {convertDoneSet, convertRepType, type DoneSet, getStoredSets, toMetricSet} from '@/shared/workouts';

import {getSlots, type Slot, type TrainingSlide} from './slides';

/** The values of one slot, in the client's units. */
export interface PerformanceItemState {
  repsDone?: number;
  weight?: number;
  isCompleted: boolean;
  /** Changed by the client. Values copied from earlier rounds don't overwrite it. */
  wasChangedManually: boolean;
  /** The unit of `repsDone`. A new version of the plan may use another one. */
  repType?: RepType | null;
}

/** Update it with a function of the old value: one tap may cause two writes. */
export type PerformanceItemAtom = PrimitiveAtom<PerformanceItemState>;

/** Identifies a completed set on the server, where `exerciseIndex` is the set's position. */
export type PerformanceItemMetadata = Omit<ClientWorkoutPerformanceInput, 'repsDone' | 'weight'>;

export interface PerformanceItem {
  atom: PerformanceItemAtom;
  metadata: PerformanceItemMetadata;
}

/** One exercise in one round, which the client can complete. */
export interface PerformanceSlot {
  metadata: PerformanceItemMetadata;
  /** Planned and previous values, in the server's units. */
  storedSets: readonly DoneSet[];
}

export interface PerformanceItemRef {
  uniqueExerciseId?: string | null;
  roundIndex?: number | null;
  dropIndex?: number | null;
}

export type GetPerformanceItem = (ref: PerformanceItemRef) => PerformanceItem | undefined;

/** Part of the storage keys on phones, so the format can't change. */
export const getTrainingPerformanceItemId = ({uniqueExerciseId, roundIndex, dropIndex}: PerformanceItemRef) =>
  `${uniqueExerciseId}-${roundIndex ?? 0}-${dropIndex ?? 0}`;

export function getPerformanceItemAtom(getPerformanceItem: GetPerformanceItem, ref: PerformanceItemRef) {
  const item = getPerformanceItem(ref);
  if (!item) throw new Error('performanceItemAtom not found');
  return item.atom;
}

function createPerformanceSlot(slide: TrainingSlide, slot: Slot): PerformanceSlot {
  const {type, setIndex} = slide;
  // The server stores drops under their main exercise.
  const {reps, exercise} = type === ActivityType.Dropset ? slide : slot;
  const isSupersetOrCircuit = type === ActivityType.Superset || type === ActivityType.Circuit;
  return {
    metadata: {
      repType: reps.type ?? RepType.Repetition,
      exerciseId: exercise.id,
      exerciseIndex: setIndex,
      uniqueExerciseId: slot.uniqueExerciseId,
      roundIndex: slot.roundIndex,
      dropIndex: slot.dropIndex,
      supersetChildIndex: isSupersetOrCircuit ? slot.exerciseIndex : undefined,
    },
    storedSets: getStoredSets(slot),
  };
}

/** In the order of the slides. */
export const getPerformanceSlots = (
  slides: readonly TrainingSlide[],
  getDropSetRounds: Parameters<typeof getSlots>[1],
) => slides.flatMap(slide => getSlots(slide, getDropSetRounds).map(slot => createPerformanceSlot(slide, slot)));

export type SavedPerformance = Omit<TrainingPerformanceItemFragment, '__typename'>;

/** The initial state of a slot. It is completed if it has saved values. */
export const getInitialState = (
  saved: Pick<SavedPerformance, 'repsDone' | 'weight'> | undefined,
  repType: RepType | null | undefined,
): PerformanceItemState => ({
  repsDone: saved?.repsDone || undefined,
  weight: saved?.weight || undefined,
  isCompleted: Boolean(saved),
  wasChangedManually: false,
  repType,
});

/** Converts a slot's values to the plan's current unit, and to `system` if the client has switched. */
export function convertState(
  state: PerformanceItemState,
  {metadata: {repType}, storedSets}: PerformanceSlot,
  system: MeasurementSystem | undefined,
): PerformanceItemState {
  const {repsDone, repType: before = repType} = state;
  const converted = {...state, repType, repsDone: repsDone && convertRepType(repsDone, before, repType)};
  if (system === MeasurementSystem.Metric) return toMetricSet(converted, storedSets);
  return system ? convertDoneSet(converted, {system, round: false}) : converted;
}
