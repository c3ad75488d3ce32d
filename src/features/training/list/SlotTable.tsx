/*
 * Turns the slots of one table into rows with checkboxes. It looks up the performance item of each
 * slot, hands the list to the table for its completed count, and wraps each row in a provider from
 * which the row reads its slot.
 */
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

export function SlotTable({title, rows, getPerformanceItem}: SlotTableProps) {
  // Has one entry per row at the same index, which the check for each row relies on. Memoized
  // because the table needs a stable array.
  const items = useMemo(() => rows.map(({slot}) => getPerformanceItem(slot)), [rows, getPerformanceItem]);
  return (
    <TrainingSessionHistoryScreenListTableSets title={title} performanceItems={items}>
      {rows.map(
        ({slot, char, ...row}, index) =>
          items[index] && (
            <TrainingExerciseProvider key={index} slide={slot}>
              <TrainingSessionHistoryScreenListTableSets.Row
                {...row}
                roundIndex={slot.roundIndex}
                setCharIndicator={char}
                getPerformanceItem={getPerformanceItem}
              />
            </TrainingExerciseProvider>
          ),
      )}
    </TrainingSessionHistoryScreenListTableSets>
  );
}
