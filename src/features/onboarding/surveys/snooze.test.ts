/*
 * Checks how long surveys stay snoozed, that a snooze belongs to one user and how values from
 * older versions are read. Users are switched by setting the record owner, and a fake clock places
 * the snooze and the check at chosen moments.
 */
import {setRecordOwner} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';

import {
  HEALTH_ASSESSMENT_SNOOZED_AT,
  isHealthAssessmentSnoozed,
  isNpsSurveySnoozed,
  NPS_SURVEY_SNOOZED_AT,
  snoozeHealthAssessment,
  snoozeNpsSurvey,
} from './snooze';

const signIn = (name: string) => setRecordOwner({accountId: name, profileId: name});

beforeEach(() => signIn('maja'));
// `at` replaces the clock, and the tests further down work with the current time.
afterEach(() => jest.useRealTimers());

const at = (time: string) => jest.useFakeTimers({now: new Date(time)});

// The calendar day counts, not the hours: 15 minutes end the snooze if midnight lies between.
it.each([
  {stored: '2027-03-09T23:50:00', now: '2027-03-09T23:55:00', isSnoozed: true},
  {stored: '2027-03-09T23:50:00', now: '2027-03-10T00:05:00', isSnoozed: false},
])('a survey snoozed at $stored is still snoozed at $now: $isSnoozed', ({stored, now, isSnoozed}) => {
  at(stored);
  snoozeNpsSurvey();
  at(now);
  expect(isNpsSurveySnoozed()).toBe(isSnoozed);
});

// One hour short of a week is 6 full days, which is below 7. With the clock set back by 8 days the
// difference is -8, also below 7.
it.each([
  {stored: '2027-03-09T10:00:00', now: '2027-03-16T09:00:00', isSnoozed: true},
  {stored: '2027-03-09T10:00:00', now: '2027-03-16T10:00:00', isSnoozed: false},
  {stored: '2027-03-09T10:00:00', now: '2027-03-01T10:00:00', isSnoozed: true},
])('a health assessment snoozed at $stored is still snoozed at $now: $isSnoozed', ({stored, now, isSnoozed}) => {
  at(stored);
  snoozeHealthAssessment();
  at(now);
  expect(isHealthAssessmentSnoozed()).toBe(isSnoozed);
});

it('doesn’t snooze for other users', () => {
  snoozeNpsSurvey();
  snoozeHealthAssessment();
  signIn('felix');
  expect([isNpsSurveySnoozed(), isHealthAssessmentSnoozed()]).toEqual([false, false]);
  signIn('maja');
  expect([isNpsSurveySnoozed(), isHealthAssessmentSnoozed()]).toEqual([true, true]);
});

// Text that isn't a date gives an invalid `Date`, and comparisons with it are false, so the survey
// isn't snoozed.
it.each([
  ['', false],
  ['some day', false],
  [new Date().toString(), true],
])('reads the value "%s" of an older version (snoozed: %s)', (stored, isSnoozed) => {
  keyValueStore.set(NPS_SURVEY_SNOOZED_AT, stored);
  keyValueStore.set(HEALTH_ASSESSMENT_SNOOZED_AT, stored);
  // A different user for each case, so that no record from an earlier case is read instead.
  signIn(`user with "${stored}"`);
  expect([isNpsSurveySnoozed(), isHealthAssessmentSnoozed()]).toEqual([isSnoozed, isSnoozed]);
});
