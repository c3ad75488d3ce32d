/*
 * Chooses the icon for a habit's category, with a general one if there is none.
 */
import {TinyHabitCategory} from '@/api/schemaTypes.generated';
import type {IconName} from '@/ui';

/**
 * As a full Record, this stops compiling when the generated enum gets a category without an icon.
 */
const icons: Record<TinyHabitCategory, IconName> = {
  [TinyHabitCategory.Activity]: 'ActivitiesIcon',
  [TinyHabitCategory.Health]: 'PilatesIcon',
  [TinyHabitCategory.MentalWellbeing]: 'HappyIcon',
  [TinyHabitCategory.Overeating]: 'SnacksIcon',
  [TinyHabitCategory.Owned]: 'HabitIcon',
  [TinyHabitCategory.Sleep]: 'SleepIcon',
};

/** A newer server may send other categories. */
export const getTinyHabitIconName = (category: TinyHabitCategory | null | undefined): IconName =>
  (category && icons[category]) ?? 'HabitIcon';
