/*
 * Stores an attempt as one user, logs out and switches users. The second user must not match the
 * attempt, while the first one must match it again after returning.
 */
import {removeRecordsOnLogout, setRecordOwner} from '@/core/storage/userRecord';

import {unconfirmedWorkouts} from './unconfirmedWorkouts';

it('recognises an unconfirmed workout after a logout, until it is cleared', () => {
  const ida = {accountId: 'Ida', profileId: 'Ida'};
  const workout = {startAt: '2027-01-02T10:00:00.000Z', endAt: '2027-01-02T11:00:00.000Z'};
  // Creates the filter anew on each call, so that it reads the current owner's record. A null
  // filter counts as no match.
  const isAttempt = () => unconfirmedWorkouts('legs').createFilter(workout.startAt)?.(workout) ?? false;
  setRecordOwner(ida);
  unconfirmedWorkouts('legs').add(workout);
  removeRecordsOnLogout();
  setRecordOwner({accountId: 'Sam', profileId: 'Sam'});
  expect(isAttempt()).toBe(false);
  setRecordOwner(ida);
  expect(isAttempt()).toBe(true);
  unconfirmedWorkouts('legs').clear();
  expect(isAttempt()).toBe(false);
});
