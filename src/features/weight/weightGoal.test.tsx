/*
 * Tests the weight feature through its screens, against a demo backend whose records the tests can
 * read and change. Typically, `backendWith` prepares a client, `renderScreen` shows a screen, and
 * the test then checks both the visible text and the stored records. Entries in `backend.faults`
 * make matching requests fail, either a number of `times` or until they're cleared. `Controls`
 * adds buttons for what other parts of the app would trigger.
 */
import {useApolloClient} from '@apollo/client/react';
import {act, fireEvent, screen, userEvent, waitFor} from '@testing-library/react-native';
import {useState} from 'react';
import {DeviceEventEmitter} from 'react-native';

import {refetchActive} from '@/core/graphql/refetchActive';
import {navigationRef} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {Button, Text} from '@/ui';
import {createDemoBackend, type DemoBackend} from '@demo/backend';
import {createStack} from '@testing/createStack';
import {dropResponse} from '@testing/dropResponse';
import {getDemoClient} from '@testing/getDemoClient';
import {findButton, press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';
import {setClock} from '@testing/setClock';

import {WeightGoalEditScreen} from './edit/WeightGoalEditScreen';
import {CreateNewWeightMeasurementScreen} from './logging/CreateNewWeightMeasurementScreen';
import {WeightGoalDetailsScreen} from './progress/WeightGoalDetailsScreen';
import {WeightGoalDetailsScreenWeightLogs} from './progress/WeightGoalDetailsScreenWeightLogs';
import {useWeightGoal} from './useWeightGoal';
import {type WeightLog, weightQueries} from './weightLogs';
import {WeightGoalWidget} from './widget/WeightGoalWidget';

/** A backend with a client who has these weight logs and no goal. */
function backendWith(weights: [measuredAt: string, kilograms: number][], {isImperial = false} = {}) {
  const backend = createDemoBackend();
  const client = getDemoClient(backend);
  // Replaces the demo client's own goals, so that a test sees just those it adds.
  client.weightGoals = [];
  // Ids follow the order of the arguments, so the first weight is always `log 0`, which tests
  // below refer to. Weights are in kilograms, even for an imperial client.
  client.measurements = weights.map(([measuredAt, weight], index) => ({
    id: `log ${index}`,
    metrics: {1: weight},
    measuredAt: new Date(measuredAt).toISOString(),
  }));
  client.profile.settings = {
    ...client.profile.settings,
    measurementSystem: isImperial ? 'imperial' : 'metric',
  } as typeof client.profile.settings;
  // `client` is the backend's own record. Tests change it to simulate the server, and read it to
  // see what was stored.
  return {backend, client};
}

/** Buttons for actions that other features trigger. */
function Controls() {
  const {startNextWeightGoal} = useWeightGoal();
  const client = useApolloClient();
  // A failed refetch leaves the screen as it was, so the button's text is what tells a test that
  // the refetch is over.
  const [isRefreshed, setIsRefreshed] = useState(false);
  const refresh = () => void refetchActive(client, weightQueries).then(() => setIsRefreshed(true));
  return (
    <>
      <Button text="Start next milestone" onPress={() => void startNextWeightGoal()} />
      <Button text={isRefreshed ? 'Refreshed' : 'Refresh'} onPress={refresh} />
    </>
  );
}

/**
 * Needs `Controls` on the screen. The fault has no `times`, so later requests fail too until the
 * test clears the faults. Waiting for the text ensures that the error has arrived before the test
 * checks what is still displayed.
 */
const refreshWithError = async (backend: DemoBackend) => {
  backend.faults.add({match: '*', message: 'broken'});
  await press('Refresh');
  await screen.findByText('Refreshed');
};

describe('useWeightGoal', () => {
  // Calls the hook separately from `Controls`, so it shows the next goal only if both share their
  // state.
  function Other() {
    const {weightGoal} = useWeightGoal().weightGoalInProgress;
    return <Text>{weightGoal ? `Target ${weightGoal.targetInKilograms}` : 'No goal'}</Text>;
  }
  const Screen = () => (
    <>
      <Controls />
      <Other />
    </>
  );

  it('moves on to the next milestone once, in all components', async () => {
    const {backend, client: records} = backendWith([['2026-01-01', 76]]);
    const next = {id: 'next', type: 'deficit', targetInKilograms: 72, isMilestone: false} as const;
    const reached = {id: 'reached', type: 'deficit', targetInKilograms: 77, isMilestone: true} as const;
    // Without `completedAt`, `startNextWeightGoal` would return early.
    records.weightGoals = [{...reached, completedAt: '2026-01-01T08:00:00.000Z', nextWeightGoal: next}];
    await renderScreen(Screen, {backend});
    await screen.findByText('Target 77');
    // The server now has the next goal in first place, while the screen still shows the reached
    // one. The hook has to ask for the reached goal by its id to find out what follows it.
    records.weightGoals.unshift(next);

    await press('Start next milestone');
    expect(await screen.findByText('Target 72')).toBeVisible();
    // The reached goal has moved to index 1. The hook doesn't wait for this mutation, so the test
    // has to.
    await waitFor(() => expect(records.weightGoals[1]?.celebratedAt).toBeTruthy());
    // The displayed goal isn't completed, so this press must do nothing. Otherwise, the target of
    // 72 would be replaced, as this goal has no next one.
    await press('Start next milestone');
    expect(screen.getByText('Target 72')).toBeVisible();
  });

  it('keeps the goal offline, but not after another login', async () => {
    const {backend} = backendWith([['2026-01-01', 76]]);
    getDemoClient(backend).weightGoals = [{id: 'goal', type: 'deficit', targetInKilograms: 70}];
    await renderScreen(Screen, {backend});
    await screen.findByText('Target 70');
    // The error must not remove the goal that was already loaded.
    await refreshWithError(backend);
    expect(screen.getByText('Target 70')).toBeVisible();

    screen.unmount();
    backend.faults.clear();
    // The second client can't load a goal at all. If 70 were displayed now, it could only be left
    // over from the first login.
    backend.faults.add({match: 'WeightGoal', message: 'broken'});
    await renderScreen(Screen, {backend, account: 'new@demo.test'});
    expect(screen.getByText('No goal')).toBeVisible();
  });
});

describe('logging a weight', () => {
  // Restores the real timers, so that a clock set by one test doesn't affect the next.
  afterEach(() => jest.useRealTimers());
  // A function, because the field has to be looked up again on each newly rendered screen.
  const field = () => screen.getByLabelText('Weight');

  it('keeps the input if the server fails, and stores it once', async () => {
    const {backend, client} = backendWith([]);
    // Fails once, so the first "Save" shows the error and the second one succeeds.
    backend.faults.add({match: 'CreateMeasurement', message: 'broken', times: 1});
    await renderScreen(CreateNewWeightMeasurementScreen, {backend});
    // The weight is still empty, which isn't valid.
    expect(screen.getByRole('button', {name: 'Save'})).toBeDisabled();
    // A comma has to work as the decimal separator: 72.5 is expected below.
    await userEvent.type(field(), '72,5');
    await press('Save');
    expect(await screen.findByText('An error occurred')).toBeVisible();
    // Nothing is typed again, so this can only succeed if the form has kept the input.
    await press('Save');
    expect(await screen.findByText('Weight created successfully')).toBeVisible();
    // `toMatchObject` also compares the length of arrays, so a duplicate would fail here.
    expect(client.measurements).toMatchObject([{metrics: {1: 72.5}}]);
  });

  it('updates the weight that burned calories are calculated from', async () => {
    const {backend} = backendWith([]);
    // The profile screen stays mounted below the form. It has to receive the new weight through
    // shared data, not by loading again when it opens.
    const Stack = createStack();
    const ProfileWeight = () => <Text>{`Profile: ${useProfile().clientWeight}`}</Text>;
    await renderScreen(
      () => (
        <Stack.Navigator>
          <Stack.Screen name="Profile" component={ProfileWeight} />
          <Stack.Screen name="CreateNewWeightMeasurementScreen" component={CreateNewWeightMeasurementScreen} />
        </Stack.Navigator>
      ),
      {backend},
    );
    // This client has no logs yet, so there is no weight either.
    expect(screen.getByText('Profile: undefined')).toBeVisible();
    act(() => navigationRef.navigate('CreateNewWeightMeasurementScreen'));
    await userEvent.type(field(), '72.5');
    await press('Save');
    expect(await screen.findByText('Profile: 72.5')).toBeVisible();
  });

  it('uses the later of two weights logged in the same minute', async () => {
    const {backend, client} = backendWith([]);
    for (const [second, weight] of [
      [5, '84'],
      [40, '85'],
    ] as const) {
      // Both times are within 8:20 on 4 March, as months start at 0. If the seconds were dropped,
      // the two logs would have the same time, and it would be unclear which weight is the latest.
      setClock(new Date(2026, 2, 4, 8, 20, second));
      await renderScreen(CreateNewWeightMeasurementScreen, {backend});
      await userEvent.type(field(), weight);
      await press('Save');
      // Waits until the weight is stored, because the screen is unmounted right after it.
      await waitFor(() => expect(client.measurements).toContainEqual(expect.objectContaining({metrics: {1: +weight}})));
      screen.unmount();
    }
    // The backend returns the newest log first, so the weight of 85 comes before 84.
    const [later, earlier] = client.measurements.map(({metrics, measuredAt}) => ({
      metrics,
      at: Date.parse(measuredAt!),
    }));
    expect(later!.metrics).toEqual({1: 85});
    expect(later!.at).toBeGreaterThan(earlier!.at);
  });

  // Matches the first log of `backendWith`, so that editing or deleting it affects the stored
  // record.
  const weightLog = {id: 'log 0', value: '80', measuredAt: '2026-03-04T08:20:00.000Z', source: 'manualLog'};

  it('reports a failed deletion, and deletes the weight on the second attempt', async () => {
    const {backend, client} = backendWith([[weightLog.measuredAt, 80]]);
    const Stack = createStack();
    await renderScreen(
      () => (
        <Stack.Navigator>
          <Stack.Screen name="Log" component={CreateNewWeightMeasurementScreen} initialParams={{weightLog}} />
        </Stack.Navigator>
      ),
      {backend},
    );
    // Added after rendering and limited to one request, so the second attempt gets through.
    backend.faults.add({match: 'DeleteMeasurement', message: 'broken', times: 1});
    // The expected message and the number of logs left after each attempt. The failed one must not
    // remove the log.
    for (const [message, left] of [
      ['An error occurred', 1],
      ['Weight deleted successfully', 0],
    ] as const) {
      await press('Delete');
      await screen.findByText('Are you sure you want to delete this weight log?');
      // The screen and the dialog both have a "Delete" button. The dialog's is the last one.
      await userEvent.press(screen.getAllByRole('button', {name: 'Delete'}).at(-1)!);
      expect(await screen.findByText(message)).toBeVisible();
      expect(client.measurements).toHaveLength(left);
    }
  });

  it("doesn't change values that weren't edited", async () => {
    // 80 kg are displayed as 176.4 lb, which would be about 80.01 kg if converted back. The
    // expected 80 therefore shows that the stored weight was kept.
    const {backend, client} = backendWith([[weightLog.measuredAt, 80]], {isImperial: true});
    await renderScreen(CreateNewWeightMeasurementScreen, {backend, params: {weightLog}});
    expect(field().props.value).toBe('176.4');
    // The form becomes valid without any typing, once the first validation has finished.
    await waitFor(() => expect(screen.getByRole('button', {name: 'Save'})).toBeEnabled());
    await press('Save');
    expect(await screen.findByText('Weight updated successfully')).toBeVisible();
    // The day is the same as before, so the time must not change to the current one.
    expect(client.measurements).toMatchObject([{metrics: {1: 80}, measuredAt: weightLog.measuredAt}]);
  });
});

describe('weight history', () => {
  it('stays visible if a refetch fails, and opens the source of a weight', async () => {
    const {backend} = backendWith([
      ['2026-03-04', 79.4],
      ['2026-02-04', 80],
    ]);
    const Screen = () => (
      <>
        <Controls />
        <WeightGoalDetailsScreen />
      </>
    );
    const [, checkIn] = getDemoClient(backend).measurements;
    // With a response id, the log is displayed as a check-in and can be pressed. The other one
    // remains a manual log.
    Object.assign(checkIn!, {coachFormResponseId: 'response'});
    // Targets of the navigation. They display their name and params, which the expectations below
    // search for.
    await renderScreen(Screen, {backend, leadsTo: ['CreateNewWeightMeasurementScreen', 'CheckInScreen']});
    await screen.findByText('79.4');
    await refreshWithError(backend);
    await userEvent.press(screen.getByText('79.4'));
    expect(await screen.findByText(/CreateNewWeightMeasurementScreen .*"id":"log 0"/)).toBeVisible();
    act(() => {
      navigationRef.goBack();
    });
    await userEvent.press(screen.getByText('From check-in'));
    // It's the only check-in of the list, so it's also the client's first.
    expect(await screen.findByText(/CheckInScreen .*"response".*"isFirstCheckIn":true/)).toBeVisible();
  });

  it("doesn't open a check-in without a response id", async () => {
    // Passed to the list directly, so the test controls the source and the missing id without a
    // backend.
    const checkIn = {id: 'log', value: '80', measuredAt: '2026-03-04T08:20:00.000Z', coachFormResponseId: null};
    const Logs = () => (
      <WeightGoalDetailsScreenWeightLogs measurements={[{...checkIn, source: 'checkIn'} as WeightLog]} />
    );
    // The target exists, so an unwanted navigation would be noticed below.
    await renderScreen(Logs, {leadsTo: ['CheckInScreen']});
    await userEvent.press(await screen.findByText('From check-in'));
    expect(screen.queryByText(/^CheckInScreen/)).toBeNull();
  });

  // Either the whole request fails or just the field with the logs. Both must lead to the retry
  // button and not to an empty list, which would look as if the client had no weights.
  it.each([{message: 'broken'}, {field: 'metricHistory'}])('can be retried after %j', async failure => {
    const {backend} = backendWith([['2026-03-04', 79.4]]);
    backend.faults.add({match: 'WeightGoalDetailsScreen_WeightLogs', ...failure, times: 1});
    await renderScreen(WeightGoalDetailsScreen, {backend});
    await userEvent.press(await screen.findByRole('button', {name: 'Try again'}));
    expect(await screen.findByText('79.4')).toBeVisible();
  });
});

describe('a new weight goal', () => {
  it('uses the latest weight, and is saved once', async () => {
    // The latest weight is deliberately not the first one, so the form has to go by date and not
    // by position.
    const {backend, client} = backendWith([
      ['2026-02-04', 80],
      ['2026-03-04', 75.9],
    ]);
    const onComplete = jest.fn();
    // The server receives the goal, but its first response is lost.
    const answer = backend.fetch.bind(backend);
    // Makes sure that just one response is lost, so a retry can succeed.
    let isLost = false;
    backend.fetch = async request => {
      // Reads a clone, because a request's body can be read only once and the backend still needs
      // it.
      const isNewGoal = (await request.clone().text()).includes('weightGoalCreate');
      // The backend answers before the error is thrown, so the goal is already stored when the
      // form sees a failure.
      const response = await answer(request);
      if (!isNewGoal || isLost) return response;
      isLost = true;
      // The kind of error that `fetch` throws when the connection fails.
      throw new TypeError('Network request failed');
    };
    await renderScreen(WeightGoalEditScreen, {backend, params: {onComplete}});
    expect((await screen.findByLabelText('What is your current weight?')).props.value).toBe('75.9');
    const target = screen.getByLabelText('What is your target weight?');
    // Low enough to be rejected, so the form must stay on this step and explain why.
    await userEvent.type(target, '30');
    await press('Next');
    expect(await screen.findByText('Target weight is too low')).toBeVisible();
    expect(screen.getByText(/low BMI category/)).toBeVisible();

    await userEvent.clear(target);
    await userEvent.type(target, '72,5');
    await press('Next');
    expect(await screen.findByText(/weight loss target of 0.5 kg per week/)).toBeVisible();
    // A double tap on "Next" must not press "Save".
    fireEvent.press(screen.getByRole('button', {name: 'Save'}));
    // A press that was accepted would have started saving and made the button busy.
    expect(screen.getByRole('button', {name: 'Save'})).not.toBeBusy();
    const save = await findButton('Save');
    // `fireEvent` doesn't wait between the presses, so the second one comes while the first is
    // still being handled.
    fireEvent.press(save);
    fireEvent.press(save);
    expect(await screen.findByText('Weight goal saved')).toBeVisible();
    // Proves that the response was really lost. Otherwise, the checks below would say nothing
    // about retries.
    expect(isLost).toBe(true);
    // Two presses and a lost response must still result in a single goal.
    expect(client.weightGoals).toMatchObject([{targetInKilograms: 72.5}]);
    expect(onComplete).toHaveBeenCalledTimes(1);
  });

  it('in pounds is displayed as entered, and is reached at this weight', async () => {
    const {backend, client} = backendWith([['2026-03-04', 80]], {isImperial: true});
    await renderScreen(WeightGoalEditScreen, {backend, params: {onComplete: jest.fn()}});
    // 150 lb are about 68.04 kg. If the target were stored as 68, the widget could still show 150,
    // but logging the same 150 lb would miss it.
    await userEvent.type(await screen.findByLabelText('What is your target weight?'), '150');
    await press('Next');
    await press('Save');
    await screen.findByText('Weight goal saved');
    screen.unmount();

    await renderScreen(WeightGoalWidget, {backend});
    expect(await screen.findByText('150 lbs')).toBeVisible();
    screen.unmount();

    await renderScreen(CreateNewWeightMeasurementScreen, {backend});
    await userEvent.type(screen.getByLabelText('Weight'), '150');
    await press('Save');
    await screen.findByText('Weight created successfully');
    // The backend has marked the goal as reached, although the logged weight is equal to the
    // target and not below it.
    expect(client.weightGoals).toMatchObject([{completedAt: expect.any(String)}]);
  });

  it('in pounds can be to keep the current weight', async () => {
    const {backend, client} = backendWith([['2026-03-04', 80]], {isImperial: true});
    await renderScreen(WeightGoalEditScreen, {backend, params: {onComplete: jest.fn()}});
    // The current weight as it's displayed. Converted, it's about 80.01 kg, so a plain comparison
    // with 80 would take it for a goal to gain weight.
    await userEvent.type(await screen.findByLabelText('What is your target weight?'), '176.4');
    await press('Next');
    await press('Save');
    await screen.findByText('Weight goal saved');
    expect(client.weightGoals).toMatchObject([{type: 'maintenance', targetInKilograms: 80}]);
  });

  it('is stored once if the response was lost and the next attempt has a later target date', async () => {
    const {backend, client} = backendWith([['2026-03-04', 80]]);
    await renderScreen(WeightGoalEditScreen, {backend, params: {onComplete: jest.fn()}});
    await userEvent.type(await screen.findByLabelText('What is your target weight?'), '75');
    await press('Next');
    // The first attempt reaches the server, but the form doesn't get the answer.
    dropResponse('WeightGoalEditScreen_CreateWeightGoal');
    // Requests that follow fail as well, so the form can't find out that the goal exists and has
    // to show the error.
    backend.faults.add({match: 'WeightGoal', message: 'broken'});
    await press('Save');
    await screen.findByText('An error occurred. Please try again.');
    backend.faults.clear();
    // Goes back to the previous step, so that the second attempt passes through "Next" again
    // instead of repeating the same request.
    act(() => DeviceEventEmitter.emit('hardwareBackPress'));
    await press('Next');
    await press('Save');
    await screen.findByText('Weight goal saved');
    // The second attempt must be recognized as the same goal, even though its input differs.
    expect(client.weightGoals).toHaveLength(1);
  });
});

// Each row has a name for the test's title, the fields that differ from the default goal, the
// expected heading and the number of progress bars.
it.each([
  ['maintenance', {type: 'maintenance', targetInKilograms: 76}, 'Maintain weight', 0],
  ['a reached milestone', {completedAt: '2026-01-01', isMilestone: true}, 'Milestone', 1],
] as const)('WeightGoalWidget shows %s', async (_, goal, title, bars) => {
  const {backend, client} = backendWith([
    ['2026-03-04', 76],
    ['2026-02-04', 80],
  ]);
  // The row's fields come last, so they override the defaults: maintenance replaces both type and
  // target, while the milestone keeps the target of 77.
  client.weightGoals = [{id: 'goal', type: 'deficit', targetInKilograms: 77, ...goal}];
  await renderScreen(WeightGoalWidget, {backend, leadsTo: ['WeightGoalDetailsScreen']});
  expect(await screen.findByText(title)).toBeVisible();
  // `queryAllByRole` returns an empty array if there is none, so it works for 0 as well.
  expect(screen.queryAllByRole('progressbar')).toHaveLength(bars);
  // The difference between the first weight of 80 and the current 76.
  expect(screen.getByText(/4.0 kg/)).toBeVisible();
  await userEvent.press(screen.getByText(title));
  expect(await screen.findByText(/WeightGoalDetailsScreen/)).toBeVisible();
});
