/*
 * Runs sign-in, the choice of a coach and logout through `LoginProvider` and its hooks, with
 * `fetch` replaced. The replacement records each request in `requests` and answers from `server`,
 * whose entries a test can change before it acts. The stores and `currentLogin` live outside React
 * and outlast a rendered hook, so `beforeEach` clears them with `resetAppConfig`. Tests then
 * compare three places that must agree: the React state, the stores and the recorded requests.
 */
import {useApolloClient} from '@apollo/client/react';
import {act, renderHook, waitFor} from '@testing-library/react-native';

import {UseProfile_SettingsDocument} from '@/api/operations/session/Profile.generated';
import {signedOutClient} from '@/core/graphql/client';
import {currentLogin, hasLoginEnded} from '@/core/graphql/currentLogin';
import {useProfile} from '@/core/profile/useProfile';
import {setRegion} from '@/core/region';
import {
  COACH_ID_KEY,
  IMPERSONATOR_ACCOUNT_ID_KEY,
  LOGIN_ENDED_KEY,
  PUSH_TOKEN_STORAGE_KEY,
  TOKEN_STORAGE_KEY,
} from '@/core/storageKeys';
import {crashReports} from '@/platform/crashReports';
import {isNetworkFailure} from '@/platform/isNetworkFailure';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';
import {secureStore} from '@/platform/secureStore';

import {AccessRevokedError, NoMembershipsError} from './loginErrors';
import {LoginProvider} from './LoginProvider';
import {resetAppConfig} from './resetAppConfig';
import {setUserFromActiveMembership} from './setUserFromActiveMembership';
import {loginEvents, useLogout} from './useLogout';
import {useUser} from './UserContext';
import {useSetUser} from './useSetUser';

interface Operation {
  operationName: string;
  variables: Record<string, unknown>;
}

type Answers = Record<string, (variables: Operation['variables']) => unknown>;

/** The server's responses, by operation name. */
let server: Answers;
let requests: string[];

/**
 * Records the name before waiting for the answer, so a test can see a request that is still
 * pending. An answer that returns an `Error` becomes a GraphQL error in a successful HTTP
 * response, while one that throws makes `fetch` itself reject, as if there were no network.
 */
const respond = async ({operationName, variables}: Operation) => {
  requests.push(operationName);
  const data = await server[operationName]?.(variables);
  return data instanceof Error ? {errors: [{message: data.message}]} : {data};
};

globalThis.fetch = async (url, options) => {
  // Logout is a plain request, not a GraphQL operation. It is recorded by its full URL, which also
  // shows the region it went to.
  if (String(url).endsWith('/logout')) {
    requests.push(String(url));
    return (await server.logout?.({})) as Response;
  }
  // The client sends operations in batches, as an array. `Promise.all` keeps their order, so each
  // result matches its operation, but the whole batch waits for the slowest answer.
  const batch = JSON.parse(String(options?.body)) as Operation[];
  return new Response(JSON.stringify(await Promise.all(batch.map(respond))));
};

const coach = (id: string) => ({__typename: 'Coach', id, name: id});
const membership = (id: string, isRevoked = false) => ({__typename: 'Membership', coach: coach(id), isRevoked});
const account = (fields: object) => ({me: {__typename: 'AccountProfile', id: 'account', ...fields}});

/**
 * Puts all hooks under one provider, so they share a login. `current` is replaced on each render,
 * so read it again after every `act` instead of keeping its fields.
 */
const renderLogin = () =>
  renderHook(
    () => ({user: useUser(), client: useApolloClient(), profile: useProfile(), ...useSetUser(), ...useLogout()}),
    {wrapper: LoginProvider},
  ).result;

beforeEach(async () => {
  // Must come first: it would also undo the spies set below.
  jest.restoreAllMocks();
  jest.spyOn(console, 'warn').mockImplementation(() => undefined);
  jest.spyOn(notifications, 'getPermission').mockResolvedValue({status: 'granted', granted: true});
  jest.spyOn(notifications, 'getPushToken').mockResolvedValue('device');
  // Removes what the preceding test left behind. The region and the last account id survive this,
  // so don't rely on them being unset.
  await resetAppConfig();
  requests = [];
  server = {
    // The suffix tells a refreshed token from the original: 'token' becomes 'token-refreshed'.
    refreshToken: ({token}) => ({
      tokenRefresh: {__typename: 'TokenRefreshPayload', token: `${String(token)}-refreshed`, userErrors: null},
    }),
    useRefreshPushToken_StorePushToken: () => ({
      pushTokenStore: {__typename: 'PushTokenStorePayload', userErrors: null},
    }),
    useProfile_Settings: () => ({me: null}),
    logout: () => new Response(''),
  };
});

describe('setUser', () => {
  it('signs the user in with a new GraphQL client, refreshes the token and stores it', async () => {
    const login = renderLogin();
    expect(login.current.user).toMatchObject({isAuthenticated: false, isClient: false, isCoach: false, role: null});
    expect(login.current.client).toBe(signedOutClient);

    await act(() => login.current.setUser('token', 'coach', 'Client', 'staff'));
    expect(login.current.user).toMatchObject({
      isAuthenticated: true,
      isClient: true,
      isCoach: false,
      isImpersonated: true,
    });
    expect(login.current.client).not.toBe(signedOutClient);
    // The client was created with 'token', but the refreshed token must replace it both in memory
    // and in the secure store.
    expect(currentLogin.token).toBe('token-refreshed');
    expect(await secureStore.get(TOKEN_STORAGE_KEY)).toBe('token-refreshed');
    expect([COACH_ID_KEY, IMPERSONATOR_ACCOUNT_ID_KEY].map(keyValueStore.get)).toEqual(['coach', 'staff']);
  });

  it.each(['Coach', 'Client'] as const)(
    'sends the push token of a %s once, but not if a staff member is signed in as the user',
    async role => {
      const pushes = () => requests.filter(name => name === 'useRefreshPushToken_StorePushToken').length;
      const login = renderLogin();
      await act(() => login.current.setUser('a', 'coach', role, 'staff'));
      expect(pushes()).toBe(0);
      // Removes the stored id of the staff member, so the next sign-ins count as the user's own.
      await act(() => login.current.logout());
      // The second round signs in again without a logout in between and must not send the push
      // token again, so the count stays at 1.
      for (let start = 0; start < 2; start++) {
        await act(() => login.current.setUser('a', 'coach', role));
        expect(pushes()).toBe(1);
      }
      expect(keyValueStore.get(PUSH_TOKEN_STORAGE_KEY)).toBe('device');
    },
  );

  it('uses another device id for push notifications after a logout', async () => {
    const getPushToken = jest.spyOn(notifications, 'getPushToken');
    const login = renderLogin();
    // The first round signs in without `newLogin`, the second with it. Each round signs in twice
    // before it logs out.
    for (const newLogin of [undefined, {accountId: 'account', region: 'EU'} as const]) {
      await act(() => login.current.setUser('a', 'coach', 'Client', undefined, newLogin));
      await act(() => login.current.setUser('a', 'coach', 'Client'));
      await act(() => login.current.logout());
    }
    // Four sign-ins give four calls. The device id must be the same within a round, and differ
    // between the rounds because of the logout.
    const [first, again, second, secondAgain] = getPushToken.mock.calls.map(([deviceId]) => deviceId);
    expect([again, secondAgain]).toEqual([first, second]);
    expect(second).not.toBe(first);
  });

  it('ends the previous login when another user signs in, and blocks its requests', async () => {
    const login = renderLogin();
    // Both sign-ins use the same account id, so `prepareForLogin` doesn't reset the whole device
    // the second time. What ends here belongs to the login, not to the account.
    const newLogin = {accountId: 'account', region: 'EU'} as const;
    await act(() => login.current.setUser('a', 'coach', 'Client', 'staff', newLogin));
    // Keeps the first client, because `login.current.client` is the second one after the next
    // sign-in.
    const {client} = login.current;
    await act(() => login.current.setUser('b', 'other coach', 'Client', undefined, newLogin));
    expect(keyValueStore.get(IMPERSONATOR_ACCOUNT_ID_KEY)).toBeNull();

    expect([hasLoginEnded(client), hasLoginEnded(login.current.client)]).toEqual([true, false]);
    requests = [];
    // Turns the rejection into a value. If the query succeeded, `error` would be its result and
    // fail the `instanceof` check below.
    const error: unknown = await client.query({query: UseProfile_SettingsDocument}).catch((reason: unknown) => reason);
    expect(requests).toEqual([]);
    // A blocked request must not pass for a network failure, which `isServerUnreachable` treats as
    // being offline.
    expect([error instanceof Error, isNetworkFailure(error)]).toEqual([true, false]);
  });

  it('keeps the token if refreshing it fails', async () => {
    server.refreshToken = () => new Error('Too old');
    const report = jest.spyOn(crashReports, 'captureException');
    const login = renderLogin();
    await act(() => login.current.setUser('token', 'coach', 'Coach'));
    expect(currentLogin.token).toBe('token');
    // 0 is `RefreshTokenErrorType.UserError`: `refreshToken` converts the GraphQL error and keeps
    // its message.
    expect(report).toHaveBeenCalledWith(
      expect.objectContaining({message: 'Too old'}),
      expect.objectContaining({tags: {errorType: 0, module: 'useRefreshAccessTokenAndPushToken'}}),
    );
  });

  it('discards a token and a push token that arrive after the logout', async () => {
    let respondNow = () => {};
    // Holds back both answers until the test calls `respondNow`, so that they arrive after the
    // logout.
    const hasResponded = new Promise<void>(resolve => {
      respondNow = resolve;
    });
    // Takes the default answers out first. The replacements would otherwise call themselves.
    const {refreshToken, useRefreshPushToken_StorePushToken: storePushToken} = server;
    server.refreshToken = variables => hasResponded.then(() => refreshToken?.(variables));
    server.useRefreshPushToken_StorePushToken = variables => hasResponded.then(() => storePushToken?.(variables));

    const login = renderLogin();
    let signingIn: Promise<void> | undefined;
    // This `act` isn't async and the promise is only kept, because the sign-in can't finish before
    // `respondNow` is called.
    act(() => {
      signingIn = login.current.setUser('token', 'coach', 'Client');
    });
    // Without this wait, the logout could come before the request is sent, and no late answer
    // would be tested.
    await waitFor(() => expect(requests).toContain('useRefreshPushToken_StorePushToken'));
    await act(() => login.current.logout());
    respondNow();
    // Lets the sign-in finish, so the checks below see what it did with the late answers.
    await act(async () => signingIn);

    expect(currentLogin.token).toBeNull();
    expect(await secureStore.get(TOKEN_STORAGE_KEY)).toBeNull();
    expect(keyValueStore.get(PUSH_TOKEN_STORAGE_KEY)).toBeNull();
  });
});

it('a new login removes the notice that the previous one has ended', async () => {
  keyValueStore.set(LOGIN_ENDED_KEY, 'true');
  const login = renderLogin();
  // `prepareForLogin` removes the notice, and it needs the account id and region passed here.
  await act(() => login.current.setUser('token', 'coach', 'Client', undefined, {accountId: 'account', region: 'EU'}));
  expect(keyValueStore.get(LOGIN_ENDED_KEY)).toBeNull();
});

describe('setUserFromActiveMembership', () => {
  // Runs the last step of a login on its own. `setUser` and `chooseCoach` are mocks, so nobody is
  // really signed in, and `me` overrides the default account fields.
  const complete = async (me: object) => {
    server.authenticationUtils_Me = () => account({role: 'user', impersonatorAccountId: null, ...me});
    const setUser = jest.fn();
    const chooseCoach = jest.fn();
    await setUserFromActiveMembership('token', setUser, chooseCoach, 'US');
    return {setUser, chooseCoach};
  };

  // The cases follow the order of the checks: no memberships at all, none left after dropping the
  // revoked ones, and an active coach but no role.
  it.each([
    ['no coaches', {memberships: []}, NoMembershipsError],
    ['only revoked coaches', {memberships: [membership('a', true), membership('b', true)]}, AccessRevokedError],
    ['no role', {memberships: [membership('a')], role: null}, Error],
  ])('rejects an account with %s', async (_case, me, error) => {
    await expect(complete(me)).rejects.toBeInstanceOf(error);
  });

  it('signs in with the only active coach', async () => {
    // 'a' is revoked, which leaves 'b' as the only choice. The role 'coachAssistant' becomes
    // 'Coach', and the null staff id becomes undefined.
    const {setUser} = await complete({memberships: [membership('a', true), membership('b')], role: 'coachAssistant'});
    expect(setUser).toHaveBeenCalledWith('token', 'b', 'Coach', undefined, {accountId: 'account', region: 'US'});
  });

  it('lets the user choose one of several coaches, and stores no token until then', async () => {
    // Dropping 'b' leaves two coaches, so the user must choose. The role isn't overridden: the
    // default 'user' becomes 'Client'.
    const {setUser, chooseCoach} = await complete({
      memberships: [membership('a'), membership('b', true), membership('c')],
      impersonatorAccountId: 'staff',
    });
    expect(setUser).not.toHaveBeenCalled();
    expect(chooseCoach).toHaveBeenCalledWith(
      expect.objectContaining({
        memberships: [{coach: coach('a')}, {coach: coach('c')}],
        client: expect.objectContaining({impersonatorAccountId: 'staff'}),
        role: 'Client',
      }),
    );
    // The token is only in the new client and in the choice passed to `chooseCoach`. A cancelled
    // choice therefore leaves the device unchanged.
    expect(currentLogin.token).toBeNull();
    expect(await secureStore.get(TOKEN_STORAGE_KEY)).toBeNull();
  });

  it('rejects if the response contains no account', async () => {
    // The query resolves without data despite the GraphQL error, so it is the missing `me` that
    // causes the rejection.
    server.authenticationUtils_Me = () => new Error('No');
    await expect(setUserFromActiveMembership('token', jest.fn(), jest.fn())).rejects.toThrow(
      'No me object returned after login',
    );
  });
});

describe('logout', () => {
  it('deletes the login from the device, but keeps the region', async () => {
    const login = renderLogin();
    await act(() => login.current.setUser('token', 'coach', 'Client'));
    // Set after the sign-in, so the logout request must read the region at the time it is sent.
    setRegion('US');
    const clearOnLogout = jest.spyOn(notifications, 'clearOnLogout');
    await act(async () => expect(await login.current.logout()).toBe(true));
    expect(requests).toContain('https://us.test/logout');
    expect(login.current.user.isAuthenticated).toBe(false);
    expect(login.current.client).toBe(signedOutClient);
    expect(await secureStore.get(TOKEN_STORAGE_KEY)).toBeNull();
    // The last account id stays so that `prepareForLogin` can tell whether the same user signs in
    // next.
    expect(keyValueStore.keys().sort()).toEqual(['region', 'vexia_last_account_id']);
    expect(clearOnLogout).toHaveBeenCalledTimes(1);
  });

  it('keeps the user signed in and emits an event if the server can’t be reached', async () => {
    // Makes `fetch` reject. `logout` then stops before it changes the login or deletes anything.
    server.logout = () => {
      throw new TypeError('Network request failed');
    };
    const notice = jest.fn();
    loginEvents.on('logoutFailed', notice);
    const login = renderLogin();
    // Nobody is signed in yet, so the logout fails without an event: there is no login the user
    // would have to be told about.
    await act(async () => expect(await login.current.logout()).toBe(false));
    expect(notice).not.toHaveBeenCalled();

    await act(() => login.current.setUser('token', 'coach', 'Client'));
    await act(async () => expect(await login.current.logout()).toBe(false));
    expect(notice).toHaveBeenCalledTimes(1);
    expect(login.current.user.isAuthenticated).toBe(true);
    // The refreshed token must survive the failed logout, or the user would be signed out at the
    // next start.
    expect(await secureStore.get(TOKEN_STORAGE_KEY)).toBe('token-refreshed');
  });
});
