/*
 * Tests the upgrade request against a demo backend with injected faults. A real failure must leave
 * the screen open for a retry, while a lost response must count as success. In both cases the
 * opener's callback may run only once.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';

import {createDemoBackend} from '@demo/backend';
import {getDemoClient} from '@testing/getDemoClient';
import {renderScreen} from '@testing/renderScreen';

import {UpsellingScreen} from './UpsellingScreen';

it('can retry a failed request, and reports success once', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const backend = createDemoBackend();
  // `times: 1` breaks only the first request, so the second press gets through.
  backend.faults.add({match: 'UpsellingScreen_RequestUpgradeToPersonalCoaching', message: 'broken', times: 1});
  const onUpgradeRequested = jest.fn();
  await renderScreen(UpsellingScreen, {backend, account: 'basic@demo.test', params: {onUpgradeRequested}});
  const request = screen.getByRole('button', {name: 'Request upgrade'});
  await userEvent.press(request);
  expect(await screen.findByText('Something went wrong')).toBeVisible();
  // The callback must wait for a success, or the opener would take the failed request as done.
  expect(onUpgradeRequested).not.toHaveBeenCalled();

  await userEvent.press(request);
  // No button is left once the screen has closed, not even the close button.
  await waitFor(() => expect(screen.queryByRole('button')).toBeNull());
  expect(onUpgradeRequested).toHaveBeenCalledTimes(1);
});

it('disables the button if an upgrade was already requested', async () => {
  const backend = createDemoBackend();
  // Set before rendering, so the first profile the screen loads already has the request.
  getDemoClient(backend, 'basic@demo.test').period.upgradeRequestedAt = new Date().toISOString();
  await renderScreen(UpsellingScreen, {backend, account: 'basic@demo.test'});
  expect(await screen.findByRole('button', {name: 'Requested'})).toBeDisabled();
});

it('counts as requested if only the response was lost', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  const backend = createDemoBackend();
  // Unlike the fault with a message, this one loses the response after the backend has applied the
  // mutation. The screen finds out by reading the profile again.
  backend.faults.add({match: 'UpsellingScreen_RequestUpgradeToPersonalCoaching', status: 0, times: 1});
  const onUpgradeRequested = jest.fn();
  await renderScreen(UpsellingScreen, {backend, account: 'basic@demo.test', params: {onUpgradeRequested}});
  await userEvent.press(screen.getByRole('button', {name: 'Request upgrade'}));
  await waitFor(() => expect(onUpgradeRequested).toHaveBeenCalledTimes(1));
  // The check on the server comes before any error toast, so the user sees no failure.
  expect(screen.queryByText('Something went wrong')).toBeNull();
});
