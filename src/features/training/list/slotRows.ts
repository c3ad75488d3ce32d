import type {Slot, TrainingSet} from '../model/slides';
import {SUPER_SET_CHARS} from '../slides/superSetChars';

/** One line of a table. */
export interface SlotRow {
  /** What the row, its card and its timer read. */
  slot: Slot;
  char: string;
  showDivider: boolean;
  /** The set is over after it. */
  isLastExercise: boolean;
}

export const getStraightRows = (slots: readonly Slot[]): SlotRow[] =>
  slots.map((slot, round) => {
    const isLastExercise = round === slots.length - 1;
    return {slot, char: String(round + 1), showDivider: !isLastExercise, isLastExercise};
  });

export const getDropRows = (slots: readonly Slot[]): SlotRow[] =>
  slots.map((slot, index) => {
    const {roundIndex, dropIndex, rounds, exercises} = slot;
    const next = slots[index + 1];
    return {
      slot,
      char: dropIndex ? String(dropIndex) : 'S',
      showDivider: next !== undefined && (rounds === 1 || next.roundIndex > roundIndex),
      // The main exercise's rest follows also at the end of the set; where it has none, the one after the set.
      isLastExercise: !next && (exercises.length === 1 || !exercises[0]?.restTime),
    };
  });

/** The exercises of a superset or circuit, in the order in which they take turns. */
export const sortExercises = (set: TrainingSet): TrainingSet => ({
  ...set,
  exercises: [...set.exercises].sort((a, b) => (a.sortWeight ?? 0) - (b.sortWeight ?? 0)),
});

/** Of a superset or circuit: a table for each round. */
export const getRoundTables = (slots: readonly Slot[]): SlotRow[][] =>
  Array.from({length: slots[0]?.rounds ?? 0}, (_, round) =>
    slots
      .filter(({roundIndex}) => roundIndex === round)
      .map((slot, index, {length}) => {
        const isLastOfRound = index === length - 1;
        return {
          slot,
          char: SUPER_SET_CHARS[index] ?? '',
          showDivider: !isLastOfRound,
          isLastExercise: isLastOfRound && round === slot.rounds - 1,
        };
      }),
  );
