/*
 * Combines four data sources with the tab's widget setup into a single flag, `showEmptyState`. The
 * flag needs two things: every required result has arrived, and no widget on the tab has an item
 * to show.
 */
import {useQuery} from '@apollo/client/react';

import {UseClientRecipes_ClientRecipesDocument} from '@/api/operations/nutrition/ClientRecipes.generated';
import {MealPlanWidget_MealPlansDocument} from '@/api/operations/nutrition/MealPlan.generated';
import {RecipeBookScreenWidget_RecipeBookDocument} from '@/api/operations/nutrition/RecipeBook.generated';
import {LessonTheme, ProfileAppNavigationTabName, ProfileAppWidgetName as Widget} from '@/api/schemaTypes.generated';
import {useLessons} from '@/features/lessons';
import {mealPlansVariables} from '@/shared/nutrition/mealPlansVariables';

import {useTabHasWidget} from '../widgets/useTabHasWidget';

const fromCache = {fetchPolicy: 'cache-first'} as const;

/** Whether the client has none of the meal plans, recipes and lessons on food that the tab would show. Nothing is claimed before that is known. */
export function useNutritionScreenEmptyState() {
  const tabShows = useTabHasWidget(ProfileAppNavigationTabName.Nutrition);
  const {data: plans} = useQuery(MealPlanWidget_MealPlansDocument, {
    ...fromCache,
    variables: mealPlansVariables,
  });
  const {data: recipes} = useQuery(RecipeBookScreenWidget_RecipeBookDocument, fromCache);
  // Decides both whether the query below runs and whether its result is waited for. The two uses
  // must agree, or the flag would wait forever for a skipped query.
  const showsOwnRecipes = tabShows(Widget.ClientRecipes);
  const {data: own} = useQuery(UseClientRecipes_ClientRecipesDocument, {...fromCache, skip: !showsOwnRecipes});
  const {lessons} = useLessons({themeFilter: LessonTheme.Nutrition});

  const isKnown = plans && recipes && lessons && (own || !showsOwnRecipes);
  // Lists are counted only if their widget is on the tab. For example, three lessons without the
  // lessons widget still leave the tab empty. Own recipes need no such check here, since their
  // query is skipped without the widget.
  const hasSomething =
    (tabShows(Widget.MealPlan) && plans?.me?.profile?.fitnessPackage?.mealPlans?.length) ||
    (tabShows(Widget.RecipeBook, Widget.Recipes) &&
      recipes?.me?.clientPeriod?.product?.details?.recipeBook?.featuredMeals?.length) ||
    own?.me?.profile?.clientRecipes?.length ||
    (tabShows(Widget.NutritionLessons) && lessons?.length);
  return {showEmptyState: Boolean(isKnown) && !hasSomething};
}
