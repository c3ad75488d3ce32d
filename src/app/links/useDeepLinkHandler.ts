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

/** The app may still be starting: what is done then belongs to the login and the language of that later moment. */
function usePerformAction() {
  const client = useApolloClient();
  const {isAuthenticated, isCoach} = useUser();
  const {trackEvent} = useAnalyticsTracker();
  const {openMagicLink} = useMagicLink();

  return useLatestCallback(({screen, fetch, refetch, markMessagesReadOf, logInWith, event}: LinkAction) => {
    if (logInWith) openMagicLink(logInWith);
    if (!isAuthenticated) return;
    if (screen) openScreen(screen);
    if (event) trackEvent(event);
    // What fails here is asked for again by the screen that shows it.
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

/** Gives a wait for the profile: it says which screens the user has, such as the chat, and until then the navigator lacks them. */
function useScreensReady() {
  const {isAuthenticated} = useUser();
  const {loaded, error} = useProfile();
  const areReady = !isAuthenticated || (loaded && !error);
  const state = useRef({areReady, waiting: [] as (() => void)[]});
  useEffect(() => {
    state.current.areReady = areReady;
    if (areReady) for (const goOn of state.current.waiting.splice(0)) goOn();
  }, [areReady]);
  return useCallback(
    () =>
      new Promise<void>(resolve => {
        if (state.current.areReady) resolve();
        else state.current.waiting.push(resolve);
      }),
    [],
  );
}

/**
 * Gives what does as a link or a notification asks, as soon as there is a screen to go on from and the user is done with what can't
 * wait. Of several that wait, the last one counts.
 */
function useFollow() {
  const perform = usePerformAction();
  const assureScreensAreReady = useScreensReady();
  const lastAction = useRef<LinkAction>(undefined);
  return useCallback(
    async (payload: unknown, source: Source) => {
      const loading = import('./linkTable');
      await assureNavigationIsReady();
      const hasSignedIn = watchForNewLogin();
      const {findAction} = await loading;
      const action = findAction(payload, source);
      if (!action) return;
      lastAction.current = action;
      if (action.screen) {
        await assureScreensAreReady();
        await prepareToNavigate();
      }
      // Whoever signs in meanwhile has not asked for it.
      if (lastAction.current === action && !hasSignedIn()) perform(action);
    },
    [assureScreensAreReady, perform],
  );
}

/**
 * Opens what a tapped notification or a link of the app's scheme is about, also when it has started the app. The link waits until
 * the app is ready: it may be one that signs in.
 */
export function useDeepLinkHandler(isAppReady: boolean) {
  const follow = useFollow();
  useEffect(() => notifications.onTapped('links', data => void follow(data, 'notification')), [follow]);

  const open = useCallback(
    (link: string) => {
      try {
        const {host, searchParams} = new URL(link);
        void follow(Object.fromEntries(searchParams), host === 'auth' ? 'loginLink' : 'link');
      } catch (error) {
        console.warn('Failed to parse deep link', error);
      }
    },
    [follow],
  );
  useEffect(() => appLinks.listen(open), [open]);
  useEffect(() => {
    const launchLink = isAppReady && appLinks.consumeLaunchLink();
    if (launchLink) open(launchLink);
  }, [isAppReady, open]);
}
