import type {LogFoodScreenSearchListItem_FoodDiaryFoodFragment as FoundFood} from '@/api/operations/food-diary/LogFood.generated';
import {
  FoodDiaryAmountUnit,
  type FoodDiaryFoodMetadataInput,
  type FoodDiaryFoodSearchInputSource,
  FoodDiaryFoodSource,
} from '@/api/schemaTypes.generated';
import {stripFloatNoise} from '@/shared/measurement';
import {
  calculateNutrientsByServing,
  calculateTotalNutrientsFromExistingEntry,
  completeMacros,
  type IngredientEditorItem,
  type Macros,
} from '@/shared/nutrition';

/** Grams. */
export type FoodMacros = Record<keyof Macros, number>;

/** A food together with its nutrition for the amount in which it was picked. */
export interface FoodWithAmount {
  /** Of the food in its source, or its name. Nothing is looked up by it. */
  id?: string;
  name: string;
  source: FoodDiaryFoodSource;
  /** What the food is in its source: an ingredient's id, a barcode, a meal's ids. */
  metadata: FoodDiaryFoodMetadataInput & {__typename?: string};
  kcalForAmount: number;
  macrosForAmount: FoodMacros;
  image?: {thumbnailPath?: string | null} | null;
}

/** What every way of picking a food ends with, in the order in which `AddFood` takes it: `addFood(...pickLoggedFood(entry))`. */
export type PickedFood = [food: FoodWithAmount, amountUnit: FoodDiaryAmountUnit, amount: number];

/** The callback that screens which pick or edit a food get as a route parameter. */
export type AddFood = (...picked: PickedFood) => void;

interface LoggedAmount {
  amount?: number | null;
  amountUnit?: FoodDiaryAmountUnit | null;
}

/** The amount of an entry as it can be changed: some were logged without one. */
export const getLoggedAmount = ({amount, amountUnit}: LoggedAmount) => ({
  amount: stripFloatNoise(amount || 1),
  amountUnit: amountUnit ?? FoodDiaryAmountUnit.Serving,
});

interface LoggedFood extends LoggedAmount, Pick<FoodWithAmount, 'id' | 'image'> {
  name: string | null;
  kcal: number | null;
  macros: Macros | null;
  foodSource: FoodDiaryFoodSource | null;
  metadata: FoodWithAmount['metadata'] | null;
}

/** An earlier entry once more: as it was logged, or in another amount of its unit. */
export function pickLoggedFood(entry: LoggedFood, amount?: number): PickedFood {
  const logged = getLoggedAmount(entry);
  const {kcal, macros} = amount === undefined ? entry : calculateTotalNutrientsFromExistingEntry(entry, amount);
  const food: FoodWithAmount = {
    id: entry.id,
    name: entry.name ?? '',
    source: entry.foodSource ?? FoodDiaryFoodSource.QuickAdd,
    metadata: entry.metadata ?? {},
    kcalForAmount: kcal ?? 0,
    macrosForAmount: completeMacros(macros),
    image: entry.image,
  };
  return [food, logged.amountUnit, amount ?? logged.amount];
}

/** The figures of one serving, or nothing unless all of them are known. */
export function getServing({servingSize, kcalPerServing, nutrientsPerServing}: FoundFood) {
  if (!servingSize || !kcalPerServing || !nutrientsPerServing) return undefined;
  return {servingSize, kcal: kcalPerServing, nutrients: nutrientsPerServing};
}

/** Nothing for a food that is weighed: one gram is no serving. */
const getCountedUnit = ({servingUnit}: FoundFood) =>
  servingUnit === FoodDiaryAmountUnit.Gram ? undefined : (servingUnit ?? undefined);

function getServingAmount(found: FoundFood): [FoodDiaryAmountUnit, number] {
  const unit = getCountedUnit(found);
  const {gramsPerServing} = found;
  if (unit) return [unit, 1];
  return gramsPerServing ? [FoodDiaryAmountUnit.Gram, gramsPerServing] : [FoodDiaryAmountUnit.Serving, 1];
}

const describeFoundFood = (found: FoundFood, kcal: number | null, nutrients: Macros | null): FoodWithAmount => ({
  id: found.id,
  name: found.name ?? '',
  source: found.source ?? FoodDiaryFoodSource.VexiaIngredient,
  metadata: found.metadata ?? {},
  kcalForAmount: kcal ?? 0,
  macrosForAmount: completeMacros(nutrients),
  image: found.image,
});

/** A search result in one press: one serving of it, or 100 g. */
export function pickFoundFood(found: FoundFood): PickedFood {
  const serving = getServing(found);
  return serving
    ? [describeFoundFood(found, serving.kcal, serving.nutrients), ...getServingAmount(found)]
    : [describeFoundFood(found, found.kcalPer100g, found.nutrientsPer100g), FoodDiaryAmountUnit.Gram, 100];
}

/** A meal among the search results, in a number of servings. */
export function pickFoundMeal(found: FoundFood, servings: number): PickedFood {
  const [food] = pickFoundFood(found);
  const scaled = {
    ...food,
    kcalForAmount: food.kcalForAmount * servings,
    macrosForAmount: calculateNutrientsByServing(food.macrosForAmount, servings),
  };
  return [scaled, getCountedUnit(found) ?? FoodDiaryAmountUnit.Serving, servings];
}

/** What the ingredient editor hands back, as a food of the diary. */
export const pickEditedFood = (
  {amount, unitLabel, kcal, nutrients}: IngredientEditorItem,
  food: Omit<FoodWithAmount, 'kcalForAmount' | 'macrosForAmount'>,
): PickedFood => [
  {...food, kcalForAmount: kcal, macrosForAmount: completeMacros(nutrients)},
  unitLabel ?? FoodDiaryAmountUnit.Portion,
  amount,
];

/** Where a food was picked, for the statistics. */
export type PickSource = FoodDiaryFoodSearchInputSource | 'recents' | 'search' | 'barcode' | 'quickAdd';
