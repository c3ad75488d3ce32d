import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import {navigationRef} from '@/core/navigation';
import {getRegion, setRegion} from '@/core/region';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {pendingLogin} from '../login/pendingLogin';
import {VexiaLoginScreen} from './VexiaLoginScreen';

const leadsTo = ['ForgotPasswordScreen', 'TwoFactorAuthenticationScreen', 'SelectCoachRoute'];
const user = userEvent.setup();

async function openLogin() {
  const backend = createDemoBackend();
  await renderScreen(VexiaLoginScreen, {account: null, backend, leadsTo});
  const requests = jest.spyOn(globalThis, 'fetch');
  return {backend, loginRequests: () => requests.mock.calls.filter(([url]) => String(url).endsWith('/login/password'))};
}

async function logIn(email: string, password = 'coaching-demo') {
  await user.type(screen.getByTestId('EmailInput'), email);
  await user.type(screen.getByTestId('passwordInput'), password, {submitEditing: true});
}

beforeEach(() => setRegion('EU'));

it('says what is missing under each field and asks nobody', async () => {
  const {loginRequests} = await openLogin();
  await user.press(screen.getByRole('button', {name: 'Log in'}));
  expect(await screen.findByText(/Email is required/)).toBeOnTheScreen();
  expect(screen.getByText(/Password is required/)).toBeOnTheScreen();

  await user.paste(screen.getByTestId('passwordInput'), 'x'.repeat(51));
  await user.type(screen.getByTestId('EmailInput'), 'client@demo');
  await user.press(screen.getByRole('button', {name: 'Log in'}));
  expect(await screen.findByText(/Email is invalid/)).toBeOnTheScreen();
  expect(screen.getByText(/at most 50 characters/)).toBeOnTheScreen();
  expect(loginRequests()).toEqual([]);
});

it('offers to reset the password after a wrong one, once both regions have refused it', async () => {
  const {loginRequests} = await openLogin();
  await logIn('client@demo.test', 'wrong');
  expect(
    await screen.findByText(/Your email and password do not match\. Try again or reset your password\./),
  ).toBeOnTheScreen();
  expect(loginRequests().map(([url]) => url)).toEqual([
    'https://eu.test/login/password',
    'https://us.test/login/password',
  ]);
  expect(getRegion()).toBe('EU');
  await user.press(screen.getByText('reset your password'));
  expect(await screen.findByText(/^ForgotPasswordScreen/)).toBeOnTheScreen();
});

it.each([
  ['revoked@demo.test', 'requires an active membership'],
  ['no-coach@demo.test', 'There are no coaches associated with this account'],
])('tells %s: %s', async (email, message) => {
  await openLogin();
  await logIn(email);
  expect(await screen.findByText(new RegExp(message))).toBeOnTheScreen();
  expect(screen.queryByText('reset your password')).toBeNull();
});

it.each([
  ['no connection', {status: 0}, 'Could not reach the server'],
  ['an unexpected answer', {status: 500}, 'Got a response with status 500'],
  ['a rate limit without a time', {status: 429}, 'Too many requests'],
])('shows %s under the e-mail', async (_case, fault, message) => {
  const {backend, loginRequests} = await openLogin();
  backend.faults.add({match: '/login/password', ...fault});
  await logIn('client@demo.test');
  expect(await screen.findByText(new RegExp(message))).toBeOnTheScreen();
  expect(loginRequests()).toHaveLength(1);
});

it.each(['/login/password', 'operationName=authenticationUtils_Me'])(
  'names the connection if a Wi-Fi login page answers %s',
  async request => {
    const {backend} = await openLogin();
    const respond = backend.fetch.bind(backend);
    backend.fetch = async sent =>
      sent.url.includes(request) ? new Response('<!DOCTYPE html><title>Hotel</title>') : respond(sent);
    await logIn('client@demo.test');
    expect(await screen.findByText(/Could not reach the server/)).toBeOnTheScreen();
    expect(screen.queryByText(/Unexpected token/)).toBeNull();
  },
);

it('says in words how long to wait after too many tries', async () => {
  const {backend} = await openLogin();
  for (let tries = 0; tries < 5; tries++) backend.store().count('login client@demo.test');
  await logIn('client@demo.test');
  expect(await screen.findByText(/Too many requests, please try again in .*minute/)).toBeOnTheScreen();
});

it.each([
  ['code@demo.test', 'email'],
  ['authenticator@demo.test', 'authenticatorApp'],
])('asks %s for the second factor (%s) without the password in the route', async (email, authenticationMethod) => {
  await openLogin();
  await logIn(` ${email} `);
  expect(
    await screen.findByText(`TwoFactorAuthenticationScreen ${JSON.stringify({authenticationMethod})}`),
  ).toBeOnTheScreen();
  expect(pendingLogin.credentials).toEqual({email, password: 'coaching-demo'});
});

it('finds an account of the other region and remembers the region', async () => {
  await openLogin();
  await logIn('us@demo.test');
  await waitFor(() => expect(getRegion()).toBe('US'));
  expect(screen.queryByText(/do not match/)).toBeNull();
});

it('lets an account with two coaches choose, without the token in the route', async () => {
  await openLogin();
  await logIn('two-coaches@demo.test');
  expect(await screen.findByText('SelectCoachRoute {}')).toBeOnTheScreen();
  expect(pendingLogin.coachChoice?.memberships).toHaveLength(2);
});

it('shows the failure of a sign-in elsewhere, also while the screen is in front', async () => {
  await openLogin();
  act(() => navigationRef.setParams({errorMessage: 'No account found for this login'} as never));
  expect(await screen.findByText('No account found for this login')).toBeOnTheScreen();
});
