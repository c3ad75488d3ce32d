/*
 * Turns the slots of a set into table rows, with one function for each way a set is laid out. The
 * slots must already be in playing order, since labels and dividers follow from a slot's position
 * or its neighbour.
 */
import type {Slot, TrainingSet} from '../model/slides';
import {SUPER_SET_CHARS} from '../set-card/superSetChars';

export interface SlotRow {
  slot: Slot;
  char: string;
  showDivider: boolean;
  /** Whether this row ends the set. */
  isLastExercise: boolean;
}

export const getStraightRows = (slots: readonly Slot[]): SlotRow[] =>
  slots.map((slot, round) => {
    const isLastExercise = round === slots.length - 1;
    return {slot, char: String(round + 1), showDivider: !isLastExercise, isLastExercise};
  });

/**
 * S marks the main exercise and numbers mark its drops. Two rounds with one drop each give S 1 | S
 * 1, while a single round gives S | 1.
 */
export const getDropRows = (slots: readonly Slot[]): SlotRow[] =>
  slots.map((slot, index) => {
    const {roundIndex, dropIndex, rounds, exercises} = slot;
    const next = slots[index + 1];
    return {
      slot,
      char: dropIndex ? String(dropIndex) : 'S',
      showDivider: next !== undefined && (rounds === 1 || next.roundIndex > roundIndex),
      // If the main exercise has a rest, it also applies at the end of the set.
      isLastExercise: !next && (exercises.length === 1 || !exercises[0]?.restTime),
    };
  });

/**
 * Sorts a copy, because sort would otherwise reorder the caller's array. Exercises without a
 * weight count as 0, and equal ones keep their order.
 */
export const sortExercises = (set: TrainingSet): TrainingSet => ({
  ...set,
  exercises: [...set.exercises].sort((a, b) => (a.sortWeight ?? 0) - (b.sortWeight ?? 0)),
});

/** For supersets and circuits: one table per round. */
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
