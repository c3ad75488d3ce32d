import {OnboardingTaskType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import type {IconName} from '@/ui';

export interface TaskConfig {
  title: string;
  subtitle: string;
  icon: IconName;
}

/** How the list of first steps shows each of them. */
export function useTasksConfig(): Record<OnboardingTaskType, TaskConfig> {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding_tasks.tasks'});
  return {
    [OnboardingTaskType.Activity]: {
      title: t('activity.title'),
      subtitle: t('activity.subtitle'),
      icon: 'ActivitiesIcon',
    },
    [OnboardingTaskType.CheckIn]: {
      title: t('check_in.title'),
      subtitle: t('check_in.subtitle'),
      icon: 'CheckInIcon',
    },
    [OnboardingTaskType.FavoriteMeal]: {
      title: t('favorite_meal.title'),
      subtitle: t('favorite_meal.subtitle'),
      icon: 'FavoriteFoodsIcon',
    },
    [OnboardingTaskType.FoodDiary]: {
      title: t('food_diary.title'),
      subtitle: t('food_diary.subtitle'),
      icon: 'FoodDiaryIcon',
    },
    [OnboardingTaskType.Goal]: {title: t('goal.title'), subtitle: t('goal.subtitle'), icon: 'StarIcon'},
    [OnboardingTaskType.Habit]: {title: t('habit.title'), subtitle: t('habit.subtitle'), icon: 'HabitIcon'},
    [OnboardingTaskType.Planner]: {title: t('planner.title'), subtitle: t('planner.subtitle'), icon: 'TaskIcon'},
    [OnboardingTaskType.ShoppingList]: {
      title: t('shopping_list.title'),
      subtitle: t('shopping_list.subtitle'),
      icon: 'ShoppingListIcon',
    },
    [OnboardingTaskType.WeightGoal]: {
      title: t('weight_goal.title'),
      subtitle: t('weight_goal.subtitle'),
      icon: 'WeightIcon',
    },
  };
}
