import {differenceInDays, isSameDay} from 'date-fns';
import {z} from 'zod';

import {userRecord} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';

export const NPS_SURVEY_SNOOZED_AT = 'npsSurveySnoozedAt';
export const HEALTH_ASSESSMENT_SNOOZED_AT = 'healthAssessmentSnoozedAt';

/** Older versions stored one value per phone. It goes to the first user who reads it. */
function migrate(key: string) {
  const snoozedAt = keyValueStore.get(key) ?? undefined;
  keyValueStore.remove(key);
  return snoozedAt;
}

/** When the user snoozed it, in the format of `Date.toString()`, which older versions used too. */
const snooze = (key: string) => userRecord(key, z.string(), '', {expiresAfter: 'ever', migrate: () => migrate(key)});

const npsSurvey = snooze(NPS_SURVEY_SNOOZED_AT);
const healthAssessment = snooze(HEALTH_ASSESSMENT_SNOOZED_AT);

export const snoozeNpsSurvey = () => npsSurvey().write(new Date().toString());
export const snoozeHealthAssessment = () => healthAssessment().write(new Date().toString());

/** Until the end of the day. */
export const isNpsSurveySnoozed = () => isSameDay(new Date(npsSurvey().read()), new Date());

/** For 7 full days. A future date also counts, in case the device clock was set back. */
export const isHealthAssessmentSnoozed = () => differenceInDays(new Date(), new Date(healthAssessment().read())) < 7;
