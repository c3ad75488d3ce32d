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
export type {FoodNutrients, IngredientEditorItem} from './ingredientEditorItem';
export {
  convertItemTo100g,
  convertItemToAmount,
  convertItemToOneOunce,
  convertItemToVolumetricUnit,
  mapFoodDiaryFoodToIngredientEditorItem,
  roundNutrients,
} from './ingredientEditorItem';
export {
  GRAMS_PER_OUNCE,
  type IngredientUnit,
  isVolumetricUnit,
  VOLUMETRIC_UNITS,
  type VolumetricUnit,
  WEIGHT_UNITS,
} from './ingredientUnits';
export {getMealParams, type MealLink} from './mealParams';
/** Words that tell a liquid from a solid in the text of a package. */
export {liquidUnits, solidUnits} from './productQuantity';
export {getQuickAddValues, type QuickAddValues} from './quickAddValues';
export {useFoodAmountTranslation} from './useFoodAmountTranslation';
export {useUpdateDailyIntake} from './useUpdateDailyIntake';
