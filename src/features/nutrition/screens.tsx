import type {MealDetailsScreen_MealFragment} from '@/api/operations/nutrition/MealDetails.generated';
import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import type {AppStack} from '@/shared/navigation';
import type {Macros, MealLink} from '@/shared/nutrition';

import {useMealPlanScreens} from './meals/screens';
import type {Recipe} from './recipes/own/recipeItems';
import {useRecipeBookScreens} from './recipes/screens';
import {useShoppingListScreens} from './shopping-list/screens';

/** Passed to `onAddFood` along with the number of servings. */
interface ChosenMeal {
  name: string;
  /** In kcal, for all servings. Not rounded. */
  calories: number;
  /** In grams, for one serving. */
  nutrients?: Macros | null;
}

interface MealDetailsParams extends MealLink {
  /** False for a favourite that is no longer in the meal plan. The screen then shows a notice. */
  existsOnActiveMealPlan?: boolean | null;
  /** The number of servings that the ingredients are first shown for. Default: 1. */
  initialServings?: number;
  /** If set, the screen asks for the number of servings, calls this and closes. */
  onAddFood?: (servings: number, meal: ChosenMeal) => void;
  submitButtonText?: string;
  /** The initial number of servings in this mode. */
  defaultValues?: {servings: number};
}

declare global {
  namespace ReactNavigation {
    interface RootParamList {
      MealsScreen: {mealPlanId: string};
      MealPlanIntroScreen: {mealPlanId: string; name: string; navigateToMealPlan?: () => void};
      MealDetailsScreen: MealDetailsParams;
      MealRatingScreen: {
        meal: Pick<MealDetailsScreen_MealFragment, 'id' | 'name' | 'image' | 'rating'>;
        mealPlanId?: string | null;
      };

      MealsFavoritesScreen: undefined;
      ClientRecipesScreen: undefined;
      ClientRecipeDetailsScreen: {recipeId: string};
      /** Omit the recipe to create a new one. */
      ClientRecipeFormScreen: {recipe?: Recipe} | undefined;
      CreateRecipeAddIngredientsScreen: {
        recipeName: string;
        onIngredientsAdded: (items: ClientRecipeItemInput[]) => void;
      };
      RecipeBookScreen: {categoryId?: string} | undefined;
      CalorieIntakeScreen: undefined;

      ShoppingListScreen: undefined;
    }
  }
}

export function useNutritionScreens({Stack}: {Stack: AppStack}) {
  const mealPlanScreens = useMealPlanScreens({Stack});
  const recipeBookScreens = useRecipeBookScreens({Stack});
  const shoppingListScreens = useShoppingListScreens({Stack});
  return (
    <>
      {mealPlanScreens}
      {recipeBookScreens}
      {shoppingListScreens}
    </>
  );
}
