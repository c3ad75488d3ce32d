/*
 * Presses Connect with three different answers of the mocked health store, and checks the saved
 * status, the button, the sync section, the error and the calls to the phone.
 */
import {screen, userEvent} from '@testing-library/react-native';

import {getIsIntegrationEnabled} from '@/core/healthIntegration';
import {health} from '@/platform/health';
import {keyValueStore} from '@/platform/keyValueStore';
import {renderScreen} from '@testing/renderScreen';

import {GoogleFitScreen} from './GoogleFitScreen';

jest.mock('@/platform/health', () => ({
  health: {connect: jest.fn(), requestPermission: jest.fn(), openSettings: jest.fn()},
}));
const phone = jest.mocked(health);

const none = {success: false, message: 'None'};
/**
 * The test compares its answer with this object by identity, to expect the settings to open in
 * this case only.
 */
const missing = {...none, isMissing: true};

it.each([
  ['connects even if the user denies the permission', {success: true}, true, false],
  ['shows an error if there is no health store', none, false, true],
  ['opens the health store if it has to be installed', missing, false, false],
])('%s', async (_name, answer, isConnected, hasError) => {
  // Removes what an earlier case saved, so that each one starts disconnected.
  keyValueStore.remove(...keyValueStore.keys());
  phone.connect.mockResolvedValue(answer);
  // Permission is refused in each case, but only a successful connection gets as far as asking.
  phone.requestPermission.mockResolvedValue('denied');
  await renderScreen(GoogleFitScreen);
  const connect = await screen.findByRole('button', {name: 'Connect'});
  await userEvent.press(connect);
  expect(getIsIntegrationEnabled()).toBe(isConnected);
  expect(connect.props.accessibilityState).toMatchObject({disabled: isConnected});
  expect(screen.queryByText('Sync last 30 days') !== null).toBe(isConnected);
  expect(screen.queryByText('Something went wrong') !== null).toBe(hasError);
  expect(phone.requestPermission).toHaveBeenCalledTimes(isConnected ? 1 : 0);
  expect(phone.openSettings).toHaveBeenCalledTimes(answer === missing ? 1 : 0);
  // Resets the call counts for the next case.
  jest.clearAllMocks();
});
