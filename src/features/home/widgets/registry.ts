/*
 * Maps the API's widget names to components and hands them out through getWidget. Most components
 * come from other features; the calendar strip, the payment alert and the free upselling belong to
 * the home feature. The three lessons names share one component, which gets different props where
 * it is drawn. Callers also use a component's optional fetch and preload, so an entry here makes a
 * widget take part in prefetching too. Names without an entry give null, which each caller has to
 * handle.
 */
import {ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {UpsellingWidget} from '@/features/account';
import {
  ActivityListWidget,
  HealthIntegrationBannerWidget,
  StepsWidget,
  TrackingGoalsWidget,
} from '@/features/activities';
import {CheckInReminderWidget, CheckInWidget} from '@/features/coach-forms';
import {FoodDiaryWidget} from '@/features/food-diary';
import {TinyHabitsWidget} from '@/features/habits';
import {LessonsWidget} from '@/features/lessons';
import {LiveSessionWidget} from '@/features/live';
import {
  ClientRecipesWidget,
  MealFavoritesWidget,
  MealPlanWidget,
  RecipeBookCategoriesWidget,
  RecipeBookWidget,
  ShoppingListWidget,
} from '@/features/nutrition';
import {FeedbackWidget, OnboardingTasksWidget} from '@/features/onboarding';
import {TodoWidget} from '@/features/planner';
import {StoriesWidget} from '@/features/stories';
import {SharedWorkoutsWidget, TrainingWidget, WorkoutPlanWidget} from '@/features/training';
import {WeightGoalWidget, WeightWidget} from '@/features/weight';
import {lazyWidget, type WidgetComponent} from '@/shared/widgets';

import {CalendarStripWidget} from './CalendarStripWidget';
import {PaymentErrorAlertWidget} from './PaymentErrorAlertWidget';

/**
 * The import runs when the loader is called and not when this module is evaluated, so the table
 * can refer to the widget without loading its code. The loader resolves to the component itself,
 * hence the access to the named export.
 */
const FreeUpsellingWidget = lazyWidget(
  async () => (await import('../upselling/FreeUpsellingWidget')).FreeUpsellingWidget,
  {height: 200},
);

/** The server decides which widgets appear, where and in which order. Widgets missing here are skipped. */
const widgets: Partial<Record<ProfileAppWidgetName, WidgetComponent>> = {
  [ProfileAppWidgetName.ActivityList]: ActivityListWidget,
  [ProfileAppWidgetName.CalendarStrip]: CalendarStripWidget,
  [ProfileAppWidgetName.CheckIn]: CheckInWidget,
  [ProfileAppWidgetName.CheckInReminder]: CheckInReminderWidget,
  [ProfileAppWidgetName.ClientRecipes]: ClientRecipesWidget,
  [ProfileAppWidgetName.CoachStories]: StoriesWidget,
  [ProfileAppWidgetName.FeedbackBootcamp]: FeedbackWidget,
  [ProfileAppWidgetName.FoodDiary]: FoodDiaryWidget,
  [ProfileAppWidgetName.FreeUpselling]: FreeUpsellingWidget,
  [ProfileAppWidgetName.Goals]: TrackingGoalsWidget,
  [ProfileAppWidgetName.Habits]: TinyHabitsWidget,
  [ProfileAppWidgetName.HealthIntegrationBanner]: HealthIntegrationBannerWidget,
  [ProfileAppWidgetName.LiveSession]: LiveSessionWidget,
  [ProfileAppWidgetName.MealFavorites]: MealFavoritesWidget,
  [ProfileAppWidgetName.MealPlan]: MealPlanWidget,
  [ProfileAppWidgetName.NewLessons]: LessonsWidget,
  [ProfileAppWidgetName.NutritionLessons]: LessonsWidget,
  [ProfileAppWidgetName.OnboardingTasks]: OnboardingTasksWidget,
  [ProfileAppWidgetName.PaymentError]: PaymentErrorAlertWidget,
  [ProfileAppWidgetName.PhysicalActivityLessons]: LessonsWidget,
  [ProfileAppWidgetName.RecipeBook]: RecipeBookCategoriesWidget,
  [ProfileAppWidgetName.Recipes]: RecipeBookWidget,
  [ProfileAppWidgetName.ShoppingList]: ShoppingListWidget,
  [ProfileAppWidgetName.Steps]: StepsWidget,
  [ProfileAppWidgetName.Todo]: TodoWidget,
  [ProfileAppWidgetName.Training]: TrainingWidget,
  [ProfileAppWidgetName.TrainingSessions]: SharedWorkoutsWidget,
  [ProfileAppWidgetName.Upselling]: UpsellingWidget,
  [ProfileAppWidgetName.Weight]: WeightWidget,
  [ProfileAppWidgetName.WeightGoal]: WeightGoalWidget,
  [ProfileAppWidgetName.WorkoutPlan]: WorkoutPlanWidget,
};

/**
 * Also gives null for a name that the server sends but this app's enum doesn't have. The table is
 * constant, so a name gives the same component on each call. React relies on that: with another
 * component type it would unmount the widget and lose its state.
 */
export const getWidget = (name: ProfileAppWidgetName): WidgetComponent | null => widgets[name] ?? null;
