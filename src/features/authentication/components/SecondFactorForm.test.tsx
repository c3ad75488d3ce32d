/*
 * Runs the email variant of the two-factor screen against a demo backend and checks when a code is
 * sent, when the input is cleared and which messages appear. Each test starts with
 * `openSecondFactor`, which puts credentials into the shared `pendingLogin` before it renders the
 * screen, because the second step sends them again. The tests then read the codes from the bodies
 * of the recorded login requests.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';

import {currentLogin} from '@/core/graphql/currentLogin';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {pendingLogin} from '../login/pendingLogin';
import {VexiaTwoFactorAuthenticationScreen} from '../main-brand/VexiaTwoFactorAuthenticationScreen';

const user = userEvent.setup();
const cells = () => screen.getByLabelText(/6-digit/);

async function openSecondFactor() {
  const backend = createDemoBackend();
  pendingLogin.credentials = {email: 'code@demo.test', password: 'coaching-demo'};
  await renderScreen(VexiaTwoFactorAuthenticationScreen, {
    account: null,
    backend,
    params: {authenticationMethod: 'email'},
  });
  // Spying starts after the screen has rendered, so only requests caused by the test's own input
  // are counted.
  const requests = jest.spyOn(globalThis, 'fetch');
  // One entry per login request. It is `undefined` if the body contains no code, because
  // `JSON.stringify` drops undefined properties.
  const sentCodes = () =>
    requests.mock.calls
      .filter(([url]) => String(url).endsWith('/login/password'))
      .map(
        ([, init]) =>
          (JSON.parse(String(init?.body)) as {twoFactorAuthenticationCode?: string}).twoFactorAuthenticationCode,
      );
  return {backend, sentCodes, lastMail: () => backend.store().mails[0]};
}

it('submits the code after the last digit, and clears it if it’s wrong', async () => {
  const {sentCodes} = await openSecondFactor();
  await user.type(cells(), '00000');
  expect(sentCodes()).toEqual([]);
  await user.type(cells(), '0');
  expect(await screen.findByText('The code did not match')).toBeOnTheScreen();
  // A single entry also shows that a wrong code isn't tried in the other region.
  expect(sentCodes()).toEqual(['000000']);
  expect(cells()).toHaveDisplayValue('');
  await user.type(cells(), '1');
  expect(screen.queryByText('The code did not match')).toBeNull();
});

it('requests a new code without sending the typed digits, and logs in with it', async () => {
  const {sentCodes, lastMail} = await openSecondFactor();
  await user.type(cells(), '123');
  await user.press(screen.getByRole('button', {name: 'Resend email'}));
  expect(await screen.findByText('Check your inbox (and your spam folder)')).toBeOnTheScreen();
  expect(sentCodes()).toEqual([undefined]);
  const code = lastMail()?.code ?? '';
  // Pasted codes may contain a space.
  await user.paste(cells(), `${code.slice(0, 3)} ${code.slice(3)}`);
  await waitFor(() => expect(currentLogin.graphQLClient).not.toBeNull());
});

it('shows an error if requesting a new code fails', async () => {
  const {backend} = await openSecondFactor();
  // A new code is requested through the login endpoint, so the fault has to match that one.
  backend.faults.add({match: '/login/password', status: 0});
  await user.press(screen.getByRole('button', {name: 'Resend email'}));
  expect(await screen.findByText(/Could not reach the server/)).toBeOnTheScreen();
  expect(screen.queryByText(/Check your inbox/)).toBeNull();
});
