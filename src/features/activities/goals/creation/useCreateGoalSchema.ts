import {useMemo} from 'react';
import {z} from 'zod';

import {Frequency, TrackingGoalDisplayUnitType, TrackingGoalType} from '@/api/schemaTypes.generated';
import {type Translate, useMobileTranslation} from '@/i18n';
import {parseNumberInput} from '@/shared/form';

const MIN_TARGET = 1;

/** In these units, "10,000" is always ten thousand. A distance can have three decimals, e.g. 42.195 km. */
const COUNTED_UNITS: unknown[] = [TrackingGoalDisplayUnitType.Steps, TrackingGoalDisplayUnitType.Kcal];

/** Doesn't check if the unit fits the type, because the form only offers units that do. */
function getCreateGoalSchema(t: Translate) {
  const goal = z.object({
    type: z.enum(TrackingGoalType, t('required')),
    displayUnit: z.enum(TrackingGoalDisplayUnitType, t('required')),
    frequency: z.enum(Frequency, t('required')),
    target: z
      .number({error: ({input}) => t(input === undefined ? 'required' : 'must_be_a_number')})
      .min(MIN_TARGET, t('min_value', {value: MIN_TARGET})),
  });
  type FormValues = Omit<z.input<typeof goal>, 'target'> & {target: number | string};
  return z.preprocess<unknown, typeof goal, FormValues>(values => {
    const {target, displayUnit} = values;
    const options = COUNTED_UNITS.includes(displayUnit) ? {hasThousandths: false} : undefined;
    // Durations come from a picker as numbers, other targets are typed.
    return {...values, target: typeof target === 'string' ? parseNumberInput(target, options) : target};
  }, goal);
}

export function useCreateGoalSchema() {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  return useMemo(() => getCreateGoalSchema(t), [t]);
}

export type GoalFormInput = z.input<ReturnType<typeof getCreateGoalSchema>>;
export type GoalFormValues = z.output<ReturnType<typeof getCreateGoalSchema>>;
