/*
 * Tests reading, editing and sending personal details, and deleting the account, against an
 * in-memory demo backend. The date conversions are called directly; the other tests render
 * screens, press and type as a user would, and then compare what is visible with what the backend
 * holds. Failures are injected as faults that match an operation by name, and a fault with a count
 * of one lets the next attempt through.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';

import {AppEnv} from '@/core/env';
import {ACTIVE_WORKOUT} from '@/core/storageKeys';
import {keyValueStore} from '@/platform/keyValueStore';
import {setActiveWorkout} from '@/shared/workouts';
import {createDemoBackend} from '@demo/backend';
import type {Fault} from '@demo/faults';
import {createStack} from '@testing/createStack';
import {press} from '@testing/press';
import {renderScreen} from '@testing/renderScreen';

import {readBirthDate, toBirthDateInput} from './birthDate';
import {PersonalDetailsScreen} from './PersonalDetailsScreen';
import {UpdateEmailScreen} from './UpdateEmailScreen';
import {UpdateNameScreen} from './UpdateNameScreen';

/**
 * Returns the live store objects, so a test can change them before rendering and check them after
 * a mutation. The client is found through the account's first membership. An email without an
 * account fails at once on reading the memberships.
 */
function createBackend(email = 'client@demo.test') {
  const backend = createDemoBackend();
  const store = backend.store('EU');
  const account = store.accounts.find(one => one.email === email)!;
  const client = store.clients.find(({id}) => id === account.memberships[0]?.clientId)!;
  return {backend, store, account, client};
}

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation());

describe('the date of birth', () => {
  // The picked dates are local times at the edges of a year, where a plain conversion to UTC could
  // change the day. East of UTC, 00:01 on January 1 is still December 31 in UTC; west of it, 23:59
  // on December 31 is already January 1. The expected day, month and year are those of the local
  // calendar.
  it.each([
    ['in the first minute of January', new Date(1991, 0, 1, 0, 1), '1991-01-01T00:00:00.000Z', 0, 1991],
    ['in the last minute of December', new Date(1990, 11, 31, 23, 59), '1990-12-31T00:00:00.000Z', 11, 1990],
  ])('is sent as the calendar day when picked %s', (_, picked, birthDate, birthMonth, birthYear) => {
    expect(toBirthDateInput(picked)).toEqual({birthDate, birthMonth, birthYear});
  });

  it('is sent as null when cleared', () => {
    expect(toBirthDateInput(null)).toEqual({birthDate: null, birthMonth: null, birthYear: null});
  });

  // Only meaningful if the tests run west of UTC, where midnight UTC is still the previous day.
  it('is read as the same day in every time zone', () => {
    // Midnight UTC is a whole number of days since the epoch, so it is read as a calendar day and
    // becomes local midnight of April 17.
    expect(readBirthDate('1991-04-17T00:00:00.000Z')).toEqual(new Date(1991, 3, 17));
    // 20:15 local time isn't midnight UTC, so this value is treated as a timestamp and must come
    // back as the same moment.
    const moment = new Date(1991, 3, 17, 20, 15);
    expect(readBirthDate(moment.toISOString())).toEqual(moment);
  });
});

describe('editing', () => {
  const Stack = createStack();
  const PersonalDetails = () => (
    <Stack.Navigator>
      <Stack.Screen name="PersonalDetailsScreen" component={PersonalDetailsScreen} />
      <Stack.Screen name="UpdateNameScreen" component={UpdateNameScreen} />
      <Stack.Screen name="UpdateEmailScreen" component={UpdateEmailScreen} />
    </Stack.Navigator>
  );

  // Opens an edit screen the way a user does, from its row in the personal details, so the route
  // parameters come from the real caller. The fault is added before rendering and is in place for
  // the first request.
  async function edit(row: string, fault?: Fault) {
    const created = createBackend();
    if (fault) created.backend.faults.add(fault);
    await renderScreen(PersonalDetails, {backend: created.backend});
    await userEvent.press(await screen.findByRole('button', {name: `Edit: ${row}`}));
    return created;
  }

  // Clears the field first, because typing appends to the existing value. Returns the field so
  // that a test can check its value later.
  async function fill(label: string, text: string) {
    const field = screen.getByLabelText(label);
    await userEvent.clear(field);
    await userEvent.type(field, text);
    return field;
  }

  it('keeps the input if saving a name fails, and shows the new name once saved', async () => {
    const {account} = await edit('Name', {match: 'UpdateNameMutation', message: 'No', times: 1});
    // Two spaces aren't empty, but they are blank after trimming, so "Save" must stay disabled.
    // They also remain in the field, and the typing below makes it "  Lund".
    const field = await fill('Last name', '  ');
    expect(screen.getByRole('button', {name: 'Save'})).toBeDisabled();

    await userEvent.type(field, 'Lund');
    await press('Save');
    expect(await screen.findByText('An error occurred')).toBeVisible();
    expect(field).toHaveProp('value', '  Lund');

    // The fault was used up by the first attempt, so the same input is now saved without being
    // typed again.
    await press('Save');
    // The separating space and the two typed ones make three spaces between the names.
    expect(await screen.findByText('Maja   Lund')).toBeVisible();
    expect(screen.queryByRole('button', {name: 'Save'})).toBeNull();
    expect(account.lastName).toBe('  Lund');
  });

  it('locks the fields while saving a name', async () => {
    // The delay keeps the mutation pending long enough to type into the field while it is being
    // saved.
    const {account} = await edit('Name', {match: 'UpdateNameMutation', delay: 500, times: 1});
    const field = await fill('Last name', 'Lund');
    await press('Save');
    // These letters must be dropped. If the field took them, it would show "Lundberg" although
    // "Lund" was sent.
    await userEvent.type(field, 'berg');
    expect(field).toHaveProp('value', 'Lund');
    expect(await screen.findByText('Maja Lund')).toBeVisible();
    expect(account.lastName).toBe('Lund');
  });

  it('disables "Send" for an invalid or unchanged address', async () => {
    await edit('Email');
    // The empty and the incomplete address differ from the current one, so validation has to stop
    // them. The padded one is valid but equals the current address once trimmed.
    for (const email of ['', ' client@demo.test ', 'maja.holm@demo']) {
      await fill('Email', email);
      expect(screen.getByRole('button', {name: 'Send'})).toBeDisabled();
    }
  });

  it('keeps the old address until the new one is confirmed', async () => {
    const {store, account} = await edit('Email');
    await fill('Email', 'maja@new.test');
    await press('Send');
    expect(await screen.findByText('Awaiting confirmation')).toBeVisible();
    expect(screen.getByText('An email has been sent to confirm your new email address')).toBeVisible();
    expect(store.mails[0]).toMatchObject({to: 'maja@new.test', subject: 'Confirm your new e-mail'});
    // Sending the mail must leave the account alone; the address waits for the confirmation.
    expect(account.email).toBe('client@demo.test');
  });

  // Covers both ways to fail. The first row has no fault: the server answers normally with a user
  // error, which appears at the field. In the second the mutation itself fails, which gives the
  // general message.
  it.each([
    ['the server rejects it', 'basic@demo.test', undefined, 'This e-mail is taken'],
    ['sending fails', 'maja@new.test', {match: 'SendChangeEmailMailMutation', message: 'No'}, 'An error occurred'],
  ])('doesn’t show "Awaiting confirmation" for a new address if %s', async (_, email, fault, message) => {
    await edit('Email', fault);
    const field = await fill('Email', email);
    await press('Send');
    expect(await screen.findByText(message)).toBeVisible();
    expect(screen.queryByText(/Awaiting confirmation|An email has been sent/)).toBeNull();
    expect(field).toHaveProp('value', email);
    // The address still differs from the old one and saving has ended, so the user can try again.
    expect(screen.getByRole('button', {name: 'Send'})).toBeEnabled();
  });
});

describe('deleting the account', () => {
  it('is only available in coach-branded apps', async () => {
    await renderScreen(PersonalDetailsScreen);
    // Waits for loaded data first. Otherwise the missing button could just mean that the screen
    // was still loading.
    expect(await screen.findByText('Apr 17, 1991')).toBeVisible();
    expect(screen.queryByRole('button', {name: /delet/i})).toBeNull();
  });

  it('is requested after a confirmation, and shown as sent only after the request succeeds', async () => {
    jest.replaceProperty(AppEnv, 'isCoachBrandedApp', true);
    const {backend, client} = createBackend();
    backend.faults.add({match: 'PersonalDetailsScreen_DeleteAccountRequest', message: 'No', times: 1});
    await renderScreen(PersonalDetailsScreen, {backend});
    await screen.findByText('Maja Holm');

    await press('Request account deletion');
    await press('Send request');
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    // The failed attempt must leave no trace on the server, or the account would count as
    // requested for deletion.
    expect(client.profile.deletionInitiatedAt).toBeUndefined();

    await press('Request account deletion');
    await press('Send request');
    expect(await screen.findByText(/We'll notify you by email/)).toBeOnTheScreen();
    expect(screen.getByRole('button', {name: 'Account deletion request sent'})).toBeDisabled();
  });

  it('counts as requested if only the response was lost', async () => {
    jest.replaceProperty(AppEnv, 'isCoachBrandedApp', true);
    const {backend, client} = createBackend();
    await renderScreen(PersonalDetailsScreen, {backend});
    await screen.findByText('Maja Holm');
    // Added after loading, together with the date below, to imitate a server that stored the
    // request but whose answer didn't arrive. The app has to find out from the server's state that
    // the request went through.
    backend.faults.add({match: 'PersonalDetailsScreen_DeleteAccountRequest', status: 500, times: 1});
    client.profile.deletionInitiatedAt = new Date().toISOString();
    await press('Request account deletion');
    await press('Send request');
    expect(await screen.findByText(/We'll notify you by email/)).toBeOnTheScreen();
    expect(await screen.findByRole('button', {name: 'Account deletion request sent'})).toBeDisabled();
  });

  it('logs out after deleting a free account, even if the response was lost', async () => {
    jest.replaceProperty(AppEnv, 'isCoachBrandedApp', true);
    const {backend, client} = createBackend();
    // A free client is offered immediate deletion instead of a deletion request.
    client.period.productType = 'free';
    backend.faults.add({match: 'PersonalDetailsScreen_DeleteFreeAccount', status: 500, times: 1});
    await renderScreen(PersonalDetailsScreen, {backend});
    await screen.findByText('Maja Holm');
    await press('Delete account');
    await press('Confirm');
    expect(await screen.findByText('Signed out')).toBeVisible();
    // The app got a 500 for the deletion, yet the period has ended, so staying logged in would be
    // wrong.
    expect(client.period.isActive).toBe(false);
  });

  it('deletes a free account immediately; only on success, logs out and deletes the data on the phone', async () => {
    jest.replaceProperty(AppEnv, 'isCoachBrandedApp', true);
    const {backend, client} = createBackend();
    client.period.productType = 'free';
    // The deleted account's token may no longer be valid.
    backend.faults.add({match: '/logout', status: 0});
    // Looks for the key name anywhere in the stored keys, so it doesn't depend on what else a key
    // contains.
    const keepsWorkout = () => keyValueStore.keys().some(key => key.includes(ACTIVE_WORKOUT));
    backend.faults.add({match: 'PersonalDetailsScreen_DeleteFreeAccount', message: 'No', times: 1});
    await renderScreen(PersonalDetailsScreen, {backend});
    await screen.findByText('Maja Holm');

    // Puts data on the phone that must survive the failed attempt and disappear after the
    // successful one.
    await setActiveWorkout('legs', 'version');
    await press('Delete account');
    await press('Confirm');
    expect(await screen.findByText('An error occurred. Please try again.')).toBeVisible();
    expect(screen.getByText('Maja Holm')).toBeVisible();
    expect(keepsWorkout()).toBe(true);

    await press('Delete account');
    await press('Confirm');
    expect(await screen.findByText('Signed out')).toBeVisible();
    expect(client.period.isActive).toBe(false);
    // The data may be removed slightly after the signed-out screen appears, so this waits instead
    // of checking once.
    await waitFor(() => expect(keepsWorkout()).toBe(false));
  });
});
