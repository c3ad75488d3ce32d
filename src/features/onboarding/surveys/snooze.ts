import {differenceInDays, isSameDay} from 'date-fns';

import {keyValueStore} from '@/platform/keyValueStore';

export const NPS_SURVEY_SNOOZED_AT = 'npsSurveySnoozedAt';
export const HEALTH_ASSESSMENT_SNOOZED_AT = 'healthAssessmentSnoozedAt';

/** Stored as `Date` words it, not as ISO text: earlier versions of the app did so too. */
const snooze = (key: string) => keyValueStore.set(key, new Date().toString());

function readSnooze(key: string) {
  const snoozedAt = keyValueStore.get(key);
  return snoozedAt ? new Date(snoozedAt) : null;
}

export const snoozeNpsSurvey = () => snooze(NPS_SURVEY_SNOOZED_AT);
export const snoozeHealthAssessment = () => snooze(HEALTH_ASSESSMENT_SNOOZED_AT);

/** For the rest of the day. */
export function isNpsSurveySnoozed() {
  const snoozedAt = readSnooze(NPS_SURVEY_SNOOZED_AT);
  return snoozedAt !== null && isSameDay(snoozedAt, new Date());
}

/** For 7 whole days. A time to come counts too: the phone's clock has been set back. */
export function isHealthAssessmentSnoozed() {
  const snoozedAt = readSnooze(HEALTH_ASSESSMENT_SNOOZED_AT);
  return snoozedAt !== null && differenceInDays(new Date(), snoozedAt) < 7;
}
