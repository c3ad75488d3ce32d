import {roundDecimals} from '@/i18n';
import {formatFieldAmount} from '@/shared/measurement';

import type {Macros} from './energy';

/** Form values, so numbers are strings. */
export interface QuickAddValues {
  name: string;
  calories: string;
  fat: string;
  carbs: string;
  protein: string;
}

interface NamedFood {
  name?: string | null;
  kcal?: number | null;
  macros?: Macros | null;
}

const formatValue = (value: number | null | undefined) =>
  value === null || value === undefined ? undefined : formatFieldAmount(value);

/** Initial form values for a diary entry or a recipe's ingredient. */
export const getQuickAddValues = ({name, kcal, macros}: NamedFood): Partial<QuickAddValues> => ({
  name: name ?? undefined,
  // The field would read three decimals as thousands.
  calories: formatValue(kcal && roundDecimals(kcal, 2)),
  fat: formatValue(macros?.fat),
  carbs: formatValue(macros?.carbohydrate),
  protein: formatValue(macros?.protein),
});
