/*
 * Builds the translated lines that describe a planned exercise: its ranges of repetitions and
 * weight, and the rest that follows. Plans hold rests in milliseconds, which are cut to whole
 * seconds before they are formatted. Units and wording come from hooks, so these functions are
 * hooks as well.
 */
import {type ActivityType, MeasurementSystem, RepType, WeightType} from '@/api/schemaTypes.generated';
import {toMidSentence, useLocale, useMobileTranslation} from '@/i18n';
import {formatWithUnit, useFormatDuration} from '@/shared/formatting';
import {displayWeightRange} from '@/shared/workouts';

import {rangeToString, type ValueRange} from './setValues';
import {useTrainingRepUnit, useTrainingWeightUnit} from './units';

/**
 * Rounds down: 90,500 ms become 90 seconds.
 */
const toSeconds = (milliseconds: number) => Math.floor(milliseconds / 1000);

interface PlannedValues {
  /** Without a range, only "max" is displayed. */
  reps: ({type?: RepType | null} & ValueRange) | null | undefined;
  weight?: ({type?: WeightType | null} & ValueRange) | null;
}

/** "8 - 12 reps · 40 - 50 kg · 1 min 30 sec rest". `restTime` is in milliseconds. */
export function useExerciseRanges({reps, weight}: PlannedValues, restTime?: number | null) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
  const {repUnit} = useTrainingRepUnit(reps);
  const {weightUnit} = useTrainingWeightUnit();
  const {formatDurationToString} = useFormatDuration();
  const range = rangeToString(reps ?? {});
  // A set to the maximum shows the word for it, even if it has a range.
  const repsText = reps?.type === RepType.Max ? t('max') : range && formatWithUnit({value: range, unit: repUnit});
  // Percentages of the one-rep maximum are the same in both systems.
  const weightRange =
    weight?.type === WeightType.Rm
      ? displayWeightRange(MeasurementSystem.Metric, {type: weight.type, range: weight})
      : weight && formatWithUnit({value: rangeToString(weight), unit: weightUnit});
  // Without a lower bound, or with one of 0, the weight is left out together with its separator.
  const weightText = weight?.lower ? `· ${weightRange}` : '';
  // A rest of 0 or null stays falsy here, so the line ends without a rest.
  const rest = restTime && formatDurationToString({durationInSeconds: toSeconds(restTime)});
  const restText = rest ? `· ${t('rest_time_value', {value: rest})}` : '';
  return {rangesText: `${repsText} ${weightText} ${restText}`};
}

/**
 * The values are translation keys, so their spelling must match the translations.
 */
const restTexts = {
  after: 'rest_time_after',
  afterExercise: 'rest_time_after_excercise',
  betweenSets: 'rest_time_between_sets',
} as const;

/** "2 min, 30 sec rest between sets". `restTime` is in milliseconds. */
export function useTrainingExerciseTimeText(
  restTime: number | null | undefined,
  variant: keyof typeof restTexts = 'after',
) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
  const {formatDurationToString} = useFormatDuration();
  // Must stay below the hooks, which have to run on every render. No rest, or one of 0, gives no
  // text.
  if (!restTime) return undefined;
  // For example, 150,000 ms are 150 seconds, or "2 min, 30 sec".
  const value = formatDurationToString({durationInSeconds: toSeconds(restTime), delimeter: ', '});
  return t(restTexts[variant], {value});
}

/** "rest after straight set" */
export function useTrainingExerciseRestText(type: ActivityType | null | undefined) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts.activity'});
  const locale = useLocale();
  // Without a type, a general title takes the place of the type's name.
  return toMidSentence(t('rest_after_exercise', {value: t(type ? `type_.${type}` : 'carousel_title')}), locale);
}
