import {addDays} from 'date-fns';
import {z} from 'zod';

import type {Translate} from '@/i18n';
import {numberField} from '@/shared/form';
import {stripFloatNoise} from '@/shared/measurement';

const MIN_BMI = 18.5;
const MAX_BMI = 30;

interface Bounds {
  min: number;
  max: number;
}

/** Target weights in the normal BMI range, in kilograms. Always includes the current weight. */
export function getTargetBounds(heightInCm: number | undefined, currentWeight: number): Bounds | null {
  if (!heightInCm || !currentWeight) return null;
  const heightSquared = (heightInCm / 100) ** 2;
  return {min: Math.min(MIN_BMI * heightSquared, currentWeight), max: Math.max(MAX_BMI * heightSquared, currentWeight)};
}

/** Used if the client's height is unknown. Works for both units. */
const DEFAULT_BOUNDS: Bounds = {min: 0, max: 450};

export const getWeightGoalSchema = (t: Translate, bounds: Bounds | null) =>
  z.object({
    targetWeight: numberField({required: t('error.required'), notANumber: t('error.must_be_a_number')}).pipe(
      z
        .number()
        .min((bounds ?? DEFAULT_BOUNDS).min, t('weight_goal.target_weight_low'))
        .max((bounds ?? DEFAULT_BOUNDS).max, t('weight_goal.target_weight_high')),
    ),
  });

/** Assumes a steady rate, and rounds down to whole days. */
export const getTargetDate = (now: Date, difference: number, weeklyRate: number) =>
  addDays(now, Math.floor(stripFloatNoise((Math.abs(difference) / weeklyRate) * 7)));
