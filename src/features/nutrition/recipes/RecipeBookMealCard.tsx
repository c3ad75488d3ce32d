import {MealCard, type MealCardProps} from './MealCard';

/** Used for meals without any of the recipe book's tags. */
const FALLBACK_TAG = 'f54fe92e-ed40-11e6-a5bf-fb8e6fb1fbaa';

interface RecipeBookMealCardProps extends Omit<MealCardProps, 'kcal'> {
  /** The calories for each meal tag. */
  timingSplitInKcal?: readonly {mealTagId: string | null; kcal: number | null}[] | null;
}

/** Shows the calories that the recipe book assigns to the meal's time of day. */
export function RecipeBookMealCard({timingSplitInKcal, ...card}: RecipeBookMealCardProps) {
  const timing =
    timingSplitInKcal?.find(({mealTagId}) => mealTagId && card.meal.tags?.includes(mealTagId)) ??
    timingSplitInKcal?.find(({mealTagId}) => mealTagId === FALLBACK_TAG);
  return <MealCard {...card} kcal={timing?.kcal ?? undefined} />;
}
