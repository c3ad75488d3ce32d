import {useMemo} from 'react';
import {z} from 'zod';

import {Frequency, TrackingGoalDisplayUnitType, TrackingGoalType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {readTypedNumber} from '@/shared/form';

const SMALLEST_TARGET = 1;

/** A goal's form. Which units fit a type, only the choice that it offers says. */
export function useCreateGoalSchema() {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  return useMemo(
    () =>
      z.object({
        type: z.enum(TrackingGoalType, t('required')),
        displayUnit: z.enum(TrackingGoalDisplayUnitType, t('required')),
        frequency: z.enum(Frequency, t('required')),
        target: z.preprocess<unknown, z.ZodNumber, number | string>(
          // A duration is chosen, anything else is typed.
          target => (typeof target === 'string' ? readTypedNumber(target) : target),
          z
            .number({error: ({input}) => t(input === undefined ? 'required' : 'must_be_a_number')})
            .min(SMALLEST_TARGET, t('min_value', {value: SMALLEST_TARGET})),
        ),
      }),
    [t],
  );
}

export type GoalFormInput = z.input<ReturnType<typeof useCreateGoalSchema>>;
export type GoalFormValues = z.output<ReturnType<typeof useCreateGoalSchema>>;
