import type {Macros} from './energy';

/** A meal's nutrients for a number of servings. What the server adds to name the record's type stays behind. */
export function calculateNutrientsByServing<Nutrients extends object>(nutrients: Nutrients, servings: number) {
  const amounts = Object.entries(nutrients)
    .filter(([name]) => name !== '__typename')
    .map(([name, amount]) => [name, ((amount as number | null | undefined) ?? 0) * servings]);
  return Object.fromEntries(amounts) as Record<Exclude<keyof Nutrients, '__typename'>, number>;
}

interface LoggedFood {
  /** None and 0 count as 1. */
  amount?: number | null;
  /** Of the whole amount, like the macros. */
  kcal?: number | null;
  macros?: Macros | null;
}

/** What an entry of the diary holds once its amount is another. */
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
