import {fireEvent, screen, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {deviceSettings} from '@/platform/deviceSettings';
import {phoneLocation} from '@/platform/location';
import type {LocationPermissionAnswer} from '@/platform/location.types';
import {renderScreen} from '@testing/renderScreen';

import {LocationPermissionsScreen} from './LocationPermissionsScreen';

const unasked: LocationPermissionAnswer = {status: 'undetermined', granted: false, isPrecise: false};
const refused: LocationPermissionAnswer = {status: 'denied', granted: false, isPrecise: false};
const approximate: LocationPermissionAnswer = {status: 'granted', granted: true, isPrecise: false};
const granted: LocationPermissionAnswer = {status: 'granted', granted: true, isPrecise: true};

const askInBackground = jest.spyOn(phoneLocation.backgroundPermission, 'request');
const openSettings = jest.spyOn(deviceSettings, 'openApp').mockResolvedValue();

async function pressContinue(before: LocationPermissionAnswer, after: LocationPermissionAnswer) {
  const read = jest.spyOn(phoneLocation.permission, 'get').mockResolvedValue(before);
  jest.spyOn(phoneLocation.permission, 'request').mockImplementation(async () => {
    read.mockResolvedValue(after);
    return after;
  });
  await renderScreen(LocationPermissionsScreen, {params: {type: 'running'}, leadsTo: ['StartActivityScreen']});
  fireEvent.press(screen.getByRole('button', {name: 'Continue'}));
}

beforeEach(() => {
  jest.clearAllMocks();
  jest.spyOn(phoneLocation.backgroundPermission, 'get').mockResolvedValue(unasked);
  askInBackground.mockResolvedValue(granted);
});

it('explains the use in the background before the phone asks for the location', async () => {
  const ask = jest.spyOn(phoneLocation.permission, 'request');
  await renderScreen(LocationPermissionsScreen, {params: {type: 'running'}});
  expect(screen.getByText(/collects location data .* even when the app is closed or not in use/)).toBeVisible();
  expect(ask).not.toHaveBeenCalled();
});

it('leads to the recording once the phone tells exactly where it is', async () => {
  await pressContinue(unasked, granted);
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('StartActivityScreen'));
});

it.each([
  {title: 'shares only the neighbourhood', before: unasked, after: approximate, text: /turn on "Precise Location"/},
  {title: 'has refused before', before: refused, after: refused, text: /set the Location Access to 'Always'/},
])('shows the way to the settings to who $title', async ({before, after, text}) => {
  await pressContinue(before, after);
  expect(await screen.findByText(text)).toBeTruthy();
  expect(askInBackground).not.toHaveBeenCalled();
  fireEvent.press(screen.getByRole('button', {name: 'Go to settings'}));
  await waitFor(() => expect(openSettings).toHaveBeenCalledTimes(1));
});
