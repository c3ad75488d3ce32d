import type {MajorMuscleGroup, MuscleGroup} from '@/api/schemaTypes.generated';
import {toMidSentence, type useMobileTranslation} from '@/i18n';
import {capitalize} from '@/ui';

interface MuscleGroups {
  focusMuscleGroups?: readonly MuscleGroup[] | null;
  majorFocusMuscleGroups?: readonly MajorMuscleGroup[] | null;
  t: ReturnType<typeof useMobileTranslation>['t'];
  locale: string;
}

/** "Upper body, chest, triceps" */
export function prettyMuscleGroups({focusMuscleGroups, majorFocusMuscleGroups, t, locale}: MuscleGroups) {
  const names = [
    ...(majorFocusMuscleGroups ?? []).map(group => t(`workouts.major_muscle_groups.${group}`)),
    ...(focusMuscleGroups ?? []).map(group => t(`workouts.muscle_groups.${group}`)),
  ].join(', ');
  return capitalize(toMidSentence(names, locale));
}
