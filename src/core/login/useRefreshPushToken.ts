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
 * Each login has its own device id, and so its own push token. The server may still send notifications to the previous user's
 * token, and they must not appear on this device.
 */
function getDeviceId() {
  const storedId = keyValueStore.get(PUSH_DEVICE_ID_KEY);
  if (storedId) return storedId;
  const digit = () => Math.floor(Math.random() * 16).toString(16);
  const id = 'xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx'.replace(/x/g, digit);
  keyValueStore.set(PUSH_DEVICE_ID_KEY, id);
  return id;
}

/** Sends a new push token to the server. Staff who are signed in as a user don't receive the user's notifications. */
export async function refreshPushToken(graphQLClient: ApolloClient) {
  const isStillCurrent = () => currentLogin.graphQLClient === graphQLClient;
  if (keyValueStore.get(IMPERSONATOR_ACCOUNT_ID_KEY)) return;
  try {
    const {granted} = await notifications.getPermission();
    if (!granted) return;
    const token = await notifications.getPushToken(getDeviceId(), AppEnv.buildService.projectId);
    const isUnchanged = token === keyValueStore.get(PUSH_TOKEN_STORAGE_KEY);
    if (!isStillCurrent() || (isUnchanged && !AppEnv.isDevelopment)) return;
    await graphQLClient.mutate({
      mutation: UseRefreshPushToken_StorePushTokenDocument,
      variables: {input: {token, deviceInfo: DEVICE_INFO}},
      context: {canRetry: true},
    });
    if (isStillCurrent()) keyValueStore.set(PUSH_TOKEN_STORAGE_KEY, token);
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
