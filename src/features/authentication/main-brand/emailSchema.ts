import {z} from 'zod';

/** The address without the blanks that keyboards put after a suggestion. `t` needs no key prefix. */
export const emailSchema = (t: (key: string) => string) =>
  z
    .string()
    .trim()
    .min(1, t('common.email_required'))
    .pipe(z.email(t('common.email_invalid')));
