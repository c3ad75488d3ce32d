/*
 * Converts recipe ingredients between the shapes they take on their way to the server. Ingredients
 * of a stored recipe and foods picked from the diary both become ClientRecipeItemInput, the form's
 * own type. From there, getEditorItem opens an ingredient for editing and applyEditedItem merges
 * the result back into the item it came from. These are plain functions without shared state.
 */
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

/** Converts an ingredient of a stored recipe to the server's input type. */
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

/** Recipes use null for grams. */
export function mapAmountUnitToUnitLabel(unit: FoodDiaryAmountUnit | null | undefined) {
  // Serving becomes Portion, while Gram, null and undefined all end as null; other units pass
  // unchanged.
  if (unit === FoodDiaryAmountUnit.Serving) return IngredientUnitLabel.Portion;
  return unit === FoodDiaryAmountUnit.Gram ? null : (unit ?? null);
}

const itemSources: Partial<Record<FoodDiaryFoodSource, ClientRecipeItemSource>> = {
  [FoodDiaryFoodSource.VexiaIngredient]: ClientRecipeItemSource.Ingredient,
  [FoodDiaryFoodSource.OpenFoodFactsFood]: ClientRecipeItemSource.OpenFoodFacts,
};

/** Includes all units of the food. */
export function mapFoodToRecipeItem({food, amount, amountUnit, unitCount}: AddedFood): ClientRecipeItemInput {
  // Sources outside the table count as QuickAdd, which leaves both ids below null.
  const source = itemSources[food.source] ?? ClientRecipeItemSource.QuickAdd;
  // Rounding follows the multiplication: 120.4 kcal with a unitCount of 2 gives 241, not 240.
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

export function getEditorItem({
  amount,
  unitLabel,
  unitSize,
  kcal,
  nutrients,
}: ClientRecipeItemInput): IngredientEditorItem {
  // A piece with a weight of 1 g actually has an unknown weight.
  const hasKnownWeight = !unitLabel || (unitSize && unitSize !== 1);
  // A portion of size 30 keeps 30, one of size 1 or null gets undefined, and grams without a size
  // get 1.
  return {
    amount,
    unitLabel: unitLabel ?? FoodDiaryAmountUnit.Gram,
    unitSize: hasKnownWeight ? (unitSize ?? 1) : undefined,
    kcal: kcal ?? 0,
    nutrients: completeMacros(nutrients),
  };
}

/**
 * Spreading the item first keeps its source and ids, which the editor doesn't carry. An unknown
 * weight comes back as undefined, so the item's former unitSize stays.
 */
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
