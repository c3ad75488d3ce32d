/*
 * Publishes a login state to the user context and then refreshes the access token and the push
 * token in the background of the visible app. Each sign-in gets its own GraphQL client, and both
 * refreshes compare it with `currentLogin.graphQLClient` before they store anything, so a late
 * answer can't overwrite the tokens of a newer login. Signing out only publishes the state.
 */
import type {ApolloClient} from '@apollo/client';
import {useCallback} from 'react';

import {createGraphQLClient} from '@/core/graphql/client';
import {currentLogin} from '@/core/graphql/currentLogin';
import {crashReports} from '@/platform/crashReports';

import {type NewLogin, prepareForLogin} from './prepareForLogin';
import {refreshToken, RefreshTokenError} from './refreshToken';
import {updateToken} from './token';
import {type UserRole, useUserContext} from './UserContext';
import {refreshPushToken} from './useRefreshPushToken';

/**
 * Catches failures of both the request and `updateToken`, so the `Promise.all` in `setUser`
 * doesn't reject because of it.
 */
async function refreshAccessToken(graphQLClient: ApolloClient, token: string) {
  try {
    const refreshed = await refreshToken(token, graphQLClient);
    if (currentLogin.graphQLClient === graphQLClient) await updateToken(refreshed);
  } catch (error) {
    const errorType = error instanceof RefreshTokenError ? error.errorType : undefined;
    console.warn(error);
    crashReports.captureException(error, {
      level: 'log',
      tags: {errorType, module: 'useRefreshAccessTokenAndPushToken'},
    });
  }
}

/**
 * `setUser` signs a user in or out. It resolves after the token and the push token have been refreshed, even if that fails. Omit
 * `newLogin` when restoring a stored login.
 */
export function useSetUser() {
  const {setUser: publish} = useUserContext();

  const setUser = useCallback(
    async (
      token: string,
      coachId: string | null,
      role: UserRole | null,
      impersonatorAccountId?: string,
      newLogin?: NewLogin,
    ) => {
      if (token === 'UnAuthenticated') {
        // Signing out publishes the bare string, without a client, and refreshes nothing.
        publish(token, coachId, role);
        return;
      }
      if (newLogin) prepareForLogin(newLogin);
      const graphQLClient = createGraphQLClient();
      // Published before the refreshes, so the app doesn't wait for the network and starts with
      // the token it was given.
      publish({token, graphQLClient, impersonatorAccountId}, coachId, role);
      await Promise.all([
        refreshAccessToken(graphQLClient, token),
        // Reports its own errors.
        refreshPushToken(graphQLClient).catch(() => undefined),
      ]);
    },
    [publish],
  );

  return {setUser};
}
