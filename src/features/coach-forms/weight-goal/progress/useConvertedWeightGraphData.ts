/*
 * Makes chart points from weight logs, in the client's unit. They are memoised, so the chart keeps
 * the same array until the logs or the unit change.
 */
import {useMemo} from 'react';

import {useClientWeightUnit} from '../useClientWeightUnit';
import {getWeight, type WeightLog} from '../weightLogs';
import type {GraphPoint} from './WeightGoalDetailsScreenMeasurementGraph';

/** Weight logs as a chart takes them: in the user's unit, oldest first. */
export function useConvertedWeightGraphData({measurements}: {measurements: readonly WeightLog[]}) {
  const {toOwnUnit, unit} = useClientWeightUnit();
  return useMemo(() => {
    // A log without a date has no place on the time axis.
    const weightHistory = measurements.flatMap((log): GraphPoint[] =>
      log.measuredAt ? [{x: new Date(log.measuredAt), y: toOwnUnit(getWeight(log))}] : [],
    );
    // Sorting in place is fine here, as `flatMap` has made a new array.
    return {weightHistory: weightHistory.sort((a, b) => a.x.getTime() - b.x.getTime()), weightUnit: unit};
  }, [measurements, toOwnUnit, unit]);
}
