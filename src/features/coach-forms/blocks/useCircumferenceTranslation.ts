/*
 * Keeps one table of circumference metrics that supplies both their order and their labels, so
 * that the two can't drift apart. Moving an entry in the table moves the metric in the exported
 * order.
 */
import {MetricType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';

/** In display order, with their translation keys. */
const labelKeys = {
  [MetricType.ThighCircumference]: 'thigh',
  [MetricType.StomachCircumference]: 'stomach',
  [MetricType.ChestCircumference]: 'chest',
  [MetricType.UpperArmCircumference]: 'upper_arm',
  [MetricType.WaistCircumference]: 'waist',
  [MetricType.HipCircumference]: 'hip',
  [MetricType.GlutesCircumference]: 'glutes',
} as const satisfies Partial<Record<MetricType, string>>;

export const circumferenceQuestionOrder = Object.keys(labelKeys) as (keyof typeof labelKeys)[];

/** Labels are empty for metrics that aren't circumferences. */
export function useCircumferenceTranslation() {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks.circumference'});
  // Null and metrics outside the table are caught first, so that t isn't called with an undefined
  // key.
  const getLabelForMetric = (metricType: MetricType | null | undefined) =>
    metricType && metricType in labelKeys ? t(labelKeys[metricType as keyof typeof labelKeys]) : '';
  return {getLabelForMetric};
}
