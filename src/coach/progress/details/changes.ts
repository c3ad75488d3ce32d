import {CircumferenceMetrics} from '@/shared/measurement';

import {getWeight, type MeasurementRecord} from '../progressRecord';

type Records = readonly MeasurementRecord[];
type CircumferenceMetric = (typeof CircumferenceMetrics)[number];

/** Zero is no measure: nobody has a waist of 0 cm. */
const getMetric = ({metrics}: MeasurementRecord, metric: CircumferenceMetric) => metrics?.[metric] || undefined;

/** In kilograms. Undefined where there is nothing to compare. */
export function getWeightChanges(measurementHistory: Records, measurement: MeasurementRecord) {
  const weight = getWeight(measurement);
  const previous = measurementHistory[measurementHistory.indexOf(measurement) - 1];
  // The client may have checked in for weeks before the first time on the scales.
  const since = (record: MeasurementRecord | undefined) => {
    const before = record && getWeight(record);
    return weight && before ? weight - before : undefined;
  };
  return {total: since(measurementHistory.find(getWeight)), sincePrevious: since(previous)};
}

/** Each circumference as the first of these records has it that has one. */
const getCircumferenceDetails = (records: Records) =>
  new Map(
    CircumferenceMetrics.flatMap(metric => {
      const value = records.map(record => getMetric(record, metric)).find(Boolean);
      return value ? [[metric, value] as const] : [];
    }),
  );

/** In centimetres: what is known of the client at a check-in, and how it has changed since it was first measured. */
export function getCircumferences(measurementHistory: Records, measurement: MeasurementRecord) {
  const untilNow = measurementHistory.slice(0, measurementHistory.indexOf(measurement) + 1);
  const first = getCircumferenceDetails(measurementHistory);
  const metrics = [...getCircumferenceDetails(untilNow.toReversed())].map(([metric, current]) => ({
    metric,
    current,
    change: current - first.get(metric)!,
    /** False for the value of an earlier check-in. */
    isOwn: getMetric(measurement, metric) !== undefined,
  }));
  const sum = (key: 'current' | 'change') => metrics.reduce((total, one) => total + one[key], 0);
  return {metrics, total: sum('current'), totalChange: sum('change')};
}
