import type {PrimitiveAtom} from 'jotai';

import type {TrainingPerformanceItemFragment} from '@/api/operations/training/SessionPlayer.generated';
import {ActivityType, type ClientWorkoutPerformanceInput, RepType} from '@/api/schemaTypes.generated';
import {convertUnits} from '@/shared/measurement';
import {convertTrainingPerformance} from '@/shared/workouts';

import {type DropSetRound, getCircuitExercisesFromSet, type TrainingExercise} from './slides';

/** What the client did in one slot, in the units that they see. */
export interface PerformanceItemState {
  repsDone?: number;
  weight?: number;
  isCompleted: boolean;
  /** Ticked, typed or toggled by the client: values carried over from earlier rounds leave it alone. */
  wasChangedManually: boolean;
}

/** The state cell of one slot. Write it with a function of the old value: one press may cause two writes. */
export type PerformanceItemAtom = PrimitiveAtom<PerformanceItemState>;

/** What identifies a done set on the server. `exerciseIndex` is the set's position there. */
export type PerformanceItemMetadata = Omit<ClientWorkoutPerformanceInput, 'repsDone' | 'weight'>;

export interface PerformanceItem {
  atom: PerformanceItemAtom;
  metadata: PerformanceItemMetadata;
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

/** The places of a slide that can be ticked. */
function getSlotsOfSlide(slide: TrainingExercise, getDropSetRounds: GetDropSetRounds): PerformanceItemMetadata[] {
  const describe = ({reps, exercise, setIndex, uniqueExerciseId}: TrainingExercise, roundIndex = 0) => ({
    repType: reps.type ?? RepType.Repetition,
    exerciseId: exercise.id,
    exerciseIndex: setIndex,
    roundIndex,
    uniqueExerciseId,
  });
  const describeChild = (child: TrainingExercise) => ({
    ...describe(child, child.roundIndex),
    supersetChildIndex: child.exerciseIndex,
  });
  switch (slide.type) {
    case ActivityType.Dropset:
      return getDropSetRounds(slide).map(({roundIndex, dropIndex, uniqueExerciseId = slide.uniqueExerciseId}) => ({
        ...describe(slide, roundIndex),
        dropIndex,
        uniqueExerciseId,
      }));
    case ActivityType.Superset:
      return [describeChild(slide)];
    case ActivityType.Circuit:
      return getCircuitExercisesFromSet(slide).map(describeChild);
    default:
      return Array.from({length: slide.rounds}, (_, roundIndex) => describe(slide, roundIndex));
  }
}

/** Every place of the session that can be ticked, in the order of the slides. */
export const getPerformanceSlots = (slides: readonly TrainingExercise[], getDropSetRounds: GetDropSetRounds) =>
  slides.flatMap(slide => getSlotsOfSlide(slide, getDropSetRounds));

export type SavedPerformance = Omit<TrainingPerformanceItemFragment, '__typename'>;

/** How a slot starts that was saved as done, or not at all. */
export const getSeed = (saved: Pick<SavedPerformance, 'repsDone' | 'weight'> | undefined): PerformanceItemState => ({
  repsDone: saved?.repsDone || undefined,
  weight: saved?.weight || undefined,
  isCompleted: Boolean(saved),
  wasChangedManually: false,
});

type DoneValues = Pick<PerformanceItemState, 'repsDone' | 'weight'>;

function toMetricReps(repsDone: number, repType: RepType | null | undefined) {
  if (repType === RepType.Kilometer) return convertUnits(repsDone, {from: 'mi', to: 'km', precision: 1});
  if (repType === RepType.Meter) return convertUnits(repsDone, {from: 'ft', to: 'm', precision: 2});
  return repsDone;
}

/** What a client did, as the server keeps it. A weight is always a mass, also where the plan gives a percentage. */
export function toMetricValues(
  {repsDone = 0, weight = 0}: DoneValues,
  {repType, isImperial}: {repType?: RepType | null; isImperial: boolean},
) {
  if (!isImperial) return {repsDone, weight};
  return {
    repsDone: toMetricReps(repsDone, repType),
    weight: convertUnits(weight, {from: 'lb', to: 'kg', precision: 2}),
  };
}

/** A slot's values after the client has changed the system that they count in. */
export function convertState(
  state: PerformanceItemState,
  repType: RepType | null | undefined,
  toImperial: boolean,
): PerformanceItemState {
  const {repsDone, weight} = state;
  const converted = toImperial
    ? convertTrainingPerformance({repsDone, weight, repType})
    : toMetricValues(state, {repType, isImperial: true});
  // What is open stays open.
  return {...state, repsDone: repsDone && converted.repsDone, weight: weight && converted.weight};
}
