/*
 * Checks that a form sends its request once even if it is submitted twice in a row. Each row names
 * a screen, its values by field label, a pattern that finds the request in a URL, and how many
 * matches a single submit gives.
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

/**
 * The order counts: Enter is pressed in the field of the last key.
 */
const person = {Name: 'Ada', Surname: 'Berg', Email: 'ada@demo.test'};
/**
 * The wrong password makes the login go on to the second region.
 */
const credentials = {Email: 'client@demo.test', Password: 'wrong'};

// Each asks both regions, except for the sign-up.
it.each<[string, ComponentType, Record<string, string>, RegExp, number]>([
  ['a login', VexiaLoginScreen, credentials, /login\/password/g, 2],
  ['a login of another brand', LoginScreen, credentials, /login\/password/g, 2],
  ['a reset mail', VexiaForgotPasswordScreen, {Email: 'client@demo.test'}, /ResetPassword/g, 2],
  ['a reset mail of another brand', ForgotPasswordScreen, {Email: 'client@demo.test'}, /ResetPassword/g, 2],
  ['a sign-up', SignUpScreen, person, /SignUp/g, 1],
])('Enter pressed twice sends %s once', async (_name, Screen, values, request, times) => {
  const backend = createDemoBackend();
  const [productId] = [...backend.store().freeProducts.values()];
  await renderScreen(Screen, {account: null, backend, params: {productId}, leadsTo: ['SignUpSuccessScreen']});
  for (const [label, value] of Object.entries(values)) fireEvent.changeText(screen.getByLabelText(label), value);
  const sent = jest.spyOn(globalThis, 'fetch');
  // One request may hold several operations, and names them all.
  const count = () => sent.mock.calls.flatMap(([url]) => String(url).match(request) ?? []).length;

  const lastField = screen.getByLabelText(Object.keys(values).at(-1)!);
  // The second comes before anything is drawn anew.
  await act(async () => {
    // Both events share one `act`, so a guard that needs a new render, such as a disabled button,
    // wouldn't stop the second.
    fireEvent(lastField, 'submitEditing');
    fireEvent(lastField, 'submitEditing');
  });
  // A login sent twice would reach 4 instead of 2.
  await waitFor(() => expect(count()).toBe(times));
  // `waitFor` ends at the first match, so this leaves time for a surplus request to show up.
  await waitMs(300);
  expect(count()).toBe(times);
});
