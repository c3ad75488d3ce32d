/*
 * Renders the account screens and operates them as a user would, by visible text and by role.
 * Faults added to the demo backend make single requests fail, which shows how the screens recover:
 * the logout can be repeated, and a refused setting returns to its former value.
 */
import {screen, userEvent} from '@testing-library/react-native';

import {useMeasurementSystem} from '@/shared/measurement';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {MeasurementSystemSettingsScreen} from './settings/MeasurementSystemSettingsScreen';
import {SettingsScreen} from './settings/SettingsScreen';
import {YouScreen} from './you/YouScreen';

it('shows who is signed in and with which coach, and leads to the settings', async () => {
  await renderScreen(YouScreen, {leadsTo: ['SettingsScreen']});
  for (const text of ['Maja Holm', 'client@demo.test', 'Elin Dahl']) expect(await screen.findByText(text)).toBeVisible();
  await userEvent.press(screen.getByRole('button', {name: 'Settings'}));
  expect(screen.getByText(/^SettingsScreen/)).toBeVisible();
});

describe('"Log out"', () => {
  it('signs out on the first press', async () => {
    await renderScreen(SettingsScreen);
    await userEvent.press(await screen.findByRole('button', {name: 'Log out'}));
    expect(await screen.findByText('Signed out')).toBeVisible();
  });

  it('can be pressed again when it has failed', async () => {
    const {backend} = await renderScreen(SettingsScreen);
    const button = await screen.findByRole('button', {name: 'Log out'});
    // The fault applies once, so the first press fails and the second can succeed.
    backend.faults.add({match: '/logout', status: 0, times: 1});
    await userEvent.press(button);
    // Waits until the button is no longer busy, because a press during the running attempt
    // wouldn't test a retry.
    expect(await screen.findByRole('button', {name: 'Log out', busy: false})).toBeEnabled();
    await userEvent.press(button);
    expect(await screen.findByText('Signed out')).toBeVisible();
  });
});

describe('the measurement system', () => {
  // Shows the value next to the settings screen, read through the shared hook. This proves that a
  // change reaches other components and not just the radio buttons.
  function Screen() {
    const measurementSystem = useMeasurementSystem();
    return (
      <>
        <Text>In force: {JSON.stringify(measurementSystem)}</Text>
        <MeasurementSystemSettingsScreen />
      </>
    );
  }

  it('changes everywhere at once, and back when the server refuses it', async () => {
    jest.spyOn(console, 'warn').mockImplementation();
    const backend = createDemoBackend();
    // The delay of 300 ms leaves time to see "imperial" on the screen before the refusal arrives.
    backend.faults.add({match: 'MeasurementSystemSettingsScreen_Update', message: 'No', delay: 300});
    await renderScreen(Screen, {backend});
    await userEvent.press(await screen.findByRole('radio', {name: 'Imperial'}));
    // Must come before the wait for the error message, since by then the value is "metric" again.
    expect(screen.getByText(/In force.*imperial/)).toBeVisible();
    expect(await screen.findByText('Something went wrong')).toBeVisible();
    expect(screen.getByText(/In force.*metric/)).toBeVisible();
  });
});
