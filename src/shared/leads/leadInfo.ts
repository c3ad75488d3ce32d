import {z} from 'zod';

import type {LeadScreenQueryQuery} from '@/api/operations/leads/Lead.generated';
import {locales} from '@/i18n';
import {formDraftRecord} from '@/shared/form';

/** Somebody who may become a client, as the lead's screen knows them. */
export type Lead = NonNullable<LeadScreenQueryQuery['lead']>;

type Translate = (key: string, values?: {value: number}) => string;

const MAX_NAME_LENGTH = 50;

/** A web form has written it, and nobody can change it here: it must never keep the rest from being saved. */
const countrySchema = z
  .string()
  .nullish()
  .transform(country => (country && /^[a-z]{2}$/i.test(country) ? country.toUpperCase() : country || null));

/** `t` knows the texts of the app. */
export function createLeadInfoSchema(t: Translate) {
  const missing = t('error.required');
  const tooLong = t('error.must_be_less_than', {value: MAX_NAME_LENGTH});
  return z.object({
    id: z.string(),
    profile: z.object({
      firstName: z.string().trim().min(1, missing).max(MAX_NAME_LENGTH, tooLong),
      lastName: z.string().max(MAX_NAME_LENGTH, tooLong).nullish(),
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

type Details = LeadInfoValues['profile'];

/** Keeps what is entered of a lead: each form has its own. */
export const leadInfoRecord = (name: string) =>
  formDraftRecord<LeadInfoValues>(name, {
    'profile.firstName': z.string(),
    'profile.lastName': z.string(),
    'profile.phone': z.string(),
    'profile.email': z.string(),
    'profile.locale': z.string(),
  });

interface LeadDetails {
  id: string;
  profile?: {[Field in keyof Details]?: string | null} | null;
}

export const getDefaultValuesFromLead = ({id, profile}: LeadDetails): LeadInfoValues => ({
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

interface Corrections {
  entered: LeadInfo;
  /** The lead as the form was opened with them. */
  opened: LeadDetails;
  /** The lead as the server has them now. */
  stored: LeadDetails;
}

/**
 * The details to send: what this coach has changed. The rest goes along as the server has it now, since a colleague may have
 * corrected it while the form was open.
 */
export function mergeCorrections({entered, opened, stored}: Corrections): LeadInfoValues {
  const before = getDefaultValuesFromLead(opened).profile;
  const {country, ...now} = getDefaultValuesFromLead(stored).profile;
  const {country: _, ...fields} = entered.profile; // no form asks for it
  const changed = Object.entries(fields).filter(([field, value]) => (value ?? '') !== before[field as keyof Details]);
  return {id: entered.id, profile: {...now, country: countrySchema.parse(country), ...Object.fromEntries(changed)}};
}
