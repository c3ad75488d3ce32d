/*
 * Checks which activity types count as GPS-recorded, loggable or having a distance, and that the
 * loggable list has no duplicates.
 */
import {
  ACTIVITIES_WITH_DISTANCE,
  isGPSTrackingActivity,
  isSupportedTrackingActivity,
  SUPPORTED_TRACKING_ACTIVITIES,
} from './trackableActivities';

// The flags are independent: hiking has a distance but can't be logged. `Running` fails because
// matching is case-sensitive.
it.each([
  ['running', true, true, true],
  ['fitnessWorkout', false, true, false],
  ['custom', false, true, false],
  ['hiking', false, false, true],
  ['strengthTraining', false, false, false],
  ['Running', false, false, false],
  [undefined, false, false, false],
])('classifies %s', (type, isRecorded, isChosen, hasDistance) => {
  expect(isGPSTrackingActivity(type)).toBe(isRecorded);
  expect(isSupportedTrackingActivity(type)).toBe(isChosen);
  expect(ACTIVITIES_WITH_DISTANCE.has(type as never)).toBe(hasDistance);
});

it('lists each supported activity once', () => {
  // A duplicate would make the set smaller than the list.
  expect(new Set(SUPPORTED_TRACKING_ACTIVITIES).size).toBe(45);
  expect(SUPPORTED_TRACKING_ACTIVITIES).toHaveLength(45);
});
