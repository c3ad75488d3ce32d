/*
 * Sends the app to the background and back under a faked clock and compares which operations reach
 * the demo backend. The absences of 4 and 6 minutes lie on either side of the five-minute limit.
 * One query also refreshes itself on every return, which must not add a second request to the
 * general refetch.
 */
import {useQuery} from '@apollo/client/react';
import {fireEvent, screen, waitFor} from '@testing-library/react-native';

import {CheckInReminderWidgetDocument} from '@/api/operations/check-ins/CheckInForm.generated';
import {ClientWorkoutHistoryDocument} from '@/api/operations/workouts/WorkoutHistory.generated';
import {useRefreshOnReturn} from '@/shared/navigation';
import {usePages} from '@/shared/screen';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';

import {useAppRootLifecycleEffects} from './useAppRootLifecycleEffects';

const MINUTE = 60_000;
const PAGE = 4;

function Screen() {
  useAppRootLifecycleEffects();
  const reminder = useQuery(CheckInReminderWidgetDocument);
  useRefreshOnReturn(reminder.refetch);
  const query = useQuery(ClientWorkoutHistoryDocument, {variables: {offset: 0, pageSize: PAGE}});
  const {items, loadMore} = usePages(query, {
    items: ({clientWorkout}) => clientWorkout,
    // The offset is the number of items so far: after the first page of 4, the next one starts at
    // 4.
    next: ({length}) => ({offset: length}),
    pageSize: PAGE,
    first: pageSize => ({pageSize}),
  });
  // An uncached query, as used by forms. It must not be refetched.
  useQuery(CheckInReminderWidgetDocument, {fetchPolicy: 'no-cache', variables: {form: true} as never});
  const isDue = reminder.data?.me?.profile?.hasCheckInReminder;
  return <Text onPress={loadMore}>{`${items.length} workouts${isDue ? ', check-in due' : ''}`}</Text>;
}

it('refetches everything on screen once if the user returns after more than five minutes', async () => {
  const backend = createDemoBackend();
  await renderScreen(Screen, {backend});
  fireEvent.press(await screen.findByText('4 workouts'));
  await screen.findByText('8 workouts');

  const fetch = jest.spyOn(backend, 'fetch');
  const now = jest.spyOn(Date, 'now');
  // One request can carry several operations, with their names separated by commas. Sorting makes
  // the comparison independent of their order.
  const names = () =>
    fetch.mock.calls.flatMap(([{url}]) => new URL(url).searchParams.get('operationName')?.split(',') ?? []).sort();
  // The clock stays at the mocked time afterwards, so a second absence is counted from the end of
  // the first.
  const leaveFor = async (minutes: number) => {
    fetch.mockClear();
    const leftAt = Date.now();
    setAppState('background');
    now.mockReturnValue(leftAt + minutes * MINUTE);
    setAppState('active');
    await waitFor(() => expect(names()).toContain('CheckInReminderWidget'));
  };
  await leaveFor(4);
  expect(names()).toEqual(['CheckInReminderWidget']);
  // Changes the data on the server only, so "check-in due" can appear only if the refetched answer
  // reaches the screen.
  backend.store().clients[0]!.responses.length = 0;
  await leaveFor(6);
  await waitFor(() => expect(names()).toContain('ClientWorkoutHistory'));
  expect(await screen.findByText('8 workouts, check-in due')).toBeVisible();
  // A single reminder entry shows that the uncached query wasn't refetched. A single history entry
  // means that all 8 workouts were refreshed with one request instead of one per page.
  expect(names().filter(name => /CheckIn|History/.test(name))).toEqual([
    'CheckInReminderWidget',
    'ClientWorkoutHistory',
  ]);
});
