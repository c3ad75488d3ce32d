/*
 * Holds the login in React state and gives it, with the matching GraphQL client, to the components
 * below. `setUser` updates that state and also what lives outside React: the current login, the
 * stored ids and role, and the token. While nobody is signed in, `signedOutClient` takes the place
 * of the user's client, so Apollo hooks work before a login too.
 */
import {ApolloProvider} from '@apollo/client/react';
import {type ReactNode, useCallback, useEffect, useMemo, useState} from 'react';

import {devMenuHandlers} from '@/core/devMenuHandlers';
import {signedOutClient} from '@/core/graphql/client';
import {setCurrentLogin} from '@/core/graphql/currentLogin';
import {refetchFailed} from '@/core/graphql/refetchActive';
import {ProfileProvider} from '@/core/profile/ProfileProvider';
import {onRetryTriggered, useRetryTriggers} from '@/core/retryTrigger';
import {COACH_ID_KEY, IMPERSONATOR_ACCOUNT_ID_KEY, TOKEN_ROLE_STORAGE_KEY} from '@/core/storageKeys';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';

import {updateToken} from './token';
import {
  type AuthenticatedClient,
  isAuthenticatedClient,
  type LoginClient,
  type LoginState,
  UserContext,
  type UserContextValue,
} from './UserContext';

const getGraphQLClient = (client: LoginClient) =>
  isAuthenticatedClient(client) ? client.graphQLClient : signedOutClient;

function activateLogin(login: AuthenticatedClient) {
  const {graphQLClient, token, impersonatorAccountId} = login;
  setCurrentLogin(login);
  // Without a staff member, a stored id from before stays. `prepareForLogin` and `resetAppConfig`
  // are what remove it.
  if (impersonatorAccountId) keyValueStore.set(IMPERSONATOR_ACCOUNT_ID_KEY, impersonatorAccountId);
  devMenuHandlers.resetGraphQLCache = () => void graphQLClient.resetStore();
  // Not awaited: `updateToken` sets the token in memory before its first `await`, so only the
  // storing happens later. If that fails, the user stays signed in until the app is closed.
  updateToken(token).catch((error: unknown) => {
    console.error(error);
    crashReports.captureException(error, {tags: {module: 'App.setClient'}});
  });
}

export function LoginProvider({children}: {children: ReactNode}) {
  const [state, setState] = useState<LoginState>({client: 'UnAuthenticated', role: null});

  const setUser = useCallback<UserContextValue['setUser']>((client, coachId, role) => {
    setState({client, role});
    if (isAuthenticatedClient(client)) activateLogin(client);
    else setCurrentLogin(null);
    // A logout passes null for both, which leaves the stored values alone. `resetAppConfig`
    // deletes them afterwards.
    if (role) keyValueStore.set(TOKEN_ROLE_STORAGE_KEY, role);
    if (coachId) keyValueStore.set(COACH_ID_KEY, coachId);
  }, []);

  const graphQLClient = getGraphQLClient(state.client);
  useRetryTriggers();
  // The returned function unsubscribes when the client changes, so a retry doesn't refetch queries
  // of an earlier login.
  useEffect(() => onRetryTriggered(() => refetchFailed(graphQLClient)), [graphQLClient]);

  const value = useMemo(() => ({...state, setUser}), [state, setUser]);
  return (
    <UserContext.Provider value={value}>
      <ApolloProvider client={graphQLClient}>
        <ProfileProvider>{children}</ProfileProvider>
      </ApolloProvider>
    </UserContext.Provider>
  );
}
