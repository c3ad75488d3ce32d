/*
 * Checks which of skeleton, content or error screen `QueryContent` picks, and that retrying works.
 * The first test feeds it handmade query results, one for each state. The second runs real Apollo
 * queries against the demo backend with injected faults, because recovering several queries at
 * once depends on the client and can't be shown with plain objects.
 */
import {NetworkStatus} from '@apollo/client';
import {useQuery} from '@apollo/client/react';
import {screen, userEvent} from '@testing-library/react-native';

import {StepsWidget_WeeklyStepsDocument} from '@/api/operations/activities/Steps.generated';
import {ClientWorkoutHistoryDocument} from '@/api/operations/workouts/WorkoutHistory.generated';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {QueryContent} from './QueryContent';

const error = new Error('No network');
/**
 * `error` is renamed because that name already belongs to the sample error above.
 */
const {loading, refetch, fetchMore, ready, error: failed} = NetworkStatus;

// Content takes priority over the status: `fetchMore` is below `ready`, just like `loading`, yet
// the row with data expects "Rice". A null name counts as missing content, so it leads to the
// error screen even without an error.
it.each([
  ['shows the skeleton during the first request', {networkStatus: loading}, 'Skeleton'],
  ['shows the loaded content', {data: {name: 'Rice'}, networkStatus: ready}, 'Rice'],
  ['keeps the content while the next page loads', {data: {name: 'Rice'}, networkStatus: fetchMore}, 'Rice'],
  ['keeps the content if a refetch fails', {data: {name: 'Rice'}, error, networkStatus: failed}, 'Rice'],
  ['shows an error if the first request fails', {error, networkStatus: failed}, 'Something went wrong'],
  [
    'shows an error if the content is missing in the response',
    {data: {name: null}, networkStatus: ready},
    'Something went wrong',
  ],
  ['shows the skeleton during a retry', {networkStatus: refetch}, 'Skeleton'],
])('%s', async (_, query, text) => {
  // Rejects so that pressing the button also covers a retry that fails again.
  const refetchQuery = jest.fn().mockRejectedValue(error);
  const Screen = () => (
    <QueryContent<{name: string | null}, string>
      query={{...query, refetch: refetchQuery}}
      select={({name}) => name}
      skeleton={<Text>Skeleton</Text>}
      module="test"
    >
      {name => <Text>{name}</Text>}
    </QueryContent>
  );
  await renderScreen(Screen);
  expect(await screen.findByText(text)).toBeVisible();
  // Only the error rows have this button. For the others the query returns null, and the last
  // expectation checks that nothing was refetched.
  const retry = screen.queryByRole('button', {name: 'Try again'});
  if (retry) await userEvent.press(retry);
  expect(refetchQuery).toHaveBeenCalledTimes(retry ? 1 : 0);
});

it('retries all failed queries with one tap, including those of nested content', async () => {
  const backend = createDemoBackend();
  for (const match of ['ClientWorkoutHistory', 'StepsWidget_WeeklySteps']) {
    // Each fault applies once, so the first request of either query fails and the next one can
    // succeed.
    backend.faults.add({match, message: 'Broken', times: 1});
  }
  // Created outside the component to keep the variables the same on every render. A new end time
  // per render would ask for different data each time.
  const week = {from: new Date(0).toISOString(), to: new Date().toISOString()};
  const Screen = () => {
    // Both queries belong to the outer component, so they start together, although the inner
    // content isn't mounted until the steps have loaded.
    const steps = useQuery(StepsWidget_WeeklyStepsDocument, {variables: week});
    const workouts = useQuery(ClientWorkoutHistoryDocument, {variables: {offset: 0}});
    return (
      <QueryContent query={steps} select={({me}) => me?.profile} module="test">
        {() => (
          <QueryContent query={workouts} select={({clientWorkout}) => clientWorkout} module="test">
            {() => <Text>Steps and workouts</Text>}
          </QueryContent>
        )}
      </QueryContent>
    );
  };
  jest.spyOn(console, 'warn').mockImplementation();
  await renderScreen(Screen, {backend});
  // This is the only tap. If it retried just the steps, the nested content would show its own
  // error screen and the text below wouldn't appear.
  await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
  expect(await screen.findByText('Steps and workouts')).toBeVisible();
  jest.mocked(console.warn).mockRestore();
});
