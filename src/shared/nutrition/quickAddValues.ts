import {roundDecimals} from '@/i18n';
import {formatFieldAmount} from '@/shared/measurement';

import type {Macros} from './energy';

/** The fields of the quick-add form, as typed. */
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

const write = (value: number | null | undefined) =>
  value === null || value === undefined ? undefined : formatFieldAmount(value);

/** An entry or a recipe's ingredient, for the form's first values. What it lacks stays empty. */
export const getQuickAddValues = ({name, kcal, macros}: NamedFood): Partial<QuickAddValues> => ({
  name: name ?? undefined,
  // The field reads three digits after a sign as thousands.
  calories: write(kcal && roundDecimals(kcal, 2)),
  fat: write(macros?.fat),
  carbs: write(macros?.carbohydrate),
  protein: write(macros?.protein),
});
