import type {TrainingSetFragment} from '@/api/operations/training/TrainingSet.generated';
import {ActivityType, DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';

export type TrainingSet = TrainingSetFragment;
export type TrainingSetExercise = TrainingSet['exercises'][number];

/**
 * One slide of the player: a set merged with one of its exercises. Fields that both have, such as `id` and `restTime`,
 * are the exercise's.
 */
export interface TrainingSlide extends Omit<TrainingSet, keyof TrainingSetExercise>, TrainingSetExercise {
  setNote?: string;
  /** The rest after the whole set, in milliseconds. */
  restTimeAfterFormat?: number;
  /** The set's position in the session. */
  setIndex: number;
  /** The exercise's position in its set. Always 0, except in supersets and circuits. */
  exerciseIndex: number;
  /** Supersets and circuits only. Other slides contain all rounds. */
  roundIndex?: number;
  /** Drop sets only. 0 is the main exercise. */
  dropIndex?: number;
  drop?: TrainingSetExercise;
}

/** The main exercise or one drop, in one round. */
interface DropSetRound {
  roundIndex: number;
  /** 0 is the main exercise. */
  dropIndex: number;
  /** Missing for the main exercise, which has the slide's. */
  uniqueExerciseId?: string;
  drop?: TrainingSetExercise;
  /** Only a round's last slot is followed by a rest. In the last round it may be the one after the whole set. */
  restTime?: number | null;
}

/** Ignores set types that a newer server may add. */
export const safeAssertNever = (_value: never) => undefined;

interface SetWithExercises {
  exercises: readonly unknown[];
}

/** Sets without exercises are neither displayed nor counted. */
export const hasExercises = ({exercises}: SetWithExercises) => exercises.length > 0;

const repeat = <Item>(times: number, create: (index: number) => Item) =>
  Array.from({length: times}, (_, index) => create(index));

/** One slide per set. Supersets have one per exercise and round. */
export const getTrainingExercisesListFromSets = (sets: readonly TrainingSet[]): TrainingSlide[] =>
  sets.flatMap((set, setIndex) => getSlidesOfSet(set, setIndex));

function getSlidesOfSet(set: TrainingSet, setIndex: number): TrainingSlide[] {
  const {type, rounds, exercises} = set;
  const common = {
    setNote: set.note || undefined,
    restTimeAfterFormat: set.restTime ?? undefined,
    setIndex,
  };
  switch (type) {
    case ActivityType.Superset:
      return repeat(rounds, roundIndex =>
        exercises.map((exercise, exerciseIndex) => ({...set, ...exercise, ...common, exerciseIndex, roundIndex})),
      ).flat();
    case ActivityType.Straight:
    case ActivityType.Video:
    case ActivityType.Circuit:
    case ActivityType.Dropset:
      return exercises
        .slice(0, 1)
        .map(exercise => ({...set, ...exercise, ...common, note: set.note || exercise.note, exerciseIndex: 0}));
    default:
      safeAssertNever(type);
      return [];
  }
}

/** One exercise in one round, which the client can complete. */
export interface Slot extends TrainingSlide {
  roundIndex: number;
}

export const getCircuitExercisesFromSet = (slide: TrainingSlide): Slot[] =>
  repeat(slide.rounds, roundIndex =>
    slide.exercises.map((exercise, exerciseIndex) => ({...slide, ...exercise, roundIndex, exerciseIndex})),
  ).flat();

type DropSet = Pick<TrainingSlide, 'rounds' | 'exercises' | 'restTime' | 'restTimeAfterFormat'>;
type DropsetBehaviour = DefaultDropsetBehaviour | null | undefined;

const hasDropsAfterEachSet = (behaviour: DropsetBehaviour) => behaviour === DefaultDropsetBehaviour.DropsetAfterEachSet;

export function getDropSetRounds(
  {rounds, exercises, restTime, restTimeAfterFormat}: DropSet,
  behaviour: DropsetBehaviour,
): DropSetRound[] {
  return repeat(rounds, roundIndex => {
    const isLastRound = roundIndex === rounds - 1;
    const drops = hasDropsAfterEachSet(behaviour) || isLastRound ? exercises.slice(1) : [];
    const slots: DropSetRound[] = [
      {roundIndex, dropIndex: 0},
      ...drops.map((drop, index) => ({
        roundIndex,
        dropIndex: index + 1,
        uniqueExerciseId: drop.uniqueExerciseId,
        drop,
      })),
    ];
    const rest = restTime || (isLastRound ? restTimeAfterFormat : null);
    return slots.map((slot, index) => (index === drops.length ? {...slot, restTime: rest} : slot));
  }).flat();
}

/** Everything on a slide that can be completed, in order. */
export function getSlots(slide: TrainingSlide, getRounds: (slide: TrainingSlide) => DropSetRound[]): Slot[] {
  switch (slide.type) {
    case ActivityType.Dropset:
      // Drops have their own reps and weight. Only a round's last slot is followed by a rest.
      return getRounds(slide).map(slot => ({...slide, ...slot, ...slot.drop, restTime: slot.restTime ?? null}));
    case ActivityType.Superset:
      return [{...slide, roundIndex: slide.roundIndex ?? 0}];
    case ActivityType.Circuit:
      return getCircuitExercisesFromSet(slide);
    default:
      return repeat(slide.rounds, roundIndex => ({...slide, roundIndex}));
  }
}

interface CountedSet extends SetWithExercises {
  type: ActivityType;
  rounds: number;
}

/** The number of slots. */
export function getDropSetAmount({rounds, exercises}: Omit<CountedSet, 'type'>, behaviour: DropsetBehaviour) {
  if (rounds === 0) return 0;
  return hasDropsAfterEachSet(behaviour) ? rounds * exercises.length : rounds + exercises.length - 1;
}

/** The number of sets that the client sees. */
export function getSetAmount(set: CountedSet, behaviour: DropsetBehaviour) {
  const {type, rounds, exercises} = set;
  if (!hasExercises(set)) return 0;
  switch (type) {
    case ActivityType.Superset:
    case ActivityType.Circuit:
      return rounds * exercises.length;
    case ActivityType.Straight:
      return rounds;
    case ActivityType.Dropset:
      return getDropSetAmount(set, behaviour);
    case ActivityType.Video:
      return 1;
    default:
      safeAssertNever(type);
      return 0;
  }
}
