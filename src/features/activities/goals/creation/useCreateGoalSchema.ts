import {useMemo} from 'react';
import {z} from 'zod';

import {Frequency, TrackingGoalDisplayUnitType, TrackingGoalType} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {parseNumberInput} from '@/shared/form';

const MIN_TARGET = 1;

/** Nobody aims at a thousandth of these: "10,000" steps are ten thousand in every language. A marathon is 42.195 km. */
const COUNTED_UNITS: unknown[] = [TrackingGoalDisplayUnitType.Steps, TrackingGoalDisplayUnitType.Kcal];

type Translate = ReturnType<typeof useMobileTranslation>['t'];

/** A goal's form. Which units fit a type, only the choice that it offers says. */
function getCreateGoalSchema(t: Translate) {
  const goal = z.object({
    type: z.enum(TrackingGoalType, t('required')),
    displayUnit: z.enum(TrackingGoalDisplayUnitType, t('required')),
    frequency: z.enum(Frequency, t('required')),
    target: z
      .number({error: ({input}) => t(input === undefined ? 'required' : 'must_be_a_number')})
      .min(MIN_TARGET, t('min_value', {value: MIN_TARGET})),
  });
  type Entered = Omit<z.input<typeof goal>, 'target'> & {target: number | string};
  return z.preprocess<unknown, typeof goal, Entered>(entered => {
    const {target, displayUnit} = entered;
    const reading = COUNTED_UNITS.includes(displayUnit) ? {hasThousandths: false} : undefined;
    // A duration is chosen, anything else is typed.
    return {...entered, target: typeof target === 'string' ? parseNumberInput(target, reading) : target};
  }, goal);
}

export function useCreateGoalSchema() {
  const {t} = useMobileTranslation({keyPrefix: 'error'});
  return useMemo(() => getCreateGoalSchema(t), [t]);
}

export type GoalFormInput = z.input<ReturnType<typeof getCreateGoalSchema>>;
export type GoalFormValues = z.output<ReturnType<typeof getCreateGoalSchema>>;
