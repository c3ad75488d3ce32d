import {useApolloClient} from '@apollo/client/react';
import {useCallback, useEffect, useRef} from 'react';

import {ClientListMessagesReadDocument} from '@/api/operations/clients/MessagesRead.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {refetchActive} from '@/core/graphql/refetchActive';
import {watchForNewLogin} from '@/core/login/prepareForLogin';
import {useUser} from '@/core/login/UserContext';
import {assureNavigationIsReady} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {useLatestCallback} from '@/core/react/useLatestCallback';
import {appLinks} from '@/platform/appLinks';
import {notifications} from '@/platform/notifications';

import type {LinkAction, Source} from './linkTable';
import {openScreen} from './openScreen';
import {prepareToNavigate} from './prepareToNavigate';
import {useMagicLink} from './useMagicLink';

/** The returned function always uses the current login and language. They can change while a link is waiting. */
function usePerformAction() {
  const client = useApolloClient();
  const {isAuthenticated, isCoach} = useUser();
  const {trackEvent} = useAnalyticsTracker();
  const {openMagicLink} = useMagicLink();

  return useLatestCallback(({screen, fetch, refetch, markMessagesReadOf, magicLinkQuery, event}: LinkAction) => {
    if (magicLinkQuery) openMagicLink(magicLinkQuery);
    if (!isAuthenticated) return;
    if (screen) openScreen(screen);
    if (event) trackEvent(event);
    // Ignore errors: the screen fetches the data itself.
    if (fetch) client.query(fetch).catch(() => undefined);
    if (refetch) void refetchActive(client, [refetch]);
    if (markMessagesReadOf && isCoach) {
      client
        .mutate({
          mutation: ClientListMessagesReadDocument,
          variables: {profileId: markMessagesReadOf},
          context: {canRetry: true},
        })
        .catch(() => undefined);
    }
  });
}

/** The profile decides which screens exist, such as the chat. The returned function waits until it has loaded. */
function useWaitForScreens() {
  const {isAuthenticated} = useUser();
  const {loaded, error} = useProfile();
  const isReady = !isAuthenticated || (loaded && !error);
  const state = useRef({isReady, pending: [] as (() => void)[]});
  useEffect(() => {
    state.current.isReady = isReady;
    if (isReady) for (const resolve of state.current.pending.splice(0)) resolve();
  }, [isReady]);
  return useCallback(
    () =>
      new Promise<void>(resolve => {
        if (state.current.isReady) resolve();
        else state.current.pending.push(resolve);
      }),
    [],
  );
}

/**
 * Returns a function that performs the action of a link or notification once the app has started and the user isn't busy. If
 * several are waiting, only the last one is performed.
 */
function useFollowLink() {
  const perform = usePerformAction();
  const waitForScreens = useWaitForScreens();
  const lastAction = useRef<LinkAction>(undefined);
  return useCallback(
    async (payload: unknown, source: Source) => {
      const linkTable = import('./linkTable');
      await assureNavigationIsReady();
      const hasSignedIn = watchForNewLogin();
      const {findAction} = await linkTable;
      const action = findAction(payload, source);
      if (!action) return;
      lastAction.current = action;
      if (action.screen) {
        await waitForScreens();
        await prepareToNavigate();
      }
      // If another user has signed in meanwhile, the link wasn't meant for them.
      if (lastAction.current === action && !hasSignedIn()) perform(action);
    },
    [waitForScreens, perform],
  );
}

/**
 * Handles tapped notifications and links with the app's scheme, including those that started the app. Launch links wait until
 * `usePrepareApp` has finished, because it handles login links itself.
 */
export function useDeepLinkHandler(isAppReady: boolean) {
  const followLink = useFollowLink();
  useEffect(() => notifications.onTapped('links', data => void followLink(data, 'notification')), [followLink]);

  const openLink = useCallback(
    (link: string) => {
      try {
        const {host, searchParams} = new URL(link);
        void followLink(Object.fromEntries(searchParams), host === 'auth' ? 'loginLink' : 'link');
      } catch (error) {
        console.warn('Failed to parse deep link', error);
      }
    },
    [followLink],
  );
  useEffect(() => appLinks.listen(openLink), [openLink]);
  useEffect(() => {
    const launchLink = isAppReady && appLinks.consumeLaunchLink();
    if (launchLink) openLink(launchLink);
  }, [isAppReady, openLink]);
}
