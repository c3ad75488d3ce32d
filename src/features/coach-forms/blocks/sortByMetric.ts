import type {MetricType} from '@/api/schemaTypes.generated';

import type {FormQuestion} from '../model/form.types';

/** Questions in the order of what they measure; those that the order doesn't name come first. */
export function sortByMetric(questions: readonly FormQuestion[], order: readonly MetricType[]) {
  const placeOf = ({metricType}: FormQuestion) => (metricType ? order.indexOf(metricType) : -1);
  return [...questions].sort((one, other) => placeOf(one) - placeOf(other));
}
