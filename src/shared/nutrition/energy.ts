/** Values are field names of nutrient objects. */
export enum Macro {
  Protein = 'protein',
  Carbohydrate = 'carbohydrate',
  Fat = 'fat',
}

/** Grams. */
export type Macros = Partial<Record<`${Macro}`, number | null>>;

/** Missing values count as 0. */
export const completeMacros = (macros: Macros | null | undefined) => ({
  protein: macros?.protein ?? 0,
  fat: macros?.fat ?? 0,
  carbohydrate: macros?.carbohydrate ?? 0,
});

/** Kilocalories per gram. All calculations in the app use these values instead of the rounded 4 and 9. */
export const KCAL_PR_MACRO_GRAM_MAP = {
  [Macro.Protein]: 4.1,
  [Macro.Carbohydrate]: 4.1,
  [Macro.Fat]: 8.8,
} as const;

/**
 * Kilocalories of a meal, not rounded. Don't reorder the terms: stored shopping lists identify meals by the exact result,
 * including floating-point errors.
 */
export const calculateEnergy = ({protein, carbohydrate, fat}: Macros) =>
  (carbohydrate ?? 0) * KCAL_PR_MACRO_GRAM_MAP.carbohydrate +
  (protein ?? 0) * KCAL_PR_MACRO_GRAM_MAP.protein +
  (fat ?? 0) * KCAL_PR_MACRO_GRAM_MAP.fat;

/** Kilocalories of a food, not rounded. */
export const getTotalCaloriesForMacroNutrients = (nutrients: Macros) =>
  Object.values(Macro).reduce((sum, macro) => sum + (nutrients[macro] ?? 0) * KCAL_PR_MACRO_GRAM_MAP[macro], 0);
