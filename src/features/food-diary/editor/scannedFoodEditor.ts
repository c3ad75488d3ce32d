import {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';
import {mapFoodDiaryFoodToIngredientEditorItem} from '@/shared/nutrition';

import {type AddFood, type getLoggedAmount, pickEditedFood} from '../foods/pickedFood';
import type {ScannedFood} from './openFoodFacts';

type LoggedAmount = ReturnType<typeof getLoggedAmount>;

/** Starts with 100 g if the weight of a serving is unknown. */
export function getScannedItem(food: ScannedFood, logged?: LoggedAmount) {
  const servingUnit = food.gramsPerServing ? food.servingUnit : FoodDiaryAmountUnit.Gram;
  const item = mapFoodDiaryFoodToIngredientEditorItem({...food, servingUnit}, logged);
  // The editor calculates energy from macronutrients, but some products only list their energy.
  return item.kcal ? item : {...item, kcal: (food.kcalPer100g / 100) * (item.unitSize ?? 1) * item.amount};
}

interface ScannedFoodOptions {
  submitButtonText: string;
  onAddFood: AddFood;
  /** The logged amount, if an existing entry is opened. */
  logged?: LoggedAmount;
  title?: string;
}

/** The route parameters of `IngredientEditorScreen`. */
export const getScannedFoodEditorParams = (
  food: ScannedFood,
  {submitButtonText, onAddFood, logged, title = food.name}: ScannedFoodOptions,
): ReactNavigation.RootParamList['IngredientEditorScreen'] => ({
  title,
  submitButtonText,
  initialValues: getScannedItem(food, logged),
  showGrams: Boolean(food.gramsPerServing),
  onSave: item =>
    onAddFood(
      ...pickEditedFood(item, {id: food.id, name: food.name, source: food.source, metadata: {barcode: food.id}}),
    ),
});
