import {useQuery} from '@apollo/client/react';

import {UseLessons_LessonsQueryDocument} from '@/api/operations/lessons/Lessons.generated';
import {MealPlanWidget_MealPlansDocument} from '@/api/operations/nutrition/MealPlan.generated';
import {RecipeBookScreenWidget_RecipeBookDocument} from '@/api/operations/nutrition/RecipeBook.generated';
import {LessonTheme} from '@/api/schemaTypes.generated';

const fromCache = {fetchPolicy: 'cache-first'} as const;

/** Whether the client has neither meal plans nor recipes nor lessons on food. Nothing is claimed before that is known. */
export function useNutritionScreenEmptyState() {
  const {data: plans} = useQuery(MealPlanWidget_MealPlansDocument, fromCache);
  const {data: recipes} = useQuery(RecipeBookScreenWidget_RecipeBookDocument, fromCache);
  const {data: lessons} = useQuery(UseLessons_LessonsQueryDocument, fromCache);

  const isKnown = plans && recipes && lessons;
  const hasSomething =
    plans?.me?.profile?.fitnessPackage?.mealPlans?.length ||
    recipes?.me?.clientPeriod?.product?.details?.recipeBook?.featuredMeals?.length ||
    lessons?.me?.profile?.lessons?.some(({theme}) => theme === LessonTheme.Nutrition);
  return {showEmptyState: Boolean(isKnown) && !hasSomething};
}
