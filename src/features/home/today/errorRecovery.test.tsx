/*
 * Checks that failing widgets on Today show an error instead of a misleading value, and that four
 * different events make all of them load again. Each case breaks the same four requests, waits
 * until the screen is quiet, repairs the backend and then triggers one event. The quiet phase
 * matters: without it, an automatic retry could pass for a recovery caused by the event.
 */
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {network} from '@/platform/network';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {setAppState} from '@testing/setAppState';
import {waitMs} from '@testing/waitMs';

import {TodayScreen} from './TodayScreen';

/**
 * Shared by all cases, so it has to be reset before each one; otherwise faults and data could
 * carry over.
 */
const backend = createDemoBackend();
const WIDGETS = ['FoodDiaryWidget_CaloriesLoggedQuery', 'StepsWidget_WeeklySteps', 'WeightGoal', 'TodoWidget_Tasks'];
const HEADINGS = ['Food diary', 'Steps', 'Weight', 'Things to do'];

/**
 * Set by the mock below when the app subscribes, so a case can announce the return of the network
 * itself.
 */
let returnNetwork: () => void;

const waitForRequests = () => waitMs(400);

// The mock replaces the real network listener and returns an unsubscribe function that does
// nothing. If there are several subscriptions, the last listener is kept.
beforeEach(() => {
  backend.reset();
  jest.spyOn(console, 'warn').mockImplementation();
  jest.spyOn(network, 'onReturn').mockImplementation(listener => {
    returnNetwork = listener;
    return () => undefined;
  });
});
afterEach(() => jest.restoreAllMocks());

it.each<[string, () => unknown]>([
  [
    'the user taps "Try again" on one widget',
    () => userEvent.press(screen.getAllByRole('button', {name: 'Try again'})[0]!),
  ],
  ['the app returns to the foreground', () => setAppState('active')],
  ['the network returns', () => act(() => returnNetwork())],
  [
    'the user returns to the tab',
    () => {
      // Leaving and coming back are separate `act` calls, so that the loss of focus is processed
      // before the return.
      act(() => navigationRef.navigate('SettingsScreen'));
      act(() => navigationRef.goBack());
    },
  ],
])(
  'Today shows errors instead of values if widgets fail, and retries them all when %s',
  async (_case, triggerRecovery) => {
    // Faults have to be in place before rendering, so that the first requests already fail.
    for (const match of WIDGETS) backend.faults.add({match, message: 'Broken'});
    await renderScreen(TodayScreen, {backend, leadsTo: ['SettingsScreen']});
    await waitFor(() => expect(screen.getAllByText('Something went wrong')).toHaveLength(WIDGETS.length));
    for (const name of HEADINGS) expect(screen.getByRole('header', {name})).toBeVisible();
    expect(screen.queryByText(/logged today|Steps today|ID:/)).toBeNull();

    // No retries before that.
    await waitForRequests();
    // The spy starts only after a first wait, so requests still under way from rendering aren't
    // counted. The second wait then has to pass without a single request.
    const requests = jest.spyOn(backend, 'fetch');
    await waitForRequests();
    expect(requests).not.toHaveBeenCalled();

    // Repairing the backend comes first; otherwise the triggered retry would fail again.
    backend.faults.clear();
    await triggerRecovery();
    expect(await screen.findByText(/^1,?058 calories logged today$/)).toBeVisible();
    expect(await screen.findByText('Steps today')).toBeVisible();
    await waitFor(() => expect(screen.queryByText('Something went wrong')).toBeNull());
  },
);
