import {z} from 'zod';

/** Trims the space that keyboards add after a suggestion. `t` must have no key prefix. */
export const emailSchema = (t: (key: string) => string) =>
  z
    .string()
    .trim()
    .min(1, t('common.email_required'))
    .pipe(z.email(t('common.email_invalid')));
