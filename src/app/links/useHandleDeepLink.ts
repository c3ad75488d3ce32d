import {useApolloClient} from '@apollo/client/react';
import {useCallback, useLayoutEffect, useRef} from 'react';

import {ClientListMessagesReadDocument} from '@/api/operations/clients/ClientList.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {refetchShown} from '@/core/graphql/refetchShown';
import {useUser} from '@/core/login/UserContext';
import {assureNavigationIsReady} from '@/core/navigation';

import type {LinkAction, Source} from './linkTable';
import {openScreen} from './openScreen';
import {useMagicLink} from './useMagicLink';

function usePerformAction() {
  const client = useApolloClient();
  const {isAuthenticated, isCoach} = useUser();
  const {trackEvent} = useAnalyticsTracker();
  const {openMagicLink} = useMagicLink();

  return ({screen, fetch, refetch, markMessagesReadOf, logInWith, event}: LinkAction) => {
    if (logInWith) openMagicLink(logInWith);
    if (!isAuthenticated) return;
    if (screen) openScreen(screen);
    if (event) trackEvent(event);
    // What fails here is asked for again by the screen that shows it.
    if (fetch) client.query(fetch).catch(() => undefined);
    if (refetch) void refetchShown(client, [refetch]);
    if (markMessagesReadOf && isCoach) {
      client
        .mutate({
          mutation: ClientListMessagesReadDocument,
          variables: {profileId: markMessagesReadOf},
          context: {isRepeatable: true},
        })
        .catch(() => undefined);
    }
  };
}

/** `handleDeepLink` does what a link or a notification asks for, as soon as there is a screen to go on from. */
export function useHandleDeepLink() {
  const performAction = usePerformAction();
  // The app may still be starting: what it then does belongs to the login and the language of that later moment.
  const latest = useRef(performAction);
  useLayoutEffect(() => {
    latest.current = performAction;
  });

  const handleDeepLink = useCallback(async (payload: unknown, source: Source) => {
    const [{findAction}] = await Promise.all([import('./linkTable'), assureNavigationIsReady()]);
    const action = findAction(payload, source);
    if (action) latest.current(action);
  }, []);

  return {handleDeepLink};
}
