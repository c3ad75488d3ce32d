export {LogMealBottomSheet} from './LogMealBottomSheet';
export {MealFavoritesWidget, MealPlanWidget} from './widgets';
