import {z} from 'zod';

import type {Translate} from '@/i18n';

/** Trims the space that keyboards add after a suggestion. `t` must have no key prefix. */
export const emailSchema = (t: Translate) =>
  z
    .string()
    .trim()
    .min(1, t('common.email_required'))
    .pipe(z.email(t('common.email_invalid')));
