import type {Macros} from './energy';

/** Multiplies the nutrients and removes `__typename`. */
export function calculateNutrientsByServing<Nutrients extends object>(nutrients: Nutrients, servings: number) {
  const amounts = Object.entries(nutrients)
    .filter(([name]) => name !== '__typename')
    .map(([name, amount]) => [name, ((amount as number | null | undefined) ?? 0) * servings]);
  return Object.fromEntries(amounts) as Record<Exclude<keyof Nutrients, '__typename'>, number>;
}

interface LoggedFood {
  /** Missing or 0 counts as 1. */
  amount?: number | null;
  /** For the whole amount, like `macros`. */
  kcal?: number | null;
  macros?: Macros | null;
}

/** Scales a diary entry to a new amount. */
export function calculateTotalNutrientsFromExistingEntry(entry: LoggedFood, amount: number) {
  const rescale = (total: number | null | undefined) => ((total ?? 0) / (entry.amount || 1)) * amount;
  return {
    amount,
    macros: {
      protein: rescale(entry.macros?.protein),
      fat: rescale(entry.macros?.fat),
      carbohydrate: rescale(entry.macros?.carbohydrate),
    },
    kcal: rescale(entry.kcal),
  };
}
