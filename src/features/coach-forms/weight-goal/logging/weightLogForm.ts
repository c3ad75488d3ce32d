import {zodResolver} from '@hookform/resolvers/zod';
import {isSameDay, set} from 'date-fns';
import {useForm} from 'react-hook-form';
import {z} from 'zod';

import {useNow} from '@/core/react/today';
import {formatLocaleNumber, useMobileTranslation} from '@/i18n';
import {useDefaultToToday} from '@/shared/dates';
import {numberField, useFocusOnOpen} from '@/shared/form';
import {MAX_BODY_WEIGHT_IN_KG, MIN_BODY_WEIGHT_IN_KG} from '@/shared/measurement';

import {useClientWeightUnit} from '../useClientWeightUnit';
import {getWeight, type WeightLog} from '../weightLogs';

interface WeightUnits {
  toKilograms: (typed: number) => number;
  /** A weight in kilograms as the user reads it. */
  format: (kilograms: number) => string;
}

/** Turns what is entered into what is sent: the weight in kilograms, and the moment of its measuring. */
export function getWeightLogSchema(
  t: ReturnType<typeof useMobileTranslation>['t'],
  {toKilograms, format}: WeightUnits,
  /** Where it is stored already. */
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

/** The chosen day, at the time of saving: of two weights in one minute the later one counts. On its own day a stored one stays. */
export const getMeasuredAt = (chosen: Date, now: Date, stored?: Date) =>
  stored && isSameDay(chosen, stored)
    ? stored
    : set(now, {year: chosen.getFullYear(), month: chosen.getMonth(), date: chosen.getDate()});

/** The first digit of any weight is too small a number. */
const TYPING_ENDS_IN_MS = 800;

/** The form of a weight, in the client's own unit. */
export function useWeightLogForm(weightLog: WeightLog | undefined) {
  const {t} = useMobileTranslation();
  const {toOwnUnit, toKilograms, unitLabel} = useClientWeightUnit();
  const now = useNow();
  const stored = weightLog && {weight: getWeight(weightLog), shown: toOwnUnit(getWeight(weightLog))};
  const measuredAt = weightLog?.measuredAt ? new Date(weightLog.measuredAt) : undefined;
  const units = {
    // What is shown is rounded: converted back it would be another weight.
    toKilograms: (typed: number) => (typed === stored?.shown ? stored.weight : toKilograms(typed)),
    format: (kilograms: number) => `${formatLocaleNumber(toOwnUnit(kilograms))} ${unitLabel}`,
  };
  const form = useForm({
    resolver: zodResolver(getWeightLogSchema(t, units, measuredAt)),
    mode: 'all',
    delayError: TYPING_ENDS_IN_MS,
    defaultValues: {
      date: measuredAt ?? now,
      weight: stored ? formatLocaleNumber(stored.shown, {isGrouped: false}) : '',
    },
  });
  useDefaultToToday(form, {name: 'date', isNew: !weightLog});
  useFocusOnOpen(form.setFocus, !weightLog && 'weight');
  return {form, unitLabel};
}
