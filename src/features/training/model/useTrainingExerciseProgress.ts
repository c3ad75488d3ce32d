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
  carriesValues,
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

/** All that a card or row of one slot shows: its values, their units, and what is proposed while they are empty. */
export function useTrainingExerciseProgress({roundIndex, performanceItemAtom}: ProgressOptions) {
  const {reps, weight} = useTrainingExerciseContext().trainingExercise;
  const {repUnit} = useTrainingRepUnit(reps);
  const {weightUnit} = useTrainingWeightUnit();
  const [state, setState] = useAtom(performanceItemAtom);
  const prefill = useTrainingExercisePrefilling({roundIndex});
  const {repsRange, weightRange, prefillMode} = prefill;
  const placeholder = useTrainingExerciseProgressPlaceholder({
    // What was done without a weight was not done with the planned one.
    repsRange: state.isCompleted ? undefined : repsRange,
    weightRange: state.isCompleted ? undefined : weightRange,
    repType: reps.type,
    weightType: weight.type,
    prefillMode,
  });
  return {state, setState, unit: {rep: repUnit, weight: weightUnit}, placeholder, prefill};
}

/** What is proposed for a round of the current exercise, and the way to the other proposal. */
export function useTrainingExercisePrefilling({roundIndex}: {roundIndex: number}) {
  const {trainingExercise} = useTrainingExerciseContext();
  const [prefillMode, setPrefillMode] = useState(() => getInitialPrefillMode(trainingExercise, roundIndex));
  return {
    ...getSuggestedValues(trainingExercise, roundIndex, prefillMode),
    prefillMode,
    enableTogglePrefill: canTogglePrefill(trainingExercise, roundIndex, prefillMode),
    togglePrefillText: useTogglePrefillText(roundIndex, prefillMode),
    /** Switches, and gives the values for the cell to take over. */
    togglePrefillMode: (): SetValues => {
      const otherMode = prefillMode === 'coach' ? 'client' : 'coach';
      setPrefillMode(otherMode);
      return getToggledValues(trainingExercise, roundIndex, otherMode);
    },
  };
}

/** Names the proposal that is not in force, as far as there is one. */
function useTogglePrefillText(roundIndex: number, prefillMode: PrefillMode) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {trainingExercise} = useTrainingExerciseContext();
  const {reps, weight} = trainingExercise;
  const {repUnit} = useTrainingRepUnit(reps);
  const {weightUnit} = useTrainingWeightUnit();

  const previous = prefillMode === 'coach' ? getPreviousValues(trainingExercise, roundIndex) : undefined;
  const previousParts = [
    previous?.repsDone && formatWithUnit({value: formatAmount(previous.repsDone), unit: repUnit}),
    previous?.weight && formatWithUnit({value: formatAmount(previous.weight), unit: weightUnit}),
  ].filter(Boolean);
  if (previousParts.length > 0) return t('previous_x', {previous: previousParts.join(', ')});

  const plannedReps = reps.range && formatWithUnit({value: rangeToString(reps.range), unit: repUnit});
  const weightRange = rangeToString(weight.range ?? {});
  const plannedWeight =
    weight.type === WeightType.Rm
      ? formatWithUnit({value: weightRange + getPercentSign(), unit: '1RM'})
      : formatWithUnit({value: weightRange, unit: weightUnit});
  const assignedParts = [
    reps.type === RepType.Max ? t('activity.max') : plannedReps,
    weight.range && plannedWeight,
  ].filter(Boolean);
  return assignedParts.length > 0 ? t('assigned_x', {value: assignedParts.join(', ')}) : '';
}

interface PlaceholderOptions {
  repsRange: ValueRange | null | undefined;
  weightRange: ValueRange | null | undefined;
  repType: RepType | null | undefined;
  weightType: WeightType | null | undefined;
  prefillMode: PrefillMode;
}

/** What empty fields show. */
export function useTrainingExerciseProgressPlaceholder({
  repsRange,
  weightRange,
  repType,
  weightType,
  prefillMode,
}: PlaceholderOptions) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const openReps = repType === RepType.Max ? t('activity.max') : '-';
  // A percentage is nothing that one can load.
  const isWeightOpen = !weightRange || (weightType === WeightType.Rm && prefillMode === 'coach');
  return {
    repsPlaceholderText: repsRange ? rangeToString(repsRange) : openReps,
    weightPlaceholderText: isWeightOpen ? '-' : rangeToString(weightRange),
  };
}

/**
 * Takes a value that was entered in a round on to the later rounds that are still untouched and have neither plan nor
 * history for it. Call it with the changed field alone.
 */
export function useCarryToLaterRounds(getPerformanceItem: GetPerformanceItem) {
  const store = useStore();
  const {trainingExercise} = useTrainingExerciseContext();
  return useCallback(
    (enteredRoundIndex: number, entered: SetValues) => {
      const {type, rounds, uniqueExerciseId, dropIndex} = trainingExercise;
      if (!carriesValues(type)) return;
      const fields = (['repsDone', 'weight'] as const).filter(field => entered[field]);
      for (let roundIndex = enteredRoundIndex + 1; roundIndex < rounds; roundIndex++) {
        const cell = getPerformanceItem({uniqueExerciseId, roundIndex, dropIndex})?.atom;
        if (!cell) continue;
        for (const field of fields) {
          if (!canCopyFromEarlierRound(trainingExercise, field, roundIndex, store.get(cell))) continue;
          store.set(cell, old => ({...old, [field]: entered[field]}));
        }
      }
    },
    [getPerformanceItem, store, trainingExercise],
  );
}
