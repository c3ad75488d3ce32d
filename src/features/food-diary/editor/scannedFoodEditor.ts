import {FoodDiaryAmountUnit} from '@/api/schemaTypes.generated';
import {mapFoodDiaryFoodToIngredientEditorItem} from '@/shared/nutrition';

import {type AddFood, type getLoggedAmount, pickEditedFood} from '../foods/pickedFood';
import type {ScannedFood} from './openFoodFacts';

type LoggedAmount = ReturnType<typeof getLoggedAmount>;

/** A product as the editor first shows it. Where nobody knows what a serving weighs, it is weighed: 100 g. */
export function getScannedItem(food: ScannedFood, logged?: LoggedAmount) {
  const servingUnit = food.gramsPerServing ? food.servingUnit : FoodDiaryAmountUnit.Gram;
  const item = mapFoodDiaryFoodToIngredientEditorItem({...food, servingUnit}, logged);
  // The editor works the energy out from the macronutrients; some products give nothing but their energy.
  return item.kcal ? item : {...item, kcal: (food.kcalPer100g / 100) * (item.unitSize ?? 1) * item.amount};
}

interface ScannedFoodOptions {
  submitButtonText: string;
  onAddFood: AddFood;
  /** The amount of the entry that is opened again, and its name. */
  logged?: LoggedAmount;
  title?: string;
}

/** The parameters of `IngredientEditorScreen` for a food that `useBarcodeFood` has found. */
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
