/*
 * Chooses the unit labels shown beside reps and weights from the client's measurement system. The
 * labels convert nothing, so the values next to them must already be in the client's units.
 */
import {MeasurementSystem, RepType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useMeasurementSystem} from '@/shared/measurement';
import {getRepUnit} from '@/shared/workouts';

export function useTrainingRepUnit(reps: {type?: RepType | null} | null | undefined) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {isMetric} = useMeasurementSystem();
  // "max" means as many reps as possible, so the client enters reps.
  const type = reps?.type === RepType.Max ? RepType.Repetition : reps?.type;
  return {repUnit: getRepUnit({type}, t, isMetric ? MeasurementSystem.Metric : MeasurementSystem.Imperial)};
}

export function useTrainingWeightUnit() {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {isMetric} = useMeasurementSystem();
  // Only the metric label is translated; "lb" is the same in every language.
  return {weightUnit: isMetric ? t('activity.data_unit.kg') : 'lb'};
}
