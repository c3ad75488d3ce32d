export {
  calculateEnergy,
  completeMacros,
  getTotalCaloriesForMacroNutrients,
  KCAL_PR_MACRO_GRAM_MAP,
  Macro,
  type Macros,
} from './energy';
export {calculateNutrientsByServing, calculateTotalNutrientsFromExistingEntry} from './foodAmounts';
export {getI18nUnits, prettyIngredientAmount} from './ingredientAmount';
export {
  convertItemTo100g,
  convertItemToAmount,
  convertItemToOneOunce,
  convertItemToVolumetricUnit,
  mapFoodDiaryFoodToIngredientEditorItem,
  roundNutrients,
} from './ingredientEditorItem';
export type {FoodNutrients, IngredientEditorItem} from './ingredientEditorItem';
export {
  GRAMS_PER_OUNCE,
  type IngredientUnit,
  isVolumetricUnit,
  VOLUMETRIC_UNITS,
  type VolumetricUnit,
  WEIGHT_UNITS,
} from './ingredientUnits';
export {getMealParams, type MealLink} from './mealParams';
/** Units that show whether a package contains a liquid or a solid. */
export {liquidUnits, solidUnits} from './productQuantity';
export {getQuickAddValues, type QuickAddValues} from './quickAddValues';
export {useFoodAmountTranslation} from './useFoodAmountTranslation';
export {useUpdateDailyIntake} from './useUpdateDailyIntake';
