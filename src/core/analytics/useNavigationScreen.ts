/*
 * Tells events which screen a component is on. The hook takes the route's name from React
 * Navigation's context and lets it through if it is in the list, so events carry a fixed set of
 * screen names. A route that is missing from the list is reported as `undefined`, without a
 * warning.
 */
import {NavigationRouteContext} from '@react-navigation/native';
import {useContext, useMemo} from 'react';

/** The routes that events name; `undefined` stands for every other. */
const analyticsScreenList = [
  'TodayScreen', 'ActivitiesScreen', 'NutritionScreen', 'YouScreen', 'ActivityOverviewScreen', 'ActivityTrackingScreen',
  'BottomSheet', 'Chat', 'CheckInModal', 'CreatePostScreen', 'FileListScreen', 'FileViewingScreen',
  'GPSActivityTrackerScreen', 'GroupFeedScreen', 'GroupPostScreen', 'HealthAssessmentFormScreen', 'LessonListScreen',
  'LiveSessionScreen', 'LogActivityScreen', 'LogStepsScreen', 'MealPlanScreen', 'MealDetailsScreen', 'MealsFavoritesScreen',
  'MealsScreen', 'NpsSurveyScreen', 'Root', 'Shared', 'StepsOverviewScreen', 'WorkoutFeedbackScreen',
  'WorkoutSessionOverviewPage', 'WorkoutTrackerScreen', 'PlannerScreen', 'PlannerTaskCreateScreen',
  'PlannerTaskDetailsScreen', 'RecipeBookScreen', 'FoodDiaryScreen', 'LogFoodScreen', 'GoalCreationScreen',
  'CreateNewWeightMeasurementScreen', 'WeightGoalDetailsScreen', 'TinyHabitsCreateScreen', 'UpdateDateOfBirthScreen',
  'UpdateNameScreen', 'UpdateEmailScreen', 'OnboardingTaskListScreen', 'OnboardingTaskScreen', 'SettingsScreen',
  'TrainingSessionScreen', 'TrainingSessionOverviewScreen', 'TrainingSessionFeedbackScreen',
  'ActivityOverviewActivityScreen', 'SendFeedbackScreen', 'CalorieIntakeScreen', 'WeightGoalEditScreen',
  'UpsellingScreen', 'MembershipScreen', 'ChatAISuggestionsSettingsScreen', 'LeadScreen', 'StartOnboardingScreen',
  'BasicOnboardingScreen', 'OnboardingFormScreen',
];

/** Under which name events report the screen that the calling component belongs to. */
export function useNavigationScreen() {
  // Reading the context directly gives `undefined` outside a screen, where `useRoute` would throw.
  // Components that are also rendered outside the navigator can therefore use this hook.
  const routeName = useContext(NavigationRouteContext)?.name;
  // On 'TodayScreen' the result is `{pageOrScreen: 'TodayScreen'}`. The object stays the same
  // until the route name changes, so it can be a dependency of other hooks.
  return useMemo(() => ({pageOrScreen: analyticsScreenList.find(name => name === routeName)}), [routeName]);
}
