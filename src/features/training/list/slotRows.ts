import {
  type DropSetRound,
  getCircuitExercisesFromSet,
  getTrainingExercisesListFromSets,
  type TrainingExercise,
  type TrainingSet,
} from '../model/slides';
import {laySlotOver} from '../slides/TrainingSessionScreenSetDrop';
import {SUPER_SET_CHARS} from '../slides/superSetChars';

/** One line of a table: a slot that can be ticked. */
export interface SlotRow {
  /** What the row, its card and its timer read. */
  trainingExercise: TrainingExercise;
  roundIndex: number;
  char: string;
  showDivider: boolean;
  /** The set is over after it. */
  isLastExercise: boolean;
}

const getSlides = (set: TrainingSet, setIndex: number) =>
  getTrainingExercisesListFromSets([set]).map(slide => ({...slide, setIndex}));

export function getStraightRows(set: TrainingSet, setIndex: number): SlotRow[] {
  const [trainingExercise] = getSlides(set, setIndex);
  if (!trainingExercise) return [];
  return Array.from({length: set.rounds}, (_, roundIndex) => {
    const isLastExercise = roundIndex === set.rounds - 1;
    return {trainingExercise, roundIndex, char: String(roundIndex + 1), showDivider: !isLastExercise, isLastExercise};
  });
}

/**
 * Each drop has a plan of its own. After the last one the main exercise's rest follows, also at the end of the set; where it has
 * none, the one after the set.
 */
export function getDropRows(
  set: TrainingSet,
  setIndex: number,
  getDropSetRounds: (set: TrainingExercise) => DropSetRound[],
): SlotRow[] {
  const [slide] = getSlides(set, setIndex);
  if (!slide) return [];
  const slots = getDropSetRounds(slide);
  return slots.map((slot, index) => {
    const {roundIndex, dropIndex} = slot;
    const next = slots[index + 1];
    return {
      trainingExercise: laySlotOver(slide, slot),
      roundIndex,
      char: dropIndex === 0 ? 'S' : String(dropIndex),
      showDivider: next !== undefined && (set.rounds === 1 || next.roundIndex > roundIndex),
      isLastExercise: !next && (set.exercises.length === 1 || !slide.restTime),
    };
  });
}

/** The exercises of a superset or circuit, in the order in which they take turns. */
export const inTurn = (set: TrainingSet): TrainingSet => ({
  ...set,
  exercises: [...set.exercises].sort((a, b) => (a.sortWeight ?? 0) - (b.sortWeight ?? 0)),
});

/** A table for each round. */
export function getRoundTables(set: TrainingSet, setIndex: number): SlotRow[][] {
  const slides = getSlides(set, setIndex);
  const turns = set.type === 'circuit' ? slides.flatMap(getCircuitExercisesFromSet) : slides;
  return Array.from({length: set.rounds}, (_, round) =>
    turns
      .filter(({roundIndex}) => roundIndex === round)
      .map((trainingExercise, index, {length}) => {
        const isLastOfRound = index === length - 1;
        return {
          trainingExercise,
          roundIndex: round,
          char: SUPER_SET_CHARS[index] ?? '',
          showDivider: !isLastOfRound,
          isLastExercise: isLastOfRound && round === set.rounds - 1,
        };
      }),
  );
}
