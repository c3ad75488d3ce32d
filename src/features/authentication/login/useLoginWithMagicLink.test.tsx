import {act, screen, waitFor} from '@testing-library/react-native';

import {tokenWrapper} from '@/core/graphql/tokenHolder';
import {useUser} from '@/core/login/UserContext';
import {getRegion, setRegion} from '@/core/region';
import {Text} from '@/ui';
import {createDemoBackend} from '@demo/backend';
import {renderScreen} from '@testing/renderScreen';

import {loginUnderWay} from './loginUnderWay';
import {useLoginWithMagicLink} from './useLoginWithMagicLink';

let logIn: (url: string) => Promise<void>;

function Opener() {
  logIn = useLoginWithMagicLink().loginWithMagicLink;
  return <Text>{useUser().isAuthenticated ? 'Somebody is signed in' : 'Nobody is signed in'}</Text>;
}

const backend = createDemoBackend();

function linkFor(email: string, region: 'EU' | 'US' = 'EU') {
  const store = backend.store(region);
  const account = store.accounts.find(one => one.email === email)!;
  return `vexia://auth?region=${region}&access_token=${store.createAccessToken(account)}`;
}

beforeEach(() => {
  backend.reset();
  setRegion('EU');
});

it('signs in in the region of the link', async () => {
  await renderScreen(Opener, {account: null, backend});
  await act(() => logIn(linkFor('us@demo.test', 'US')));
  expect(screen.getByText('Somebody is signed in')).toBeOnTheScreen();
  expect(getRegion()).toBe('US');
});

it.each([
  ['a link that was used before', () => `vexia://auth?region=US&access_token=${'x'.repeat(36)}`, 'No JWT token'],
  ['an account without access', () => linkFor('revoked@demo.test'), 'Access revoked'],
])('leaves the login in force alone after %s', async (_case, link, reason) => {
  await renderScreen(Opener, {backend});
  const {token} = tokenWrapper;
  await act(() => expect(logIn(link())).rejects.toThrow(reason));
  expect(screen.getByText('Somebody is signed in')).toBeOnTheScreen();
  expect(tokenWrapper.token).toBe(token);
  expect(getRegion()).toBe('EU');
});

it('opens the coach selection as soon as there is one', async () => {
  await renderScreen(Opener, {account: null, backend, leadsTo: ['SelectCoachRoute']});
  await act(() => logIn(linkFor('two-coaches@demo.test')));
  expect(await screen.findByText('SelectCoachRoute {}')).toBeOnTheScreen();
  await waitFor(() => expect(loginUnderWay.coachChoice?.memberships).toHaveLength(2));
});
