import type {MealDetailsScreen_MealFragment} from '@/api/operations/nutrition/MealDetails.generated';
import type {ClientRecipeItemInput} from '@/api/schemaTypes.generated';
import type {AppStack} from '@/shared/navigation';
import type {Macros, MealLink} from '@/shared/nutrition';

import {useMealPlanScreens} from './meals/screens';
import type {Recipe} from './recipes/own/recipeItems';
import {useRecipeBookScreens} from './recipes/screens';
import {useShoppingListScreens} from './shopping-list/screens';

/** What a meal's screen tells beside the number of servings that was chosen. */
interface ChosenMeal {
  name: string;
  /** In kcal, of all chosen servings, not rounded. */
  calories: number;
  /** In grams, of one serving. */
  nutrients?: Macros | null;
}

interface MealDetailsParams extends MealLink {
  /** False for a favourite whose meal has left the plan: the user is told. */
  existsOnActiveMealPlan?: boolean | null;
  /** For which the ingredients are shown at first; 1 if not given. */
  initialServings?: number;
  /** Makes the screen a question for the number of servings. It closes itself after the call. */
  onAddFood?: (servings: number, meal: ChosenMeal) => void;
  submitButtonText?: string;
  /** What the question starts with. */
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
      /** Without a recipe it makes a new one. */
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
