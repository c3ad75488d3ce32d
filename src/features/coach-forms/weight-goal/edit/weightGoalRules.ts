import {addDays} from 'date-fns';
import {z} from 'zod';

import type {useMobileTranslation} from '@/i18n';
import {numberField} from '@/shared/form';
import {stripFloatNoise} from '@/shared/measurement';

const MIN_BMI = 18.5;
const MAX_BMI = 30;

interface Bounds {
  min: number;
  max: number;
}

/** What a client of this height may aim for, in kilograms. What they weigh now is always among it. */
export function getTargetBounds(heightInCm: number | undefined, currentWeight: number): Bounds | null {
  if (!heightInCm || !currentWeight) return null;
  const square = (heightInCm / 100) ** 2;
  return {min: Math.min(MIN_BMI * square, currentWeight), max: Math.max(MAX_BMI * square, currentWeight)};
}

/** Without a height any weight will do, in either unit. */
const ANY_WEIGHT: Bounds = {min: 0, max: 450};

export const getWeightGoalSchema = (t: ReturnType<typeof useMobileTranslation>['t'], bounds: Bounds | null) =>
  z.object({
    targetWeight: numberField({required: t('error.required'), notANumber: t('error.must_be_a_number')}).pipe(
      z
        .number()
        .min((bounds ?? ANY_WEIGHT).min, t('weight_goal.target_weight_low'))
        .max((bounds ?? ANY_WEIGHT).max, t('weight_goal.target_weight_high')),
    ),
  });

/** When the target is reached at a steady pace. A day that has begun doesn't count. */
export const getTargetDate = (now: Date, difference: number, weeklyRate: number) =>
  addDays(now, Math.floor(stripFloatNoise((Math.abs(difference) / weeklyRate) * 7)));
