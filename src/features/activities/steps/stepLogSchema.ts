/*
 * Validates the form of a step log and turns the typed text into a whole number, with translated
 * messages.
 */
import {z} from 'zod';

import type {Translate} from '@/i18n';
import {numberField} from '@/shared/form';

/**
 * The limit itself is excluded: 249,999 is accepted, 250,000 is rejected.
 */
const STEPS_LIMIT = 250_000;

export const getStepLogSchema = (t: Translate) =>
  z.object({
    date: z.date(t('error.required')),
    steps: numberField({
      required: t('error.required'),
      notANumber: t('error.required'),
      hasThousandths: false,
    }).pipe(
      z
        .number()
        .int(t('error.must_be_whole_number'))
        .lt(STEPS_LIMIT, t('error.must_be_less_than', {value: STEPS_LIMIT}))
        .gt(0, t('error.must_be_larger_than_0')),
    ),
  });
