import {z} from 'zod';

import {FoodDiaryAmountUnit, FoodDiaryFoodSource} from '@/api/schemaTypes.generated';
import type {useMobileTranslation} from '@/i18n';
import {optionalTypedNumber} from '@/shared/form';
import {stripFloatNoise} from '@/shared/measurement';
import type {Macros} from '@/shared/nutrition';

import type {PickedFood} from './pickedFood';

/** The form's fields, as typed. */
export interface QuickAddValues {
  name: string;
  calories: string;
  fat: string;
  carbs: string;
  protein: string;
}

export const MAX_ENTERED_NUMBER = 99_999;

type Translate = ReturnType<typeof useMobileTranslation>['t'];

export function getQuickAddSchema(t: Translate) {
  const enteredNumber = optionalTypedNumber(t('error.must_be_a_number')).pipe(
    z
      .number()
      .max(MAX_ENTERED_NUMBER, t('error.must_be_less_than', {value: MAX_ENTERED_NUMBER}))
      .optional(),
  );
  // A negative one would take from the day.
  const grams = enteredNumber
    .refine((value = 0) => value >= 0, t('error.min_value', {value: 0}))
    .transform((value = 0) => value);
  return z.object({
    name: z.string().trim().min(1, t('error.required')),
    calories: enteredNumber
      .refine(value => value === undefined || value >= 1, t('error.must_be_larger_than_0'))
      .pipe(z.number(t('error.required'))),
    fat: grams,
    carbs: grams,
    protein: grams,
  });
}

/** What the form's schema gives, as a food of the diary. */
export function pickQuickAddedFood({
  name,
  calories,
  fat,
  carbs,
  protein,
}: z.output<ReturnType<typeof getQuickAddSchema>>): PickedFood {
  const food = {
    id: name,
    name,
    source: FoodDiaryFoodSource.QuickAdd,
    metadata: {},
    kcalForAmount: calories,
    macrosForAmount: {protein, fat, carbohydrate: carbs},
  };
  return [food, FoodDiaryAmountUnit.Serving, 1];
}

interface NamedFood {
  name?: string | null;
  kcal?: number | null;
  macros?: Macros | null;
}

const write = (value: number | null | undefined) =>
  value === null || value === undefined ? undefined : String(stripFloatNoise(value));

/** An entry or a recipe's ingredient, for the form's first values. What it lacks stays empty. */
export const getQuickAddValues = ({name, kcal, macros}: NamedFood): Partial<QuickAddValues> => ({
  name: name ?? undefined,
  calories: write(kcal),
  fat: write(macros?.fat),
  carbs: write(macros?.carbohydrate),
  protein: write(macros?.protein),
});
