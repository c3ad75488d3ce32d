import type {ApolloClient} from '@apollo/client';

import {hasLoginEnded} from '@/core/graphql/currentLogin';
import {loginCleanup} from '@/core/login/loginCleanup';
import {Toast} from '@/ui';

/** The toasts that tell of a failure, by the login under which it happened. */
const told = new Map<string, ApolloClient>();

function hideWhere(isToGo: (client: ApolloClient) => boolean) {
  for (const [toast, client] of told) {
    if (!isToGo(client)) continue;
    Toast.hide(toast);
    told.delete(toast);
  }
}

loginCleanup.on('wipe', () => hideWhere(() => true));

/** Another login may also take the place of the last one without a logout. */
export const hideFailuresOfOthers = () => hideWhere(hasLoginEnded);

/** Tells of a failure. What it offers goes with the login: the next person must not send it in their name. */
export function showFailure(client: ApolloClient, failure: Omit<Parameters<typeof Toast.show>[0], 'status'>) {
  const toast = Toast.show({status: 'error', ...failure});
  told.set(toast, client);
  return toast;
}
