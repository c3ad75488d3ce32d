/** The macronutrients, by the names of their fields in a nutrient record. */
export enum Macro {
  Protein = 'protein',
  Carbohydrate = 'carbohydrate',
  Fat = 'fat',
}

/** Grams. */
export type Macros = Partial<Record<`${Macro}`, number | null>>;

/** What isn't known counts as 0. */
export const completeMacros = (macros: Macros | null | undefined) => ({
  protein: macros?.protein ?? 0,
  fat: macros?.fat ?? 0,
  carbohydrate: macros?.carbohydrate ?? 0,
});

/** Kilocalories in a gram. Not the rounder 4 and 9: every figure of the app is worked out with these. */
export const KCAL_PR_MACRO_GRAM_MAP = {
  [Macro.Protein]: 4.1,
  [Macro.Carbohydrate]: 4.1,
  [Macro.Fat]: 8.8,
} as const;

/**
 * Kilocalories of a meal, unrounded. The order of the terms decides the last digits, and stored shopping lists know
 * their meals by all of them.
 */
export const calculateEnergy = ({protein, carbohydrate, fat}: Macros) =>
  (carbohydrate ?? 0) * KCAL_PR_MACRO_GRAM_MAP.carbohydrate +
  (protein ?? 0) * KCAL_PR_MACRO_GRAM_MAP.protein +
  (fat ?? 0) * KCAL_PR_MACRO_GRAM_MAP.fat;

/** Kilocalories of a food, unrounded. */
export const getTotalCaloriesForMacroNutrients = (nutrients: Macros) =>
  Object.values(Macro).reduce((sum, macro) => sum + (nutrients[macro] ?? 0) * KCAL_PR_MACRO_GRAM_MAP[macro], 0);
