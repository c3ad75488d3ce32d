export {LogMealBottomSheet} from './LogMealBottomSheet';
export {MealFavoritesWidget, MealPlanWidget, mealPlansVariables} from './widgets';
