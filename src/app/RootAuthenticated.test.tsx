/*
 * Renders `RootAuthenticated` as a client to test its two full-app interruptions: the restart
 * screen after a render error and the maintenance dialog. The navigators are mocked to render
 * nothing, and the first group makes the client one throw.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';

import {AppEnv} from '@/core/env';
import {updateService} from '@/platform/updateService';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {ClientNavigator} from './navigators';
import {RootAuthenticated} from './RootAuthenticated';

jest.mock('./navigators', () => ({ClientNavigator: jest.fn(() => null)}));

const ClientApp = () => <RootAuthenticated role="Client" />;

describe('after a fatal error', () => {
  const reload = jest.spyOn(updateService, 'reload').mockResolvedValue();
  const check = jest.spyOn(updateService, 'check');

  beforeEach(() => {
    // Clears only the recorded calls. The resolved value of `reload` stays in place.
    jest.clearAllMocks();
    jest.mocked(ClientNavigator).mockImplementation(() => {
      throw new Error('Render error');
    });
    // React logs errors caught by a boundary, which would clutter the test output.
    jest.spyOn(console, 'error').mockReturnValue();
  });
  afterEach(() => {
    // The maintenance test below needs a navigator that renders again.
    jest.mocked(ClientNavigator).mockImplementation(() => null as never);
    AppEnv.isRelease = false;
    jest.mocked(console.error).mockRestore();
  });

  it.each([
    ['a release build, after checking for updates', true],
    ['other builds', false],
  ])('"Restart app" restarts %s', async (_, isRelease) => {
    AppEnv.isRelease = isRelease;
    // A failed update check must not stop the restart: `reload` is expected once in both cases.
    check.mockRejectedValue(new Error('Offline'));
    await renderScreen(ClientApp);
    await userEvent.press(await screen.findByRole('button', {name: 'Restart app'}));
    await waitFor(() => expect(reload).toHaveBeenCalledTimes(1));
    expect(check).toHaveBeenCalledTimes(isRelease ? 1 : 0);
  });
});

it('shows the maintenance notice once', async () => {
  const backend = createDemoBackend();
  const fetch = async (request: Request) => {
    const response = await backend.fetch(request);
    // Edits the JSON text of each response. Those without a null status pass through unchanged,
    // and the original response supplies the status and headers.
    return new Response(
      (await response.text()).replace('"maintenanceStatus":null', '"maintenanceStatus":"DB_UPGRADE"'),
      response,
    );
  };
  await renderScreen(ClientApp, {backend: {...backend, fetch}});
  await screen.findByText(/Maintenance Notice/);
  await userEvent.press(screen.getByRole('button', {name: 'Confirm'}));
  await waitFor(() => expect(screen.queryByText(/Maintenance Notice/)).toBeNull());
});
