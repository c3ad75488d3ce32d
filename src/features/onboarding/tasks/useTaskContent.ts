import {useNavigation} from '@react-navigation/native';

import {OnboardingTaskType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';

import activity from '../../../../assets/images/onboardingTasks/activity.jpg';
import checkIn from '../../../../assets/images/onboardingTasks/check-in.jpg';
import favoriteMeal from '../../../../assets/images/onboardingTasks/favorite_meal.jpg';
import foodDiary from '../../../../assets/images/onboardingTasks/food_diary.jpg';
import goal from '../../../../assets/images/onboardingTasks/goal.jpg';
import habit from '../../../../assets/images/onboardingTasks/habit.jpg';
import planner from '../../../../assets/images/onboardingTasks/planner.jpg';
import shoppingList from '../../../../assets/images/onboardingTasks/shopping_list.jpg';
import weightGoal from '../../../../assets/images/onboardingTasks/weight_goal.jpg';

interface TaskContent {
  title: string;
  /** What the feature is good for, and where it is. */
  text1: string;
  text2: string;
  image: number;
  /** Leads into the feature. Some can only be explained. */
  buttonText?: string;
  onPress?: () => void;
}

interface TaskContentOptions {
  /** The client has done what the task is about. */
  onDone: (task: OnboardingTaskType) => void;
  openPlanner: () => void;
}

/** What the screen of a task says, and where its button leads. */
export function useTaskContent(task: OnboardingTaskType, {onDone, openPlanner}: TaskContentOptions): TaskContent {
  const {t} = useMobileTranslation({keyPrefix: 'onboarding_tasks.tasks'});
  const navigation = useNavigation();
  const textsOf = (group: string) => ({
    title: t(`${group}.title`),
    text1: t(`${group}.description_part1`),
    text2: t(`${group}.description_part2`),
  });

  const contents: Record<OnboardingTaskType, TaskContent> = {
    [OnboardingTaskType.Activity]: {
      ...textsOf('activity'),
      image: activity,
      buttonText: t('activity.button'),
      onPress: () => navigation.navigate('AddActivityScreen', {onComplete: () => onDone(OnboardingTaskType.Activity)}),
    },
    [OnboardingTaskType.CheckIn]: {
      ...textsOf('check_in'),
      image: checkIn,
      buttonText: t('check_in.button'),
      onPress: () => navigation.navigate('CheckInScreen', {onComplete: () => onDone(OnboardingTaskType.CheckIn)}),
    },
    [OnboardingTaskType.FavoriteMeal]: {...textsOf('favorite_meal'), image: favoriteMeal},
    [OnboardingTaskType.FoodDiary]: {
      ...textsOf('food_diary'),
      image: foodDiary,
      buttonText: t('food_diary.button'),
      onPress: () => navigation.navigate('FoodDiaryScreen', {onFoodLogged: () => onDone(OnboardingTaskType.FoodDiary)}),
    },
    [OnboardingTaskType.Goal]: {
      ...textsOf('goal'),
      image: goal,
      buttonText: t('goal.button'),
      onPress: () => navigation.navigate('GoalCreationScreen', {onComplete: () => onDone(OnboardingTaskType.Goal)}),
    },
    [OnboardingTaskType.Habit]: {
      ...textsOf('habit'),
      image: habit,
      buttonText: t('habit.button'),
      onPress: () =>
        navigation.navigate('TinyHabitsCreateScreen', {onComplete: () => onDone(OnboardingTaskType.Habit)}),
    },
    [OnboardingTaskType.Planner]: {
      ...textsOf('planner'),
      image: planner,
      buttonText: t('planner.button'),
      onPress: openPlanner,
    },
    [OnboardingTaskType.ShoppingList]: {...textsOf('shopping_list'), image: shoppingList},
    [OnboardingTaskType.WeightGoal]: {
      ...textsOf('weight_goal'),
      image: weightGoal,
      buttonText: t('weight_goal.button'),
      onPress: () =>
        navigation.navigate('WeightGoalEditScreen', {onComplete: () => onDone(OnboardingTaskType.WeightGoal)}),
    },
  };
  // A newer server may name a task that this app doesn't know.
  return contents[task] ?? contents[OnboardingTaskType.Activity];
}
