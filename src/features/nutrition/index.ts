export {LogMealBottomSheet} from './meals/LogMealBottomSheet';
export {MealCard} from './recipes/MealCard';
export {useNutritionScreens} from './screens';
export {ShoppingListProvider} from './shopping-list/ShoppingListProvider';
export {
  ClientRecipesWidget,
  MealFavoritesWidget,
  MealPlanWidget,
  RecipeBookCategoriesWidget,
  RecipeBookWidget,
  ShoppingListWidget,
} from './widgets';
