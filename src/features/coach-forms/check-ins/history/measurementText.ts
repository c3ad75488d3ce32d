/*
 * Turns a record of metric values into a short text in the units chosen by isMetric; with nothing
 * but a weight of 80 it is "80 kg".
 */
import {formatNumber} from '@/shared/formatting';
import {CircumferenceMetrics, measureConverter, SystemMeasurementMetric} from '@/shared/measurement';

interface MeasurementTextOptions {
  isMetric: boolean;
  locale: string;
}

/** What a check-in measured, on one line: the weight, then all circumferences together. */
export function getMeasurementText(
  /** Kilograms and centimetres. */
  metrics: Record<string, number | null | undefined> | null | undefined,
  {isMetric, locale}: MeasurementTextOptions,
) {
  const write = (value: number, metricUnit: 'kg' | 'cm', imperialUnit: 'lb' | 'in') => {
    // NaN is falsy too, so a value that is not a number is left out instead of printed.
    if (!value) return '';
    const unit = isMetric ? metricUnit : imperialUnit;
    return `${formatNumber(measureConverter(value, metricUnit, unit), locale, {maximumFractionDigits: 1})} ${unit}`;
  };
  // A missing record, a missing metric and null all become 0 and add nothing to the sum.
  const read = (metric: SystemMeasurementMetric) => Number(metrics?.[metric] ?? 0);
  const weight = write(read(SystemMeasurementMetric.Weight), 'kg', 'lb');
  const girth = write(
    CircumferenceMetrics.reduce((sum, metric) => sum + read(metric), 0),
    'cm',
    'in',
  );
  // Empty parts go before the join, or a lone value would get a stray space.
  return [weight, girth].filter(Boolean).join(' ');
}
