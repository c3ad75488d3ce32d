/**
 * Turns exercise counts into a position text. Sets of 1, 2 and 4 exercises give "2-3/7" for index
 * 1.
 */
interface SetWithExercises {
  exercises: readonly unknown[];
}

export const countExercises = (sets: readonly SetWithExercises[]) =>
  sets.reduce((count, {exercises}) => count + exercises.length, 0);

/** The position of a set's exercises in the session: "4/7", "2-3/7". */
export function getExercistSetCarouselTitle(setIndex: number, sets: readonly SetWithExercises[]) {
  // A missing set counts as 0 and gets a single number.
  const count = sets[setIndex]?.exercises.length ?? 0;
  const first = countExercises(sets.slice(0, setIndex)) + 1;
  const position = count > 1 ? `${first}-${first + count - 1}` : String(first);
  return `${position}/${countExercises(sets)}`;
}
