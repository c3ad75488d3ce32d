/*
 * Stores an active workout first and renders Today afterwards, which is how the app finds things
 * after a restart. The tests then resume, dismiss or discard it, and check both the dialog and
 * what is left in storage. The order in the helper matters: the storage is emptied, the record
 * owner is set, and only then is the workout written.
 */
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import {setRecordOwner} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {getActiveWorkoutId, setActiveWorkout, setActivityCompletionState} from '@/shared/workouts';
import {overlayStack} from '@/ui/overlays/overlayStack';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {TodayScreen} from './TodayScreen';

async function startWithUnfinishedWorkout() {
  keyValueStore.remove(...keyValueStore.keys());
  const backend = createDemoBackend();
  const {accountId, profile} = backend.store().clients[0]!;
  setRecordOwner({accountId: accountId!, profileId: profile.id});
  await setActiveWorkout('legs', 'version');
  // Gives the workout a stored completion state as well, so discarding has more than the active id
  // to delete.
  setActivityCompletionState('legs', 0, []);
  for (const {profile} of backend.store().clients) profile.app = {navigationTabs: []};
  await renderScreen(TodayScreen, {backend, leadsTo: ['WorkoutActivity']});
  // Waiting here means each test starts with the dialog already open.
  await screen.findByText('Unfinished workout');
}

it('offers to resume an unfinished workout after a restart', async () => {
  await startWithUnfinishedWorkout();
  await userEvent.press(screen.getByRole('button', {name: 'Resume'}));
  expect(
    await screen.findByText('WorkoutActivity {"index":0,"workoutSessionId":"legs","workoutPlanVersionId":"version"}'),
  ).toBeVisible();
  expect(getActiveWorkoutId()).toBe('legs');
});

it('deletes the workout on "Discard", but not when the dialog is closed', async () => {
  await startWithUnfinishedWorkout();
  // Like the back button or opening a notification.
  act(() => void overlayStack.dismissAll());
  await waitFor(() => expect(screen.queryByText('Unfinished workout')).toBeNull());
  // Dismissing must not count as discarding: the workout is still active and can be offered again.
  expect(getActiveWorkoutId()).toBe('legs');
  screen.unmount();

  await startWithUnfinishedWorkout();
  await userEvent.press(screen.getByRole('button', {name: 'Discard'}));
  // Looks at the raw keys rather than the active id, so a leftover completion state for "legs"
  // would fail the test too. The deletion may finish after the press, hence the wait.
  await waitFor(() => expect(keyValueStore.keys().filter(key => /legs|WORKOUT/.test(key))).toEqual([]));
});
