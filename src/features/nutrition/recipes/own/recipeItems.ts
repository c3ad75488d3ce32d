import type {UseRecipeDetails_RecipeDetailsQuery} from '@/api/operations/nutrition/ClientRecipes.generated';
import {
  type ClientRecipeItemInput,
  ClientRecipeItemSource,
  FoodDiaryAmountUnit,
  FoodDiaryFoodSource,
  IngredientUnitLabel,
} from '@/api/schemaTypes.generated';
import type {AddedFood} from '@/features/food-diary';
import {calculateNutrientsByServing, completeMacros, type IngredientEditorItem} from '@/shared/nutrition';

export type Recipe = NonNullable<
  NonNullable<NonNullable<UseRecipeDetails_RecipeDetailsQuery['me']>['profile']>['clientRecipe']
>;

/** An ingredient of a stored recipe, as it is sent back. */
export const formatRecipeItem = (item: NonNullable<Recipe['items']>[number]): ClientRecipeItemInput => ({
  source: item.source ?? ClientRecipeItemSource.QuickAdd,
  name: item.name ?? '',
  amount: item.amount ?? 1,
  unitLabel: item.unitLabel,
  unitSize: item.unitSize,
  kcal: item.kcal,
  nutrients: item.nutrients && completeMacros(item.nutrients),
  ingredientId: item.ingredientId,
  openFoodFactsId: item.openFoodFactsId,
});

/** The diary's unit in a recipe, which has no word for grams. */
export function mapAmountUnitToUnitLabel(unit: FoodDiaryAmountUnit | null | undefined) {
  if (unit === FoodDiaryAmountUnit.Serving) return IngredientUnitLabel.Portion;
  return unit === FoodDiaryAmountUnit.Gram ? null : (unit ?? null);
}

const itemSources: Partial<Record<FoodDiaryFoodSource, ClientRecipeItemSource>> = {
  [FoodDiaryFoodSource.VexiaIngredient]: ClientRecipeItemSource.Ingredient,
  [FoodDiaryFoodSource.OpenFoodFactsFood]: ClientRecipeItemSource.OpenFoodFacts,
};

/** A food from the food picker, in all its units. */
export function mapFoodToRecipeItem({food, amount, amountUnit, unitCount}: AddedFood): ClientRecipeItemInput {
  const source = itemSources[food.source] ?? ClientRecipeItemSource.QuickAdd;
  return {
    source,
    name: food.name,
    amount,
    unitLabel: mapAmountUnitToUnitLabel(amountUnit),
    unitSize: 1,
    kcal: Math.round(food.kcalForAmount * unitCount),
    nutrients: completeMacros(calculateNutrientsByServing(food.macrosForAmount, unitCount)),
    ingredientId: (source === ClientRecipeItemSource.Ingredient && food.metadata.id) || null,
    openFoodFactsId: (source === ClientRecipeItemSource.OpenFoodFacts && food.metadata.barcode) || null,
  };
}

/** What the ingredient editor starts with. */
export function getEditorItem({
  amount,
  unitLabel,
  unitSize,
  kcal,
  nutrients,
}: ClientRecipeItemInput): IngredientEditorItem {
  // A piece that weighs 1 g is one whose weight nobody knows.
  const isOfKnownWeight = !unitLabel || (unitSize && unitSize !== 1);
  return {
    amount,
    unitLabel: unitLabel ?? FoodDiaryAmountUnit.Gram,
    unitSize: isOfKnownWeight ? (unitSize ?? 1) : undefined,
    kcal: kcal ?? 0,
    nutrients: completeMacros(nutrients),
  };
}

/** The ingredient as the editor has changed it. */
export const applyEditedItem = (
  item: ClientRecipeItemInput,
  {amount, unitLabel, unitSize, kcal, nutrients}: IngredientEditorItem,
): ClientRecipeItemInput => ({
  ...item,
  amount,
  unitLabel: mapAmountUnitToUnitLabel(unitLabel),
  unitSize: unitSize ?? item.unitSize,
  kcal,
  nutrients: completeMacros(nutrients),
});
