import type {TrainingSetFragment} from '@/api/operations/training/TrainingSet.generated';
import {ActivityType, DefaultDropsetBehaviour} from '@/api/schemaTypes.generated';

export type TrainingSet = TrainingSetFragment;
export type TrainingSetExercise = TrainingSet['exercises'][number];

/**
 * One slide of the player, and what every card and row reads from its context: a set with one of its exercises laid over
 * it. `id`, `restTime` (between rounds), `reps`, `weight` and the rest of what both have are the exercise's.
 */
export interface TrainingExercise extends Omit<TrainingSet, keyof TrainingSetExercise>, TrainingSetExercise {
  setNote?: string;
  /** The rest after the whole set, in milliseconds. */
  restTimeAfterFormat?: number;
  /** The set's position in the session. */
  setIndex: number;
  /** The exercise's position in its set: 0 but in supersets and circuits. */
  exerciseIndex: number;
  /** Supersets and circuits only: elsewhere one slide holds all rounds. */
  roundIndex?: number;
  /** Drop sets only, where one slot of the set is shown: 0 is the main exercise. */
  dropIndex?: number;
  drop?: TrainingSetExercise;
}

/** One place of a drop set that can be ticked. */
interface DropSetRound {
  roundIndex: number;
  /** 0 is the main exercise. */
  dropIndex: number;
  /** Of a drop; the main exercise goes by the slide's own. */
  uniqueExerciseId?: string;
  drop?: TrainingSetExercise;
  /** Only a round's last slot is followed by a rest: the main exercise's, or else at the end the one after the set. */
  restTime?: number | null;
}

/** Takes the kinds of set that this version doesn't know, so that a newer server breaks nothing. */
export const safeAssertNever = (_value: never) => undefined;

interface SetContent {
  exercises: readonly unknown[];
}

/** A set without exercises shows nowhere: not in the slides, not in the steps, not in the totals. */
export const hasExercises = ({exercises}: SetContent) => exercises.length > 0;

const repeat = <Item>(times: number, create: (index: number) => Item) =>
  Array.from({length: times}, (_, index) => create(index));

/** The session as slides: a set each, but a superset a slide for each exercise of each round. */
export const getTrainingExercisesListFromSets = (sets: readonly TrainingSet[]): TrainingExercise[] =>
  sets.flatMap((set, setIndex) => getSlidesOfSet(set, setIndex));

function getSlidesOfSet(set: TrainingSet, setIndex: number): TrainingExercise[] {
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

/** A place that can be ticked, as its card and its row read it. */
export interface Slot extends TrainingExercise {
  roundIndex: number;
}

/** A circuit's slide as what is done in it, round after round. */
export const getCircuitExercisesFromSet = (circuit: TrainingExercise): Slot[] =>
  repeat(circuit.rounds, roundIndex =>
    circuit.exercises.map((exercise, exerciseIndex) => ({...circuit, ...exercise, roundIndex, exerciseIndex})),
  ).flat();

type DropSet = Pick<TrainingExercise, 'rounds' | 'exercises' | 'restTime' | 'restTimeAfterFormat'>;
type Behaviour = DefaultDropsetBehaviour | null | undefined;

const dropsFollowEachSet = (behaviour: Behaviour) => behaviour === DefaultDropsetBehaviour.DropsetAfterEachSet;

export function getDropSetRounds(
  {rounds, exercises, restTime, restTimeAfterFormat}: DropSet,
  behaviour: Behaviour,
): DropSetRound[] {
  return repeat(rounds, roundIndex => {
    const isLastRound = roundIndex === rounds - 1;
    const drops = dropsFollowEachSet(behaviour) || isLastRound ? exercises.slice(1) : [];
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

/** Everything in a slide that can be ticked, in the order in which it is done. */
export function getSlots(slide: TrainingExercise, getRounds: (set: TrainingExercise) => DropSetRound[]): Slot[] {
  switch (slide.type) {
    case ActivityType.Dropset:
      // A drop has a plan of its own, and only a round's last slot is followed by a rest.
      return getRounds(slide).map(slot => ({...slide, ...slot, ...slot.drop, restTime: slot.restTime ?? null}));
    case ActivityType.Superset:
      return [{...slide, roundIndex: slide.roundIndex ?? 0}];
    case ActivityType.Circuit:
      return getCircuitExercisesFromSet(slide);
    default:
      return repeat(slide.rounds, roundIndex => ({...slide, roundIndex}));
  }
}

interface CountedSet extends SetContent {
  type: ActivityType;
  rounds: number;
}

/** As many as the drop set has slots. */
export function getDropSetAmount({rounds, exercises}: Omit<CountedSet, 'type'>, behaviour: Behaviour) {
  if (rounds === 0) return 0;
  return dropsFollowEachSet(behaviour) ? rounds * exercises.length : rounds + exercises.length - 1;
}

/** How many sets a client counts in it. */
export function getSetAmount(set: CountedSet, behaviour: Behaviour) {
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
