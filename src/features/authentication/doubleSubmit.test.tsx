/*
 * Checks that two quick presses of Enter submit a form only once, for logins, password resets and
 * the sign-up. Each case fills in the fields by label, submits the last one twice within one
 * `act`, and counts the matching names in the URLs passed to `fetch`. The patterns need their `g`
 * flag, so that `match` returns each occurrence in a URL.
 */
import {act, fireEvent, screen, waitFor} from '@testing-library/react-native';
import type {ComponentType} from 'react';

import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';
import {waitMs} from '@testing/waitMs';

import {ForgotPasswordScreen} from './coach-branded/ForgotPasswordScreen';
import {LoginScreen} from './coach-branded/LoginScreen';
import {VexiaForgotPasswordScreen} from './main-brand/VexiaForgotPasswordScreen';
import {VexiaLoginScreen} from './main-brand/VexiaLoginScreen';
import {SignUpScreen} from './sign-up/SignUpScreen';

const person = {Name: 'Ada', Surname: 'Berg', Email: 'ada@demo.test'};
/**
 * The wrong password is deliberate: the first region rejects it, so the login goes on to the other
 * one. That makes two requests for one submit, and four would mean a duplicate.
 */
const credentials = {Email: 'client@demo.test', Password: 'wrong'};

// All except the sign-up send a request to both regions.
it.each<[string, ComponentType, Record<string, string>, RegExp, number]>([
  ['a login', VexiaLoginScreen, credentials, /login\/password/g, 2],
  ['a login of another brand', LoginScreen, credentials, /login\/password/g, 2],
  ['a password reset', VexiaForgotPasswordScreen, {Email: 'client@demo.test'}, /ResetPassword/g, 2],
  ['a password reset of another brand', ForgotPasswordScreen, {Email: 'client@demo.test'}, /ResetPassword/g, 2],
  ['a sign-up', SignUpScreen, person, /SignUp/g, 1],
])('sends %s once if Enter is pressed twice', async (_name, Screen, values, request, times) => {
  const backend = createDemoBackend();
  const [productId] = [...backend.store().freeProducts.values()];
  await renderScreen(Screen, {account: null, backend, params: {productId}, leadsTo: ['SignUpSuccessScreen']});
  for (const [label, value] of Object.entries(values)) fireEvent.changeText(screen.getByLabelText(label), value);
  const sent = jest.spyOn(globalThis, 'fetch');
  // One request may contain several operations, all named in its URL.
  const count = () => sent.mock.calls.flatMap(([url]) => String(url).match(request) ?? []).length;

  // Object keys keep their order, so the last entry of `values` has to be the field whose Enter
  // key submits the form, such as 'Password' for a login.
  const lastField = screen.getByLabelText(Object.keys(values).at(-1)!);
  // The second press comes before the re-render.
  await act(async () => {
    fireEvent(lastField, 'submitEditing');
    fireEvent(lastField, 'submitEditing');
  });
  await waitFor(() => expect(count()).toBe(times));
  // `waitFor` stops as soon as the number is reached. The extra time lets a late duplicate show up
  // before the second check.
  await waitMs(300);
  expect(count()).toBe(times);
});
