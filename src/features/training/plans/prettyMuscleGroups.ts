/*
 * Translates a session's major muscle groups, then its specific ones, and joins them with commas
 * into one capitalized phrase.
 */
import type {MajorMuscleGroup, MuscleGroup} from '@/api/schemaTypes.generated';
import {toMidSentence, type Translate} from '@/i18n';
import {capitalize} from '@/ui';

interface MuscleGroups {
  focusMuscleGroups?: readonly MuscleGroup[] | null;
  majorFocusMuscleGroups?: readonly MajorMuscleGroup[] | null;
  t: Translate;
  locale: string;
}

/** "Upper body, chest, triceps" */
export function prettyMuscleGroups({focusMuscleGroups, majorFocusMuscleGroups, t, locale}: MuscleGroups) {
  const names = [
    ...(majorFocusMuscleGroups ?? []).map(group => t(`workouts.major_muscle_groups.${group}`)),
    ...(focusMuscleGroups ?? []).map(group => t(`workouts.muscle_groups.${group}`)),
  ].join(', ');
  // The locale decides which words are lowercased; capitalizing comes last to restore the first
  // letter. Without groups, the result is empty.
  return capitalize(toMidSentence(names, locale));
}
