/*
 * Runs the settings screens against a demo backend and checks both what is on screen and what the
 * backend has stored. Tests prepare the first client, render a screen, and add faults to delay or
 * fail particular requests. The delays make the time between a tap and its response observable,
 * which is how optimistic changes are told apart from confirmed ones.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';
import type {ComponentType} from 'react';

import {setRegion} from '@/core/region';
import {useMeasurementSystem} from '@/shared/measurement';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {ChatAISuggestionsSettingsScreen} from './ChatAISuggestionsSettingsScreen';
import {EmailNotificationSettingsScreen} from './EmailNotificationSettingsScreen';
import {MeasurementSystemSettingsScreen} from './MeasurementSystemSettingsScreen';
import {SettingsScreen} from './SettingsScreen';

type Client = ReturnType<ReturnType<typeof createDemoBackend>['store']>['clients'][number];

/**
 * Applies `change` before rendering, so the screen starts out with the prepared client. `settings`
 * is a function because it looks up the client's settings anew at each call, after the screen may
 * have changed them.
 */
async function open(Screen: ComponentType, change: (client: Client) => void = () => undefined, leadsTo?: string[]) {
  const backend = createDemoBackend();
  const client = backend.store().clients[0]!;
  change(client);
  await renderScreen(Screen, {backend, leadsTo});
  return {backend, settings: () => client.profile.settings!};
}

const findSwitch = (name: string) => screen.findByRole('switch', {name});

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());

describe('the settings screen', () => {
  it.each<[string, string, boolean, (client: Client) => void]>([
    ['Technical support', 'a free client', false, ({period}) => (period.productType = 'free')],
    ['Technical support', 'any other client', true, ({period}) => (period.productType = 'bootcamp')],
    [
      'Coaching with AI',
      'a client who wasn’t asked',
      false,
      ({profile}) => (profile.settings!.chatAISuggestionsStatus = 'notSent'),
    ],
    [
      'Coaching with AI',
      'a client who has declined',
      true,
      ({profile}) => (profile.settings!.chatAISuggestionsStatus = 'rejected'),
    ],
  ])('shows "%s" to %s: %s', async (row, _, isShown, change) => {
    await open(SettingsScreen, change);
    // Waiting for a row that is expected in every case shows that the list has rendered. Without
    // it, the cases that expect no row would pass on a screen that is still empty.
    expect(await screen.findByRole('button', {name: 'Membership'})).toBeVisible();
    expect(screen.queryAllByRole('button', {name: row})).toHaveLength(isShown ? 1 : 0);
  });

  it("opens the coach's privacy policy in the client's region", async () => {
    await open(SettingsScreen, undefined, ['WebViewScreen']);
    const row = await screen.findByRole('button', {name: 'Privacy Policy'});
    // The region changes when the row is already on screen, so an address fixed at the first
    // render would not match.
    setRegion('US');
    await userEvent.press(row);
    expect(
      screen.getByText(/^WebViewScreen.*https:\/\/us\.test\/[\w-]+\/data-policy\?locale=en-US".*"pdf"/),
    ).toBeVisible();
    // The region outlives the test, so it is set to EU for the ones that follow.
    setRegion('EU');
  });
});

describe('"Log out"', () => {
  it('logs out on the first tap', async () => {
    await open(SettingsScreen);
    await userEvent.press(await screen.findByRole('button', {name: 'Log out'}));
    expect(await screen.findByText('Signed out')).toBeVisible();
  });

  it('can be retried after an error', async () => {
    const {backend} = await open(SettingsScreen);
    const button = await screen.findByRole('button', {name: 'Log out'});
    // Fails one request only, so the second tap gets through.
    backend.faults.add({match: '/logout', status: 0, times: 1});
    await userEvent.press(button);
    // The button must have left its busy state before it is pressed again, otherwise the second
    // tap could fall into the first attempt.
    expect(await screen.findByRole('button', {name: 'Log out', busy: false})).toBeEnabled();
    await userEvent.press(button);
    expect(await screen.findByText('Signed out')).toBeVisible();
  });
});

describe('the measurement system', () => {
  // Prints the shared measurement system above the real screen, so the tests see the value other
  // screens would get and not just the selected radio button.
  function Screen() {
    const measurementSystem = useMeasurementSystem();
    return (
      <>
        <Text>Current: {JSON.stringify(measurementSystem)}</Text>
        <MeasurementSystemSettingsScreen />
      </>
    );
  }

  it('changes immediately, and reverts if the request fails', async () => {
    const {backend} = await open(Screen);
    // The delay holds the error back long enough for the imperial value to be seen first. Without
    // it, the revert could come before the check.
    backend.faults.add({match: 'MeasurementSystemSettingsScreen_Update', message: 'No', delay: 300});
    await userEvent.press(await screen.findByRole('radio', {name: 'Imperial'}));
    expect(screen.getByText(/Current.*imperial/)).toBeVisible();
    expect(await screen.findByText('Something went wrong')).toBeVisible();
    expect(screen.getByText(/Current.*metric/)).toBeVisible();
  });

  it('ends up as last selected, even if an earlier change is retried', async () => {
    const {backend, settings} = await open(Screen);
    backend.faults.add({match: 'MeasurementSystemSettingsScreen_Update', status: 500, times: 1});
    await userEvent.press(await screen.findByRole('radio', {name: 'Imperial'}));
    await userEvent.press(await screen.findByRole('radio', {name: 'Metric'}));
    // The order of these two waits is the point: the failed imperial request has to be stored
    // before metric. If its retry came last, the client would end up with imperial despite having
    // chosen metric.
    await waitFor(() => expect(settings().measurementSystem).toBe('imperial'));
    await waitFor(() => expect(settings().measurementSystem).toBe('metric'));
    expect(screen.getByText(/Current.*metric/)).toBeVisible();
  });
});

describe('an email switch', () => {
  it('changes immediately, without changing the other switch', async () => {
    const {backend, settings} = await open(EmailNotificationSettingsScreen);
    backend.faults.add({match: 'EmailNotificationSettingsScreen_Update', delay: 200});
    await userEvent.press(await findSwitch('Campaign emails'));
    expect(await findSwitch('Campaign emails')).toBeChecked();
    // The switch is already on while the backend still has the old value, so the change on screen
    // can't come from the response.
    expect(settings().sendBroadcastEmail).toBe(false);
    await waitFor(() => expect(settings()).toMatchObject({sendBroadcastEmail: true, sendNewMessageEmail: true}));
  });

  it('reverts if the request fails', async () => {
    const {backend} = await open(EmailNotificationSettingsScreen);
    backend.faults.add({match: 'EmailNotificationSettingsScreen_Update', message: 'No', delay: 200});
    await userEvent.press(await findSwitch('New message emails'));
    // This switch starts on, so off is the optimistic state and on, after the error, is the
    // reverted one.
    expect(await findSwitch('New message emails')).not.toBeChecked();
    expect(await screen.findByText('Something went wrong')).toBeVisible();
    expect(await findSwitch('New message emails')).toBeChecked();
  });
});

describe('the AI consent', () => {
  const setPending = ({profile}: Client) => (profile.settings!.chatAISuggestionsStatus = 'pending');

  it('changes only after the server has stored it', async () => {
    const {settings} = await open(ChatAISuggestionsSettingsScreen, setPending);
    // The rounds build on each other: the first tap takes the consent from pending to accepted,
    // the second from accepted to rejected.
    for (const [isOn, status] of [
      [true, 'accepted'],
      [false, 'rejected'],
    ] as const) {
      await userEvent.press(await findSwitch('Allow my coach to use AI'));
      await waitFor(() => expect(screen.getByRole('switch', {checked: isOn})).toBeEnabled());
      // Read without waiting: once the switch shows the new state, the backend must already have
      // it. An optimistic switch could fail here.
      expect(settings().chatAISuggestionsStatus).toBe(status);
    }
  });

  it('stays unchanged if the request fails', async () => {
    const {backend} = await open(ChatAISuggestionsSettingsScreen, setPending);
    backend.faults.add({match: 'ChatAISuggestionsSettingsScreen_PROFILE_UPDATE_SETIINGS', message: 'No'});
    await userEvent.press(await findSwitch('Allow my coach to use AI'));
    expect(await screen.findByText(/unable to update your settings/)).toBeVisible();
    expect(await findSwitch('Allow my coach to use AI')).not.toBeChecked();
  });
});
