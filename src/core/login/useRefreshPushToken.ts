import type {ApolloClient} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useCallback} from 'react';

import {UseRefreshPushToken_StorePushTokenDocument} from '@/api/operations/session/PushNotifications.generated';
import {DEVICE_INFO} from '@/core/deviceInfo';
import {AppEnv} from '@/core/env';
import {currentLogin} from '@/core/graphql/currentLogin';
import {IMPERSONATOR_ACCOUNT_ID_KEY, PUSH_DEVICE_ID_KEY, PUSH_TOKEN_STORAGE_KEY} from '@/core/storageKeys';
import {crashReports} from '@/platform/crashReports';
import {keyValueStore} from '@/platform/keyValueStore';
import {notifications} from '@/platform/notifications';

/**
 * Goes with the login, so that the next person on this phone gets another address: the server may still send to the last one's,
 * which would reach the phone again as soon as anybody asks for it.
 */
function getDeviceId() {
  const known = keyValueStore.get(PUSH_DEVICE_ID_KEY);
  if (known) return known;
  const digit = () => Math.floor(Math.random() * 16).toString(16);
  const id = 'xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx'.replace(/x/g, digit);
  keyValueStore.set(PUSH_DEVICE_ID_KEY, id);
  return id;
}

/**
 * Tells the server where to send this login's notifications, when the user allows them and the address is new. Staff who sign in
 * on somebody's behalf don't get that person's messages.
 */
export async function refreshPushToken(graphQLClient: ApolloClient) {
  const isStillInForce = () => currentLogin.graphQLClient === graphQLClient;
  if (keyValueStore.get(IMPERSONATOR_ACCOUNT_ID_KEY)) return;
  try {
    const {granted} = await notifications.getPermission();
    if (!granted) return;
    const token = await notifications.getPushToken(getDeviceId(), AppEnv.buildService.projectId);
    const isKnown = token === keyValueStore.get(PUSH_TOKEN_STORAGE_KEY);
    if (!isStillInForce() || (isKnown && !AppEnv.isDevelopment)) return;
    await graphQLClient.mutate({
      mutation: UseRefreshPushToken_StorePushTokenDocument,
      variables: {input: {token, deviceInfo: DEVICE_INFO}},
      context: {canRetry: true},
    });
    if (isStillInForce()) keyValueStore.set(PUSH_TOKEN_STORAGE_KEY, token);
  } catch (error) {
    crashReports.captureException(error, {level: 'log', tags: {module: 'useRefreshPushToken'}});
    throw error;
  }
}

export function useRefreshPushToken() {
  const graphQLClient = useApolloClient();
  const refresh = useCallback(() => refreshPushToken(graphQLClient), [graphQLClient]);
  return {refresh};
}
