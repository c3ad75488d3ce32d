import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import {setRecordOwner} from '@/core/storage/userRecord';
import {keyValueStore} from '@/platform/keyValueStore';
import {getActiveWorkoutId, setActiveWorkout, setActivityCompletionState} from '@/shared/workouts';
import {overlayStack} from '@/ui/overlays/overlayStack';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {TodayScreen} from './TodayScreen';

async function startInTheMiddle() {
  keyValueStore.remove(...keyValueStore.keys());
  const backend = createDemoBackend();
  const {accountId, profile} = backend.store().clients[0]!;
  setRecordOwner({accountId: accountId!, profileId: profile.id});
  await setActiveWorkout('legs', 'version');
  setActivityCompletionState('legs', 0, []);
  for (const {profile} of backend.store().clients) profile.app = {navigationTabs: []};
  await renderScreen(TodayScreen, {backend, leadsTo: ['WorkoutActivity']});
  await screen.findByText('Unfinished workout');
}

it('leads back into the workout that a start of the app has interrupted', async () => {
  await startInTheMiddle();
  await userEvent.press(screen.getByRole('button', {name: 'Resume'}));
  expect(
    await screen.findByText('WorkoutActivity {"index":0,"workoutSessionId":"legs","workoutPlanVersionId":"version"}'),
  ).toBeVisible();
  expect(getActiveWorkoutId()).toBe('legs');
});

it('forgets the workout only when it is discarded, and not on the way back', async () => {
  await startInTheMiddle();
  // As the back button does, and a tapped notification.
  act(() => void overlayStack.dismissAll());
  await waitFor(() => expect(screen.queryByText('Unfinished workout')).toBeNull());
  expect(getActiveWorkoutId()).toBe('legs');
  screen.unmount();

  await startInTheMiddle();
  await userEvent.press(screen.getByRole('button', {name: 'Discard'}));
  await waitFor(() => expect(keyValueStore.keys().filter(key => /legs|WORKOUT/.test(key))).toEqual([]));
});
