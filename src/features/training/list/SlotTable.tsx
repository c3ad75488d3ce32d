import {useMemo} from 'react';

import type {GetPerformanceItem} from '../model/performanceItems';
import {TrainingExerciseProvider} from '../model/TrainingExerciseContext';
import type {SlotRow} from './slotRows';
import {TrainingSessionHistoryScreenListTableSets} from './TrainingSessionHistoryScreenListTableSets';

interface SlotTableProps {
  title: string;
  rows: SlotRow[];
  getPerformanceItem: GetPerformanceItem;
}

/** A table of slots, each in the context of its own exercise. */
export function SlotTable({title, rows, getPerformanceItem}: SlotTableProps) {
  const items = useMemo(
    () =>
      rows.map(({trainingExercise: {uniqueExerciseId, dropIndex}, roundIndex}) =>
        getPerformanceItem({uniqueExerciseId, dropIndex, roundIndex}),
      ),
    [rows, getPerformanceItem],
  );
  return (
    <TrainingSessionHistoryScreenListTableSets title={title} performanceItems={items}>
      {rows.map(
        ({trainingExercise, char, ...row}, index) =>
          items[index] && (
            <TrainingExerciseProvider key={index} trainingExercise={trainingExercise}>
              <TrainingSessionHistoryScreenListTableSets.Row
                {...row}
                setCharIndicator={char}
                getPerformanceItem={getPerformanceItem}
              />
            </TrainingExerciseProvider>
          ),
      )}
    </TrainingSessionHistoryScreenListTableSets>
  );
}
