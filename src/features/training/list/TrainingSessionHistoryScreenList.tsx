/*
 * Lists a whole session: a line with its counts, then one block per set in the planned order. It
 * holds no state. The lookup for performance items is passed down to the rows, which read and
 * change the values themselves.
 */
import {useMobileTranslation} from '@/i18n';
import {Text} from '@/ui';

import type {GetPerformanceItem} from '../model/performanceItems';
import type {TrainingSet} from '../model/slides';
import {TrainingSessionHistoryScreenListExercise} from './TrainingSessionHistoryScreenListExercise';

interface TrainingSessionHistoryScreenListProps {
  /** In the client's units. */
  session:
    | {
        totalExercises: number | null;
        totalSets: number | null;
        workoutSessionSets: readonly TrainingSet[] | null;
      }
    | null
    | undefined;
  /**
   * Reaches memoized children, so a new function on each render would re-render every set.
   */
  getPerformanceItem: GetPerformanceItem;
}

/** The parent sets the gap between the tables. */
export function TrainingSessionHistoryScreenList({session, getPerformanceItem}: TrainingSessionHistoryScreenListProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  // Covers both null and undefined, so a parent can pass its session before there is one.
  if (!session) return null;
  const {totalExercises, totalSets, workoutSessionSets} = session;
  // A null count becomes false and is filtered out below, along with its slash. A count of 0 is
  // still shown, because the check is for null.
  const counts = [
    totalExercises !== null && t('activity_count', {count: totalExercises}),
    totalSets !== null && t('set_count', {count: totalSets}),
  ];
  return (
    <>
      <Text variant="subtitle2" color="$textSecondary" textAlign="center">
        {counts.filter(Boolean).join(' / ')}
      </Text>
      {workoutSessionSets?.map((set, setIndex) => (
        <TrainingSessionHistoryScreenListExercise
          key={setIndex}
          set={set}
          setIndex={setIndex}
          getPerformanceItem={getPerformanceItem}
        />
      ))}
    </>
  );
}
