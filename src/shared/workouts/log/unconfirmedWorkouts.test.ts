import {removeRecordsOfLogin, setRecordOwner} from '@/core/storage/userRecord';

import {unconfirmedWorkouts} from './unconfirmedWorkouts';

it('knows a workout that was sent also after a logout, as long as nobody has heard of it', () => {
  const ida = {accountId: 'Ida', profileId: 'Ida'};
  const workout = {startAt: '2027-01-02T10:00:00.000Z', endAt: '2027-01-02T11:00:00.000Z'};
  const isTry = () => unconfirmedWorkouts('legs').createFilter(workout.startAt)?.(workout) ?? false;
  setRecordOwner(ida);
  unconfirmedWorkouts('legs').add(workout);
  removeRecordsOfLogin();
  setRecordOwner({accountId: 'Sam', profileId: 'Sam'});
  expect(isTry()).toBe(false);
  setRecordOwner(ida);
  expect(isTry()).toBe(true);
  unconfirmedWorkouts('legs').clear();
  expect(isTry()).toBe(false);
});
