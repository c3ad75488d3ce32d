/*
 * Validates the texts typed into the quick-add form and turns the result into a picked food of one
 * serving.
 */
import {z} from 'zod';

import {FoodDiaryAmountUnit, FoodDiaryFoodSource} from '@/api/schemaTypes.generated';
import type {Translate} from '@/i18n';
import {type NumberInputOptions, optionalNumberField} from '@/shared/form';

import type {PickedFood} from './pickedFood';

export const MAX_ENTERED_NUMBER = 99_999;

export function getQuickAddSchema(t: Translate) {
  // An empty text passes here as `undefined`. The fields decide what it means: grams turn it into
  // 0, calories report it as required.
  const enteredNumber = (reading?: NumberInputOptions) =>
    optionalNumberField(t('error.must_be_a_number'), reading).pipe(
      z
        .number()
        .max(MAX_ENTERED_NUMBER, t('error.must_be_less_than', {value: MAX_ENTERED_NUMBER}))
        .optional(),
    );
  // Negative values would reduce the day's total.
  const grams = enteredNumber()
    .refine((value = 0) => value >= 0, t('error.min_value', {value: 0}))
    .transform((value = 0) => value);
  // The check for at least 1 kcal lets `undefined` through, so an empty field gets the message
  // that it is required and not the one about its size.
  return z.object({
    name: z.string().trim().min(1, t('error.required')),
    calories: enteredNumber({hasThousandths: false})
      .refine(value => value === undefined || value >= 1, t('error.must_be_larger_than_0'))
      .pipe(z.number(t('error.required'))),
    fat: grams,
    carbs: grams,
    protein: grams,
  });
}

export function pickQuickAddedFood({
  name,
  calories,
  fat,
  carbs,
  protein,
}: z.output<ReturnType<typeof getQuickAddSchema>>): PickedFood {
  // There is no source to look the food up in, so the name doubles as its ID and the metadata
  // stays empty.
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
