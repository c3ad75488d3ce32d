/*
 * Follows the sign-up from an empty form to the success route and the mail, and through failure
 * and waiting. `openSignUp` opens the screen for a free product from the demo store and returns
 * the backend, which tests then inspect or disturb; `fillIn` completes the form.
 */
import {screen, userEvent} from '@testing-library/react-native';

import {AppEnv} from '@/core/env';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {SignUpScreen} from './SignUpScreen';

const user = userEvent.setup();
/**
 * A function, so that each use finds the button as it is at that moment.
 */
const join = () => screen.getByRole('button', {name: 'Join'});

async function openSignUp() {
  const backend = createDemoBackend();
  const [productId] = [...backend.store().freeProducts.values()];
  await renderScreen(SignUpScreen, {account: null, backend, params: {productId}, leadsTo: ['SignUpSuccessScreen']});
  return backend;
}

/** Pastes full values, like autofill. */
async function fillIn(email: string) {
  await user.paste(screen.getByLabelText('Name'), 'Ada');
  await user.paste(screen.getByLabelText('Surname'), 'Berg');
  await user.paste(screen.getByLabelText('Email'), email);
}

it('enables "Join" only for a valid form, and sends an email', async () => {
  const backend = await openSignUp();
  expect(join()).toBeDisabled();
  await fillIn('ada');
  expect(join()).toBeDisabled();
  expect(await screen.findByText('Email is invalid')).toBeOnTheScreen();
  // Pasting replaces the earlier "ada" instead of adding to it.
  await user.paste(screen.getByLabelText('Email'), 'ada@demo.test');
  await user.press(join());
  expect(await screen.findByText('SignUpSuccessScreen {"email":"ada@demo.test"}')).toBeOnTheScreen();
  // `toMatchObject` also compares the length of arrays, so this proves that there is just one
  // mail.
  expect(backend.store().mails).toMatchObject([{to: 'ada@demo.test'}]);
});

it('signs up in the region of the app’s coach', async () => {
  AppEnv.region = 'US';
  const backend = await openSignUp();
  const [productId] = [...backend.store('EU').freeProducts.values()];
  // Makes the product known in the US too, under that store's first coach, so that the sign-up
  // there finds its `productId`.
  backend.store('US').freeProducts.set(backend.store('US').coaches[0]!.id, productId!);
  await fillIn('ada@demo.test');
  await user.press(join());
  expect(await screen.findByText(/^SignUpSuccessScreen/)).toBeOnTheScreen();
  expect(backend.store('US').mails).toMatchObject([{to: 'ada@demo.test'}]);
  AppEnv.region = undefined;
});

it('keeps the input if the request fails', async () => {
  await openSignUp();
  await fillIn('client@demo.test');
  await user.press(join());
  expect(await screen.findByText('An error occurred. Please try again.')).toBeOnTheScreen();
  expect(screen.getByLabelText('Email')).toHaveDisplayValue('client@demo.test');
  // The form is reset only after a success, so it still counts as changed and can be sent again.
  expect(join()).toBeEnabled();
});

it('locks the fields while sending', async () => {
  const backend = await openSignUp();
  await fillIn('ada@demo.test');
  // Keeps the request pending long enough to see the locked fields.
  backend.faults.add({match: 'freeProductSignUpMutation', delay: 300});
  await user.press(join());
  expect(screen.getByLabelText('Email')).toBeDisabled();
  expect(await screen.findByText(/^SignUpSuccessScreen/)).toBeOnTheScreen();
});
