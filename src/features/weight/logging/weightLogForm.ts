import {zodResolver} from '@hookform/resolvers/zod';
import {isSameDay, set} from 'date-fns';
import {useForm} from 'react-hook-form';
import {z} from 'zod';

import {useNow} from '@/core/react/today';
import {formatLocaleNumber, type Translate, useMobileTranslation} from '@/i18n';
import {useDefaultToToday} from '@/shared/dates';
import {numberField, useFocusOnOpen} from '@/shared/form';
import {MAX_BODY_WEIGHT_IN_KG, MIN_BODY_WEIGHT_IN_KG} from '@/shared/measurement';

import {useClientWeightUnit} from '../useClientWeightUnit';
import {getWeight, type WeightLog} from '../weightLogs';

interface WeightUnits {
  toKilograms: (typed: number) => number;
  format: (kilograms: number) => string;
}

export function getWeightLogSchema(
  t: Translate,
  {toKilograms, format}: WeightUnits,
  /** The stored time, when editing. */
  measuredAt?: Date,
) {
  const required = t('onboarding.validation.error.required');
  const limit = (kilograms: number) => ({value: format(kilograms)});
  return z.object({
    date: z.date(required).transform(date => getMeasuredAt(date, new Date(), measuredAt).toISOString()),
    weight: numberField({required, notANumber: t('error.must_be_a_number')})
      .transform(toKilograms)
      .pipe(
        z
          .number()
          .min(MIN_BODY_WEIGHT_IN_KG, t('onboarding.validation.error.min_value', limit(MIN_BODY_WEIGHT_IN_KG)))
          .max(MAX_BODY_WEIGHT_IN_KG, t('onboarding.validation.error.max_value', limit(MAX_BODY_WEIGHT_IN_KG))),
      ),
  });
}

/**
 * Uses the current time on the selected day, because the latest weight of a day counts. If the day hasn't changed,
 * keeps the stored time.
 */
export const getMeasuredAt = (chosen: Date, now: Date, stored?: Date) =>
  stored && isSameDay(chosen, stored)
    ? stored
    : set(now, {year: chosen.getFullYear(), month: chosen.getMonth(), date: chosen.getDate()});

/** Don't show an error while the client types: the first digit of any weight is below the minimum. */
const VALIDATION_DELAY_MS = 800;

export function useWeightLogForm(weightLog: WeightLog | undefined) {
  const {t} = useMobileTranslation();
  const {toClientUnit, toKilograms, unitLabel} = useClientWeightUnit();
  const now = useNow();
  const stored = weightLog && {weight: getWeight(weightLog), displayed: toClientUnit(getWeight(weightLog))};
  const measuredAt = weightLog?.measuredAt ? new Date(weightLog.measuredAt) : undefined;
  const units = {
    // The displayed weight is rounded, so converting it back would change it.
    toKilograms: (typed: number) => (typed === stored?.displayed ? stored.weight : toKilograms(typed)),
    format: (kilograms: number) => `${formatLocaleNumber(toClientUnit(kilograms))} ${unitLabel}`,
  };
  const form = useForm({
    resolver: zodResolver(getWeightLogSchema(t, units, measuredAt)),
    mode: 'all',
    delayError: VALIDATION_DELAY_MS,
    defaultValues: {
      date: measuredAt ?? now,
      weight: stored ? formatLocaleNumber(stored.displayed, {isGrouped: false}) : '',
    },
  });
  useDefaultToToday(form, {name: 'date', isNew: !weightLog});
  useFocusOnOpen(form.setFocus, !weightLog && 'weight');
  return {form, unitLabel};
}
