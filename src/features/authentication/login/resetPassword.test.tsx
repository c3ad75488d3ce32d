/*
 * Runs the password reset screens of the main brand and the other brands through the same tests.
 * `requestReset` renders a screen with a fresh demo backend, types an address and submits it with
 * the return key. It returns the backend, whose stored mails show what was really sent, while the
 * messages on the screen show what the user is told.
 */
import {screen, userEvent} from '@testing-library/react-native';

import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {ForgotPasswordScreen} from '../coach-branded/ForgotPasswordScreen';
import {VexiaForgotPasswordScreen} from '../main-brand/VexiaForgotPasswordScreen';

const user = userEvent.setup();
const SUCCESS = /You'll receive a reset link/;

describe.each([
  ['main brand', VexiaForgotPasswordScreen],
  ['other brands', ForgotPasswordScreen],
])('%s', (_brand, Screen) => {
  async function requestReset(email: string, fault?: {message: string; code?: string; times: number}) {
    const backend = createDemoBackend();
    await renderScreen(Screen, {account: null, backend});
    // Faults are registered under both operation names, so that the helper works for either
    // screen.
    const operations = ['ResetPassword', 'VexiaForgotPasswordScreen_ResetPassword'];
    if (fault) for (const match of operations) backend.faults.add({match, ...fault});
    await user.type(screen.getByLabelText('Email'), email, {submitEditing: true});
    return backend;
  }

  it('sends the email from the account’s region', async () => {
    // The spaces around the address check that it is trimmed before it is sent.
    const backend = await requestReset(' us@demo.test ');
    expect(await screen.findByText(SUCCESS)).toBeOnTheScreen();
    // `toMatchObject` also compares the length of an array, so this expects exactly one mail in
    // the US store.
    expect(backend.store('US').mails).toMatchObject([{to: 'us@demo.test', subject: 'Reset your password'}]);
  });

  it('keeps the success message if the next address is invalid', async () => {
    await requestReset('client@demo.test');
    expect(await screen.findByText(SUCCESS)).toBeOnTheScreen();
    await user.clear(screen.getByLabelText('Email'));
    // The second address fails validation, so the message about the first request still holds.
    await user.type(screen.getByLabelText('Email'), 'somebody', {submitEditing: true});
    expect(await screen.findByText('Email is invalid')).toBeOnTheScreen();
    expect(screen.getByText(SUCCESS)).toBeOnTheScreen();
  });

  it.each([
    ['', 'Email is required'],
    ['somebody@', 'Email is invalid'],
  ])('doesn’t submit "%s" with the return key', async (email, message) => {
    const backend = await requestReset(email);
    expect(await screen.findByText(message)).toBeOnTheScreen();
    // Checked after the message has appeared, when the submit has been handled. Before that, an
    // empty list would prove nothing.
    expect(backend.store().mails).toEqual([]);
  });

  // `times: 1` makes a single request fail, so the other region can still answer.
  it.each([
    [{message: 'No', times: 1}, 'An error occurred. Please try again.'],
    [{message: 'No', code: 'RATE_LIMITED', times: 1}, 'Too many requests'],
  ])('shows an error if one region fails with %j', async (fault, message) => {
    await requestReset('us@demo.test', fault);
    expect(await screen.findByText(message)).toBeOnTheScreen();
    // One successful region isn't enough, because the account may be in the one that failed.
    expect(screen.queryByText(SUCCESS)).toBeNull();
  });
});
