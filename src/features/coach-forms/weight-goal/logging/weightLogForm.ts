import {min, setHours} from 'date-fns';
import {z} from 'zod';

import type {useMobileTranslation} from '@/i18n';
import {typedNumber} from '@/shared/form';
import {MAX_BODY_WEIGHT_IN_KG, MIN_BODY_WEIGHT_IN_KG} from '@/shared/measurement';

interface WeightUnits {
  toKilograms: (typed: number) => number;
  /** A weight in kilograms as the user reads it. */
  format: (kilograms: number) => string;
}

/** Gives the weight in kilograms. */
export function getWeightLogSchema(
  t: ReturnType<typeof useMobileTranslation>['t'],
  {toKilograms, format}: WeightUnits,
) {
  const required = t('onboarding.validation.error.required');
  const limit = (kilograms: number) => ({value: format(kilograms)});
  return z.object({
    date: z.date(required),
    weight: typedNumber({required, notANumber: t('error.must_be_a_number')})
      .transform(toKilograms)
      .pipe(
        z
          .number()
          .min(MIN_BODY_WEIGHT_IN_KG, t('onboarding.validation.error.min_value', limit(MIN_BODY_WEIGHT_IN_KG)))
          .max(MAX_BODY_WEIGHT_IN_KG, t('onboarding.validation.error.max_value', limit(MAX_BODY_WEIGHT_IN_KG))),
      ),
  });
}

/** The chosen day, at the hour in which it is saved. The minutes are those of the form's opening: they may lie ahead. */
export const getMeasuredAt = (chosen: Date, now: Date) => min([setHours(chosen, now.getHours()), now]);
