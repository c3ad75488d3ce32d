import {MetricType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';

/** The circumferences in the order in which they are shown, each with the key of its name. */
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

/** Gives the names of body parts. What is no circumference has none. */
export function useCircumferenceTranslation() {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding.blocks.circumference'});
  const getLabelForMetric = (metricType: MetricType | null | undefined) =>
    metricType && metricType in labelKeys ? t(labelKeys[metricType as keyof typeof labelKeys]) : '';
  return {getLabelForMetric};
}
