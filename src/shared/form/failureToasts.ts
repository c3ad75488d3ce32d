import type {ApolloClient} from '@apollo/client';

import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {loginCleanup} from '@/core/login/loginCleanup';
import {Toast} from '@/ui';

/** The login of each error toast. */
const failureToasts = new Map<string, ApolloClient>();

function hideFailures(shouldHide: (client: ApolloClient) => boolean) {
  for (const [toast, client] of failureToasts) {
    if (!shouldHide(client)) continue;
    Toast.hide(toast);
    failureToasts.delete(toast);
  }
}

loginCleanup.on('wipe', () => hideFailures(() => true));

/** A new login can replace the current one without a logout. */
export const hideFailuresOfEndedLogins = () => hideFailures(hasLoginEnded);

/** Shows an error toast until the login ends, so that the next user can't retry it under their own account. */
export function showFailure(client: ApolloClient, failure: Omit<Parameters<typeof Toast.show>[0], 'status'>) {
  const toast = Toast.show({status: 'error', ...failure});
  failureToasts.set(toast, client);
  return toast;
}
