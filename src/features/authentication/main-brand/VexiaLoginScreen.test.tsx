/*
 * Drives the login screen against a demo backend, from typing and pressing to the message or route
 * that follows. `openLogin` renders the screen without an account and gives access to the login
 * requests; `logIn` then fills both fields and submits. Routes outside the screen are recognised
 * by a text of their name and params, which also shows what a route was given.
 */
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
  // A spy calls through by default, so the requests still go out. It comes after the render, to
  // wrap the `fetch` that is in place by then.
  const requests = jest.spyOn(globalThis, 'fetch');
  // Filters anew at each call, so a test can act first and count afterwards.
  return {backend, loginRequests: () => requests.mock.calls.filter(([url]) => String(url).endsWith('/login/password'))};
}

async function logIn(email: string, password = 'coaching-demo') {
  await user.type(screen.getByTestId('EmailInput'), email);
  // Submits with the keyboard, which reaches the screen's `logIn` just as the button does.
  await user.type(screen.getByTestId('passwordInput'), password, {submitEditing: true});
}

// The region outlives a test, and one test below ends in the US.
beforeEach(() => setRegion('EU'));

it('shows validation errors below the fields, and sends no request', async () => {
  const {loginRequests} = await openLogin();
  await user.press(screen.getByRole('button', {name: 'Log in'}));
  expect(await screen.findByText(/Email is required/)).toBeOnTheScreen();
  expect(screen.getByText(/Password is required/)).toBeOnTheScreen();

  // One character over the limit of 50. Pasting enters them in one step.
  await user.paste(screen.getByTestId('passwordInput'), 'x'.repeat(51));
  // Not empty, but without a top-level domain, so the second email rule is the one that fails.
  await user.type(screen.getByTestId('EmailInput'), 'client@demo');
  await user.press(screen.getByRole('button', {name: 'Log in'}));
  expect(await screen.findByText(/Email is invalid/)).toBeOnTheScreen();
  expect(screen.getByText(/at most 50 characters/)).toBeOnTheScreen();
  // Covers both presses, since the list starts when the screen opens.
  expect(loginRequests()).toEqual([]);
});

it('offers to reset the password after both regions have rejected it', async () => {
  const {loginRequests} = await openLogin();
  await logIn('client@demo.test', 'wrong');
  expect(
    await screen.findByText(/Your email and password do not match\. Try again or reset your password\./),
  ).toBeOnTheScreen();
  // The order is part of the check: the current region is asked first, then the other.
  expect(loginRequests().map(([url]) => url)).toEqual([
    'https://eu.test/login/password',
    'https://us.test/login/password',
  ]);
  // The try in the US must not leave the app switched to it.
  expect(getRegion()).toBe('EU');
  await user.press(screen.getByText('reset your password'));
  expect(await screen.findByText(/^ForgotPasswordScreen/)).toBeOnTheScreen();
});

it.each([
  ['revoked@demo.test', 'requires an active membership'],
  ['no-coach@demo.test', 'There are no coaches associated with this account'],
])('shows %s the message "%s"', async (email, message) => {
  await openLogin();
  await logIn(email);
  expect(await screen.findByText(new RegExp(message))).toBeOnTheScreen();
  // The link belongs to a wrong email or password only; a new password wouldn't help these
  // accounts.
  expect(screen.queryByText('reset your password')).toBeNull();
});

it.each([
  ['no connection', {status: 0}, 'Could not reach the server'],
  ['an unexpected response', {status: 500}, 'Got a response with status 500'],
  ['a rate limit without a time', {status: 429}, 'Too many requests'],
])('after %s, shows an error below the email field', async (_case, fault, message) => {
  const {backend, loginRequests} = await openLogin();
  backend.faults.add({match: '/login/password', ...fault});
  await logIn('client@demo.test');
  expect(await screen.findByText(new RegExp(message))).toBeOnTheScreen();
  // A wrong password makes two requests, but none of these faults leads to a try in the other
  // region.
  expect(loginRequests()).toHaveLength(1);
});

it.each(['/login/password', 'operationName=authenticationUtils_Me'])(
  'shows a connection error if a Wi-Fi login page responds to %s',
  async request => {
    const {backend} = await openLogin();
    // Bound before `fetch` is replaced, so that other requests reach the backend instead of
    // calling the replacement again.
    const respond = backend.fetch.bind(backend);
    // A `Response` has status 200 by default, so only the HTML body shows that something else has
    // answered.
    backend.fetch = async sent =>
      sent.url.includes(request) ? new Response('<!DOCTYPE html><title>Hotel</title>') : respond(sent);
    await logIn('client@demo.test');
    expect(await screen.findByText(/Could not reach the server/)).toBeOnTheScreen();
    expect(screen.queryByText(/Unexpected token/)).toBeNull();
  },
);

it('shows how long to wait after too many attempts', async () => {
  const {backend} = await openLogin();
  // Uses up the attempts directly in the store, so that the one login below is refused.
  for (let tries = 0; tries < 5; tries++) backend.store().count('login client@demo.test');
  await logIn('client@demo.test');
  expect(await screen.findByText(/Too many requests, please try again in .*minute/)).toBeOnTheScreen();
});

it.each([
  ['code@demo.test', 'email'],
  ['authenticator@demo.test', 'authenticatorApp'],
])(
  'opens the second-factor screen for %s (%s), without the password in the route',
  async (email, authenticationMethod) => {
    await openLogin();
    // The spaces are trimmed by the schema, so the stored credentials below hold the bare address.
    await logIn(` ${email} `);
    // A string has to match the whole text, so an additional param would fail the test.
    expect(
      await screen.findByText(`TwoFactorAuthenticationScreen ${JSON.stringify({authenticationMethod})}`),
    ).toBeOnTheScreen();
    expect(pendingLogin.credentials).toEqual({email, password: 'coaching-demo'});
  },
);

it('logs in to the account’s region, and stores it', async () => {
  await openLogin();
  await logIn('us@demo.test');
  await waitFor(() => expect(getRegion()).toBe('US'));
  expect(screen.queryByText(/do not match/)).toBeNull();
});

it('opens the coach selection for an account with two coaches, without the token in the route', async () => {
  await openLogin();
  await logIn('two-coaches@demo.test');
  expect(await screen.findByText('SelectCoachRoute {}')).toBeOnTheScreen();
  expect(pendingLogin.coachChoice?.memberships).toHaveLength(2);
});

it('shows the error of a login outside the screen, even while it is focused', async () => {
  await openLogin();
  // Changes the params of the mounted screen, so reading them only at mount wouldn't be enough.
  act(() => navigationRef.setParams({errorMessage: 'No account found for this login'} as never));
  expect(await screen.findByText('No account found for this login')).toBeOnTheScreen();
});
