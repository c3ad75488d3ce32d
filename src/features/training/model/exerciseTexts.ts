import {type ActivityType, RepType} from '@/api/schemaTypes.generated';
import {inSentence, useLocale, useMobileTranslation} from '@/i18n';
import {useFormatDuration} from '@/shared/formatting';

import {rangeToString, type ValueRange} from './setValues';
import {useTrainingRepUnit, useTrainingWeightUnit} from './units';

const toSeconds = (milliseconds: number) => Math.floor(milliseconds / 1000);

interface PlannedValues {
  reps: ({type?: RepType | null} & ValueRange) | null | undefined;
  weight?: ValueRange | null;
}

/** A planned exercise in one line: "8 - 12 reps · 40 - 50 kg · 1 min 30 sec rest". The rest is in milliseconds. */
export function useExerciseRanges({reps, weight}: PlannedValues, restTime?: number | null) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
  const {repUnit} = useTrainingRepUnit(reps);
  const {weightUnit} = useTrainingWeightUnit();
  const {formatDurationToString} = useFormatDuration();
  const repsText = reps?.type === RepType.Max ? t('max') : `${rangeToString(reps ?? {})} ${repUnit}`;
  const weightText = weight?.lower ? `· ${rangeToString(weight)} ${weightUnit}` : '';
  const rest = restTime && formatDurationToString({durationInSeconds: toSeconds(restTime)});
  const restText = rest ? `· ${t('rest_time_value', {value: rest})}` : '';
  return {rangesText: `${repsText} ${weightText} ${restText}`};
}

const restTexts = {
  after: 'rest_time_after',
  afterExercise: 'rest_time_after_excercise',
  betweenSets: 'rest_time_between_sets',
} as const;

/** "2 min, 30 sec rest between sets", or nothing without a rest. It is in milliseconds. */
export function useTrainingExerciseTimeText(
  restTime: number | null | undefined,
  variant: keyof typeof restTexts = 'after',
) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
  const {formatDurationToString} = useFormatDuration();
  if (!restTime) return undefined;
  const value = formatDurationToString({durationInSeconds: toSeconds(restTime), delimeter: ', '});
  return t(restTexts[variant], {value});
}

/** "rest after straight set" */
export function useTrainingExerciseRestText(type: ActivityType | null | undefined) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
  const locale = useLocale();
  return inSentence(t('rest_after_exercise', {value: t(type ? `type_.${type}` : 'carousel_title')}), locale);
}
