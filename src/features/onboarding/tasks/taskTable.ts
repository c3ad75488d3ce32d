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

interface Entrance {
  navigation: Pick<NavigationProp<ReactNavigation.RootParamList>, 'navigate'>;
  /** The client has done what the task is about. */
  onDone: () => Promise<void>;
  openPlanner: () => void;
}

interface TaskEntry {
  /** Where its texts are, below "onboarding_tasks.tasks". */
  texts: string;
  icon: IconName;
  image: number;
  /** Leads into the feature. Some can only be explained. */
  open?: (entrance: Entrance) => void;
}

/** The first steps, in the order in which the list shows them. */
export const TASKS: Record<OnboardingTaskType, TaskEntry> = {
  [OnboardingTaskType.WeightGoal]: {
    texts: 'weight_goal',
    icon: 'WeightIcon',
    image: weightGoal,
    open: ({navigation, onDone}) => navigation.navigate('WeightGoalEditScreen', {onComplete: () => void onDone()}),
  },
  [OnboardingTaskType.Goal]: {
    texts: 'goal',
    icon: 'StarIcon',
    image: goal,
    open: ({navigation, onDone}) => navigation.navigate('GoalCreationScreen', {onComplete: () => void onDone()}),
  },
  [OnboardingTaskType.Planner]: {
    texts: 'planner',
    icon: 'TaskIcon',
    image: planner,
    open: ({openPlanner}) => openPlanner(),
  },
  [OnboardingTaskType.Activity]: {
    texts: 'activity',
    icon: 'ActivitiesIcon',
    image: activity,
    open: ({navigation, onDone}) => navigation.navigate('AddActivityScreen', {onComplete: onDone}),
  },
  [OnboardingTaskType.FoodDiary]: {
    texts: 'food_diary',
    icon: 'FoodDiaryIcon',
    image: foodDiary,
    open: ({navigation, onDone}) => navigation.navigate('FoodDiaryScreen', {onFoodLogged: () => void onDone()}),
  },
  [OnboardingTaskType.CheckIn]: {
    texts: 'check_in',
    icon: 'CheckInIcon',
    image: checkIn,
    open: ({navigation, onDone}) => navigation.navigate('CheckInScreen', {onComplete: () => void onDone()}),
  },
  [OnboardingTaskType.Habit]: {
    texts: 'habit',
    icon: 'HabitIcon',
    image: habit,
    open: ({navigation, onDone}) => navigation.navigate('TinyHabitsCreateScreen', {onComplete: () => void onDone()}),
  },
  [OnboardingTaskType.FavoriteMeal]: {texts: 'favorite_meal', icon: 'FavoriteFoodsIcon', image: favoriteMeal},
  [OnboardingTaskType.ShoppingList]: {texts: 'shopping_list', icon: 'ShoppingListIcon', image: shoppingList},
};
