/*
 * Builds the one-line summary of a check-in's measurements, in the user's units and without the
 * parts that were not measured.
 */
import {formatNumber} from '@/shared/formatting';
import {CircumferenceMetrics, measureConverter, SystemMeasurementMetric} from '@/shared/measurement';

interface MeasurementTextOptions {
  isMetric: boolean;
  locale: string;
}

/** The weight, then the sum of all circumferences, e.g. "80 kg 340 cm". */
export function getMeasurementText(
  /** In kilograms and centimetres. */
  metrics: Record<string, number | null | undefined> | null | undefined,
  {isMetric, locale}: MeasurementTextOptions,
) {
  const format = (value: number, metricUnit: 'kg' | 'cm', imperialUnit: 'lb' | 'in') => {
    // Zero means not measured, since getValue turns a missing metric into 0.
    if (!value) return '';
    const unit = isMetric ? metricUnit : imperialUnit;
    return `${formatNumber(measureConverter(value, metricUnit, unit), locale, {maximumFractionDigits: 1})} ${unit}`;
  };
  const getValue = (metric: SystemMeasurementMetric) => Number(metrics?.[metric] ?? 0);
  const weight = format(getValue(SystemMeasurementMetric.Weight), 'kg', 'lb');
  // Adds up the centimetres first and rounds once: 80.04 and 90.04 give 170.1, while rounding each
  // would give 170.
  const circumference = format(
    CircumferenceMetrics.reduce((sum, metric) => sum + getValue(metric), 0),
    'cm',
    'in',
  );
  return [weight, circumference].filter(Boolean).join(' ');
}
