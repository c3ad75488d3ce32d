import {z} from 'zod';

import type {LeadScreenQueryQuery} from '@/api/operations/leads/Lead.generated';
import {locales} from '@/i18n';

/** Somebody who may become a client, as the lead's screen knows them. */
export type Lead = NonNullable<LeadScreenQueryQuery['lead']>;

type Translate = (key: string, values?: {value: number}) => string;

const LONGEST_NAME = 50;

/** A web form has written it, and nobody can change it here: it must never keep the rest from being saved. */
const countrySchema = z
  .string()
  .nullish()
  .transform(country => (country && /^[a-z]{2}$/i.test(country) ? country.toUpperCase() : country || null));

/** `t` knows the texts of the app. */
export function createLeadInfoSchema(t: Translate) {
  const missing = t('error.required');
  const tooLong = t('error.must_be_less_than', {value: LONGEST_NAME});
  return z.object({
    id: z.string(),
    profile: z.object({
      firstName: z.string().trim().min(1, missing).max(LONGEST_NAME, tooLong),
      lastName: z.string().max(LONGEST_NAME, tooLong).nullish(),
      phone: z.string().nullish(),
      email: z
        .string()
        .trim()
        .min(1, missing)
        .pipe(z.email(t('common.email_invalid'))),
      locale: z.enum(locales, missing),
      country: countrySchema,
    }),
  });
}

type LeadInfoSchema = ReturnType<typeof createLeadInfoSchema>;
/** What is entered of a lead. Its language may be one that the app doesn't speak. */
export interface LeadInfoValues {
  id: string;
  profile: Omit<z.input<LeadInfoSchema>['profile'], 'locale'> & {locale: string | null};
}
/** What a valid form gives. */
export type LeadInfo = z.output<LeadInfoSchema>;

export const getDefaultValuesFromLead = ({id, profile}: Lead): LeadInfoValues => ({
  id,
  profile: {
    firstName: profile?.firstName ?? '',
    lastName: profile?.lastName ?? '',
    phone: profile?.phone ?? '',
    email: profile?.email ?? '',
    locale: profile?.locale ?? null,
    country: profile?.country ?? '',
  },
});
