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

/** A food with its nutrition for the picked amount. */
export interface FoodWithAmount {
  /** The ID in the food's source, or its name. Not used for lookups. */
  id?: string;
  name: string;
  source: FoodDiaryFoodSource;
  /** Identifies the food in its source: an ingredient ID, a barcode or meal IDs. */
  metadata: FoodDiaryFoodMetadataInput & {__typename?: string};
  kcalForAmount: number;
  macrosForAmount: FoodMacros;
  image?: {thumbnailPath?: string | null} | null;
}

/** The arguments of `AddFood`: `addFood(...pickLoggedFood(entry))`. */
export type PickedFood = [food: FoodWithAmount, amountUnit: FoodDiaryAmountUnit, amount: number];

/** Screens that pick or edit a food get this callback as a route parameter. */
export type AddFood = (...picked: PickedFood) => void;

interface LoggedAmount {
  amount?: number | null;
  amountUnit?: FoodDiaryAmountUnit | null;
}

/** Some entries were logged without an amount. */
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

/** Picks an earlier entry again, optionally with a different amount. */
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

/** Undefined unless all values of a serving are known. */
export function getServing({servingSize, kcalPerServing, nutrientsPerServing}: FoundFood) {
  if (!servingSize || !kcalPerServing || !nutrientsPerServing) return undefined;
  return {servingSize, kcal: kcalPerServing, nutrients: nutrientsPerServing};
}

/** Undefined for foods measured in grams: one gram isn't a serving. */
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

/** Picks one serving of a search result, or 100 g. */
export function pickFoundFood(found: FoundFood): PickedFood {
  const serving = getServing(found);
  return serving
    ? [describeFoundFood(found, serving.kcal, serving.nutrients), ...getServingAmount(found)]
    : [describeFoundFood(found, found.kcalPer100g, found.nutrientsPer100g), FoodDiaryAmountUnit.Gram, 100];
}

export function pickFoundMeal(found: FoundFood, servings: number): PickedFood {
  const [food] = pickFoundFood(found);
  const scaled = {
    ...food,
    kcalForAmount: food.kcalForAmount * servings,
    macrosForAmount: calculateNutrientsByServing(food.macrosForAmount, servings),
  };
  return [scaled, getCountedUnit(found) ?? FoodDiaryAmountUnit.Serving, servings];
}

export const pickEditedFood = (
  {amount, unitLabel, kcal, nutrients}: IngredientEditorItem,
  food: Omit<FoodWithAmount, 'kcalForAmount' | 'macrosForAmount'>,
): PickedFood => [
  {...food, kcalForAmount: kcal, macrosForAmount: completeMacros(nutrients)},
  unitLabel ?? FoodDiaryAmountUnit.Portion,
  amount,
];

/** Where the user found a food, for analytics. */
export type PickSource = FoodDiaryFoodSearchInputSource | 'recents' | 'search' | 'barcode' | 'quickAdd';
