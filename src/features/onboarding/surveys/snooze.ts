import {differenceInDays, isSameDay} from 'date-fns';
import {z} from 'zod';

import {userRecord} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';

export const NPS_SURVEY_SNOOZED_AT = 'npsSurveySnoozedAt';
export const HEALTH_ASSESSMENT_SNOOZED_AT = 'healthAssessmentSnoozedAt';

/** The phone's, from when whoever came next wasn't asked either: it goes to the first who opens it. */
function migrate(key: string) {
  const snoozedAt = keyValueStore.get(key) ?? undefined;
  keyValueStore.remove(key);
  return snoozedAt;
}

/** When a person has put something off, as `Date` words it, not as ISO text: earlier versions of the app did so too. */
const snooze = (key: string) => userRecord(key, z.string(), '', {expiresAfter: 'ever', migrate: () => migrate(key)});

const npsSurvey = snooze(NPS_SURVEY_SNOOZED_AT);
const healthAssessment = snooze(HEALTH_ASSESSMENT_SNOOZED_AT);

export const snoozeNpsSurvey = () => npsSurvey().write(new Date().toString());
export const snoozeHealthAssessment = () => healthAssessment().write(new Date().toString());

/** For the rest of the day. */
export const isNpsSurveySnoozed = () => isSameDay(new Date(npsSurvey().read()), new Date());

/** For 7 whole days. A time to come counts too: the phone's clock has been set back. */
export const isHealthAssessmentSnoozed = () => differenceInDays(new Date(), new Date(healthAssessment().read())) < 7;
