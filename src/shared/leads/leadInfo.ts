import {z} from 'zod';

import type {LeadScreenQueryQuery} from '@/api/operations/leads/Lead.generated';
import {locales, type Translate} from '@/i18n';
import {formDraftRecord} from '@/shared/form';

/** As loaded by `LeadScreen`. */
export type Lead = NonNullable<LeadScreenQueryQuery['lead']>;

const MAX_NAME_LENGTH = 50;

/** The country comes from a web form and can't be edited in the app, so an invalid one must not prevent saving. */
const countrySchema = z
  .string()
  .nullish()
  .transform(country => (country && /^[a-z]{2}$/i.test(country) ? country.toUpperCase() : country || null));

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
/** The form's values. The lead's language may be one that the app doesn't support. */
export interface LeadInfoValues {
  id: string;
  profile: Omit<z.input<LeadInfoSchema>['profile'], 'locale'> & {locale: string | null};
}
/** The validated values. */
export type LeadInfo = z.output<LeadInfoSchema>;

type Details = LeadInfoValues['profile'];

/** Stores the draft. Each form needs its own name. */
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
  /** The lead when the form was opened. */
  initialLead: LeadDetails;
  /** What earlier attempts have sent. They may have been saved, so a value that was changed back since is a change too. */
  sent?: readonly LeadInfo[];
  /** The lead on the server now. */
  stored: LeadDetails;
}

/**
 * Applies this coach's changes to the current values on the server, because a colleague may have edited the lead in the meantime.
 */
export function mergeCorrections({entered, initialLead, sent = [], stored}: Corrections): LeadInfoValues {
  const earlier = [initialLead, ...sent].map(lead => getDefaultValuesFromLead(lead).profile);
  const {country, ...current} = getDefaultValuesFromLead(stored).profile;
  const {country: _, ...fields} = entered.profile; // not editable in the app
  const changed = Object.entries(fields).filter(([field, value]) =>
    earlier.some(details => (value ?? '') !== details[field as keyof Details]),
  );
  return {id: entered.id, profile: {...current, country: countrySchema.parse(country), ...Object.fromEntries(changed)}};
}
