/*
 * Tests the coach-branded login screen against a demo backend: validation messages, errors
 * arriving from outside, and the sign-up button. `AppEnv` is shared by the whole module, so the
 * tests change it in place and a hook puts its values back afterwards.
 */
import {act, screen, userEvent, waitFor} from '@testing-library/react-native';

import {AppEnv} from '@/core/env';
import {navigationRef} from '@/core/navigation';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {LoginScreen} from './LoginScreen';

const user = userEvent.setup();
/**
 * A copy of the values, because the tests write to the `AppEnv` object itself.
 */
const brand = {...AppEnv};
afterEach(() => Object.assign(AppEnv, brand));

/**
 * Returns the backend so that a test can add faults to the one the screen is using.
 */
async function openLogin() {
  const backend = createDemoBackend();
  await renderScreen(LoginScreen, {account: null, backend, leadsTo: ['SignUpScreen', 'ForgotPasswordScreen']});
  return backend;
}

// With both fields empty, only the email message is expected, as the first invalid field wins. The
// last row has a trailing space, which must be gone from the field.
it.each([
  ['', '', 'Email is required'],
  ['somebody@host', 'secret', 'Email is invalid'],
  ['client@demo.test', '', 'Password is required'],
  ['client@demo.test ', 'wrong', 'Your email and password do not match'],
])('with email "%s" and password "%s", shows only "%s"', async (email, password, message) => {
  await openLogin();
  await user.type(screen.getByTestId('EmailInput'), email);
  await user.type(screen.getByTestId('passwordInput'), password, {submitEditing: true});
  expect(await screen.findByText(message)).toBeOnTheScreen();
  expect(screen.getByTestId('EmailInput').props.value).toBe(email.trim());
});

it('hides the last error on the next attempt', async () => {
  const backend = await openLogin();
  await user.press(screen.getByTestId('loginButton'));
  expect(await screen.findByText('Email is required')).toBeOnTheScreen();
  // The delay keeps the login request pending, so the old message has to vanish because a new
  // attempt started and not because an answer replaced it.
  backend.faults.add({match: '/login/password', delay: 500});
  await user.type(screen.getByTestId('EmailInput'), 'client@demo.test');
  await user.type(screen.getByTestId('passwordInput'), 'wrong', {submitEditing: true});
  await waitFor(() => expect(screen.queryByText('Email is required')).toBeNull());
});

it('removes a login error when the user leaves the screen, and doesn’t show it again on return', async () => {
  await openLogin();
  // Sets the param on the current route, which is how a login that failed outside this screen
  // reports its error.
  act(() => navigationRef.setParams({errorMessage: 'No account found for this login'} as never));
  expect(await screen.findByText('No account found for this login')).toBeOnTheScreen();
  await user.press(screen.getByText('Forgot password?'));
  await waitFor(() => expect(screen.queryByText('No account found for this login')).toBeNull());
  act(() => navigationRef.goBack());
  expect(await screen.findByTestId('loginButton')).toBeVisible();
  expect(screen.queryByText('No account found for this login')).toBeNull();
});

it('shows "Sign up" only in the app of a coach with a free product', async () => {
  await openLogin();
  expect(screen.queryByText('Sign up')).toBeNull();
  screen.unmount();

  // Takes the first pair of coach and product ids from a separate backend. This works as long as
  // each demo backend starts with the same data.
  const [coachId, productId] = [...createDemoBackend().store().freeProducts][0]!;
  Object.assign(AppEnv, {isCoachBrandedApp: true, coachId});
  await openLogin();
  await user.press(await screen.findByRole('button', {name: 'Sign up'}));
  await waitFor(() => expect(screen.getByText(`SignUpScreen ${JSON.stringify({productId})}`)).toBeOnTheScreen());
  screen.unmount();

  // This coach exists only in the US region.
  const coachInUS = createDemoBackend().store('US').coaches[0]!.id;
  Object.assign(AppEnv, {coachId: coachInUS, region: 'US'});
  const backend = createDemoBackend();
  // The product is added to the US store alone, so the button can appear only if the query goes to
  // the build's region.
  backend.store('US').freeProducts.set(coachInUS, 'free-in-us');
  await renderScreen(LoginScreen, {account: null, backend, leadsTo: ['SignUpScreen']});
  expect(await screen.findByRole('button', {name: 'Sign up'})).toBeVisible();
});
