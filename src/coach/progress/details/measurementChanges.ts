import {CircumferenceMetrics} from '@/shared/measurement';

import {getWeight, type MeasurementRecord} from '../progressRecord';

type Records = readonly MeasurementRecord[];
type CircumferenceMetric = (typeof CircumferenceMetrics)[number];

/** Zero means "not measured". */
const getMetric = ({metrics}: MeasurementRecord, metric: CircumferenceMetric) => metrics?.[metric] || undefined;

/** In kilograms. Undefined if there is nothing to compare with. */
export function getWeightChanges(measurementHistory: Records, measurement: MeasurementRecord) {
  const weight = getWeight(measurement);
  const previous = measurementHistory[measurementHistory.indexOf(measurement) - 1];
  // Earlier check-ins may have no weight.
  const since = (record: MeasurementRecord | undefined) => {
    const before = record && getWeight(record);
    return weight && before ? weight - before : undefined;
  };
  return {total: since(measurementHistory.find(getWeight)), sincePrevious: since(previous)};
}

/** The first value of each circumference in these records. */
const getCircumferenceDetails = (records: Records) =>
  new Map(
    CircumferenceMetrics.flatMap(metric => {
      const value = records.map(record => getMetric(record, metric)).find(Boolean);
      return value ? [[metric, value] as const] : [];
    }),
  );

/** In centimetres: the latest circumferences at a check-in and their change since the first measurement. */
export function getCircumferences(measurementHistory: Records, measurement: MeasurementRecord) {
  const untilNow = measurementHistory.slice(0, measurementHistory.indexOf(measurement) + 1);
  const first = getCircumferenceDetails(measurementHistory);
  const metrics = [...getCircumferenceDetails(untilNow.toReversed())].map(([metric, current]) => ({
    metric,
    current,
    change: current - first.get(metric)!,
    /** False if the value comes from an earlier check-in. */
    isCurrent: getMetric(measurement, metric) !== undefined,
  }));
  const sum = (key: 'current' | 'change') => metrics.reduce((total, one) => total + one[key], 0);
  return {metrics, total: sum('current'), totalChange: sum('change')};
}
