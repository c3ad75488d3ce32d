/*
 * Supplies the input fields of a slot with their state, units, placeholders and suggestions. The
 * slide comes from the exercise context, the entered values from the slot's atom, and the prefill
 * mode decides whether planned ('coach') or previous ('client') values are suggested. Those
 * suggestions become placeholders until the set is completed. Separately, an entered value can be
 * copied into the atoms of later rounds.
 */
import {useAtom, useStore} from 'jotai';
import {useCallback, useState} from 'react';

import {RepType, WeightType} from '@/api/schemaTypes.generated';
import {getPercentSign, useMobileTranslation} from '@/i18n';
import {formatWithUnit} from '@/shared/formatting';
import {formatAmount} from '@/shared/measurement';

import {type GetPerformanceItem, type PerformanceItemAtom} from './performanceItems';
import {
  canCopyFromEarlierRound,
  canTogglePrefill,
  copiesToLaterRounds,
  getInitialPrefillMode,
  getPreviousValues,
  getSuggestedValues,
  getToggledValues,
  type PrefillMode,
  rangeToString,
  type SetValues,
  type ValueRange,
} from './setValues';
import {useTrainingExerciseContext} from './TrainingExerciseContext';
import {useTrainingRepUnit, useTrainingWeightUnit} from './units';

interface ProgressOptions {
  roundIndex: number;
  performanceItemAtom: PerformanceItemAtom;
}

/** The values, units and placeholders of one slot. */
export function useTrainingExerciseProgress({roundIndex, performanceItemAtom}: ProgressOptions) {
  const {reps, weight} = useTrainingExerciseContext().slide;
  const {repUnit} = useTrainingRepUnit(reps);
  const {weightUnit} = useTrainingWeightUnit();
  const [state, setState] = useAtom(performanceItemAtom);
  const prefill = useTrainingExercisePrefilling({roundIndex});
  const {repsRange, weightRange, prefillMode} = prefill;
  const placeholder = useTrainingExerciseProgressPlaceholder({
    // A completed set without a weight must not show the planned one.
    repsRange: state.isCompleted ? undefined : repsRange,
    weightRange: state.isCompleted ? undefined : weightRange,
    repType: reps.type,
    weightType: weight.type,
    prefillMode,
  });
  return {state, setState, unit: {rep: repUnit, weight: weightUnit}, placeholder, prefill};
}

/** The suggested values for a round, and the switch between planned and previous ones. */
export function useTrainingExercisePrefilling({roundIndex}: {roundIndex: number}) {
  const {slide} = useTrainingExerciseContext();
  // The mode is chosen on the first render only and belongs to the calling component. A later
  // change of slide or round doesn't choose it again.
  const [prefillMode, setPrefillMode] = useState(() => getInitialPrefillMode(slide, roundIndex));
  return {
    ...getSuggestedValues(slide, roundIndex, prefillMode),
    prefillMode,
    enableTogglePrefill: canTogglePrefill(slide, roundIndex, prefillMode),
    togglePrefillText: useTogglePrefillText(roundIndex, prefillMode),
    /** Switches the mode and returns the new values of the fields. */
    togglePrefillMode: (): SetValues => {
      // The new state is visible only after the next render, so the returned values are computed
      // from `otherMode`, not from `prefillMode`.
      const otherMode = prefillMode === 'coach' ? 'client' : 'coach';
      setPrefillMode(otherMode);
      return getToggledValues(slide, roundIndex, otherMode);
    },
  };
}

/** Describes the values that aren't currently suggested, if there are any. */
function useTogglePrefillText(roundIndex: number, prefillMode: PrefillMode) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {slide} = useTrainingExerciseContext();
  const {reps, weight} = slide;
  const {repUnit} = useTrainingRepUnit(reps);
  const {weightUnit} = useTrainingWeightUnit();

  // In client mode the previous values are already suggested, so this stays empty and the text
  // describes the plan.
  const previous = prefillMode === 'coach' ? getPreviousValues(slide, roundIndex) : undefined;
  // Null and 0 are both dropped: 10 reps with a weight of 0 lists only the reps.
  const previousParts = [
    previous?.repsDone && formatWithUnit({value: formatAmount(previous.repsDone), unit: repUnit}),
    previous?.weight && formatWithUnit({value: formatAmount(previous.weight), unit: weightUnit}),
  ].filter(Boolean);
  if (previousParts.length > 0) return t('previous_x', {previous: previousParts.join(', ')});

  // Reached in client mode, and in coach mode if there are no previous values to offer.
  const plannedReps = reps.range && formatWithUnit({value: rangeToString(reps.range), unit: repUnit});
  // The empty object only keeps the call valid without a range. The resulting text is then left
  // out of `assignedParts`.
  const weightRange = rangeToString(weight.range ?? {});
  // A planned weight of type `Rm` is a percentage, so a range text of 70 becomes 70% with the unit
  // 1RM instead of kg or lb.
  const plannedWeight =
    weight.type === WeightType.Rm
      ? formatWithUnit({value: weightRange + getPercentSign(), unit: '1RM'})
      : formatWithUnit({value: weightRange, unit: weightUnit});
  const assignedParts = [
    reps.type === RepType.Max ? t('activity.max') : plannedReps,
    weight.range && plannedWeight,
  ].filter(Boolean);
  // An empty text means that there is neither a previous nor a planned value to describe.
  return assignedParts.length > 0 ? t('assigned_x', {value: assignedParts.join(', ')}) : '';
}

interface PlaceholderOptions {
  repsRange: ValueRange | null | undefined;
  weightRange: ValueRange | null | undefined;
  repType: RepType | null | undefined;
  weightType: WeightType | null | undefined;
  prefillMode: PrefillMode;
}

export function useTrainingExerciseProgressPlaceholder({
  repsRange,
  weightRange,
  repType,
  weightType,
  prefillMode,
}: PlaceholderOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  // Used only without a range, which includes every completed set.
  const repsPlaceholder = repType === RepType.Max ? t('activity.max') : '-';
  // The client enters a weight, not a percentage.
  const hasNoWeight = !weightRange || (weightType === WeightType.Rm && prefillMode === 'coach');
  // A range takes precedence over the word for max. An `Rm` weight range is hidden in coach mode
  // only, because in client mode it comes from previous weights.
  return {
    repsPlaceholderText: repsRange ? rangeToString(repsRange) : repsPlaceholder,
    weightPlaceholderText: hasNoWeight ? '-' : rangeToString(weightRange),
  };
}

/**
 * Copies an entered value to later rounds that are unchanged and have neither a planned nor a previous value. Pass only
 * the field that has changed.
 */
export function useCopyToLaterRounds(getPerformanceItem: GetPerformanceItem) {
  // Reading through the store gives the current values at the time of the call, without rendering
  // again for each change in another round.
  const store = useStore();
  const {slide} = useTrainingExerciseContext();
  return useCallback(
    (editedRoundIndex: number, entered: SetValues) => {
      const {type, rounds, uniqueExerciseId, dropIndex} = slide;
      if (!copiesToLaterRounds(type)) return;
      // Keeps only fields with a value, so clearing a field or entering 0 changes nothing in later
      // rounds.
      const fields = (['repsDone', 'weight'] as const).filter(field => entered[field]);
      // Earlier rounds are never touched: an edit in round 0 of 3 visits rounds 1 and 2.
      for (let roundIndex = editedRoundIndex + 1; roundIndex < rounds; roundIndex++) {
        const itemAtom = getPerformanceItem({uniqueExerciseId, roundIndex, dropIndex})?.atom;
        // A round may have no slot for this drop; the later ones are still tried.
        if (!itemAtom) continue;
        for (const field of fields) {
          // Decided for each field separately, so a round can take the reps and keep its own
          // weight.
          if (!canCopyFromEarlierRound(slide, field, roundIndex, store.get(itemAtom))) continue;
          store.set(itemAtom, old => ({...old, [field]: entered[field]}));
        }
      }
    },
    [getPerformanceItem, store, slide],
  );
}
