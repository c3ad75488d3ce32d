import {useMobileTranslation} from '@/i18n';

import {useExerciseRanges} from '../model/exerciseTexts';
import type {TrainingSetExercise} from '../model/slides';

/** "Assigned: 8 - 12 reps · 40 - 50 kg · 1 min rest", or an empty string if nothing is planned. */
export function useAssignedText({reps, weight, restTime}: TrainingSetExercise) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {rangesText} = useExerciseRanges(
    {
      reps: {...reps.range, type: reps.type},
      weight: weight.range && {...weight.range, type: weight.type},
    },
    restTime,
  );
  const value = rangesText.replace(/ +/g, ' ').replace(/^[ ·]+| $/g, '');
  return value && t('assigned_x', {value});
}
