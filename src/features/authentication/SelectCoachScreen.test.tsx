/*
 * Tests that picking a coach finishes a pending login and stores both the coach and the
 * impersonating account.
 */
import {screen, userEvent, waitFor} from '@testing-library/react-native';

import {createGraphQLClient} from '@/core/graphql/client';
import {COACH_ID_KEY, IMPERSONATOR_ACCOUNT_ID_KEY} from '@/core/storageKeys';
import {keyValueStore} from '@/platform/keyValueStore';
import {createDemoBackend} from '@demo/backend';
import {logIn, renderScreen} from '@testing/renderScreen';

import {pendingLogin} from './login/pendingLogin';
import {SelectCoachScreen} from './SelectCoachScreen';

it('logs in with the selected coach, and keeps an impersonation', async () => {
  const backend = createDemoBackend();
  // An empty screen comes first, because the token for the pending choice has to exist before the
  // tested screen mounts.
  await renderScreen(() => null, {account: null, backend});
  const token = await logIn('two-coaches@demo.test');
  const [first, second] = [
    {id: 'a', name: 'Elin'},
    {id: 'b', name: null},
  ];
  // Must be set before the second render, since the screen reads it only once, on mounting.
  pendingLogin.coachChoice = {
    memberships: [{coach: first}, {coach: second}],
    client: {token, graphQLClient: createGraphQLClient(token), impersonatorAccountId: 'staff'},
    role: 'Client',
    newLogin: {accountId: 'account', region: 'EU'},
  };
  screen.unmount();
  await renderScreen(SelectCoachScreen, {account: null, backend});
  // The second coach has no name, so the label falls back to its position: index 1 gives "Coach
  // 2".
  await userEvent.press(screen.getByRole('button', {name: 'Coach 2'}));
  await waitFor(() => expect(keyValueStore.get(COACH_ID_KEY)).toBe('b'));
  expect(keyValueStore.get(IMPERSONATOR_ACCOUNT_ID_KEY)).toBe('staff');
});
