/*
 * Renders the nutrition tab as a list of widgets, with an empty state below them when none has
 * content. The local hook decides on the empty state by running the queries for plans, recipes and
 * lessons and comparing the results with the widgets that the tab is set up to show. Content that
 * exists but has no widget on the tab doesn't count, because the client couldn't see it here.
 */
import {useQuery} from '@apollo/client/react';

import {UseClientRecipes_ClientRecipesDocument} from '@/api/operations/nutrition/ClientRecipes.generated';
import {MealPlanWidget_MealPlansDocument} from '@/api/operations/nutrition/MealPlan.generated';
import {RecipeBookScreenWidget_RecipeBookDocument} from '@/api/operations/nutrition/RecipeBook.generated';
import {
  LessonTheme,
  ProfileAppNavigationTabName,
  ProfileAppWidgetName,
  ProfileAppWidgetName as Widget,
} from '@/api/schemaTypes.generated';
import {useLessons} from '@/features/lessons';
import {useMobileTranslation} from '@/i18n';
import {mealPlansVariables} from '@/shared/nutrition/mealPlansVariables';
import {EmptyState, TabPage} from '@/shared/screen';
import {useRefreshWidgetOnReturn} from '@/shared/widgets';
import {YStack} from '@/ui';

import {getWidget} from '../widgets/registry';
import {TabWidgets} from '../widgets/TabWidgets';
import {useTabHasWidget} from '../widgets/useTabHasWidget';

export function NutritionScreen() {
  const {t} = useMobileTranslation({keyPrefix: 'nutrition'});
  const {showEmptyState} = useNutritionScreenEmptyState();
  useRefreshWidgetOnReturn(getWidget(ProfileAppWidgetName.MealPlan));
  return (
    <TabPage bg="$surfaceSecondary" contentContainerStyle={{py: '$16', gap: '$16'}}>
      <TabWidgets tab={ProfileAppNavigationTabName.Nutrition} />
      {showEmptyState && (
        <YStack pt="$64">
          <EmptyState
            illustration="RecipesIllustration"
            headline={t('no_recipes_yet')}
            subtitle={t('your_recipes_will_appear_here_when_created_by_your_coach')}
          />
        </YStack>
      )}
    </TabPage>
  );
}

/**
 * With `cache-first`, a result that is already complete in the cache is used without another
 * request.
 */
const fromCache = {fetchPolicy: 'cache-first'} as const;

/** Whether the tab has nothing to show: no meal plans, recipes or lessons. False until everything has loaded. */
function useNutritionScreenEmptyState() {
  const hasWidget = useTabHasWidget(ProfileAppNavigationTabName.Nutrition);
  const {data: plans} = useQuery(MealPlanWidget_MealPlansDocument, {
    ...fromCache,
    variables: mealPlansVariables,
  });
  const {data: recipes} = useQuery(RecipeBookScreenWidget_RecipeBookDocument, fromCache);
  const showsOwnRecipes = hasWidget(Widget.ClientRecipes);
  // Skipped when the tab has no widget for own recipes. `own` is then undefined from the start,
  // which is why `isKnown` accepts a missing result in that case.
  const {data: own} = useQuery(UseClientRecipes_ClientRecipesDocument, {...fromCache, skip: !showsOwnRecipes});
  const {lessons} = useLessons({themeFilter: LessonTheme.Nutrition});

  // An empty lesson list is truthy, so it counts as known. A query that fails without data keeps
  // this falsy, and the empty state stays hidden.
  const isKnown = plans && recipes && lessons && (own || !showsOwnRecipes);
  // The result is a length, false or undefined, and only its truthiness matters. Two meal plans
  // with their widget on the tab give 2, which hides the empty state; empty lists give 0 or false,
  // which shows it.
  const hasSomething =
    (hasWidget(Widget.MealPlan) && plans?.me?.profile?.fitnessPackage?.mealPlans?.length) ||
    (hasWidget(Widget.RecipeBook, Widget.Recipes) &&
      recipes?.me?.clientPeriod?.product?.details?.recipeBook?.featuredMeals?.length) ||
    own?.me?.profile?.clientRecipes?.length ||
    (hasWidget(Widget.NutritionLessons) && lessons?.length);
  return {showEmptyState: Boolean(isKnown) && !hasSomething};
}
