import type {NavigationProp} from '@react-navigation/native';

import {OnboardingTaskType} from '@/api/schemaTypes.generated';
import type {IconName} from '@/ui';

import activity from '../../../../assets/images/onboardingTasks/activity.jpg';
import checkIn from '../../../../assets/images/onboardingTasks/check-in.jpg';
import favoriteMeal from '../../../../assets/images/onboardingTasks/favorite_meal.jpg';
import foodDiary from '../../../../assets/images/onboardingTasks/food_diary.jpg';
import goal from '../../../../assets/images/onboardingTasks/goal.jpg';
import habit from '../../../../assets/images/onboardingTasks/habit.jpg';
import planner from '../../../../assets/images/onboardingTasks/planner.jpg';
import shoppingList from '../../../../assets/images/onboardingTasks/shopping_list.jpg';
import weightGoal from '../../../../assets/images/onboardingTasks/weight_goal.jpg';

interface OpenFeatureOptions {
  navigation: Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate'>;
  /** Call it when the user has completed the task. */
  onDone: () => Promise<void>;
  openPlanner: () => void;
}

interface TaskEntry {
  /** Translation key below "onboarding_tasks.tasks". */
  textKey: string;
  icon: IconName;
  image: number;
  /** Opens the feature. Missing for tasks that only explain something. */
  open?: (options: OpenFeatureOptions) => void;
}

/** In display order. */
export const TASKS: Record<OnboardingTaskType, TaskEntry> = {
  [OnboardingTaskType.WeightGoal]: {
    textKey: 'weight_goal',
    icon: 'WeightIcon',
    image: weightGoal,
    open: ({navigation, onDone}) => navigation.navigate('WeightGoalEditScreen', {onComplete: () => void onDone()}),
  },
  [OnboardingTaskType.Goal]: {
    textKey: 'goal',
    icon: 'StarIcon',
    image: goal,
    open: ({navigation, onDone}) => navigation.navigate('GoalCreationScreen', {onComplete: () => void onDone()}),
  },
  [OnboardingTaskType.Planner]: {
    textKey: 'planner',
    icon: 'TaskIcon',
    image: planner,
    open: ({openPlanner}) => openPlanner(),
  },
  [OnboardingTaskType.Activity]: {
    textKey: 'activity',
    icon: 'ActivitiesIcon',
    image: activity,
    open: ({navigation, onDone}) => navigation.navigate('AddActivityScreen', {onComplete: onDone}),
  },
  [OnboardingTaskType.FoodDiary]: {
    textKey: 'food_diary',
    icon: 'FoodDiaryIcon',
    image: foodDiary,
    open: ({navigation, onDone}) => navigation.navigate('FoodDiaryScreen', {onFoodLogged: () => void onDone()}),
  },
  [OnboardingTaskType.CheckIn]: {
    textKey: 'check_in',
    icon: 'CheckInIcon',
    image: checkIn,
    open: ({navigation, onDone}) => navigation.navigate('CheckInScreen', {onComplete: () => void onDone()}),
  },
  [OnboardingTaskType.Habit]: {
    textKey: 'habit',
    icon: 'HabitIcon',
    image: habit,
    open: ({navigation, onDone}) => navigation.navigate('TinyHabitsCreateScreen', {onComplete: () => void onDone()}),
  },
  [OnboardingTaskType.FavoriteMeal]: {textKey: 'favorite_meal', icon: 'FavoriteFoodsIcon', image: favoriteMeal},
  [OnboardingTaskType.ShoppingList]: {textKey: 'shopping_list', icon: 'ShoppingListIcon', image: shoppingList},
};
