import {MeasurementSystem, WeightType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {displayWeightRange} from '@/shared/workouts';

import {useExerciseRanges} from '../model/exerciseTexts';
import type {TrainingSetExercise} from '../model/slides';

/** "Assigned: 8 - 12 reps · 40 - 50 kg · 1 min rest" */
export function useAssignedText({reps, weight, restTime}: TrainingSetExercise) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const isPercentage = weight.type === WeightType.Rm;
  const {rangesText} = useExerciseRanges(
    {
      reps: {lower: reps.range?.lower ?? 0, upper: reps.range?.upper, type: reps.type},
      weight: isPercentage ? null : weight.range,
    },
    restTime,
  );
  const percentage = isPercentage && weight.range && displayWeightRange(MeasurementSystem.Metric, weight);
  const value = [rangesText.trim().replace(/ +/g, ' '), percentage].filter(Boolean).join(' · ');
  return t('assigned_x', {value});
}
