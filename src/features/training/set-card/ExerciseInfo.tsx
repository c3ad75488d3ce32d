/*
 * Builds the one-line summary of an exercise from its set and the client's measurement system.
 * Each part is either a text or a falsy value, and the falsy ones are dropped before joining, so
 * no stray separators appear.
 */
import {ActivityType, MeasurementSystem} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {useFormatDuration} from '@/shared/formatting';
import {useMeasurementSystem} from '@/shared/measurement';
import {convertWeightAndRepUnits, displayReps, displayWeightRange} from '@/shared/workouts';
import {ListItem} from '@/ui';

import type {PlannedExercise, PlannedSet} from './setProgress';

interface ExerciseInfoProps {
  exercise: PlannedExercise;
  set: PlannedSet;
  /** Whether the values are already in the client's units. */
  isConverted?: boolean;
}

/** "3 sets · 8-12 reps · 40 kg · 1 min rest" */
export function ExerciseInfo({exercise, set: {type, rounds, exercises}, isConverted = false}: ExerciseInfoProps) {
  const {t} = useMobileTranslation({keyPrefix: 'workouts'});
  const {isImperial} = useMeasurementSystem();
  const system = isImperial ? MeasurementSystem.Imperial : MeasurementSystem.Metric;
  const {formatDurationToString} = useFormatDuration();
  // Converts only for imperial clients whose values aren't converted yet; a second conversion
  // would give wrong numbers.
  const {weight, reps} =
    isImperial && !isConverted ? convertWeightAndRepUnits(system, exercise.weight, exercise.reps) : exercise;
  const isSupersetOrCircuit = type === ActivityType.Superset || type === ActivityType.Circuit;
  // From milliseconds to whole seconds, rounded down: 90,500 becomes 90. A rest time of 0 or null
  // leaves the part out.
  const rest = exercise.restTime && formatDurationToString({durationInSeconds: Math.floor(exercise.restTime / 1000)});

  // The first exercise of a dropset isn't a drop, so 4 exercises give a count of 3. Supersets and
  // circuits show no set count here.
  const parts = [
    rounds > 0 && !isSupersetOrCircuit && t('set_count', {count: rounds}),
    type === ActivityType.Dropset && t('activity.drop', {count: exercises.length - 1}),
    reps?.range && displayReps(t, system, reps),
    weight?.range && displayWeightRange(system, weight),
    rest && t('activity.rest_time_value', {value: rest}),
  ];
  return <ListItem.Subtitle numberOfLines={2}>{parts.filter(Boolean).join(' · ')}</ListItem.Subtitle>;
}
