export {MealCard} from './MealCard';
export {ClientRecipesWidget, RecipeBookCategoriesWidget, RecipeBookWidget} from './widgets';
