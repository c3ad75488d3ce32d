import type {PrimitiveAtom} from 'jotai';

import type {TrainingPerformanceItemFragment} from '@/api/operations/training/SessionPlayer.generated';
import {
  ActivityType,
  type ClientWorkoutPerformanceInput,
  MeasurementSystem,
  RepType,
} from '@/api/schemaTypes.generated';
import {convertDoneSet, type DoneSet, getKnownSets, recountReps, toMetricSet} from '@/shared/workouts';

import {type DropSetRound, getCircuitExercisesFromSet, type TrainingExercise, type TrainingSetExercise} from './slides';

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

type GetDropSetRounds = (set: TrainingExercise) => DropSetRound[];

function getSlotsOfSlide(slide: TrainingExercise, getDropSetRounds: GetDropSetRounds): PerformanceSlot[] {
  const describe = (
    {reps, exercise, setIndex}: TrainingExercise,
    place: Pick<PerformanceItemMetadata, 'roundIndex' | 'dropIndex' | 'supersetChildIndex'>,
    planned: TrainingSetExercise,
  ) => ({
    metadata: {
      repType: reps.type ?? RepType.Repetition,
      exerciseId: exercise.id,
      exerciseIndex: setIndex,
      uniqueExerciseId: planned.uniqueExerciseId,
      ...place,
    },
    known: getKnownSets(planned),
  });
  const describeChild = (child: TrainingExercise) =>
    describe(child, {roundIndex: child.roundIndex ?? 0, supersetChildIndex: child.exerciseIndex}, child);
  switch (slide.type) {
    case ActivityType.Dropset:
      return getDropSetRounds(slide).map(({roundIndex, dropIndex, drop = slide}) =>
        describe(slide, {roundIndex, dropIndex}, drop),
      );
    case ActivityType.Superset:
      return [describeChild(slide)];
    case ActivityType.Circuit:
      return getCircuitExercisesFromSet(slide).map(describeChild);
    default:
      return Array.from({length: slide.rounds}, (_, roundIndex) => describe(slide, {roundIndex}, slide));
  }
}

/** Every place of the session that can be ticked, in the order of the slides. */
export const getPerformanceSlots = (slides: readonly TrainingExercise[], getDropSetRounds: GetDropSetRounds) =>
  slides.flatMap(slide => getSlotsOfSlide(slide, getDropSetRounds));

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
