/*
 * Tests the permission screen with a mocked platform location, by pressing its button and checking
 * where that leads. `pressContinue` takes the permission before and after the system request,
 * which is what the screen bases its choice of dialog on. Background access is undetermined by
 * default, so the screen gets past its first check and reaches the request.
 */
import {fireEvent, screen, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {deviceSettings} from '@/platform/deviceSettings';
import {phoneLocation} from '@/platform/location';
import type {LocationPermissionResult} from '@/platform/location.types';
import {renderScreen} from '@testing/renderScreen';

import {LocationPermissionsScreen} from './LocationPermissionsScreen';

const undetermined: LocationPermissionResult = {status: 'undetermined', granted: false, isPrecise: false};
const denied: LocationPermissionResult = {status: 'denied', granted: false, isPrecise: false};
/**
 * Granted like the one below; only `isPrecise` tells them apart.
 */
const approximate: LocationPermissionResult = {status: 'granted', granted: true, isPrecise: false};
const granted: LocationPermissionResult = {status: 'granted', granted: true, isPrecise: true};

const requestInBackground = jest.spyOn(phoneLocation.backgroundPermission, 'request');
const openSettings = jest.spyOn(deviceSettings, 'openApp').mockResolvedValue();

/**
 * The request also changes what later reads return, because the screen reads the permission again
 * after asking. With undetermined before and approximate after, the first read gives undetermined
 * and the one after the request gives approximate, which opens the dialog about the precise
 * location.
 */
async function pressContinue(before: LocationPermissionResult, after: LocationPermissionResult) {
  const read = jest.spyOn(phoneLocation.permission, 'get').mockResolvedValue(before);
  jest.spyOn(phoneLocation.permission, 'request').mockImplementation(async () => {
    read.mockResolvedValue(after);
    return after;
  });
  await renderScreen(LocationPermissionsScreen, {params: {type: 'running'}, leadsTo: ['StartActivityScreen']});
  fireEvent.press(screen.getByRole('button', {name: 'Continue'}));
}

beforeEach(() => {
  // Clears the recorded calls but keeps the implementations, so `openSettings` still resolves in
  // each test. Without it, calls from one test would count in the next.
  jest.clearAllMocks();
  jest.spyOn(phoneLocation.backgroundPermission, 'get').mockResolvedValue(undetermined);
  requestInBackground.mockResolvedValue(granted);
});

it('explains the use of the location in the background before requesting it', async () => {
  // Spied on before rendering, so that a request made while the screen mounts would be noticed
  // too.
  const ask = jest.spyOn(phoneLocation.permission, 'request');
  await renderScreen(LocationPermissionsScreen, {params: {type: 'running'}});
  expect(screen.getByText(/collects location data .* even when the app is closed or not in use/)).toBeVisible();
  expect(ask).not.toHaveBeenCalled();
});

it('continues once the precise location is allowed', async () => {
  await pressContinue(undetermined, granted);
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('StartActivityScreen'));
});

// Both cases end in a dialog with the same settings button, so the text is what proves that the
// right one was chosen.
it.each([
  {
    title: 'only the approximate location is allowed',
    before: undetermined,
    after: approximate,
    text: /turn on "Precise Location"/,
  },
  {
    title: 'the permission was denied before',
    before: denied,
    after: denied,
    text: /set the Location Access to 'Always'/,
  },
])('links to the settings if $title', async ({before, after, text}) => {
  await pressContinue(before, after);
  expect(await screen.findByText(text)).toBeTruthy();
  // Background access isn't requested as long as the precise location is missing.
  expect(requestInBackground).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', {name: 'Go to settings'}));
  await waitFor(() => expect(openSettings).toHaveBeenCalledTimes(1));
});
