import {MealCard, type MealCardProps} from './MealCard';

/** For meals that carry none of the book's tags. */
const FALLBACK_TAG = 'f54fe92e-ed40-11e6-a5bf-fb8e6fb1fbaa';

interface RecipeBookMealCardProps extends Omit<MealCardProps, 'kcal'> {
  /** What the recipe book gives a meal of each tag, in kcal. */
  timingSplitInKcal?: readonly {mealTagId: string | null; kcal: number | null}[] | null;
}

/** A meal of the recipe book: its calories are those of the time of day that it is for. */
export function RecipeBookMealCard({timingSplitInKcal, ...card}: RecipeBookMealCardProps) {
  const timing =
    timingSplitInKcal?.find(({mealTagId}) => mealTagId && card.meal.tags?.includes(mealTagId)) ??
    timingSplitInKcal?.find(({mealTagId}) => mealTagId === FALLBACK_TAG);
  return <MealCard {...card} kcal={timing?.kcal ?? undefined} />;
}
