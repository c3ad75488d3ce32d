/*
 * Draws one widget by its name, inside an error boundary of its own. The component comes from the
 * registry and its extra props from a table keyed by the same name; a name missing from the
 * registry draws nothing. When the component throws, the boundary calls the fallback with a retry
 * function and the id of the exception, and BrokenWidget shows them below the translated heading,
 * if the name has one.
 */
import {memo} from 'react';

import {LessonTheme, ProfileAppWidgetName} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {BrokenNotice, ErrorBoundary} from '@/shared/errors';
import {WidgetHeader} from '@/shared/screen';
import {Stack} from '@/ui';

import {getWidget} from './registry';

/** Several widgets share a component and differ only in these props. */
const widgetProps: Partial<Record<ProfileAppWidgetName, object>> = {
  [ProfileAppWidgetName.PhysicalActivityLessons]: {themeFilter: LessonTheme.PhysicalActivity},
  [ProfileAppWidgetName.NutritionLessons]: {themeFilter: LessonTheme.Nutrition},
  [ProfileAppWidgetName.NewLessons]: {onlyNew: true},
};

/** Shown above the error if a widget fails. Banners have no heading. */
const headings: Partial<Record<ProfileAppWidgetName, string>> = {
  [ProfileAppWidgetName.ActivityList]: 'training.statistics',
  [ProfileAppWidgetName.CheckIn]: 'activity_tracker.check_ins',
  [ProfileAppWidgetName.FoodDiary]: 'food_diary.food_diary',
  [ProfileAppWidgetName.Goals]: 'goals.section_title',
  [ProfileAppWidgetName.Habits]: 'habits.habits',
  [ProfileAppWidgetName.MealFavorites]: 'meal_favorites.label',
  [ProfileAppWidgetName.MealPlan]: 'common.personalised_plans',
  [ProfileAppWidgetName.NewLessons]: 'you.lessons',
  [ProfileAppWidgetName.NutritionLessons]: 'you.lessons',
  [ProfileAppWidgetName.PhysicalActivityLessons]: 'you.lessons',
  [ProfileAppWidgetName.RecipeBook]: 'recipe_book.recipe_book',
  [ProfileAppWidgetName.Recipes]: 'recipe_book.recipe_book',
  [ProfileAppWidgetName.ShoppingList]: 'shopping.label',
  [ProfileAppWidgetName.Steps]: 'integration.steps',
  [ProfileAppWidgetName.Todo]: 'today.things_todo',
  [ProfileAppWidgetName.Training]: 'training.label',
  [ProfileAppWidgetName.TrainingSessions]: 'training.label',
  [ProfileAppWidgetName.Weight]: 'weight_goal.weight',
  [ProfileAppWidgetName.WeightGoal]: 'weight_goal.weight',
  [ProfileAppWidgetName.WorkoutPlan]: 'common.personalised_plans',
};

/** An error in one widget doesn't affect the others, and is retried automatically. */
export const Widget = memo(({widgetName}: {widgetName: ProfileAppWidgetName}) => {
  // The only prop is a plain string, so memo skips this component when the tab rerenders with the
  // same name at the same position.
  const Component = getWidget(widgetName);
  return (
    Component && (
      <ErrorBoundary
        autoRetry
        tags={{module: widgetName}}
        fallback={(retry, exceptionId) => (
          <BrokenWidget heading={headings[widgetName]} exceptionId={exceptionId} onRetry={retry} />
        )}
      >
        {/* oxlint-disable-next-line react/static-components -- looked up in a constant table, so it's always the same component */}
        <Component {...widgetProps[widgetName]} />
      </ErrorBoundary>
    )
  );
});
// The arrow function inside memo has no name of its own, so React's warnings and developer tools
// couldn't tell it from others.
Widget.displayName = 'Widget';

interface BrokenWidgetProps {
  /**
   * A translation key, not the text. Undefined for names without an entry in headings.
   */
  heading: string | undefined;
  exceptionId: string | null;
  onRetry: () => void;
}

/**
 * Takes the heading out and passes the rest to BrokenNotice unchanged, so the other props must
 * keep the names that the notice expects.
 */
function BrokenWidget({heading, ...notice}: BrokenWidgetProps) {
  const {t} = useMobileTranslation();
  if (!heading) {
    return (
      <Stack mx="$16">
        <BrokenNotice {...notice} />
      </Stack>
    );
  }
  return (
    <WidgetHeader mx="$16" header={t(heading)}>
      <BrokenNotice {...notice} />
    </WidgetHeader>
  );
}
