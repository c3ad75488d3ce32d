// oxlint-disable-next-line no-restricted-imports -- the test's route isn't one of the app's
import {useRoute} from '@react-navigation/native';
import {screen, userEvent} from '@testing-library/react-native';
import {useState} from 'react';

import {currentLogin} from '@/core/graphql/currentLogin';
import {useUser} from '@/core/login/UserContext';
import {getRegion, setRegion} from '@/core/region';
import {ACCOUNT_ID_KEY} from '@/core/storageKeys';
import {keyValueStore} from '@/platform/keyValueStore';
import {Button, Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {pendingLogin} from './pendingLogin';
import {isMagicLinkDone, useLoginWithMagicLink} from './useLoginWithMagicLink';

const backend = createDemoBackend();

/**
 * Shows the login state and the outcome as text, so the tests can read both from the screen. A
 * rejection appears as its error message.
 */
function Opener() {
  const {link} = useRoute().params as {link: string};
  const {isAuthenticated} = useUser();
  const {loginWithMagicLink} = useLoginWithMagicLink();
  const [outcome, setOutcome] = useState('');
  const open = () =>
    loginWithMagicLink(link).then(
      () => setOutcome('Done'),
      (error: Error) => setOutcome(error.message),
    );
  return (
    <>
      <Button text="Open" onPress={() => void open()} />
      <Text>{isAuthenticated ? 'Logged in' : 'Logged out'}</Text>
      <Text>{outcome}</Text>
    </>
  );
}

/**
 * Without `account: null` the screen starts logged in, which the tests about keeping the current
 * login rely on.
 */
async function openLink(link: string, outcome: string, options: {account?: null; leadsTo?: string[]} = {}) {
  await renderScreen(Opener, {backend, params: {link}, ...options});
  // Copied before the button is pressed, because `currentLogin` is a shared object whose token a
  // successful login replaces.
  const {token} = currentLogin;
  await userEvent.press(await screen.findByRole('button', {name: 'Open'}));
  expect(await screen.findByText(outcome)).toBeOnTheScreen();
  return {tokenBefore: token};
}

/**
 * Each call issues a new access token, so two links for the same account differ. The token comes
 * last in the link, and the restart test cuts it off there.
 */
function linkFor(email: string, region: 'EU' | 'US' = 'EU') {
  const store = backend.store(region);
  const account = store.accounts.find(one => one.email === email)!;
  return `vexia://auth?region=${region}&access_token=${store.createAccessToken(account)}`;
}

beforeEach(() => {
  backend.reset();
  setRegion('EU');
});

it('logs in to the region in the link', async () => {
  await openLink(linkFor('us@demo.test', 'US'), 'Done', {account: null});
  expect(screen.getByText('Logged in')).toBeOnTheScreen();
  expect(getRegion()).toBe('US');
});

// The links are functions because beforeEach resets the backend after this table is built; a token
// created here would be lost. The first case fails while the access token is exchanged, the second
// only afterwards, when the account is loaded.
it.each([
  [
    'a link that was used before',
    () => `vexia://auth?region=US&access_token=${'x'.repeat(36)}`,
    'No JWT token retrieved from access-token endpoint',
  ],
  ['an account without access', () => linkFor('revoked@demo.test'), 'Access revoked'],
])('keeps the current login after %s', async (_case, link, reason) => {
  const {tokenBefore} = await openLink(link(), reason);
  expect(screen.getByText('Logged in')).toBeOnTheScreen();
  expect(currentLogin.token).toBe(tokenBefore);
  // The used link names the US, so this also shows that a failed login doesn't switch the region.
  expect(getRegion()).toBe('EU');
});

it('recognises a used link after a restart, as long as its account is logged in, without storing its token', async () => {
  const link = linkFor('client@demo.test');
  await openLink(link, 'Done', {account: null});

  let restarted: typeof isMagicLinkDone | undefined;
  // Loads a second copy of the module, whose set of pending links is empty, as after a restart.
  // The copy gets the same key-value store, so the stored hash is all it can recognise the link
  // by.
  jest.isolateModules(() => {
    // Unlike `jest.mock`, `doMock` isn't hoisted above the imports, so it can use the imported
    // store.
    jest.doMock('@/platform/keyValueStore', () => ({keyValueStore}));
    ({isMagicLinkDone: restarted} = jest.requireActual<{isMagicLinkDone: typeof isMagicLinkDone}>(
      './useLoginWithMagicLink',
    ));
  });
  expect(restarted?.(link)).toBe(true);
  // A fresh token for the same account gives a different hash, so a new email's link isn't
  // mistaken for the used one.
  expect(restarted?.(linkFor('client@demo.test'))).toBe(false);
  const accessToken = link.slice(-36);
  // Searches every stored value for the plain token. The hash may be there, the token may not.
  expect(keyValueStore.keys().filter(key => keyValueStore.get(key)?.includes(accessToken))).toEqual([]);

  // The account ID is part of the hash, so the same link no longer matches once another account is
  // logged in.
  keyValueStore.set(ACCOUNT_ID_KEY, 'other');
  expect(restarted?.(link)).toBe(false);
});

it('opens the coach selection for an account with several coaches', async () => {
  await openLink(linkFor('two-coaches@demo.test'), 'SelectCoachRoute {}', {
    account: null,
    leadsTo: ['SelectCoachRoute'],
  });
  // The memberships wait here for the selection screen; the login is completed when one is chosen.
  expect(pendingLogin.coachChoice?.memberships).toHaveLength(2);
});
